#include "game/skills/scans/ScanSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ScanSkill) {}

void ScanSkill::Scan(Vector3, Ref<SceneObject>, float, Done) { NotBuilt("ScanSkill::Scan"); }
bool ScanSkill::IsInScanZone(const Ref<SceneObject>&) const {
    NotBuilt("ScanSkill::IsInScanZone");
    return false;
}
void ScanSkill::SetLightColor(Colour) { NotBuilt("ScanSkill::SetLightColor"); }
void ScanSkill::SetViewSortingLayer(const std::string&) { NotBuilt("ScanSkill::SetViewSortingLayer"); }

} // namespace game
