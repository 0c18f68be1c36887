/*
 * Measures a square box from one snapshot of its position, roll and width, and works out where a
 * holder stands, where his hands go and how far the box can slide. The snapshot is not refreshed,
 * so a new one is needed once the box has moved. Only HugGround changes anything, namely the body
 * handed to it.
 */
#include "game/interactives/movables/BoxShape.h"

#include <algorithm>

#include "engine/base/Maths.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kLevelRoll = 5;        // degrees
constexpr float kEvenGroundAngle = 10; // degrees between the ground under one corner and under the other
constexpr float kUnevenSpeedShare = 0.7f;
constexpr float kLeastHover = 0.1f;
constexpr float kSweepSkin = 0.05f;  // a lower kerb is ridden over
constexpr float kWallFacing = -0.7f; // of a normal along the way: 45 degrees and steeper

BoxShape::BoxShape(const Detection& senses, float width)
    : m_Object(senses.Object()),
      m_Centre(senses.GetTransform().Position()),
      m_Roll(senses.rotateZ()),
      m_Width(width) {}

Vector2 BoxShape::Turned(Vector2 direction) const { return Rotate(direction, m_Roll); }

CastHit BoxShape::GroundUnder(float side) const {
    return Physics::RayCast(Corner(side), Turned(Vector2::Down), m_Width, LayerMgr::GroundMask());
}

std::optional<Vector2> BoxShape::StandingPlace(float side, float gap, Vector2 feet, Vector2 down) const {
    // The more it leans, the closer he stands: at 20 degrees the gap is 0.4 - 0.2 = 0.2, whatever
    // was asked for.
    if (std::abs(m_Roll) > kLevelRoll) gap = 0.4f - std::abs(m_Roll) / 100;
    // Half his width and the skin must fit before the wall: with feet 0.6 wide and a wall 0.5
    // away, at most 0.5 - 0.3 - 0.05 = 0.15 is left.
    gap = std::min(gap, Room(side, gap + feet.x) - feet.x / 2 - kSweepSkin);
    const Vector2 probe = Face({side, 0}) + Turned({side * gap, 0});
    for (const CastHit& ground :
         Physics::BoxCastAll(probe, feet, m_Roll, down, m_Width, {LayerMgr::Ground2Mask(), false}))
        if (ground.object != m_Object) return ground.centroid;
    return {};
}

float BoxShape::Room(float side, float most) const {
    const Vector2 outwards{side, 0};
    for (const CastHit& wall :
         Physics::RayCastAll(Face(outwards), Turned(outwards), most, {LayerMgr::Ground2Mask(), false}))
        if (wall.object != m_Object) return wall.distance;
    return most;
}

Vector2 BoxShape::HandHold(float side) const { return Face({side, 0}) + Vector2::Down * (m_Width / 5); }

float BoxShape::HugGround(RigidBody& body, Vector2 direction, float force, bool isPulledDown) const {
    const CastHit left = GroundUnder(-1), right = GroundUnder(1);
    if (Angle(left.normal, right.normal) <= kEvenGroundAngle) return 1;
    if (left.distance > kLeastHover) body.AddForceAt(Vector2::Down * force * left.distance, Corner(-1));
    if (right.distance > kLeastHover) body.AddForceAt(Vector2::Down * force * right.distance, Corner(1));
    if (isPulledDown) return 1;
    // Replaces the velocity outright; a box pulled from below has already returned and keeps its
    // own.
    body.SetVelocity(direction);
    return kUnevenSpeedShare;
}

Vector2 BoxShape::FreeWay(Vector2 way) const {
    static const LayerMask walls = LayerMgr::GroundMask() | Layers::Mask({"Destructible", "Building"});
    // The core lacks one skin on each side, so the cast reaches a skin further and the result
    // takes it off again: a wall hit at 0.25 leaves 0.2 of a way of 0.3. The way must not be zero,
    // which Slide ensures.
    const Vector2 direction = way.Normalised(), core = Vector2::One * (m_Width - 2 * kSweepSkin);
    for (const CastHit& hit : Physics::BoxCastAll(m_Centre, core, m_Roll, direction,
                                                  way.Length() + kSweepSkin, {walls, false, false}))
        if (hit.object != m_Object && Dot(hit.normal, direction) < kWallFacing)
            return direction * std::max(0.0f, hit.distance - kSweepSkin);
    return way;
}

} // namespace game
