#include "game/skills/effects/SkillCameEffect.h"

#include "engine/base/Log.h"

namespace game {

void SkillCameEffect::Destroy() {
    if (isSuperComputer) NotBuilt("SkillCameEffect::Del");
}

} // namespace game
