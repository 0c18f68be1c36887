#include "game/skills/attacks/ShootSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ShootSkill) {}

void ShootSkill::Shoot(Ref<SceneObject>, float) { NotBuilt("ShootSkill::Shoot"); }
void ShootSkill::ShootFixation(float, float, float, bool, int) { NotBuilt("ShootSkill::ShootFixation"); }

} // namespace game
