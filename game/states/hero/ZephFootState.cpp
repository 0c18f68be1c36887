#include "game/states/hero/ZephFootState.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/senses/Detection.h"

namespace game {

COMPONENT_FIELDS(ZephFootState) {}

Util::GroundType ZephFootState::GroundUnderfoot() const { return Senses().RayTestGoundType(1.5f, 0.2f); }

bool ZephFootState::FindsZipLine() const { return Interaction().FindInteractType(InteractiveType::ZipLine); }

void ZephFootState::ShowFace(ExpressionId expression) const {
    if (Model().expressionCtr) Model().expressionCtr->SetExpression(expression);
}

} // namespace game
