/*
 * Registers the base of the skills and passes time scaling on to Timer.
 */
#include "game/skills/Skill.h"

#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"

FLAG_NAMES(game::SkillType, 16);

namespace game {

COMPONENT_FIELDS(Skill) {}

void Skill::SetTimeScale(float scale) const { Timer::SetTimeScale(scale); }

} // namespace game
