#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Animator;
}

namespace game {

// The faces' animators test the number ("ExpressionId").
enum class ExpressionId {
    Idle,
    Doubt,
    Afraid,
    Fear,
    Happy,
    Angry,
    Hard,
    Bored,
    PopUp,
    Breakdown,
    Blink,
    Alerted,
    Fear_S,
    Fall
};

// The robot's face, seen from the front and from the side.
class ExpressionController final : public Component {
    COMPONENT(ExpressionController, Component)
public:
    using ExpressionId = game::ExpressionId;

    void SetExpression(ExpressionId id);

private:
    Ref<Animator> expressionAnimator, sideExpressionAnimator;
};

} // namespace game
