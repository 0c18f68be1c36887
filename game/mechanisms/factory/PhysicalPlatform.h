#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// A platform that powered belts drive.
class PhysicalPlatform final : public Component {
    COMPONENT(PhysicalPlatform, Component)
public:
    void Burn();
};

} // namespace game
