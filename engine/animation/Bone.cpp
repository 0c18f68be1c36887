/*
 * Binds a bone's name and length to their content keys.
 */
#include "engine/animation/Bone.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Bone) {
    FIELD(m_Name, "Name");
    FIELD(m_Length, "Length");
}

} // namespace engine
