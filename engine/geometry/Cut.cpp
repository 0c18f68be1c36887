#include <algorithm>
#include <polyclipping/clipper.hpp>

#include "engine/geometry/Mesh.h"

namespace engine::geometry {

using namespace ClipperLib;

namespace {

struct Piece {
    Path outline;
    Paths holes;
};

Path ToPath(const Outline& outline, const Grid& grid) {
    Path path;
    for (const Vector2 point : outline) {
        const GridPoint place = grid(point);
        path.emplace_back(place.x, place.y);
    }
    return path;
}

Outline ToOutline(const Path& path, const Grid& grid) {
    Outline outline;
    for (const IntPoint& place : path) outline.push_back(grid(GridPoint{place.X, place.Y}));
    return outline;
}

// An outline may touch itself at corners: there it falls apart into loops that do not.
void SplitLoops(const Path& outline, Paths& loops) {
    Path open;
    for (const IntPoint& corner : outline) {
        const auto before = std::ranges::find(open, corner);
        if (before != open.end()) {
            loops.emplace_back(before, open.end());
            open.erase(before, open.end());
        }
        open.push_back(corner);
    }
    loops.push_back(std::move(open));
}

bool Contains(const Path& outline, const Path& hole) {
    return std::ranges::none_of(hole,
                                [&](const IntPoint& corner) { return PointInPolygon(corner, outline) == 0; });
}

std::vector<Piece> Combine(ClipType how, const Paths& subject, const Paths& clip) {
    Clipper clipper;
    clipper.AddPaths(subject, ptSubject, true);
    clipper.AddPaths(clip, ptClip, true);
    Paths outlines, loops;
    clipper.Execute(how, outlines, pftNonZero, pftNonZero);
    for (const Path& outline : outlines) SplitLoops(outline, loops);

    // The smallest first, so that a hole finds the nearest outline around it.
    std::ranges::sort(loops, {}, [](const Path& loop) { return std::abs(ClipperLib::Area(loop)); });
    std::vector<Piece> pieces;
    for (const Path& loop : loops)
        if (ClipperLib::Area(loop) > 0) pieces.push_back({loop, {}});
    for (const Path& loop : loops) {
        if (ClipperLib::Area(loop) >= 0) continue;
        const auto around =
            std::ranges::find_if(pieces, [&](const Piece& piece) { return Contains(piece.outline, loop); });
        if (around != pieces.end()) around->holes.push_back(loop);
    }
    return pieces;
}

// Splits the piece along a vertical line through its first hole, until no hole is left.
void OpenHoles(const Piece& piece, Paths& open) {
    if (piece.holes.empty()) return open.push_back(piece.outline);
    constexpr cInt kFar = cInt(1) << 30;
    const auto [left, right] = std::ranges::minmax(piece.holes[0], {}, &IntPoint::X);
    const cInt x = (left.X + right.X) / 2;
    Paths all = piece.holes;
    all.push_back(piece.outline);
    for (const cInt side : {-kFar, kFar}) {
        const Path half = {{x, -kFar}, {side, -kFar}, {side, kFar}, {x, kFar}};
        for (const Piece& part : Combine(ctIntersection, all, {half})) OpenHoles(part, open);
    }
}

// Cuts off one corner after the other.
class EarCutter {
public:
    EarCutter(std::vector<int> ring, const std::vector<GridPoint>& points, Mesh& mesh)
        : m_Ring(std::move(ring)), m_Points(points), m_Mesh(mesh) {}

    void Run() {
        size_t refused = 0;
        for (size_t i = 0; m_Ring.size() >= 3; ++i) {
            i %= m_Ring.size();
            const int a = At(i + m_Ring.size() - 1), b = At(i), c = At(i + 1);
            const int turn = TurnOf(a, b, c);
            // Rounding can leave an outline that touches itself: then any convex corner will do.
            const bool stuck = refused > m_Ring.size();
            if (refused > 2 * m_Ring.size()) return;
            if (turn < 0 || (turn > 0 && !stuck && !IsFree(a, b, c))) {
                ++refused;
                continue;
            }
            if (turn > 0) m_Mesh.Add(a, b, c);
            m_Ring.erase(m_Ring.begin() + i);
            refused = 0;
        }
    }

private:
    int At(size_t i) const { return m_Ring[i % m_Ring.size()]; }

    bool IsFree(int a, int b, int c) const {
        return std::ranges::none_of(m_Ring, [&](int other) {
            if (other == a || other == b || other == c) return false;
            return TurnOf(a, b, other) >= 0 && TurnOf(b, c, other) >= 0 && TurnOf(c, a, other) >= 0;
        });
    }
    int TurnOf(int a, int b, int c) const { return Turn(m_Points[a], m_Points[b], m_Points[c]); }

    std::vector<int> m_Ring;
    const std::vector<GridPoint>& m_Points;
    Mesh& m_Mesh;
};

} // namespace

std::vector<Shape> Intersect(const Outline& a, const Outline& b) {
    const Grid grid({&a, &b});
    std::vector<Shape> shapes;
    for (const Piece& piece : Combine(ctIntersection, {ToPath(a, grid)}, {ToPath(b, grid)})) {
        Shape& shape = shapes.emplace_back(ToOutline(piece.outline, grid));
        for (const Path& hole : piece.holes) shape.holes.push_back(ToOutline(hole, grid));
    }
    return shapes;
}

std::vector<Triangle> Triangulate(const Outline& outline, const std::vector<Outline>& holes) {
    std::vector<const Outline*> all = {&outline};
    for (const Outline& hole : holes) all.push_back(&hole);
    const Grid grid(all);
    Paths cut, open;
    for (const Outline& hole : holes) cut.push_back(ToPath(hole, grid));
    for (const Piece& piece : Combine(ctDifference, {ToPath(outline, grid)}, cut)) OpenHoles(piece, open);

    std::vector<GridPoint> points;
    for (const Path& path : open)
        for (const IntPoint& place : path) points.push_back({place.X, place.Y});
    std::ranges::sort(points);
    points.erase(std::unique(points.begin(), points.end()), points.end());

    Mesh mesh(points);
    for (const Path& path : open) {
        std::vector<int> ring;
        for (const IntPoint& place : path)
            ring.push_back(
                int(std::ranges::lower_bound(points, GridPoint{place.X, place.Y}) - points.begin()));
        EarCutter(std::move(ring), points, mesh).Run();
    }
    mesh.Even();
    std::vector<Triangle> triangles;
    for (const auto& [a, b, c] : mesh.Triangles())
        triangles.push_back({grid(points[a]), grid(points[b]), grid(points[c])});
    return triangles;
}

} // namespace engine::geometry
