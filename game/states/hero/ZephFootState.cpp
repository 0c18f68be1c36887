#include "game/states/hero/ZephFootState.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/states/hero/ZephZipLineState.h"

namespace game {

COMPONENT_FIELDS(ZephFootState) {}

Util::GroundType ZephFootState::GroundUnderfoot() const { return Senses().RayTestGoundType(1.5f, 0.2f); }

// Head wind carries him back to the line whose end he has just left. His copies take none.
bool ZephFootState::FindsZipLine() const {
    const auto ride = States().FinState<ZephZipLineState>(StateType::ZipLine);
    return ride && Interaction().FindInteractType(InteractiveType::ZipLine) &&
           !ride->IsFallingFrom(Interaction().curInteractObj);
}

void ZephFootState::ShowFace(ExpressionId expression) const {
    if (Model().expressionCtr) Model().expressionCtr->SetExpression(expression);
}

} // namespace game
