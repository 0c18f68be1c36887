/*
 * Finds where a moving box, circle or ray first meets an outline, and whether two outlines
 * overlap. Meet chooses the way: round shapes test the edges near their path one by one, boxes use
 * separating axes, and for a box against a circle the circle is moved instead. A start deep within
 * the outline gives an inside hit without a normal; one that just touches gives a hit at distance
 * 0 if the way leads in. Where colliders join, rays and boxes may take the normal of the open
 * face. The direction must have length 1, since times along it count as distances.
 */
#include "engine/physics/Sweep.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

namespace engine::physics {

namespace {

constexpr float kInto = 1e-5f;   // sine from which a way leads into a touched surface, not along it
constexpr float kCorner = 1e-4f; // by so much an edge is longer, so that no ray slips between two
constexpr float kSeam = 5e-4f;   // so near to a corner rounding decides which of two colliders is met
constexpr float kTip = 0.005f;   // so near to its corner a box touches with that corner, not with a side

// An edge that runs right, (1, 0), gives (0, -1). For this to point outwards, the filled side must
// lie to the left of each edge.
Vector2 Across(Vector2 v) { return {v.y, -v.x}; } // turned clockwise

// How far a block stretches from its centre along a unit axis; u and v run from the centre to the
// sides. With u = (2, 0), v = (0, 1) and the axis (0.6, 0.8) it is 1.2 + 0.8 = 2.
float Reach(const Block& block, Vector2 axis) {
    return std::abs(Dot(block.u, axis)) + std::abs(Dot(block.v, axis));
}

// At a corner where a neighbour hides one of the two faces: the normal of the other.
std::optional<Vector2> SeamNormal(const Outline& outline, Vector2 point, const Neighbours& neighbours) {
    // Looks at the edges that begin or end within 0.001 of the point. Two open faces are a true
    // corner and two hidden ones leave no face to choose, so both cases give nothing.
    int hidden = 0, open = 0;
    Vector2 normal;
    outline.ForEachEdge([&](Vector2 a, Vector2 b) {
        const bool begins = Distance(a, point) < 2 * kSeam;
        if (!begins && Distance(b, point) >= 2 * kSeam) return;
        const Vector2 along = (b - a).Normalised(), outward = Across(along);
        // Steps 0.005 away from the corner and 0.001 off the face, so that the question to the
        // neighbours concerns this face and not the corner itself.
        const Vector2 onFace = begins ? a + along * kTip : b - along * kTip;
        const bool isHidden = neighbours.Cover(onFace + outward * (2 * kSeam));
        ++(isHidden ? hidden : open);
        if (!isHidden) normal = outward;
    });
    return hidden > 0 && open == 1 ? std::optional(normal) : std::nullopt;
}

// The two directions on which a block has to be tested, normally the normals of its sides. An edge
// has no second side, so its own direction is the second axis; without it, a box beyond the edge's
// end would seem to overlap. A single point gets the axes (0, -1) and (1, 0).
struct Axes {
    explicit Axes(const Block& block) {
        const Vector2 u = block.u.Normalised(), v = block.v.Normalised();
        const bool thin = u == Vector2::Zero || v == Vector2::Zero;
        const Vector2 along = u != Vector2::Zero ? u : v != Vector2::Zero ? v : Vector2::Right;
        first = Across(along);
        second = thin ? along : Across(v);
    }
    Vector2 first, second;
};

// Two blocks overlap when they do on each axis. So does a moving one with a fixed one, from the last time at
// which it enters an axis to the first at which it leaves one.
class BlockSweep {
public:
    // Good for one Run, since the times, the normal and m_Inside are not reset. Sweep and target
    // are held by reference and must outlive it.
    BlockSweep(const Sweep& sweep, const Block& target) : m_Sweep(sweep), m_Target(target) {}

