/*
 * Draws a flickering bolt by cutting each stretch between two nodes into pieces and pushing the
 * inner bends aside by a hash of time and bend index. Paint gathers the whole bolt as ribbon
 * points and sends it to PaintRibbon twice, first in the main colour, then narrower in white. No
 * shape is kept between frames: it follows from game time and the node positions alone.
 */
#include "engine/picture/lines/LightningLine.h"

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/lines/Ribbon.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(LightningLine) {
    PROPERTY(MainColour);
    FIELD(m_Nodes, "Nodes");
    FIELD(m_Width, "Width");
    FIELD(m_Playing, "Playing");
    CALL(Play);
    CALL(Stop);
}

Bounds LightningLine::WorldBounds() const {
    Bounds bounds{GetTransform().Position(), {}};
    for (const Ref<Transform>& node : m_Nodes)
        if (node) bounds.Include(node->Position());
    return bounds;
}

namespace {

constexpr float kPiece = 0.4f;  // units between two bends
constexpr float kSwing = 0.12f; // units that a bend leaves the straight way
constexpr float kShapesPerSecond = 25;

// -1 to 1, alike for the same numbers: drawing must not use up the game's random numbers.
float Noise(int shape, size_t bend) {
    uint32_t bits = uint32_t(shape) * 747796405u + uint32_t(bend) * 2891336453u;
    bits = (bits >> ((bits >> 28) + 4) ^ bits) * 277803737u;
    return float(bits >> 8) / float(1 << 23) - 1;
}

} // namespace

void LightningLine::Paint(Painter& painter) {
    if (!m_Playing) return;
    // The shape number changes 25 times per game second: at 1 s it is 25, at 1.05 s 26. In
    // between, the bends keep their offsets.
    const int shape = int(Clock::GameTime() * kShapesPerSecond);
    std::vector<RibbonPoint> bolt;
    Ref<Transform> last;
    for (const Ref<Transform>& node : m_Nodes) {
        if (!node) continue;
        const Vector3 to = node->Position(), from = last ? last->Position() : to;
        // A stretch of 2.1 units gives 5 pieces. The lower limit of 1 keeps the division by pieces
        // valid for nodes that coincide.
        const int pieces = std::clamp(int((to - from).Length() / kPiece), 1, 200);
        // The first node adds one point. Later stretches start at 1, because their point 0 was
        // pushed as the end of the stretch before.
        for (int i = last ? 1 : 0; i <= (last ? pieces : 0); ++i) {
            const bool isEnd = i == 0 || i == pieces;
            // Ends get no offset, so the bolt passes exactly through its nodes.
            const Vector3 bend(isEnd ? 0 : Noise(shape, bolt.size()),
                               isEnd ? 0 : Noise(shape + 1, bolt.size()));
            bolt.push_back({Lerp(from, to, float(i) / float(pieces)) + bend * kSwing, m_Width, m_MainColour});
        }
        last = node;
    }
    painter.Use(Shown(), nullptr);
    PaintRibbon(painter, bolt);
    for (RibbonPoint& point : bolt) { // the white heart
        point.width *= 0.35f;
        point.colour = Colour::White.WithAlpha(m_MainColour.a);
    }
    PaintRibbon(painter, bolt);
}

} // namespace engine
