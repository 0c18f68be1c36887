/*
 * Turns a collider's outline into textured triangles and paints them. Paint fetches the loops and
 * calls Build only when they differ from m_Built, the ones the layers were made from. Build fills
 * each outline and has AddStrips lay rim and edge strips along it and its holes; PaintLayer then
 * moves the kept corners into the world. All of it depends on loops having solid on their left:
 * that decides what is a hole, which way is inward and which sides are the top.
 */
#include "engine/picture/PolygonRenderer.h"

#include <array>
#include <numeric>
#include <span>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/geometry/Geometry.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/picture/Sprite.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(PolygonRenderer) {
    PROPERTY(Fill);
    PROPERTY(Rim);
    PROPERTY(Edge);
    FIELD(m_RimSlope, "RimSlope");
    FIELD(m_OpenEnds, "OpenEnds");
    FIELD(m_Colour, "Colour");
}

namespace {

constexpr float kLongestMitre = 3; // times the strip's depth

// A quarter turn to the left, where the solid is: a bottom side running along (1, 0) gets (0, 1).
Vector2 Inward(Vector2 along) { return {-along.y, along.x}; }

Vector2 UnitsOf(const Texture& picture) {
    return Vector2(float(picture.Width()), float(picture.Height())) / Sprite::kPixelsPerUnit;
}

// The way from a corner to where the strips of its two sides meet at a depth of 1.
Vector2 Mitre(Vector2 in, Vector2 out) {
    // The dot product is the cosine of half the turn, so a right angle gives 1 / 0.707 = 1.41.
    // Sharp corners are capped at 3.
    const Vector2 half = (Inward(in) + Inward(out)).Normalised();
    return half / std::max(Dot(half, Inward(in)), 1 / kLongestMitre);
}

// The same where a strip meets another kind. At an outer corner it is cut off along the other side.
Vector2 StripEnd(Vector2 along, Vector2 other, bool isOuterCorner) {
    // How deep one step along the neighbour goes; dividing by it reaches a depth of 1. Nearly
    // parallel sides would give a very long end, so those are cut off square.
    const float depth = Dot(other, Inward(along));
    if (!isOuterCorner || std::abs(depth) < 1 / kLongestMitre) return Inward(along);
    return other / depth;
}

} // namespace

void PolygonRenderer::SetPicture(Layer& layer, Ref<Texture> picture, Texture::Edge edge) {
    if (picture) picture->SetEdge(edge);
    layer.picture = std::move(picture);
    // Empty, it differs from the collider's loops, so the next Paint builds the layers with the
    // new picture.
    m_Built.clear();
}

void PolygonRenderer::OnStart() {
    if (!Get<PolygonCollider>() && !Get<BoxCollider>())
        Log::Error(Object(), "PolygonRenderer: there is no polygon or box collider to show");
}

std::vector<PolygonRenderer::Loop> PolygonRenderer::Loops() const {
    if (const Ref<PolygonCollider> polygon = Get<PolygonCollider>()) return polygon->SolidPaths();
    const Ref<BoxCollider> box = Get<BoxCollider>();
    if (!box) return {};
    // Corners go counter-clockwise from the lower left, which keeps solid on the left as Build
    // needs.
    const Vector2 min = box->Offset() - box->Size() / 2, max = min + box->Size();
    return {{min, {max.x, min.y}, max, {min.x, max.y}}};
}

Bounds PolygonRenderer::WorldBounds() const {
    const std::vector<Loop> loops = Loops();
    // Starts at a real corner, because the object's own place would widen the bounds when the
    // shape lies elsewhere.
    Bounds bounds{GetTransform().ToWorld(loops.empty() ? Vector2() : loops[0][0]), {}};
    for (const Loop& loop : loops)
        for (const Vector2 corner : loop) bounds.Include(GetTransform().ToWorld(corner));
    return bounds;
}

void PolygonRenderer::Build() {
    // Corners and places start empty, since the steps below only append; the pictures stay.
    for (Layer* layer : {&m_Fill, &m_Edge, &m_Rim}) *layer = {layer->picture, {}, {}};
    const Vector2 tile = m_Fill.picture ? UnitsOf(*m_Fill.picture) : Vector2(1, 1);
    const Vector2 origin = m_OpenEnds ? Vector2(GetTransform().Position()) : Vector2();
    for (const Loop& outline : m_Built) {
        const float area = geometry::Area(outline);
        // Clockwise loops have a negative area: they are holes, handled with the outlines larger
        // than them.
        if (area <= 0) continue;
        std::vector<Loop> holes; // a larger one may be the lake that this outline is an island in
        for (const Loop& loop : m_Built)
            if (const float hole = -geometry::Area(loop); hole > 0 && hole < area) holes.push_back(loop);
        for (const geometry::Triangle& triangle : geometry::Triangulate(outline, holes))
            for (const Vector2 corner : triangle) {
                m_Fill.corners.push_back(corner);
                m_Fill.places.push_back({(origin.x + corner.x) / tile.x, (origin.y + corner.y) / tile.y});
            }
        AddStrips(outline, outline);
        for (const Loop& hole : holes) AddStrips(hole, outline);
    }
}

