#include "game/skills/scans/PatrolScanSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(PatrolScanSkill) {}

void PatrolScanSkill::Scan(Ref<SceneObject>, float, float, Callback<void()>) {
    NotBuilt("PatrolScanSkill::Scan");
}

} // namespace game
