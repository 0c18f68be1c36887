#pragma once

#include "engine/base/Rect.h"
#include "engine/object/Component.h"

namespace engine {

// Places the children in cells, left to right, top to bottom. Inactive ones are left out. One column is a
// menu, one row a strip.
class GridLayout final : public Component {
    COMPONENT(GridLayout, Component)
public:
    enum class Fixed { Columns, Rows };

    Vector2 CellSize() const { return m_CellSize; }
    void SetCellSize(Vector2 size);
    Vector2 Space() const { return m_Space; } // between cells
    void SetSpace(Vector2 space);
    Vector4 Margins() const { return m_Margins; } // left, right, top, bottom
    void SetMargins(Vector4 margins);
    Fixed GetFixed() const { return m_Fixed; }
    void SetFixed(Fixed fixed);
    int Count() const { return m_Count; } // of the fixed columns or rows
    void SetCount(int count);

    Rect Cell(int index) const; // from the upper left corner, so below y = 0
    Vector2 ContentSize() const;

protected:
    void OnEnabled() override { Changed(); }

private:
    void Changed();
    int Cells() const; // active children
    int Columns() const;

    Vector2 m_CellSize{100, 100}, m_Space;
    Vector4 m_Margins;
    Fixed m_Fixed = Fixed::Columns;
    int m_Count = 1;
};

} // namespace engine
