#include "engine/animation/BoneIk.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(BoneIk) {
    FIELD(m_Target, "Target");
    FIELD(m_Bones, "Bones");
    FIELD(m_Flip, "Flip");
    FIELD(m_Weight, "Weight");
    FIELD(m_Auto, "Auto");
}

void BoneIk::UpdateIk() { NotBuilt("BoneIk::UpdateIk"); }
void BoneIk::SolveIk() { NotBuilt("BoneIk::SolveIk"); }

} // namespace engine
