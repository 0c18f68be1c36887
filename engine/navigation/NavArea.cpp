#include "engine/navigation/NavArea.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(NavArea) {
    FIELD(m_Size, "Size");
    FIELD(m_CellSize, "CellSize");
    FIELD(m_Radius, "Radius");
    FIELD(m_Blocking, "Blocking");
}

void NavArea::Rescan() { NotBuilt("NavArea::Rescan"); }

} // namespace engine