    std::optional<SweepHit> Run(const Axes& own) {
        const Axes other(m_Target);
        if (!Enter(own.first) || !Enter(own.second) || !Enter(other.first) || !Enter(other.second)) return {};
        // Still set only if the blocks overlap by more than kTouch on all four axes at the start.
        if (m_Inside) return SweepHit{0, {}, {}, true};
        // Entering the last axis after leaving another means passing by.
        if (m_EnterTime > m_LeaveTime || m_EnterTime > m_Sweep.length) return {};
        return SweepHit{m_EnterTime, m_Normal, Point()};
    }

private:
    // Takes one axis into the enter and leave times. With the centres 5 apart, a reach of 2 and an
    // approach of 1, depth is -3: the block enters at 3 and leaves at (5 + 2) / 1 = 7. The normal
    // points back towards the moving block.
    bool Enter(Vector2 axis) { // false when they never overlap on this axis
        const float way = Dot(m_Target.centre - m_Sweep.block.centre, axis);
        const float side = way < 0 ? -1.0f : 1.0f;
        const float approach = side * Dot(m_Sweep.direction, axis);
        const float reach = Reach(m_Sweep.block, axis) + Reach(m_Target, axis);
        const float depth = reach - side * way;
        if (approach > 0) m_LeaveTime = std::min(m_LeaveTime, (side * way + reach) / approach);
        if (depth > kTouch) {
            if (approach < 0) m_LeaveTime = std::min(m_LeaveTime, depth / -approach);
            return true;
        }
        m_Inside = false;
        // Blocks that are apart need just some approach. Blocks that touch need more than kInto,
        // so that sliding along a surface is no hit.
        if (approach <= (depth < -kTouch ? 0 : kInto)) return false;
        // Touching blocks may overlap by up to kTouch, which would make the time negative.
        const float time = std::max(0.0f, -depth / approach);
        // With "greater" alone, a touch at time 0 would set no normal, as m_EnterTime starts at 0.
        // On a tie the later axis wins.
        if (time >= m_EnterTime) {
            m_EnterTime = time;
            m_Normal = axis * -side;
        }
        return true;
    }

    // The middle of what touches.
    Vector2 Point() const {
        const Vector2 along = Across(m_Normal);
        const auto [low1, high1] = Face(m_Target, m_Normal, along);
        const auto [low2, high2] = Face(m_Sweep.block, -m_Normal, along);
        const float shift =
            Dot(m_Sweep.block.centre + m_Sweep.direction * m_EnterTime - m_Target.centre, along);
        // The middle of the stretch both faces share. A target face from -2 to 2 and a moving one
        // from -1 to 1, shifted by 2.5 to 1.5 and 3.5, share 1.5 to 2, which gives 1.75.
        const float middle = (std::max(low1, low2 + shift) + std::min(high1, high2 + shift)) / 2;
        return m_Target.centre + along * middle + m_Normal * Reach(m_Target, m_Normal);
    }

    // From where to where the side that looks towards the normal goes, from the centre on.
    static std::pair<float, float> Face(const Block& block, Vector2 normal, Vector2 along) {
        float middle = 0, half = 0;
        // An edge vector at right angles to the normal lies in the face and widens it; any other
        // leads towards the face and shifts its middle. On a tilted box both shift, so the face
        // shrinks to a corner with low equal to high.
        for (Vector2 edge : {block.u, block.v}) {
            const float height = Dot(edge, normal), width = Dot(edge, along);
            if (std::abs(height) <= kTouch)
                half += std::abs(width);
            else
                middle += height > 0 ? width : -width;
        }
        return {middle - half, middle + half};
    }

    const Sweep& m_Sweep;
    const Block& m_Target;
    bool m_Inside = true;
    float m_EnterTime = 0;
    float m_LeaveTime = std::numeric_limits<float>::max();
    Vector2 m_Normal;
};

// A moving circle and the edges of an outline, seen from the circle's start.
class RoundSweep {
public:
    RoundSweep(const Sweep& sweep, const Outline& outline, const Neighbours* neighbours)
        : m_Sweep(sweep), m_Outline(outline), m_Neighbours(sweep.radius == 0 ? neighbours : nullptr) {}

    void MeetEdge(Vector2 a, Vector2 b) {
        a -= m_Sweep.block.centre;
        b -= m_Sweep.block.centre;
        const float length = Distance(a, b);
        const Vector2 along = length > 0 ? (b - a) / length : Vector2::Right;
        const Vector2 outward = Across(along);
        // The start is the origin here. For a = (-1, -2) and b = (3, -2) the place along the edge
        // is 1, so the closest point is (0, -2).
        const Vector2 closest = a + along * std::clamp(-Dot(a, along), 0.0f, length);
        const float distance = closest.Length();
        m_Nearest = std::min(m_Nearest, distance);
        if (distance <= m_Sweep.radius + kTouch) {
            // A circle is pushed back from the closest point. A ray starts practically on the
            // edge, where that direction is mostly rounding, so it takes the edge's normal.
            const Vector2 own = m_Sweep.radius > kTouch && distance > 0 ? closest / -distance : outward;
            const Vector2 normal = SeamAt(closest).value_or(own);
            if (Dot(m_Sweep.direction, normal) < -kInto) Take(0, normal, closest);
        } else if (!MeetSide(a, along, length, outward) && m_Sweep.radius > 0) {
            MeetPoint(a, m_Sweep.radius, 0);
            MeetPoint(b, m_Sweep.radius, 0);
        }
    }

