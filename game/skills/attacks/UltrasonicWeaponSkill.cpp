#include "game/skills/attacks/UltrasonicWeaponSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(UltrasonicWeaponSkill) {}

void UltrasonicWeaponSkill::UseWeapon(Ref<SceneObject>, bool, Done) {
    NotBuilt("UltrasonicWeaponSkill::UseWeapon");
}
void UltrasonicWeaponSkill::Updata(float) { NotBuilt("UltrasonicWeaponSkill::Updata"); }

} // namespace game
