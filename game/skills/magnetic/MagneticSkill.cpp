#include "game/skills/magnetic/MagneticSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MagneticSkill) {}

// Ropes ask for this skill, so he has it before he has the arm.
void MagneticSkill::Updata(float) {
    if (Character().IsZephCom(SkillType::Magnetic) && Actions().Select) NotBuilt("MagneticSkill::Updata");
}

} // namespace game
