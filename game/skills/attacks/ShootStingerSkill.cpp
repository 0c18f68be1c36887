#include "game/skills/attacks/ShootStingerSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ShootStingerSkill) {}

void ShootStingerSkill::Shoot(Ref<SceneObject>, Done) { NotBuilt("ShootStingerSkill::Shoot"); }

} // namespace game
