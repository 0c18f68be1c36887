#include "game/skills/scans/AlertCheckSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(AlertCheckSkill) {}

void AlertCheckSkill::StartCheck(float, float, std::vector<int>, Callback<void()>) {
    NotBuilt("AlertCheckSkill::StartCheck");
}

} // namespace game
