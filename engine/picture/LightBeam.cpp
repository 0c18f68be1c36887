/*
 * Lists the fields of a light beam and gives its bounds; Paint only calls NotBuilt.
 */
#include "engine/picture/LightBeam.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LightBeam) {
    FIELD(m_Colour, "Colour");
    PROPERTY(Length);
    PROPERTY(Angle);
    PROPERTY(Intensity);
}

// A length of 3 gives a box that reaches 3 from the position along each axis.
Bounds LightBeam::WorldBounds() const {
    return {GetTransform().Position(), Vector3::One * m_Length}; // whichever way it points
}

void LightBeam::Paint(Painter&) { NotBuilt("LightBeam::Paint"); }

} // namespace engine
