#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

// A lifeless copy of the robot that can fall apart.
class DamageZeph final : public InteractiveItem {
    COMPONENT(DamageZeph, InteractiveItem)
public:
    void Dismember(Vector2 direction);
};

} // namespace game
