/*
 * Lists what content can set and call on a lightning line and gives bounds around its nodes; Paint
 * calls NotBuilt while playing, and otherwise does nothing.
 */
#include "engine/picture/LightningLine.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LightningLine) {
    PROPERTY(MainColour);
    FIELD(m_Nodes, "Nodes");
    FIELD(m_Width, "Width");
    FIELD(m_Playing, "Playing");
    CALL(Play);
    CALL(Stop);
}

Bounds LightningLine::WorldBounds() const {
    // Starts as a point at the object itself, so the bounds have a place even without nodes. Empty
    // references are skipped.
    Bounds bounds{GetTransform().Position(), {}};
    for (const Ref<Transform>& node : m_Nodes)
        if (node) bounds.Include(node->Position());
    return bounds;
}

void LightningLine::Paint(Painter&) {
    if (m_Playing) NotBuilt("LightningLine::Paint");
}

} // namespace engine
