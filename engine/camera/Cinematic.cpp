#include "engine/camera/Cinematic.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

RECORD_FIELDS(Cinematic::Stop) {
    FIELD(m_Target, "Target");
    FIELD(m_TravelTime, "TravelTime");
    FIELD(m_HoldTime, "HoldTime");
    FIELD(m_Zoom, "Zoom");
}

COMPONENT_FIELDS(Cinematic) {
    FIELD(m_Stops, "Targets");
    CALL(Toggle);
    CALL(Next);
}

void Cinematic::Toggle() { NotBuilt("Cinematic::Toggle"); }
void Cinematic::Next() { NotBuilt("Cinematic::Next"); }

} // namespace engine
