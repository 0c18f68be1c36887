/*
 * Registers the highlight's fields and its two switches; a late frame calls NotBuilt when it is on
 * and has a target.
 */
#include "engine/picture/SpriteHighlight.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteHighlight) {
    FIELD(m_Target, "Target");
    FIELD(m_On, "On");
    FIELD(m_Colour, "Colour");
    FIELD(m_Width, "Width");
    CALL(SwitchOn);
    CALL(SwitchOff);
}

void SpriteHighlight::OnLateFrame() {
    if (m_On && m_Target) NotBuilt("SpriteHighlight::OnLateFrame");
}

} // namespace engine
