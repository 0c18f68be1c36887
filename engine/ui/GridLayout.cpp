#include "engine/ui/GridLayout.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::GridLayout::Fixed, 0, 1);

namespace engine {

COMPONENT_FIELDS(GridLayout) {
    PROPERTY(CellSize);
    PROPERTY(Space);
    PROPERTY(Margins);
    PROPERTY(Count);
    FIELD(m_Fixed, "Fixed");
}

void GridLayout::SetCellSize(Vector2) { NotBuilt("GridLayout::SetCellSize"); }
void GridLayout::SetSpace(Vector2) { NotBuilt("GridLayout::SetSpace"); }
void GridLayout::SetMargins(Vector4) { NotBuilt("GridLayout::SetMargins"); }
void GridLayout::SetFixed(Fixed) { NotBuilt("GridLayout::SetFixed"); }
void GridLayout::SetCount(int) { NotBuilt("GridLayout::SetCount"); }
COMPONENT_FIELDS(FitContent) {
    FIELD(m_Width, "Width");
    FIELD(m_Height, "Height");
}

} // namespace engine
