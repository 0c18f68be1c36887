#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// Stays at the x of its target.
class FollowXController final : public Component {
    COMPONENT(FollowXController, Component)
public:
    Ref<Transform> target;

protected:
    void OnLateFrame() override;
};

} // namespace game
