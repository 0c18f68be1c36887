/*
 * Lists the fields of a fog sprite and gives its bounds; OnFrame and Paint only call NotBuilt.
 */
#include "engine/picture/FogSprite.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(FogSprite) {
    FIELD(m_Texture, "Texture");
    FIELD(m_Size, "Size");
    PROPERTY(HorizontalSpeed);
    FIELD(m_Density, "Density");
    FIELD(m_Colour, "Colour");
}

// Bounds take half the size: a width of 4 reaches 2 to either side of the position.
Bounds FogSprite::WorldBounds() const { return {GetTransform().Position(), m_Size * 0.5f}; }

void FogSprite::OnFrame() { NotBuilt("FogSprite::OnFrame"); }
void FogSprite::Paint(Painter&) { NotBuilt("FogSprite::Paint"); }

} // namespace engine
