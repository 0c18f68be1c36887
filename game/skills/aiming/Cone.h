#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Shown at the hero's head while he aims. Only its children are seen.
class Cone final : public Component {
    COMPONENT(Cone, Component)
protected:
    void OnCreated() override;
};

} // namespace game
