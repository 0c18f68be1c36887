/*
 * Simulates a water surface as a row of columns, each with a height and a speed, tied to their
 * neighbours like springs. Ripple sets the speed of some columns, OnFrame moves all of them in
 * fixed time steps, and Paint draws a strip from their tops down to the bottom. MakeColumns fits
 * the row to the width and is called before each of these, so none depends on another having run
 * first.
 */
#include "engine/picture/scenery/WaterSurface.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/sound/Sound.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(WaterSurface) {
    FIELD(m_Size, "Size");
    FIELD(m_Colour, "Colour");
    FIELD(m_Splash, "Splash");
    FIELD(m_Sound, "Sound");
}

namespace {

constexpr float kColumnWidth = 0.1f; // units
constexpr float kMoveTime = 0.02f;   // s; always the same, so that waves run alike at every frame rate
constexpr float kPull = 30, kSpread = 500, kCalming = 1.5f; // per second

} // namespace

void WaterSurface::MakeColumns() {
    // Columns stand on both edges, hence one more than the gaps: a width of 10 gives 101. There
    // are at least two.
    const size_t count = size_t(std::lround(std::max(m_Size.x / kColumnWidth, 1.0f))) + 1;
    // The same count keeps the waves going; another count starts with flat water.
    if (m_Columns.size() != count) m_Columns.assign(count, {});
}

void WaterSurface::Ripple(Vector3 worldPoint, float width, float velocity) {
    MakeColumns();
    // Local x has its zero in the middle of the water; this counts from the left edge instead.
    const float middle = GetTransform().ToLocal(worldPoint).x + m_Size.x / 2;
    // Beside the water there is no wave, splash or sound.
    if (middle < 0 || middle > m_Size.x) return;
    const int first = int((middle - width / 2) / kColumnWidth),
              last = int((middle + width / 2) / kColumnWidth);
    // On water 10 wide, a ripple 0.5 wide at the centre reaches columns 47 to 52. The limits cut
    // off what hangs over the edges.
    for (int i = std::max(first, 0); i <= std::min(last, int(m_Columns.size()) - 1); ++i)
        m_Columns[size_t(i)].speed = velocity;
    const Vector3 place(worldPoint.x, GetTransform().Position().y, GetTransform().Position().z);
    if (const Ref<Template> splash = Resources::Load<Template>(m_Splash)) Instantiate(*splash, place);
    if (!m_Sound.empty()) sound::Post(Object(), m_Sound);
}

std::vector<float> WaterSurface::Heights() const {
    std::vector<float> heights;
    for (const Column& column : m_Columns) heights.push_back(column.height);
    return heights;
}

Bounds WaterSurface::WorldBounds() const {
    constexpr float kWaves = 1; // units of room for them
    // The still surface lies at local y = 0 and the water hangs below it: a height of 3 gives
    // bounds from -4 to 1.
    return InWorld({{-m_Size.x / 2, -m_Size.y - kWaves}, m_Size + Vector2(0, 2 * kWaves)});
}

void WaterSurface::OnFrame() {
    MakeColumns();
    // What is left of the time waits for the next frame: 0.05 s makes two moves and leaves about
    // 0.01 s.
    for (m_Rest += Clock::FrameTime(); m_Rest >= kMoveTime; m_Rest -= kMoveTime) MoveColumns();
}

void WaterSurface::MoveColumns() {
    // All pulls are worked out from the old heights before any column moves; otherwise waves would
    // run differently to the left and to the right.
    std::vector<float> pulls(m_Columns.size());
    for (size_t i = 0; i < m_Columns.size(); ++i) {
        const float height = m_Columns[i].height;
        // An edge column is its own missing neighbour, so nothing pulls on it from outside.
        const float left = m_Columns[i > 0 ? i - 1 : i].height;
        const float right = m_Columns[std::min(i + 1, m_Columns.size() - 1)].height;
        // A resting column at 0.1 between flat ones gets -3 from pull and -100 from spread, which
        // makes its speed -2.06 after one move.
        pulls[i] = -kPull * height + kSpread * (left + right - 2 * height) - kCalming * m_Columns[i].speed;
    }
    for (size_t i = 0; i < m_Columns.size(); ++i) {
        m_Columns[i].speed += pulls[i] * kMoveTime;
        // Using the new speed keeps the swing from gaining energy at each move, as it would with
        // the old one.
        m_Columns[i].height += m_Columns[i].speed * kMoveTime;
    }
}

void WaterSurface::Paint(Painter& painter) {
    MakeColumns();
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    const Colour32 top = m_Colour, depth = (m_Colour * 0.6f).WithAlpha(m_Colour.a);
    for (const Column& column : m_Columns) {
        // Each column adds two vertices, so half their number is the index of this column.
        const float x = float(vertices.size() / 2) * kColumnWidth - m_Size.x / 2;
        vertices.push_back({GetTransform().ToWorld({x, column.height}), {0, 1}, top});
        vertices.push_back({GetTransform().ToWorld({x, -m_Size.y}), {0, 0}, depth});
        const uint32_t last = uint32_t(vertices.size()) - 2;
        // The first column has none before it to join.
        if (last > 0) triangles.insert(triangles.end(), {last - 2, last - 1, last, last - 1, last, last + 1});
    }
    painter.Use(Shown(), nullptr);
    painter.Triangles(vertices, triangles);
}

} // namespace engine
