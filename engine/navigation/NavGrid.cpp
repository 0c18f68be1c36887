/*
 * Divides a rectangle into cells, marks those where a circle fits, and searches them with A*.
 * FindWay starts and ends at the free cells nearest to both places, adds the places themselves
 * where the line to them is free, drops the turns that a straight line can skip, and lastly moves
 * the corners outwards. The cells are probed once, in the constructor, while the later steps probe
 * the lines themselves, so after walls have moved the two can disagree until a new grid is made.
 */
#include "engine/navigation/NavGrid.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <queue>

namespace engine {

constexpr float kSwing = 1.0f; // how far a corner moves away from its wall: followers cut corners

// Rounds up, so the cells may reach past the far edges: 10 long with cells of 0.6 gives 17 cells,
// 10.2 long. An area without size still gets one cell.
NavGrid::NavGrid(const Rect& area, float cellSize, float flyerRadius, Probe isFree)
    : m_Corner(area.min),
      m_CellSize(cellSize),
      m_Radius(flyerRadius),
      m_Width(std::max(1, int(std::ceil(area.size.x / cellSize)))),
      m_Height(std::max(1, int(std::ceil(area.size.y / cellSize)))),
      m_Probe(std::move(isFree)) {
    // So wide, circles on two neighbouring cells cover what the flyer needs on its way between them.
    const float width = std::hypot(flyerRadius, cellSize * std::sqrt(0.5f));
    // The order must be that of Index, row by row. With a radius and cells of 0.5 the width is
    // sqrt(0.25 + 0.125), about 0.61.
    for (int i = 0; i < m_Width * m_Height; ++i)
        m_Free.push_back(m_Probe(Centre(At(i)), Centre(At(i)), width));
}

Vector2 NavGrid::Centre(Cell cell) const {
    return m_Corner + Vector2(cell.x + 0.5f, cell.y + 0.5f) * m_CellSize;
}

// The bounds come first, because Index would give a cell outside the number of another: in a grid
// 20 wide, {-1, 1} becomes 19, the end of the row before.
bool NavGrid::IsFree(Cell cell) const {
    return cell.x >= 0 && cell.y >= 0 && cell.x < m_Width && cell.y < m_Height && m_Free[Index(cell)];
}

int NavGrid::NearestFree(Vector2 point) const {
    int nearest = -1;
    float best = std::numeric_limits<float>::max();
    for (int i = 0; i < int(m_Free.size()); ++i) {
        // A blocked cell gets the best distance so far, which is not less than itself, so it is
        // never chosen.
        const float distance = m_Free[i] ? (Centre(At(i)) - point).LengthSquared() : best;
        if (distance < best) best = distance, nearest = i;
    }
    return nearest;
}

std::vector<Vector2> NavGrid::FindWay(Vector2 from, Vector2 to) const {
    const int start = NearestFree(from), goal = NearestFree(to);
    // Both ends search the same cells, so when one finds none, neither does the other.
    if (start < 0) return {};
    std::vector<Vector2> way = FindCells(start, goal);
    if (way.empty()) return {};
    // Places inside a wall count as the nearest free cell.
    if (IsWayFree(from, way.front())) way.insert(way.begin(), from);
    if (IsWayFree(way.back(), to)) way.push_back(to);
    std::vector<Vector2> corners = Straighten(way);
    Widen(corners);
    return corners;
}

// A diagonal step also needs both cells beside it, else it would cut the corner of a blocked one.
// For a straight step these are merely the target and the cell it leaves.
bool NavGrid::IsStepFree(Cell from, Cell way) const {
    return IsFree({from.x + way.x, from.y + way.y}) && IsFree({from.x + way.x, from.y}) &&
           IsFree({from.x, from.y + way.y});
}

// The shortest way over neighbouring cells, also diagonal ones.
std::vector<Vector2> NavGrid::FindCells(int from, int to) const {
    constexpr Cell kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    std::vector<float> length(m_Free.size(), std::numeric_limits<float>::max());
    std::vector<int> before(m_Free.size(), -1);
    using Open = std::pair<float, int>; // the length to the cell and from there straight to the goal
    std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
    length[from] = 0;
    // The start is never queued. Each round ends by reading the top of the queue, which the loop
    // header then removes. When start and goal are one cell, no round runs and the way is its
    // centre.
    for (int cell = from; cell != to; open.pop()) {
        for (const Cell way : kWays) {
            if (!IsStepFree(At(cell), way)) continue;
            const Cell next{At(cell).x + way.x, At(cell).y + way.y};
            const float total = length[cell] + Distance(Centre(At(cell)), Centre(next));
            // A cell can be queued again when a shorter way to it turns up. The older entry comes
            // out later and changes nothing, as its neighbours already have lengths at least as
            // short.
            if (total >= length[Index(next)]) continue;
            length[Index(next)] = total;
            before[Index(next)] = cell;
            open.push({total + Distance(Centre(next), Centre(At(to))), Index(next)});
        }
        if (open.empty()) return {};
        cell = open.top().second;
    }
    std::vector<Vector2> way{Centre(At(to))};
    for (int cell = to; cell != from; way.push_back(Centre(At(cell)))) cell = before[cell];
    std::ranges::reverse(way);
    return way;
}

// The shortest line over some of the places where the way turns.
std::vector<Vector2> NavGrid::Straighten(const std::vector<Vector2>& way) const {
    // Keeps the first place, the last, and those where the step changes. Rounding may leave a few
    // more, which the search below can skip.
    std::vector<Vector2> turns{way.front()};
    for (size_t i = 1; i < way.size(); ++i)
        if (i + 1 == way.size() || way[i + 1] - way[i] != way[i] - way[i - 1]) turns.push_back(way[i]);

    std::vector<float> length(turns.size(), std::numeric_limits<float>::max());
    std::vector<size_t> before(turns.size(), 0);
    length[0] = 0;
    // Every length[from] is final when it is used, since from < to. Neighbouring turns are joined
    // without a probe, so each turn can be reached. For (0, 0), (3, 0), (3, 4) the last gets 5 if
    // the direct line is free, else 3 + 4 = 7.
    for (size_t to = 1; to < turns.size(); ++to)
        for (size_t from = 0; from < to; ++from) {
            const float total = length[from] + Distance(turns[from], turns[to]);
            if (total >= length[to] || (from + 1 < to && !IsWayFree(turns[from], turns[to]))) continue;
            length[to] = total;
            before[to] = from;
        }

    std::vector<Vector2> corners{turns.back()};
    // Equal neighbours arise when a requested place is exactly the centre of its cell; one of them
    // is enough.
    for (size_t i = turns.size() - 1; i > 0; i = before[i])
        if (turns[before[i]] != corners.back()) corners.push_back(turns[before[i]]);
    std::ranges::reverse(corners);
    return corners;
}

void NavGrid::Widen(std::vector<Vector2>& corners) const {
    for (size_t i = 1; i + 1 < corners.size(); ++i) {
        const Vector2 before = corners[i - 1], after = corners[i + 1], corner = corners[i];
        // Points away from the inside of the bend, where the wall is: arriving along (1, 0) and
        // leaving along (0, 1) gives (0.71, -0.71).
        const Vector2 outwards =
            ((corner - before).Normalised() - (after - corner).Normalised()).Normalised();
        // Tries 1, then about 0.67 and 0.33; if none is free the corner stays. The corner before
        // has already moved, the one after has not: if it moves in the next round, the line
        // between them is probed again.
        for (float swing = kSwing; swing > 0; swing -= kSwing / 3) {
            const Vector2 wide = corner + outwards * swing;
            if (!IsWayFree(before, wide) || !IsWayFree(wide, after)) continue;
            corners[i] = wide;
            break;
        }
    }
}

} // namespace engine
