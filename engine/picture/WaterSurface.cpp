/*
 * Registers the water's fields and works out its bounds; rippling, frames and painting call
 * NotBuilt.
 */
#include "engine/picture/WaterSurface.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(WaterSurface) {
    FIELD(m_Size, "Size");
    FIELD(m_Colour, "Colour");
    FIELD(m_Splash, "Splash");
    FIELD(m_Sound, "Sound");
}

void WaterSurface::Ripple(Vector3, float, float) { NotBuilt("WaterSurface::Ripple"); }

Bounds WaterSurface::WorldBounds() const {
    // The position is the middle of the upper edge: at y = 5 with height 2, the centre is at 4.
    const Vector3 centre = GetTransform().Position() - Vector3(0, m_Size.y / 2);
    return {centre, m_Size * 0.5f};
}

void WaterSurface::OnFrame() { NotBuilt("WaterSurface::OnFrame"); }
void WaterSurface::Paint(Painter&) { NotBuilt("WaterSurface::Paint"); }

} // namespace engine
