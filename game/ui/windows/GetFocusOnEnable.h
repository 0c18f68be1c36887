#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Keys and pads begin here each time it appears.
class GetFocusOnEnable final : public Component {
    COMPONENT(GetFocusOnEnable, Component)
protected:
    void OnEnabled() override;
};

} // namespace game
