#include "game/characters/model/ExpressionController.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::ExpressionId, 0, 13);

namespace game {

constexpr std::string_view kExpressionParameter = "ExpressionId";

COMPONENT_FIELDS(ExpressionController) {
    FIELD(expressionAnimator, "expressionAnimator");
    FIELD(sideExpressionAnimator, "sideExpressionAnimator");
}

void ExpressionController::SetExpression(ExpressionId id) {
    if (id == ExpressionId::Fear_S || id == ExpressionId::Hard) {
        sideExpressionAnimator->Object().SetActive(true);
        return sideExpressionAnimator->SetInt(kExpressionParameter, int(id));
    }
    // Also while it is hidden: else the next look from the side would begin with the strain of the last.
    sideExpressionAnimator->SetInt(kExpressionParameter, int(ExpressionId::Idle));
    expressionAnimator->SetInt(kExpressionParameter, int(id));
}

} // namespace game
