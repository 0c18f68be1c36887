/*
 * Takes out of the index list what would be painted over anyway. LeaveOutHidden goes through the
 * draw calls from the last to the first, so that what lies in front is met first, and projects the
 * corners of each shape to pixels. Solid shapes mark the cells they fill in m_Cells, and shapes
 * further back are tested against those marks. Upright plain quads are cut down to the parts that
 * still show, which adds vertices; other shapes are kept or dropped whole. What remains gathers in
 * m_Seen in reverse and takes the place of m_Indices at the end.
 */
#include <algorithm>
#include <cmath>

#include "engine/picture/Material.h"
#include "engine/picture/drawing/Batches.h"

// Of all that lies one behind the other, mostly a small part is seen. The rest need not be painted.
namespace engine {

constexpr float kInexact = 0.02f; // pixels by which the corners of an upright picture may be off

// A corner and its place in the target.
struct Batches::Corner {
    Vertex vertex;
    Vector2 pixel;
    float w; // the same for all that is equally far away; 0 or less behind the viewer

    Corner() = default;
    Corner(const Vertex& vertex, const View& view) : vertex(vertex) {
        const Vector3 p = vertex.position;
        const auto row = [&](int r) {
            const auto at = [&](int column) { return view.projection.At(r, column); };
            return at(0) * p.x + at(1) * p.y + at(2) * p.z + at(3);
        };
        w = row(3);
        // From -1..1 to pixels: on a target 200 wide, 0.5 becomes (0.5 + 1) * 0.5 * 200 = 150.
        // With w at 0 or below the result means nothing, so w has to be checked before it is
        // relied on.
        pixel = (Vector2(row(0), row(1)) / w + Vector2(1, 1)) * 0.5f * view.targetSize;
    }
};

// Two triangles over four vertices in a row, such as 8 9 10 8 10 11. KeepSeenQuad counts on this
// when it finds all four corners from the first index alone.
static bool IsQuad(const uint32_t* indices) {
    const uint32_t a = indices[0];
    return indices[1] == a + 1 && indices[2] == a + 2 && indices[3] == a && indices[4] == a + 2 &&
           indices[5] == a + 3;
}

// What a material leaves of its texture's opacity.
static float AlphaOf(const Material* material) {
    const Material::Property* colour = material ? material->Find("_Color") : nullptr;
    return colour ? Material::Numbers(*colour).w : 1;
}

static Rect Around(const auto& corners) {
    Vector2 min = corners[0].pixel, max = min;
    for (const auto& corner : corners) {
        min = {std::min(min.x, corner.pixel.x), std::min(min.y, corner.pixel.y)};
        max = {std::max(max.x, corner.pixel.x), std::max(max.y, corner.pixel.y)};
    }
    return {min, max - min};
}

// Seen straight from the front, in one colour; so that it can be cut along the target's pixels.
static bool IsUpright(const auto& corners) {
    const auto& [a, b, c, d] = corners;
    const auto isNear = [](float x, float y) { return std::abs(x - y) <= kInexact; };
    const auto isLikeFirst = [&](const auto& corner) {
        // The tolerance grows with the distance and would be negative behind the viewer, so a.w
        // must be above 0 here.
        return std::abs(corner.w - a.w) <= 1e-5f * a.w && corner.vertex.colour == a.vertex.colour;
    };
    return isNear(a.pixel.y, b.pixel.y) && isNear(b.pixel.x, c.pixel.x) && isNear(c.pixel.y, d.pixel.y) &&
           isNear(d.pixel.x, a.pixel.x) && std::ranges::all_of(corners, isLikeFirst) &&
           a.vertex.place.y == b.vertex.place.y && b.vertex.place.x == c.vertex.place.x &&
           c.vertex.place.y == d.vertex.place.y && d.vertex.place.x == a.vertex.place.x;
}

// From front to back.
void Batches::LeaveOutHidden(const View& view) {
    m_Cells.Begin(view.targetSize);
    m_Seen.clear();
    size_t end = m_IndexCount, picture = m_Pictures.size();
    for (auto call = m_Calls.rbegin(); call != m_Calls.rend(); ++call) {
        // The 0 keeps a call that is not plain from hiding anything, since CanHide asks for an
        // alpha of 1.
        const float alpha = call->isPlain ? AlphaOf(call->material) : 0;
        while (end > call->firstIndex) {
            while (m_Pictures[picture - 1].firstIndex >= end) --picture;
            // With fewer than six indices left, the test would read into the call before this one.
            const bool isQuad = end - call->firstIndex >= 6 && IsQuad(&m_Indices[end - 6]);
            end -= isQuad ? 6 : 3;
            if (isQuad)
                KeepSeenQuad(end, *call, m_Pictures[picture - 1], alpha, view);
            else
                KeepSeenTriangle(end, *call, m_Pictures[picture - 1], alpha, view);
        }
        call->firstIndex =
            uint32_t(m_Seen.size()); // counted from the end, as long as the number is not known
    }
    // If 30 indices were kept in all and m_Seen held 12 after this call, it starts at 30 - 12 = 18
    // once the list is turned round. A call that kept nothing gets the start of the next one and
    // so is empty.
    for (Call& call : m_Calls) call.firstIndex = uint32_t(m_Seen.size()) - call.firstIndex;
    std::ranges::reverse(m_Seen);
    std::swap(m_Indices, m_Seen);
    m_IndexCount = m_Indices.size();
}

// A clipped call may leave part of its shape unpainted, so what lies behind must stay.
bool Batches::CanHide(const Call& call, float alpha) { return call.clip < 0 && !call.isLight && alpha >= 1; }

// A shape that reaches behind the viewer has no usable outline in pixels and counts as seen.
bool Batches::IsSeen(const auto& corners) const {
    const auto isInFront = [](const Corner& corner) { return corner.w > 0; };
    return !std::ranges::all_of(corners, isInFront) || m_Cells.IsSeen(Around(corners));
}

void Batches::Keep(size_t firstIndex, size_t count) {
    for (size_t i = count; i-- > 0;) m_Seen.push_back(m_Indices[firstIndex + i]);
}

void Batches::KeepSeenTriangle(size_t firstIndex, const Call& call, const Picture& picture, float alpha,
                               const View& view) {
    Corner corners[3];
    for (int i = 0; i < 3; ++i) corners[i] = {m_Vertices[m_Indices[firstIndex + i]], view};
    if (!IsSeen(corners)) return;
    Keep(firstIndex, 3);
    const auto isOpaque = [](const Corner& corner) { return corner.w > 0 && corner.vertex.colour.a == 255; };
    // Marked after the test above, or the triangle would hide itself. The picture must be solid as
    // a whole, because the triangle's places in the texture are not looked at.
    if (CanHide(call, alpha) && picture.opacity->IsSolid() && std::ranges::all_of(corners, isOpaque))
        m_Cells.Cover({corners[0].pixel, corners[1].pixel, corners[2].pixel});
}

void Batches::KeepSeenQuad(size_t firstIndex, const Call& call, const Picture& picture, float alpha,
                           const View& view) {
    Corner corners[4];
    for (int i = 0; i < 4; ++i) corners[i] = {m_Vertices[m_Indices[firstIndex] + i], view};
    const auto isClear = [](const Corner& corner) { return corner.vertex.colour.a == 0; };
    if (call.isPlain && (alpha == 0 || std::ranges::all_of(corners, isClear))) return;
    if (!call.isPlain || corners[0].w <= 0 || !IsUpright(corners)) {
        if (IsSeen(corners)) Keep(firstIndex, 6);
        return;
    }
    const auto& [a, b, c, d] = corners;
    const Rect area = Around(corners);
    // Without width or height nothing is painted, and the steps below would divide by zero.
    if (area.size.x <= 0 || area.size.y <= 0) return;
    // A place of the target as a part of the way from the first corner to its neighbours
    const Vector2 step{1 / (b.pixel.x - a.pixel.x), 1 / (d.pixel.y - a.pixel.y)};
    // The step has a sign, so mirrored quads work too: with a at x = 180 and b at 100, pixel 160
    // is -20 / -80 = 0.25 of the way.
    const auto way = [&](Vector2 pixel) { return (pixel - a.pixel) * step; };
    const Vector2 whole{1 / picture.place.size.x, 1 / picture.place.size.y};
    // Opacity is asked in parts of the picture, which may fill only some of its texture: place
    // 0.75 in a picture from 0.5 to 1 becomes 0.5.
    const auto texture = [&](Vector2 pixel) {
        const Vector2 place = a.vertex.place + way(pixel) * (c.vertex.place - a.vertex.place);
        return (place - picture.place.min) * whole;
    };
    const bool hides = CanHide(call, alpha) && a.vertex.colour.a == 255;
    const auto parts = m_Cells.Add({area, texture(area.min), texture(area.Max()), picture.opacity, hides});
    // Nothing was cut away, so the old vertices serve and no new ones are needed.
    if (parts.size() == 1 && (parts[0].size - area.size).Length() <= kInexact) return Keep(firstIndex, 6);
    for (const Rect& part : parts) {
        const Vector2 from = way(part.min), to = way(part.Max());
        const uint32_t first = uint32_t(m_VertexCount);
        // The corners are copies, so a, b, c and d stay valid when the vertices move to a larger
        // buffer.
        Grow(m_Vertices, m_VertexCount + 4);
        // A straight mix of positions and places is right only because IsUpright found the same w
        // at all corners; otherwise perspective would bend it.
        for (const Vector2 at : {from, Vector2(to.x, from.y), to, Vector2(from.x, to.y)})
            m_Vertices[m_VertexCount++] = {
                a.vertex.position + (b.vertex.position - a.vertex.position) * at.x +
                    (d.vertex.position - a.vertex.position) * at.y,
                a.vertex.place + (c.vertex.place - a.vertex.place) * at, a.vertex.colour};
        // This is 0 1 2 0 2 3 backwards, as m_Seen is turned round at the end.
        for (const uint32_t corner : {3, 2, 0, 2, 1, 0}) m_Seen.push_back(first + corner);
    }
}

} // namespace engine
