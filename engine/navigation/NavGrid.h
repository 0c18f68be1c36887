#pragma once

#include <functional>
#include <vector>

#include "engine/base/Rect.h"

namespace engine {

// Free and blocked cells of an area, and the ways through them for a flyer of one size.
class NavGrid {
public:
    // Whether a circle can go straight from one place to the other; the same place twice asks whether it
    // fits.
    using Probe = std::function<bool(Vector2 from, Vector2 to, float radius)>;

    NavGrid(const Rect& area, float cellSize, float flyerRadius, Probe isFree);

    // The corners of a way, wide around walls; empty when there is none.
    std::vector<Vector2> FindWay(Vector2 from, Vector2 to) const;

private:
    struct Cell {
        int x = 0, y = 0;
        friend bool operator==(Cell, Cell) = default;
    };

    int Index(Cell cell) const { return cell.y * m_Width + cell.x; }
    Cell At(int index) const { return {index % m_Width, index / m_Width}; }
    Vector2 Centre(Cell cell) const;
    bool IsFree(Cell cell) const;
    bool IsWayFree(Vector2 from, Vector2 to) const { return m_Probe(from, to, m_Radius); }
    bool IsStepFree(Cell from, Cell way) const;
    int NearestFree(Vector2 point) const; // -1 when all is blocked
    std::vector<Vector2> FindCells(int from, int to) const;
    std::vector<Vector2> Straighten(const std::vector<Vector2>& way) const;
    void Widen(std::vector<Vector2>& corners) const;

    Vector2 m_Corner;
    float m_CellSize, m_Radius;
    int m_Width, m_Height;
    Probe m_Probe;
    std::vector<bool> m_Free;
};

} // namespace engine
