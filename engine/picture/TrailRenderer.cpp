/*
 * Registers the trail's fields and Clear, which empties the way. The bounds are a point at the
 * transform's position, while the late frame and painting call NotBuilt.
 */
#include "engine/picture/TrailRenderer.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(TrailRenderer) {
    FIELD(m_Time, "Time");
    FIELD(m_Width, "Width");
    FIELD(m_Colour, "Colour");
    CALL(Clear);
}

void TrailRenderer::Clear() { m_Way.clear(); }

Bounds TrailRenderer::WorldBounds() const { return {GetTransform().Position(), {}}; }

void TrailRenderer::OnLateFrame() { NotBuilt("TrailRenderer::OnLateFrame"); }
void TrailRenderer::Paint(Painter&) { NotBuilt("TrailRenderer::Paint"); }

} // namespace engine
