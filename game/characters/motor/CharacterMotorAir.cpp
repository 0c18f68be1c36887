// The motor in the air, at walls, and where something presses into the body.
#include "game/characters/motor/CharacterMotor.h"
#include "game/characters/motor/PhysicsUtilities.h"

namespace game {

namespace {

constexpr float kNearGround = 0.5f;
constexpr float kLeastOverlap =
    0.0005f; // less is rounding, and pushing against that would never come to rest

// What the two casts across the body along one of its axes found.
struct Squeeze {
    Squeeze(const CollisionHitInfo& forth, const CollisionHitInfo& back, float depth)
        : push(Overlap(back, depth) - Overlap(forth, depth)),
          isEmbedded(forth && back && forth.distance == 0 && back.distance == 0) {}

    static float Overlap(const CollisionHitInfo& hit, float depth) {
        const float overlap = depth - hit.distance;
        return hit && hit.distance > 0 && overlap >= kLeastOverlap ? overlap : 0;
    }

    float push;      // along the axis; it frees the body
    bool isEmbedded; // on both sides
};

Squeeze Sideways(const CharacterMotor& motor) {
    const auto cast = [&](bool positive) {
        return motor.Collisions().HorizontalDepenetrationCollision(motor.IsGrounded(), positive,
                                                                   motor.layerMaskSettings.obstacles);
    };
    return {cast(true), cast(false),
            motor.Body().width - motor.Body().skinWidth - CharacterBody::boxThickness};
}

Squeeze Upright(const CharacterMotor& motor) {
    const auto cast = [&](bool positive) {
        return motor.Collisions().VerticalDepenetrationCollision(positive, motor.layerMaskSettings.obstacles);
    };
    return {cast(true), cast(false),
            motor.Body().height - motor.Body().skinWidth - CharacterBody::boxThickness};
}

} // namespace

void CharacterMotor::NotGroundedMovement(Vector2 delta, bool updateData) {
    const LayerMask mask = m_Velocity.y > 0 ? layerMaskSettings.obstacles : layerMaskSettings.Solid();
    const CollisionHitInfo wall = MoveInAir(Vector2::Right, delta.x, mask);
    if (updateData) FillHorizontalCollisionData(wall, false);

    const CollisionHitInfo hit = MoveInAir(Vector2::Up, delta.y, mask);
    if (!hit) {
        if (updateData) m_Info.bottom = m_Info.top = false;
    } else if (delta.y > 0) {
        m_Info.top = true;
        OnHeadCollision.Call();
    } else if (delta.y < 0) {
        Land(hit, updateData);
    }
}

// Along one of the body's axes, until it touches what is in the way.
CollisionHitInfo CharacterMotor::MoveInAir(Vector2 axis, float way, LayerMask mask) {
    const auto cast = [&](float delta) {
        return axis == Vector2::Right ? Collisions().HorizontalNotGroundedCollision(delta, mask)
                                      : Collisions().VerticalNotGroundedCollision(delta, mask);
    };
    const CollisionHitInfo hit = cast(way);
    float free = hit ? hit.distance - Body().skinWidth : std::abs(way);
    // Backing out of a tight place, it stays in the middle rather than go into the other side.
    if (free < 0)
        if (const CollisionHitInfo behind = cast(Sign(way) * free))
            free = std::max(free, (hit.distance - behind.distance) / 2);
    Place().Translate(axis * (Sign(way) * free), Space::Own);
    return hit;
}

void CharacterMotor::Land(const CollisionHitInfo& ground, bool updateData) {
    m_Info.top = false;
    OnGroundCollision.Call();
    CalculateVerticalDirection();
    if (updateData && !groundSettings.alwaysNotGrounded) FillGroundData(ground);
}

void CharacterMotor::FillHorizontalCollisionData(const CollisionHitInfo& wall, bool grounded) {
    m_Info.wallObject = wall.hitObject;
    m_Info.wallSignedAngle = wall ? SignedAngle(Up(), wall.normal) : 0;
    if (!wall) {
        m_Info.left = m_Info.right = false;
    } else if (WallAngleSign() > 0) {
        if (std::exchange(m_Info.right, true)) return;
        (grounded ? OnGroundedRightCollision : OnNotGroundedRightCollision).Call();
        OnRightCollision.Call();
    } else {
        if (std::exchange(m_Info.left, true)) return;
        (grounded ? OnGroundedLeftCollision : OnNotGroundedLeftCollision).Call();
        OnLeftCollision.Call();
    }
}

void CharacterMotor::Depenetrate(Vector2& delta) {
    if (IsGrounded())
        DepenetrateOnGround(delta);
    else
        DepenetrateInAir();
    const LayerMask ground = layerMaskSettings.obstacles | layerMaskSettings.dynamicGround;
    const Transform& own = GetTransform();
    isFarAwayGround =
        !PhysicsUtilities::Raycast(Vector2(own.Position()), -Vector2(own.Up()), kNearGround, ground);
}

// The push becomes part of the move, so that it follows the ground.
void CharacterMotor::DepenetrateOnGround(Vector2& delta) {
    const Squeeze squeeze = Sideways(*this);
    SetCrushed(squeeze.isEmbedded);
    // The move's casts do not see a wall that is through the skin already: walking on would sink into it.
    const bool isDeep = std::abs(squeeze.push) > Body().skinWidth - kLeastOverlap;
    if (isDeep && squeeze.push * delta.x < 0) delta.x = 0;
    delta.x += squeeze.push;
    m_GroundPush = squeeze.push;
}

// The shorter way out comes first: a lift that catches a falling character by one foot does not throw it off.
// None leads into something else: what falls on it beside a wall would press it through the floor.
void CharacterMotor::DepenetrateInAir() {
    SetCrushed(false);
    const float aside = Sideways(*this).push, up = Upright(*this).push;
    if (aside == 0 && up == 0) return;
    const auto push = [this](Vector2 axis, float way) { MoveInAir(axis, way, layerMaskSettings.obstacles); };
    if (aside == 0 || (up != 0 && std::abs(up) < std::abs(aside))) {
        push(Vector2::Up, up);
        push(Vector2::Right, Sideways(*this).push);
    } else {
        push(Vector2::Right, aside);
        push(Vector2::Up, Upright(*this).push);
    }
}

void CharacterMotor::SetCrushed(bool crushed) {
    if (!std::exchange(m_Info.crushed, crushed) && crushed) OnCrushedCollision.Call();
}

} // namespace game
