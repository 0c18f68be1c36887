// The motor on the ground: walking, sliding, and being carried.
#include "engine/run/Clock.h"
#include "game/characters/motor/CharacterMotor.h"

namespace game {

namespace {

constexpr float kTouching = 0.0005f; // a smaller gap is rounding
constexpr float kAngleSlack = 0.01f; // so are fewer degrees: a slope drawn at the limit is walkable all along

// A probe that starts inside something says nothing about the ground.
bool StartsInside(const CollisionHitInfo& hit) { return hit && hit.distance == 0; }

} // namespace

void CharacterMotor::GroundMovement(Vector2 delta) {
    const bool wasStable = IsOnStableGround();
    if (groundAlignmentSettings.isEnabled)
        wasStable ? StableGroundAlignmentMovement(delta.x) : UnstableGroundAlignmentMovement();
    else
        wasStable ? StableGroundMovement(delta.x) : UnstableGroundMovement();
    m_GroundPush = 0;
    CalculatePostVelocity(wasStable);
    CheckDynamicGround();
}

void CharacterMotor::StableGroundMovement(float way) {
    const Vector3 start = Position();
    const CollisionInfo before = m_Info;
    MoveHorizontallyOnGround(way);
    const CollisionHitInfo ground = CastGroundProbe();
    StableGroundProbing(ground, true);
    if (!ground || GapTo(ground) >= -kTouching) return;

    // The feet met something. A step without room above it is a wall, and so is a steep face that begins
    // above the floor: the way out of that one leads further back than the character came.
    const Vector3 end = Position();
    const bool isThrownBack = Dot(Vector2(end - start), before.groundMovementDirection) * way < 0;
    if (!isThrownBack && !Collisions().IsEmbedded(layerMaskSettings.obstacles)) return;
    Place().SetPosition(start);
    if (HasRoomToStand())
        m_Info = before;
    else
        Place().SetPosition(end); // something pressed in there, and this may be the way out
}

bool CharacterMotor::HasRoomToStand() const {
    const CollisionHitInfo ground = CastGroundProbe();
    const bool isInSteepSlope = ground && !IsWalkable(ground.normal) && GapTo(ground) < -kTouching;
    return !isInSteepSlope && !Collisions().IsEmbedded(layerMaskSettings.obstacles);
}

void CharacterMotor::UnstableGroundMovement() {
    const float downhill = -VerticalSlopeAngleSign();
    const bool isStopped = !MoveHorizontallyOnGround(SlideWay() + std::exchange(m_GroundPush, 0.0f));
    const CollisionHitInfo ground = CastGroundProbe();
    const bool isSteep = ground && !StartsInside(ground) && !IsWalkable(ground.normal);
    const bool meetsOtherSide = isSteep && Sign(SlopeOf(ground.normal)) == downhill;
    if (!isSteep || !(isStopped || meetsOtherSide)) return StableGroundProbing(ground, true);

    // Wedged against a wall or a second steep slope the character stands, rather than slide to and fro for
    // ever.
    if (meetsOtherSide && GapTo(ground) < 0) DepenetrateFromSteepSlope(GapTo(ground), ground.normal);
    CollisionHitInfo footing = ground;
    footing.normal = m_Vertical;
    FillGroundData(footing);
}

// The slide overrides the velocity that others gave.
float CharacterMotor::SlideWay() {
    const float limit = groundSettings.maxSlopeAngle;
    const float steepness = InverseLerp(limit, 90, VerticalSlopeAngle());
    const float factor = slideSettings.isAffectedBySlope ? slideSettings.influenceCurve.At(steepness) : 1;
    m_Velocity.x = -VerticalSlopeAngleSign() * slideSettings.speed * factor;
    m_LastSlidingVelocity = GroundMovementDirection() * m_Velocity.x;
    return m_Velocity.x * m_StepTime;
}

// False when a wall ends the way.
bool CharacterMotor::MoveHorizontallyOnGround(float way) {
    const Vector2 direction = GroundMovementDirection() * Sign(way);
    const CollisionHitInfo wall = Collisions().HorizontalGroundedCollision(direction, way >= 0, std::abs(way),
                                                                           layerMaskSettings.obstacles);
    const float free = wall ? wall.distance - Body().skinWidth : std::abs(way);
    // Who walks against a wall stays there: backing off to a skin's distance would tremble on uneven ground.
    Place().Translate(direction * (way == 0 ? free : std::max(free, 0.0f)), Space::World);
    FillHorizontalCollisionData(wall, true);
    return !wall;
}

// Keeping to the ground

CollisionHitInfo CharacterMotor::CastGroundProbe() const {
    return Collisions().ProbeGroundCollision(groundSettings.groundClampingDistance,
                                             layerMaskSettings.Solid());
}

bool CharacterMotor::IsWalkable(Vector2 normal) const {
    return std::abs(SlopeOf(normal)) <= groundSettings.maxSlopeAngle + kAngleSlack;
}

void CharacterMotor::StableGroundProbing(const CollisionHitInfo& ground, bool depenetrateFromSlope) {
    if (!ground) return LoseGround();
    if (StartsInside(ground)) return;
    if (std::abs(std::abs(SlopeOf(ground.normal)) - 90) < kAngleSlack) return;
    if (IsWalkable(ground.normal) || !IsOnStableGround() || m_IsPlaced) return SnapTo(ground);

    // From firm ground a steep slope is a drop when it is below, and a wall when the feet are in it.
    const float gap = GapTo(ground);
    // One that rises ahead ends a mere notch, out of which a slide would only lift the character back here.
    const bool risesAhead = SlopeOf(ground.normal) * m_Velocity.x > 0;
    if (gap > kTouching && !risesAhead) return LoseGround();
    if (gap < 0 && depenetrateFromSlope) DepenetrateFromSteepSlope(gap, ground.normal);
}

// Back along the present ground until the feet only touch the slope.
void CharacterMotor::DepenetrateFromSteepSlope(float penetration, Vector2 normal) {
    const float approach = Dot(GroundMovementDirection(), normal);
    if (std::abs(approach) < kTouching) return;
    const float way = std::abs(penetration) * Dot(Up(), normal) / approach;
    Place().Translate(GroundMovementDirection() * way, Space::World);
}

void CharacterMotor::SnapTo(const CollisionHitInfo& ground) {
    Place().Translate({0, -GapTo(ground)}, Space::Own);
    FillGroundData(ground);
}

void CharacterMotor::FillGroundData(const CollisionHitInfo& ground) {
    CalculateVerticalDirection();
    m_Info.bottom = true;
    m_Info.groundObject = ground.hitObject;
    m_Info.groundLayer = ground.hitObject ? ground.hitObject->Layer() : 0;
    m_Info.groundContactPoint = ground.point;
    SetSlope(ground.normal);
    if (!IsOnStableGround()) FillHorizontalCollisionData({}, true);
}

void CharacterMotor::SetSlope(Vector2 normal) {
    m_Info.groundNormal = normal;
    m_Info.groundMovementDirection = {normal.y, -normal.x};
    m_Info.verticalSlopeSignedAngle = SlopeOf(normal);
    m_Info.onStableGround = IsWalkable(normal);
}

void CharacterMotor::LoseGround() {
    m_LastGroundedVelocity = GroundMovementDirection() * m_Velocity.x;
    m_Info.Reset();
    m_Info.groundMovementDirection = Right();
}

void CharacterMotor::CalculatePostVelocity(bool wasStable) {
    const VelocitySettings& keeps = velocitySettings;
    if (IsGrounded()) {
        if (!wasStable && IsOnStableGround() && !keeps.unstableToStableContinuity) ResetVelocity();
    } else if (!wasStable) {
        SetVelocity(keeps.unstableToNotGroundedContinuity ? m_LastSlidingVelocity : Vector2(), Space::World);
    } else if (keeps.groundedToNotGroundedContinuity) {
        SetVelocity(m_LastGroundedVelocity, Space::World);
    } else {
        m_Velocity.x = 0;
    }
}

// Ground that moves

void CharacterMotor::CheckDynamicGround() {
    if (!dynamicGroundSettings.isEnabled) return;
    if (!IsGrounded() || !GroundObject() || !layerMaskSettings.dynamicGround.Has(GroundLayer())) {
        m_Carrier = {};
        return;
    }
    Transform& ground = GroundObject()->GetTransform();
    if (m_Carrier.target != &ground) m_Carrier = {ground, ground.Position(), ground.EulerAngles().z};
}

// The body goes where the point under its feet went, and keeps its own attitude.
void CharacterMotor::FollowDynamicGround() {
    if (!dynamicGroundSettings.isEnabled || !m_Carrier.target) return;
    const float angle = m_Carrier.target->EulerAngles().z;
    const Vector2 arm = GroundContactPoint() - Vector2(m_Carrier.position);
    const Vector2 way = Vector2(DynamicGroundDisplacement()) + (Rotate(arm, angle - m_Carrier.angle) - arm);
    Place().Translate(way, Space::World);
    m_Info.groundContactPoint += way;
    m_Carrier.position = m_Carrier.target->Position();
    m_Carrier.angle = angle;
}

void CharacterMotor::UpdateDynamicGround() {
    if (!std::exchange(m_HasFollowedCarrier, true)) FollowDynamicGround();
}

Vector3 CharacterMotor::DynamicGroundDisplacement() const {
    return m_Carrier.target ? m_Carrier.target->Position() - m_Carrier.position : Vector3();
}

Vector3 CharacterMotor::DynamicGroundVelocity() const {
    const float time = updateMethod == UpdateMethod::FixedUpdate ? Clock::StepTime() : Clock::FrameTime();
    return time > 0 ? DynamicGroundDisplacement() / time : Vector3();
}

} // namespace game