    // "own": how much of the radius belongs to what is hit.
    void MeetPoint(Vector2 point, float radius, float own) {
        // Treats the way as a ray against a circle of this radius around the point. For the point
        // (5, 3), direction (1, 0) and radius 5, along is 5 and aside 3, so the time is 5 - 4 = 1
        // and the normal (-0.8, -0.6). Mere grazing does not count.
        const float along = Dot(point, m_Sweep.direction), aside = Cross(m_Sweep.direction, point);
        if (along <= 0 || std::abs(aside) > radius - kTouch) return;
        const float time = std::max(0.0f, along - std::sqrt(radius * radius - aside * aside));
        const Vector2 normal = (m_Sweep.direction * time - point) / radius;
        Take(time, normal, point + normal * own);
    }

    void MeetCircle(Vector2 centre, float radius) {
        centre -= m_Sweep.block.centre;
        const float distance = centre.Length(), reach = radius + m_Sweep.radius;
        // Measured to the rim, also from within; that the centre lies inside is told to Result
        // separately.
        m_Nearest = std::abs(distance - radius);
        if (distance > reach + kTouch) return MeetPoint(centre, reach, radius);
        const Vector2 normal = distance > 0 ? centre / -distance : Vector2::Up;
        if (Dot(m_Sweep.direction, normal) < -kInto) Take(0, normal, centre + normal * radius);
    }

    std::optional<SweepHit> Result(bool centreInside) const {
        // Inside goes before any hit found. For a ray the first test never holds, so there the
        // centre alone decides.
        if (m_Nearest < m_Sweep.radius - kTouch || (centreInside && m_Nearest > kTouch))
            return SweepHit{0, {}, {}, true};
        if (!m_Best) return {};
        return SweepHit{m_Best->distance, m_Best->normal, m_Best->point + m_Sweep.block.centre};
    }

private:
    bool MeetSide(Vector2 a, Vector2 along, float length, Vector2 outward) {
        const float height = -Dot(a, outward); // of the start above the edge's line
        // Turned to the side of the start, so that an edge is met from either side.
        const Vector2 normal = height < 0 ? -outward : outward;
        const float approach = -Dot(m_Sweep.direction, normal);
        const float time = (std::abs(height) - m_Sweep.radius) / approach;
        // Tested before the time is used: with no approach the division above gives no usable
        // number.
        if (approach <= 0 || time < 0) return false;
        const Vector2 point = m_Sweep.direction * time - normal * m_Sweep.radius;
        const float place = Dot(point - a, along);
        // On an edge of length 4, place 4.2 gives 0.2, just past the end, and place 1 gives -1,
        // well on the edge.
        const float beyond = std::max(-place, place - length); // the nearer end; negative on the edge
        if (beyond > kSeam || (beyond > -kSeam && !MeetsAtCorner(time, point, normal, beyond))) return false;
        Take(time, normal, point);
        return true;
    }

    bool MeetsAtCorner(float time, Vector2 point, Vector2 normal, float beyond) const {
        // Of the two edges at a seam only the one that faces like the open face is met; 0.999
        // allows about 2.5 degrees between them.
        if (const std::optional<Vector2> open = SeamAt(point)) return Dot(*open, normal) > 0.999f;
        return beyond < -kCorner || (beyond <= kCorner && !PassesBy(time));
    }

    std::optional<Vector2> SeamAt(Vector2 point) const {
        if (!m_Neighbours) return {};
        return SeamNormal(m_Outline, point + m_Sweep.block.centre, *m_Neighbours);
    }

    // A ray at a corner may only graze it.
    bool PassesBy(float time) const {
        const Vector2 behind = m_Sweep.block.centre + m_Sweep.direction * (time + 5 * kTouch);
        return m_Sweep.radius == 0 && !m_Outline.Contains(behind);
    }

