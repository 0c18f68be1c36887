/*
 * Runs a character's step and keeps its place, vertical direction and fall measurements.
 * UpdateBehaviour turns the velocity into a way, follows moving ground, leaves the ground if
 * asked, frees the body from what presses in, moves it, and then updates the fall. Movement works
 * on the body's own transform, Place(), and Move hands the outcome to the rigid body, so the
 * object's transform can lag behind it. Init must run before the first step. What the step learns
 * about the ground is kept in m_Info, which the movement and the fall tests share.
 */
#include "game/characters/motor/CharacterMotor.h"

#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"

namespace game {

namespace {

// Stands in for the scaled deadly height when there is no gravity.
constexpr float kDeadlyDropWithoutGravity = 48;
constexpr float kFallingGround = 2; // units a second; what sinks more slowly carries him down

// At dt 0.02 a speed of 0.04 gives 0.0008 and counts as rest; a way of exactly 0.001 is kept.
float UnlessTiny(float way) { return std::abs(way) < CharacterMotor::minimumMovement ? 0 : way; }

// A branch that has broken off or a box that tips over an edge softens no fall.
bool IsFalling(const Ref<SceneObject>& ground) {
    // No ground or no rigid body means not falling. Nor does a kinematic body count, however fast
    // it sinks, so a lift going down is still ground to stand on.
    const Ref<RigidBody> body = ground ? ground->GetAbove<RigidBody>() : nullptr;
    return body && body->Type() == BodyType::Dynamic && body->Velocity().y < -kFallingGround;
}

} // namespace

COMPONENT_FIELDS(CharacterMotor) {
    FIELD(layerMaskSettings, "layerMaskSettings");
    FIELD(groundSettings, "groundSettings");
    FIELD(verticalAlignmentSettings, "verticalAlignmentSettings");
    FIELD(slideSettings, "slideSettings");
    FIELD(groundAlignmentSettings, "groundAlignmentSettings");
    FIELD(dynamicGroundSettings, "dynamicGroundSettings");
    FIELD(velocitySettings, "velocitySettings");
    FIELD(depenetrationSettings, "depenetrationSettings");
    FIELD(m_IsFacingRight, "isFacingRight");
    FIELD(dieDropHeight, "dieDropHeight");
}

void CharacterMotor::Init() {
    // Comes first, because Place() and the directions below are read through the body.
    m_Body = Get<CharacterBody>();
    if (!m_Body) m_Body = Object().Add<CharacterBody2D>();
    m_Collisions = Object().GetOrAdd<CharacterCollisions>();
    Place().SetTransform(GetTransform()); // whoever made the character may have placed it since
    m_StepStart = Position();
    m_Info.groundMovementDirection = Right();
    AlignCharacterTowardsUp();
    Timer::Instance().NextFrame({*this, [this] { Interpolation(); }});

    const Ref<CharacterMotorLayersProfile> profile = layerMaskSettings.profile;
    if (profile) {
        // The profile's masks replace those that the settings held before. Without a profile the
        // motor is disabled, and UpdateBehaviour then returns at once.
        layerMaskSettings = {profile, profile->obstacles, profile->dynamicGround, profile->oneWayPlatforms};
        return;
    }
    Log::Error(Object(), "Missing layerMask settings profile!");
    SetEnabled(false);
}

// The step

void CharacterMotor::UpdateBehaviour(float dt) {
    if (!Enabled() || dt <= 0) return;
    const Vector3 position = GetTransform().Position();
    // This is a way in units, not divided by the time: 0.1 units in a step of 0.02 seconds stay
    // 0.1.
    m_ActualVelocity = position - std::exchange(m_StepStart, position);
    m_StepTime = dt;
    Vector2 delta(UnlessTiny(m_Velocity.x * dt), UnlessTiny(m_Velocity.y * dt));

    // If the ground was already followed since the last step, this step leaves it out, or its way
    // would be added twice. The exchange clears the flag, so that holds for one step.
    if (!std::exchange(m_HasFollowedCarrier, false)) FollowDynamicGround();
    // Before the depenetration: in the air it also frees the feet, which on the ground may stand in a step.
    if (std::exchange(m_LeavesGround, false)) ResetGroundedState();
    // May change delta, and so has to come before the move that uses it.
    if (depenetrationSettings.isEnabled) Depenetrate(delta);
    Move(delta, IsGrounded(), true);
    // Cleared after the move, so that the whole step can still tell that the character was placed
    // by others.
    m_IsPlaced = false;
    ProccessAirDropDistance();
}

void CharacterMotor::Move(Vector3 deltaPosition, bool groundedMovement, bool updateData) {
    if (groundSettings.alwaysNotGrounded) m_Info.bottom = false;
    if (groundedMovement) {
        GroundMovement(Vector2(deltaPosition));
    } else {
        // In the air the body is first turned to the vertical. On the ground GroundMovement starts
        // from the rotation it has, which may follow a slope.
        AlignCharacterTowardsUp();
        NotGroundedMovement(Vector2(deltaPosition), updateData);
    }
    MoveRigidbody(Position());
    RotateRigidbody(Rotation());
    // Needed again after the move: around a reference object the vertical depends on the place,
    // and in Local mode on the rotation.
    CalculateVerticalDirection();
}

void CharacterMotor::ResetGroundedState() {
    m_Carrier = {};
    // In Local mode the vertical is the body's own up, so there is no tilt against it to take
    // back.
    if (groundAlignmentSettings.isEnabled && verticalAlignmentSettings.mode != VerticalAlignmentMode::Local)
        SlopeAlignReverse();
    m_Info.Reset();
}

// Place and directions

Vector2 CharacterMotor::ToOwn(Vector2 vector, Space space) const {
    // For a character rolled by 90 degrees, with its right pointing up, the world's (0, 1) becomes
    // (1, 0).
    return space == Space::Own ? vector : Vector2(GetTransform().DirectionToLocal(vector));
}

void CharacterMotor::Teleport(Vector3 position) {
    Place().SetPosition(position);
    m_IsPlaced = true;
    // While the motor rested, what carried the character went on without it.
    if (const Ref<Transform> carrier = m_Carrier.target)
        m_Carrier = {carrier, carrier->Position(), carrier->EulerAngles().z};
    CalculateVerticalDirection();
}

void CharacterMotor::Teleport(Vector3 position, Quaternion rotation) {
    // Must be set before the other Teleport works out the vertical again. In World mode the next
    // move in the air would otherwise turn the character back. The new direction stays in the
    // settings.
    verticalAlignmentSettings.worldVerticalDirection = rotation * Vector3::Up;
    Place().SetRotation(rotation);
    m_Info.groundMovementDirection = Right(); // the old ground's would lead into the new one
    Teleport(position);
}

void CharacterMotor::ResetDynamicGroundInfo(Vector3 position) {
    Teleport(position);
    ResetVelocity();
    // The carrier is dropped before the step, which would otherwise follow the old ground away
    // from the new position.
    m_Carrier = {};
    UpdateBehaviour(Clock::StepTime());
}

void CharacterMotor::CalculateVerticalDirection() {
    const VerticalAlignmentSettings& settings = verticalAlignmentSettings;
    if (settings.mode == VerticalAlignmentMode::World) {
        // The setting may have any length but zero, as it is normalised here.
        m_Vertical = Vector2(settings.worldVerticalDirection.Normalised());
    } else if (settings.mode == VerticalAlignmentMode::Local) {
        m_Vertical = Up();
    } else if (settings.verticalReferenceObject) {
        // With the reference at the origin and the character at (3, 4, 0), away is (0.6, 0.8) and
        // towards it is (-0.6, -0.8). Without a reference the last vertical stays in force.
        const Vector2 away((Position() - settings.verticalReferenceObject->Position()).Normalised());
        m_Vertical = settings.towardsTheReference ? -away : away;
    } else {
        Log::Error(Object(), "Missing vertical reference object!");
    }
}

void CharacterMotor::AlignCharacterTowardsUp() {
    CalculateVerticalDirection();
    Place().SetRotation(Quaternion::LookRotation(Vector3::Forward, m_Vertical));
}

void CharacterMotor::Look(bool right) {
    m_IsFacingRight = right;
    // Called after the facing is stored, so listeners that ask the motor get the new side.
    onTurnBack.Invoke(right);
}

void CharacterMotor::OnTriggerEnter(Collider& other) {
    if (other.Trigger()) m_Trigger = other.Object();
}

void CharacterMotor::OnTriggerExit(Collider& other) {
    if (other.Trigger()) m_Trigger = nullptr;
}

// Falls

void CharacterMotor::ProccessAirDropDistance() {
    // Ground that falls counts as air, so the drop is measured on through it to firm ground.
    const bool stands = IsGrounded() && !IsFalling(GroundObject());
    if (stands)
        HangHighFallings();
    else
        m_MaxAirHeight = std::max(m_MaxAirHeight, GetTransform().Position().y);
    // True for one step, since m_WasGrounded is set right after. The next standing step also
    // overwrites airDropHeight, so the fall tests have to be asked before it.
    m_IsAirToLand = stands && !m_WasGrounded;
    m_WasGrounded = stands;
}

float CharacterMotor::GetCurDropHeight() const { return m_MaxAirHeight - GetTransform().Position().y; }

void CharacterMotor::HangHighFallings() {
    // The drop is taken before the top is reset. A jump that peaks at 3 and lands at -2 gives 5. A
    // character that starts on the ground has the lowest float as its top, so the drop is hugely
    // negative and no fall is seen.
    airDropHeight = GetCurDropHeight();
    m_MaxAirHeight = GetTransform().Position().y;
}

void CharacterMotor::ResetHighFalling() {
    HangHighFallings();
    ResetVelocity();
}

float CharacterMotor::AtPresentGravity(float dropHeight) const {
    // Gravity is a share, with 1 for full. At 0.5 and a factor of 1 a height of 10 becomes 15, so
    // in weaker gravity falls may be longer.
    const float lightness = 1 - Util::GlobalData().GravityPercent();
    return dropHeight + lightness * dropHeight * groundSettings.groundAnimaAjustFactor;
}

bool CharacterMotor::IsHighFalling() const {
    // A drop equal to the threshold counts as high, whereas a drop equal to the deadly height does
    // not yet kill.
    return m_IsAirToLand && AtPresentGravity(groundSettings.groundAnimaThreshold) <= airDropHeight;
}

bool CharacterMotor::IsDieHighFalling() {
    if (!m_IsAirToLand) return false;
    const bool hasGravity = Util::GlobalData().GravityPercent() > 0;
    // Kept in a member for others to read, which is why this test is not const. It changes only on
    // a landing step.
    curdieDropHeight = hasGravity ? AtPresentGravity(dieDropHeight) : kDeadlyDropWithoutGravity;
    return curdieDropHeight < airDropHeight;
}

} // namespace game