// From one open end to the other. At both the pictures lie as in the neighbours, by the world's x; between
// them they are stretched by less than half a tile.
static void FitBetween(float start, float end, float tile, std::span<float> ways) {
    // Ways become minus the world's x at both ends, give or take whole tiles. From x 10 to 0 with
    // a length of 11.3 and tiles of 2, the fitting length is 10 + 2 * 1 = 12, and the ways run
    // from -10 to 2.
    const float first = ways.front(), length = ways.back() - first, width = start - end;
    const float fitting = width + tile * std::round((length - width) / tile);
    for (float& way : ways) way = (way - first) * (length > 0 ? fitting / length : 1) - start;
}

// How far the pictures along a loop have come at each corner, and at the first one again.
template <class IsOpen>
static std::vector<float> WaysAlong(const std::vector<Vector2>& loop, IsOpen isOpen, float x, float tile) {
    std::vector<float> ways{0};
    for (size_t i = 0; i < loop.size(); ++i)
        ways.push_back(ways.back() + Distance(loop[i], loop[(i + 1) % loop.size()]));
    // Fits each run of corners between two open sides. If any side is open the last one must be,
    // or the corners behind the last open side would keep unfitted ways.
    for (size_t i = 0, first = 0; i < loop.size(); ++i) {
        if (!isOpen(i)) continue;
        FitBetween(x + loop[first].x, x + loop[i].x, tile, std::span(ways).subspan(first, i + 1 - first));
        first = i + 1;
    }
    return ways;
}

void PolygonRenderer::AddStrips(Loop loop, const Loop& within) {
    const auto corner = [&](size_t i) { return loop[i % loop.size()]; };
    const auto side = [&](size_t i) { return (corner(i + 1) - corner(i)).Normalised(); };
    const auto layerOf = [&](Vector2 along) { // the top runs to the left
        // A 45 degree slope gives 0.71, which is at least cos 60 = 0.5, and is rim; an upright
        // wall gives 0 and is edge.
        return -along.x >= std::cos(m_RimSlope * kDegToRad) ? &m_Rim : &m_Edge;
    };
    const auto [left, right] = std::ranges::minmax(within, {}, &Vector2::x);
    // Only exactly vertical sides count, and the ends are those of the outline, also when the loop
    // is a hole in it.
    const auto isOpen = [&, ends = std::array{left.x, right.x}](size_t i) {
        return m_OpenEnds && corner(i).x == corner(i + 1).x && std::ranges::count(ends, corner(i).x);
    };
    // Without an open side this turns the loop once all round, back to its first order.
    for (size_t i = 0; i < loop.size() && !isOpen(loop.size() - 1); ++i) // begins behind an open end
        std::ranges::rotate(loop, loop.begin() + 1);
    const std::vector<float> ways =
        WaysAlong(loop, isOpen, GetTransform().Position().x, m_Rim.picture ? UnitsOf(*m_Rim.picture).x : 1);
    for (size_t i = 0; i < loop.size(); ++i) {
        const Vector2 from = corner(i), to = corner(i + 1), before = side(i + loop.size() - 1),
                      along = side(i), after = side(i + 1);
        Layer& layer = *layerOf(along);
        if (!layer.picture || isOpen(i)) continue;
        const float stretch = (ways[i + 1] - ways[i]) / Distance(from, to);
        const Vector2 tile = UnitsOf(*layer.picture);
        const Vector2 start = layerOf(before) == &layer ? Mitre(before, along)
                                                        : StripEnd(along, before, Cross(before, along) > 0);
        const Vector2 end =
            layerOf(after) == &layer ? Mitre(along, after) : StripEnd(along, after, Cross(along, after) > 0);
        const Loop strip = {from, to, to + end * tile.y, from + start * tile.y};
        // Clipped because a strip as deep as its picture is high can reach through a thin shape
        // and out of the far side.
        for (const geometry::Shape& shape : geometry::Intersect(strip, within))
            for (const geometry::Triangle& triangle : geometry::Triangulate(shape.outline, shape.holes))
                for (const Vector2 point : triangle) {
                    layer.corners.push_back(point);
                    // Negative, because the top runs left while the picture reads to the right.
                    // Across the strip, 1 is the outline: with a height of 0.5, a point 0.125 deep
                    // gets 0.75.
                    layer.places.push_back({-(ways[i] + stretch * Dot(point - from, along)) / tile.x,
                                            1 - Dot(point - from, Inward(along)) / tile.y});
                }
    }
}

void PolygonRenderer::Paint(Painter& painter) {
    if (std::vector<Loop> loops = Loops(); loops != m_Built) {
        m_Built = std::move(loops);
        Build();
    }
    // The rim comes last and so lies over the edge and the fill where they overlap.
    for (const Layer* layer : {&m_Fill, &m_Edge, &m_Rim}) PaintLayer(painter, *layer);
}

void PolygonRenderer::PaintLayer(Painter& painter, const Layer& layer) const {
    if (layer.corners.empty()) return;
    const Matrix4& world = GetTransform().LocalToWorld();
    const Colour32 colour = m_Colour;
    std::vector<Vertex> vertices(layer.corners.size());
    for (size_t i = 0; i < vertices.size(); ++i)
        vertices[i] = {world.Point(layer.corners[i]), layer.places[i], colour};
    // Triangles share no corners here, so the indices simply count up.
    std::vector<uint32_t> indices(vertices.size());
    std::iota(indices.begin(), indices.end(), 0);
    painter.Use(Shown(), layer.picture.Get());
    painter.Triangles(vertices, indices);
}

} // namespace engine
