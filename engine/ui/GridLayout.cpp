/*
 * Works out cell places and the overall size from the settings and the number of active children;
 * it moves nothing itself. The setters store their value and pass the change to the transform's
 * placement, if there is one. Layout then asks for one Cell after another and puts the children
 * there.
 */
#include "engine/ui/GridLayout.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Finite.h"

ENUM_NAMES(engine::GridLayout::Fixed, 0, 1);

namespace engine {

COMPONENT_FIELDS(GridLayout) {
    PROPERTY(CellSize);
    PROPERTY(Space);
    PROPERTY(Margins);
    type.AddProperty<&Self::GetFixed, &Self::SetFixed>("Fixed");
    PROPERTY(Count);
}

void GridLayout::Changed() {
    if (Placement* placement = GetTransform().GetPlacement()) placement->ChildrenChanged();
}

void GridLayout::SetCellSize(Vector2 size) {
    RequireFinite(size, *this);
    m_CellSize = size;
    Changed();
}
void GridLayout::SetSpace(Vector2 space) {
    RequireFinite(space, *this);
    m_Space = space;
    Changed();
}
void GridLayout::SetMargins(Vector4 margins) {
    // One check does for four numbers: infinity or NaN in a margin makes the sum non-finite too.
    RequireFinite(margins.x + margins.y + margins.z + margins.w, *this);
    m_Margins = margins;
    Changed();
}
void GridLayout::SetFixed(Fixed fixed) {
    m_Fixed = fixed;
    Changed();
}
void GridLayout::SetCount(int count) {
    m_Count = count;
    Changed();
}

int GridLayout::Cells() const {
    int cells = 0;
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        cells += GetTransform().Child(i).Object().ActiveSelf();
    return cells;
}

int GridLayout::Columns() const {
    if (m_Count < 1 || m_CellSize.x <= 0 || m_CellSize.y <= 0) {
        Log::Error(Object(), "a grid needs cells with a size and a number of columns or rows");
        return 1;
    }
    // With fixed rows the columns are the active children divided by the rows, rounded up: 7
    // children in 3 rows give (7 + 2) / 3 = 3. At least 1, as Cell divides by it.
    return m_Fixed == Fixed::Columns ? m_Count : std::max(1, (Cells() + m_Count - 1) / m_Count);
}

Rect GridLayout::Cell(int index) const {
    const int columns = Columns();
    const Vector2 step = m_CellSize + m_Space;
    // Rows go down into negative y, and the cell's height comes off to reach its lower corner.
    // With cells of 100, space 10 and no margins, index 4 of 3 columns starts at (110, -210).
    const Vector2 corner(m_Margins.x + float(index % columns) * step.x,
                         -m_Margins.z - float(index / columns) * step.y - m_CellSize.y);
    return {corner, m_CellSize};
}

Vector2 GridLayout::ContentSize() const {
    const int cells = Cells(), columns = std::min(cells, Columns());
    const int rows = columns == 0 ? 0 : (cells + columns - 1) / columns;
    const auto length = [](int count, float cell, float space) {
        return float(count) * cell + float(std::max(0, count - 1)) * space;
    };
    return {m_Margins.x + m_Margins.y + length(columns, m_CellSize.x, m_Space.x),
            m_Margins.z + m_Margins.w + length(rows, m_CellSize.y, m_Space.y)};
}

} // namespace engine
