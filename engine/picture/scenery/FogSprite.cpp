/*
 * Draws a rectangle of fog as a grid of 15 vertices. OnFrame adds up the drift, and Paint adds it
 * to the texture coordinates only, so the pattern moves while the rectangle stays with its object.
 */
#include "engine/picture/scenery/FogSprite.h"

#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(FogSprite) {
    FIELD(m_Size, "Size");
    PROPERTY(HorizontalSpeed);
    FIELD(m_Density, "Density");
    FIELD(m_Colour, "Colour");
}

Bounds FogSprite::WorldBounds() const { return InWorld({m_Size * -0.5f, m_Size}); }

// Adding up step by step, instead of multiplying speed by total time, keeps the pattern from
// jumping when the speed changes.
void FogSprite::OnFrame() { m_Offset += m_HorizontalSpeed * Clock::FrameTime(); }

// The shader makes the clouds from places in units, and thins them out towards the edges by the vertex
// colour.
void FogSprite::Paint(Painter& painter) {
    constexpr int kColumns = 4, kRows = 2; // the outer ones fade
    // One more entry than there are columns and rows; both must change together.
    constexpr float kAcross[] = {0, 0.2f, 0.5f, 0.8f, 1}, kUp[] = {0, 0.5f, 1};
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;
    for (int row = 0; row <= kRows; ++row)
        for (int column = 0; column <= kColumns; ++column) {
            // Centred on the object: with a size of 10 by 5, column 1 of the middle row lies at
            // (-3, 0).
            const Vector2 place = (Vector2(kAcross[column], kUp[row]) - Vector2(0.5f, 0.5f)) * m_Size;
            const bool isEdge = row == 0 || row == kRows || column == 0 || column == kColumns;
            vertices.push_back({GetTransform().ToWorld(place), place + Vector2(m_Offset, 0),
                                m_Colour.WithAlpha(isEdge ? 0 : m_Colour.a * m_Density)});
            if (row == 0 || column == 0) continue;
            // A row holds kColumns + 1 vertices. Vertex 6 has vertex 1 below it and closes its
            // cell with 0, 1, 6 and 0, 6, 5.
            const uint32_t i = uint32_t(vertices.size()) - 1, below = i - kColumns - 1;
            triangles.insert(triangles.end(), {below - 1, below, i, below - 1, i, i - 1});
        }
    painter.Use(Shown(), nullptr);
    painter.Triangles(vertices, triangles);
}

} // namespace engine
