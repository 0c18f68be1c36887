#include "game/skills/attacks/CloseAttackSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CloseAttackSkill) {}

void CloseAttackSkill::Attack(Ref<ZephrinCharacterController>, Done) { NotBuilt("CloseAttackSkill::Attack"); }

COMPONENT_FIELDS(PunctureSkill) {}

void PunctureSkill::Attack(Ref<ZephrinCharacterController>, Done) { NotBuilt("PunctureSkill::Attack"); }

} // namespace game
