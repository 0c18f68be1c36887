#pragma once

#include "engine/base/Vector.h"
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

private:
    Vector2 m_CellSize{100, 100}, m_Space;
    Vector4 m_Margins;
    Fixed m_Fixed = Fixed::Columns;
    int m_Count = 1;
};

// Gives the rectangle the size of what it holds: a text, a grid or a picture.
class FitContent final : public Component {
    COMPONENT(FitContent, Component)
public:
    bool m_Width = true, m_Height = true;
};

} // namespace engine
