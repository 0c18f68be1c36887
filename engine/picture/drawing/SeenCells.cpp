/*
 * Keeps a grid over the target with one mark for each cell, set once something solid fills it.
 * Begin clears the grid; after that, shapes must come from front to back, as each is tested only
 * against the marks of those before it. Add compares an upright picture with the marks and with
 * its texture's opacity, and joins the cells that show into rectangles, while Cover sets marks for
 * a triangle. A cell filled only in part stays unmarked: at worst something is painted in vain.
 */
#include "engine/picture/drawing/SeenCells.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

constexpr int kCell = 16;
constexpr float kInexact = 0.02f; // pixels by which edges may be off

// One of a picture's cells along an axis: where it lies within the picture, and whether that fills it.
struct Stretch {
    float from, to;
    bool isWhole;
};

// The last cell ends with the target: at a width of 100, cell 6 runs from 96 to 100 and is whole
// when the area reaches 100. An area from 16.01 still fills cell 1, as it is off by less than
// kInexact.
Stretch StretchOf(int cell, float size, float areaMin, float areaMax) {
    const float from = float(cell * kCell), to = std::min(from + kCell, size);
    return {std::max(from, areaMin), std::min(to, areaMax),
            areaMin <= from + kInexact && areaMax >= to - kInexact};
}

} // namespace

void SeenCells::Begin(Vector2 size) {
    m_Size = size;
    m_Across = int(std::ceil(size.x / kCell));
    m_Up = int(std::ceil(size.y / kCell));
    m_Covered.assign(size_t(m_Across) * m_Up, false);
}

// Rounds outwards, so that cells touched only in part are included: 20 to 50 pixels gives 1.25 to
// 3.125, thus left 1 and right 4, which means cells 1 to 3.
SeenCells::Cells SeenCells::Touched(const Rect& area) const {
    const auto cell = [](float place, float size) { return std::clamp(place, 0.0f, size) / kCell; };
    const Vector2 max = area.Max();
    return {int(cell(area.min.x, m_Size.x)), int(cell(area.min.y, m_Size.y)),
            int(std::ceil(cell(max.x, m_Size.x))), int(std::ceil(cell(max.y, m_Size.y)))};
}

bool SeenCells::IsSeen(const Rect& area) const {
    const Cells cells = Touched(area);
    for (int y = cells.bottom; y < cells.top; ++y)
        for (int x = cells.left; x < cells.right; ++x)
            if (!m_Covered[size_t(y) * m_Across + x]) return true;
    return false;
}

void SeenCells::Cover(const Vector2 (&triangle)[3]) {
    const auto& [a, b, c] = triangle;
    // The sign tells which way round the corners go. Multiplied into each side's normal below, it
    // makes that point inwards for both directions; 0 is a triangle without area.
    const float turn = Cross(b - a, c - a);
    if (turn == 0) return;
    const auto [left, right] = std::minmax({a.x, b.x, c.x});
    const auto [bottom, top] = std::minmax({a.y, b.y, c.y});
    const Cells cells = Touched({{left, bottom}, {right - left, top - bottom}});
    for (int y = cells.bottom; y < cells.top; ++y)
        for (int x = cells.left; x < cells.right; ++x) {
            const Vector2 min = Vector2(float(x), float(y)) * kCell,
                          max{std::min(min.x + kCell, m_Size.x), std::min(min.y + kCell, m_Size.y)};
            // Testing the cell corner that lies furthest out is enough. For (0,0), (64,0), (0,64)
            // and the slanted side, cell (1,1) has its corner (32,32) just on the line and is
            // covered; cell (2,1) with (48,32) is not.
            const auto isWithin = [&](Vector2 from, Vector2 to) { // this side: all four corners are
                const Vector2 inward = Vector2(from.y - to.y, to.x - from.x) * turn;
                const Vector2 outermost{inward.x > 0 ? min.x : max.x, inward.y > 0 ? min.y : max.y};
                return Dot(outermost - from, inward) >= 0;
            };
            if (isWithin(a, b) && isWithin(b, c) && isWithin(c, a))
                m_Covered[size_t(y) * m_Across + x] = true;
        }
}

std::span<const Rect> SeenCells::Add(const Upright& picture) {
    m_Columns.clear();
    m_Shown.clear();
    m_Parts.clear();
    const Cells cells = Touched(picture.area);
    const Vector2 min = picture.area.min, max = picture.area.Max();
    // The area must have a width and a height, as here and in AddRow they are divisors.
    const float scale = (picture.to.x - picture.from.x) / (max.x - min.x);
    for (int x = cells.left; x < cells.right; ++x) {
        const Stretch stretch = StretchOf(x, m_Size.x, min.x, max.x);
        const auto place = [&](float pixel) { return picture.from.x + (pixel - min.x) * scale; };
        // The opacity across is the same for all rows, so it is looked up once for each column.
        m_Columns.push_back(
            {picture.opacity->Across(place(stretch.from), place(stretch.to)), stretch.isWhole});
    }
    for (int y = cells.bottom; y < cells.top; ++y) AddRow(picture, cells.left, y);
    for (const Cells& part : m_Shown) {
        // Whole cells reach beyond the picture at its edges, so the rectangles are cut back to its
        // area.
        const Vector2 from{std::max(float(part.left * kCell), min.x),
                           std::max(float(part.bottom * kCell), min.y)};
        const Vector2 to{std::min(float(part.right * kCell), max.x),
                         std::min(float(part.top * kCell), max.y)};
        m_Parts.push_back({from, to - from});
    }
    return m_Parts;
}

void SeenCells::AddRow(const Upright& picture, int left, int y) {
    const float min = picture.area.min.y, max = picture.area.Max().y;
    const Stretch row = StretchOf(y, m_Size.y, min, max);
    const auto place = [&](float pixel) {
        return picture.from.y + (pixel - min) / (max - min) * (picture.to.y - picture.from.y);
    };
    const Opacity::Blocks up = picture.opacity->Up(place(row.from), place(row.to));
    int first = -1; // of those that are seen side by side
    for (size_t i = 0; i < m_Columns.size(); ++i) {
        const Column& column = m_Columns[i];
        const int x = left + int(i);
        char& covered = m_Covered[size_t(y) * m_Across + x];
        // Read before the mark is set below, so that the picture does not hide itself. Cells where
        // the texture is clear are left out and stay unmarked for what lies behind.
        const bool isShown = !covered && !picture.opacity->IsClear(column.blocks, up);
        if (isShown && first < 0) first = x;
        // Ends a run: if cells 3 to 6 are touched and 5 is covered, this joins 3 to 5 (5 being
        // beyond), and the line after the loop joins 6 to 7.
        if (!isShown && first >= 0) Join(std::exchange(first, -1), x, y);
        if (isShown && picture.hides && column.isWhole && row.isWhole)
            covered = picture.opacity->IsSolid(column.blocks, up);
    }
    if (first >= 0) Join(first, left + int(m_Columns.size()), y);
}

// With the same cells of the row below, if they are shown.
void SeenCells::Join(int left, int right, int y) {
    // Rows come from the bottom up, so a part whose top is y ended in the row just below. If rows
    // 2 and 3 both show cells 4 to 8, one rectangle with bottom 2 and top 4 results.
    const auto below = std::ranges::find_if(m_Shown, [&](const Cells& part) {
        return part.top == y && part.left == left && part.right == right;
    });
    if (below != m_Shown.end())
        ++below->top;
    else
        m_Shown.push_back({left, y, right, y + 1});
}

} // namespace engine
