#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class RigidBody;
}

namespace game {

// For scenes: moves the body that a rope hangs from, or lets it fall.
class SimpleRope final : public Component {
    COMPONENT(SimpleRope, Component)
public:
    void ReleaseAnchor();
    void MoveAnchor();

private:
    Ref<RigidBody> anchor;
    Vector3 anchorMoveOffset{1, 1, 1};
    float anchorMoveDuration = 1; // s
    Ref<SceneObject> breakEffect; // may be missing
};

} // namespace game
