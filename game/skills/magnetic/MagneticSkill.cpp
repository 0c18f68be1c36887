#include "game/skills/magnetic/MagneticSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MagneticSkill) {}

void MagneticSkill::Updata(float) { NotBuilt("MagneticSkill::Updata"); }

} // namespace game