    void Take(float time, Vector2 normal, Vector2 point) {
        // On equal times the first hit stays.
        if (time > m_Sweep.length || (m_Best && time >= m_Best->distance)) return;
        m_Best = SweepHit{time, normal, point};
    }

    const Sweep& m_Sweep;
    const Outline& m_Outline;
    const Neighbours* m_Neighbours; // of rays only: a circle rolls over seams
    float m_Nearest = std::numeric_limits<float>::max();
    std::optional<SweepHit> m_Best;
};

// Most edges of a room's ground lie far from a sweep.
bool IsBeside(Vector2 a, Vector2 b, const Rect& area) {
    return std::max(a.x, b.x) < area.min.x || std::min(a.x, b.x) > area.Max().x ||
           std::max(a.y, b.y) < area.min.y || std::min(a.y, b.y) > area.Max().y;
}

std::optional<SweepHit> MeetRound(const Sweep& sweep, const Outline& outline, const Neighbours* neighbours) {
    RoundSweep round(sweep, outline, neighbours);
    if (outline.kind == Outline::Kind::Circle) {
        round.MeetCircle(outline.block.centre, outline.radius);
        const float distance = Distance(outline.block.centre, sweep.block.centre);
        return round.Result(distance < outline.radius - kTouch);
    }
    constexpr Vector2 kMargin(0.01f, 0.01f); // more than all tolerances
    const Rect way = sweep.Bounds(), around{way.min - kMargin, way.size + kMargin * 2};
    outline.ForEachEdge([&](Vector2 a, Vector2 b) {
        // A skipped edge is farther from the start than the radius, so it cannot matter for the
        // inside test either.
        if (!IsBeside(a, b, around)) round.MeetEdge(a, b);
    });
    return round.Result(outline.Contains(sweep.block.centre));
}

// The hit is turned back at the end. A box of half size 1 at the origin moves right towards a
// circle of radius 1 at (5, 0): the circle, moving left, touches the box at (1, 0) after 3, so the
// box meets it at (4, 0) with the normal (-1, 0).
std::optional<SweepHit> MeetCircle(const Sweep& box, const Outline& circle) {
    // As if the circle moved, the other way.
    const Sweep back{true, {circle.block.centre, {}, {}}, circle.radius, -box.direction, box.length};
    std::optional<SweepHit> hit = MeetRound(back, Outline::Box(box.block), nullptr);
    if (!hit || hit->inside) return hit;
    return SweepHit{hit->distance, -hit->normal, hit->point + box.direction * hit->distance};
}

std::optional<SweepHit> MeetPaths(const Sweep& box, const Outline& outline) {
    if (outline.Contains(box.block.centre)) return SweepHit{0, {}, {}, true};
    const Axes axes(box.block);
    const Rect way = box.Bounds();
    std::optional<SweepHit> best;
    outline.ForEachEdge([&](Vector2 a, Vector2 b) {
        if ((best && best->inside) || IsBeside(a, b, way)) return;
        const auto hit = BlockSweep(box, Block::Edge(a, b)).Run(axes);
        // The earliest edge wins, but an edge that already cuts into the box makes the whole an
        // inside hit.
        if (hit && (!best || hit->inside || hit->distance < best->distance)) best = hit;
    });
    return best;
}

// A box whose corner comes down on a seam rests on the surface, not on the corner of one of its pieces.
void SmoothSeam(SweepHit& hit, const Sweep& box, const Outline& outline, const Neighbours& neighbours) {
    // The hit point carried back to the start of the sweep, where it can be compared with the
    // box's corners.
    const Vector2 touch = hit.point - box.direction * hit.distance;
    bool withCorner = false;
    Outline::Box(box.block).ForEachEdge(
        [&](Vector2 corner, Vector2) { withCorner = withCorner || Distance(corner, touch) < kTip; });
    if (!withCorner) return;
    const std::optional<Vector2> open = SeamNormal(outline, hit.point, neighbours);
    // The open face's normal is taken only if the box moves into that face; otherwise the hit
    // would get a normal that does not oppose the way.
    if (open && Dot(box.direction, *open) < -kInto) hit.normal = *open;
}

bool BlocksOverlap(const Block& a, const Block& b, float gap) {
    const Axes first(a), second(b);
    return std::ranges::all_of(std::array{first.first, first.second, second.first, second.second},
                               [&](Vector2 axis) {
                                   const float way = std::abs(Dot(b.centre - a.centre, axis));
                                   // With reaches of 1 and 1, centres 2.05 apart overlap for a gap
                                   // of 0.1 but not for 0. Exact touching with no gap is no
                                   // overlap.
                                   return way < Reach(a, axis) + Reach(b, axis) + gap;
                               });
}

float DistanceTo(const Outline& outline, Vector2 point) { // 0 inside
    if (outline.kind == Outline::Kind::Circle)
        return std::max(0.0f, Distance(outline.block.centre, point) - outline.radius);
    if (outline.Contains(point)) return 0;
    float nearest = std::numeric_limits<float>::max();
    outline.ForEachEdge([&](Vector2 a, Vector2 b) {
        const Vector2 edge = b - a;
        // For the edge from (0, 0) to (4, 0) and the point (5, 3) this is 20 / 16 = 1.25, limited
        // to 1, so the distance is taken from (4, 0). The lower bound keeps an edge without length
        // from dividing by zero.
        const float place = Dot(point - a, edge) / std::max(edge.LengthSquared(), 1e-12f);
        nearest = std::min(nearest, Distance(point, a + edge * std::clamp(place, 0.0f, 1.0f)));
    });
    return nearest;
}

// Paths must hold at least one path with a point.
Vector2 AnyPoint(const Outline& outline) {
    return outline.kind == Outline::Kind::Paths ? outline.paths.front().front() : outline.block.centre;
}

} // namespace

Rect Sweep::Bounds() const {
    // The start's bounds, stretched along the way. From min (0, 0) and size (1, 1), a way of (-3,
    // 2) leads to min (-3, 0) and size (4, 3).
    const Rect start = (isRound ? Outline::Circle(block.centre, radius) : Outline::Box(block)).Bounds();
    const Vector2 way = direction * length;
    return {start.min + Vector2(std::min(0.0f, way.x), std::min(0.0f, way.y)),
            start.size + Vector2(std::abs(way.x), std::abs(way.y))};
}

// Compares only across the direction and ignores the length. False rules a hit out; true promises
// none.
bool Sweep::MayMeet(const Rect& bounds) const {
    const Vector2 aside = Across(direction);
    const Vector2 half = bounds.size * 0.5f;
    const float reach =
        std::abs(aside.x) * half.x + std::abs(aside.y) * half.y + Reach(block, aside) + radius;
    return std::abs(Dot(bounds.Centre() - block.centre, aside)) <= reach + kSeam;
}

std::optional<SweepHit> Meet(const Sweep& sweep, const Outline& outline, const Neighbours& neighbours) {
    if (outline.kind == Outline::Kind::Nothing) return {};
    if (sweep.isRound) return MeetRound(sweep, outline, &neighbours);
    if (outline.kind == Outline::Kind::Circle) return MeetCircle(sweep, outline);
    std::optional<SweepHit> hit = outline.kind == Outline::Kind::Paths
                                      ? MeetPaths(sweep, outline)
                                      : BlockSweep(sweep, outline.block).Run(Axes(sweep.block));
    if (hit && !hit->inside) SmoothSeam(*hit, sweep, outline, neighbours);
    return hit;
}

bool Overlap(const Outline& a, const Outline& b, float gap) {
    using enum Outline::Kind;
    if (a.kind == Nothing || b.kind == Nothing) return false;
    if (a.kind == Circle) return DistanceTo(b, a.block.centre) < a.radius + gap;
    // Swapping puts a circle or paths first, so that the cases below need not handle both orders.
    // After this, a block can only face another block.
    if (b.kind == Circle || (b.kind == Paths && a.kind != Paths)) return Overlap(b, a, gap);
    if (a.kind == Outline::Kind::Block) return BlocksOverlap(a.block, b.block, gap);
    // One outline may lie wholly within the other without any edges meeting.
    if (a.Contains(AnyPoint(b)) || b.Contains(AnyPoint(a))) return true;
    bool found = false;
    a.ForEachEdge([&](Vector2 from, Vector2 to) {
        // Each edge becomes a thin block. If b has paths too, the call goes over its edges in the
        // same way and so ends at block against block.
        found = found || Overlap(b, Outline::Box(physics::Block::Edge(from, to)), gap);
    });
    return found;
}

} // namespace engine::physics
