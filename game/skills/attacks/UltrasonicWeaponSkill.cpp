#include "game/skills/attacks/UltrasonicWeaponSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(UltrasonicWeaponSkill) {}

void UltrasonicWeaponSkill::Updata(float) { NotBuilt("UltrasonicWeaponSkill::Updata"); }

} // namespace game
