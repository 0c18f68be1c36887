#include "game/skills/effects/SkillCameEffect.h"

#include "engine/base/Log.h"

namespace game {

void SkillCameEffect::Destroy() { NotBuilt("SkillCameEffect::Destroy"); }

} // namespace game
