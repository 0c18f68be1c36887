#include "game/characters/CharacterController.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

FLAG_NAMES(game::Locked, 12);

namespace game {

COMPONENT_FIELDS(CharacterController) { FIELD(m_ModelController, "m_ModelController"); }

bool CharacterController::IsZephCom(SkillType) const {
    NotBuilt("CharacterController::IsZephCom");
    return false;
}

void CharacterController::Lock(bool, std::initializer_list<Locked>) { NotBuilt("CharacterController::Lock"); }

} // namespace game
