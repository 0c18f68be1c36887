/*
 * Keeps a detached model in line with its character. InitModule records the model's offset and
 * scale and cuts it loose, and GetModule gives it the first facing and opens the gate m_IsInited
 * for the updates. From then on Updata handles squash, facing and place in steps, while OnFrame
 * turns the model towards the character's up and OnLateFrame places it again for the screen. The
 * motor is only read; the facing last shown is kept here, so that a change can be noticed.
 */
#include "game/characters/motor/CharacterGraphics.h"

#include "engine/base/Random.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/motor/CharacterMotor2D.h"

ENUM_NAMES(game::FacingDirectionMode, 0, 1);
ENUM_NAMES(game::YawRotationMode, 0, 4);

namespace game {

namespace {

// Gives the sign of the turn about the vertical axis. The two Facing modes turn opposite ways for
// right and left, so a turn there and back passes the same side; Positive and Negative keep one
// sense of rotation.
bool TurnsPositive(YawRotationMode mode, bool toRight) {
    switch (mode) {
        case YawRotationMode::FacingPositiveZ:
            return toRight;
        case YawRotationMode::FacingNegativeZ:
            return !toRight;
        case YawRotationMode::Random:
            return Random::Int(0, 2) == 0;
        default:
            return mode == YawRotationMode::Positive;
    }
}

} // namespace

// Some text names differ from their members, as "groundedRollSlerpFactor" does for
// m_GroundedRollRate, so the two have to be matched by this list.
COMPONENT_FIELDS(CharacterGraphics) {
    FIELD(enableRoll, "enableRoll");
    FIELD(enablePos, "enablePos");
    FIELD(m_LerpRoll, "lerpRoll");
    FIELD(m_GroundedRollRate, "groundedRollSlerpFactor");
    FIELD(m_AirRollRate, "notGroundedRollSlerpFactor");
    FIELD(m_FacingMode, "facingDirectionMode");
    FIELD(m_EnableYaw, "enableYaw");
    FIELD(m_GroundedYawRate, "groundedYawSlerpFactor");
    FIELD(m_AirYawRate, "notGroundedYawSlerpFactor");
    FIELD(m_YawMode, "yawMode");
    FIELD(m_EnableSmashSqueeze, "enableSmashSqueeze");
    FIELD(m_SmashSqueezeRate, "smashSqueezeRate");
    FIELD(m_MaxVerticalSpeed, "maxVerticalSpeed");
}

void CharacterGraphics::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    // Offset and scale are relative to the character, so they must be read before
    // SetParent(nullptr) takes the parent away.
    m_PositionOffset = GetTransform().LocalPosition();
    m_InitialScale = GetTransform().LocalScale();
    Object().SetName(character.Object().Name() + "_AnimatorsModle");
    GetTransform().SetParent(nullptr);
    KeepAcrossScenes(Object());
}

void CharacterGraphics::GetModule() {
    ModelClueInfo::GetModule();
    m_IsInited = true;
    // The model is taken to face right as it was made. A character that starts facing left is
    // turned at once, without the gradual yaw.
    m_IsFacingRight = Motor().IsFacingRight();
    if (m_IsFacingRight) return;
    if (m_FacingMode == FacingDirectionMode::Rotation)
        GetTransform().Rotate({0, 180, 0});
    else
        Mirror();
}

void CharacterGraphics::Updata(float dt) {
    if (!m_IsInited || !enablePos) return;
    if (m_EnableSmashSqueeze) Squeeze();
    if (m_FacingMode == FacingDirectionMode::NegativeLocalScale) {
        // The exchange stores the new facing and yields the old one, so the model is mirrored once
        // per change and not in each step.
        if (std::exchange(m_IsFacingRight, Motor().IsFacingRight()) != Motor().IsFacingRight()) Mirror();
    } else if (m_EnableYaw) {
        Yaw(dt);
    }
    // Comes after the yaw, because the offset is laid along the model's own axes and swings round
    // with them.
    Follow();
}

void CharacterGraphics::OnFrame() {
    if (!m_IsInited || !enableRoll || !m_Character) return;
    Transform& model = GetTransform();
    const Transform& owner = Character().GetTransform();
    float roll = SignedAngle(model.Up(), owner.Up(), owner.Forward());
    if (roll == 0) return;
    const float rate = Motor().IsGrounded() ? m_GroundedRollRate : m_AirRollRate;
    // Takes a share of the angle that is left, so the lean slows as it closes: at rate 20 and a
    // frame of 0.02 seconds the share is 0.4, and 30 degrees become 18.
    if (m_LerpRoll) roll = Lerp(0, roll, rate * Clock::FrameTime());
    model.SetRotation(Quaternion::AngleAxis(roll, owner.Forward()) * model.Rotation());
}

// Between two steps the character is shown on its way; following in steps alone would stutter on screen.
void CharacterGraphics::OnLateFrame() {
    if (m_IsInited && enablePos && m_Character && Character().isActive) Follow();
}

void CharacterGraphics::Follow() {
    Transform& model = GetTransform();
    model.SetPosition(Character().GetTransform().Position() + model.DirectionToWorld(m_PositionOffset));
}

void CharacterGraphics::Mirror() {
    const Vector3 scale = GetTransform().LocalScale();
    GetTransform().SetLocalScale({-scale.x, scale.y, scale.z});
}

void CharacterGraphics::BeginTurn() {
    m_IsFacingRight = Motor().IsFacingRight();
    const bool positive = TurnsPositive(m_YawMode, m_IsFacingRight);
    const float yaw = Repeat(GetTransform().EulerAngles().y, 360);
    // Right is yaw 0 and left is 180, give or take whole turns. Turning left from yaw 0 in a
    // positive sense gives -180 + 360 - 0 = 180 degrees to go. If the character turns back at yaw
    // 60 in a negative sense, 0 - 60 = -60 are left, so a turn may be broken off midway.
    const float below = m_IsFacingRight ? 0
                        : yaw > 180     ? 180
                                        : -180; // the nearest fitting angle under the yaw
    m_YawLeft = (positive ? below + 360 : below) - yaw;
}

void CharacterGraphics::Yaw(float dt) {
    if (m_IsFacingRight != Motor().IsFacingRight()) BeginTurn();
    // At rate 20 and dt 0.02 the first step of 180 degrees turns 72 and leaves 108, the next turns
    // 43.2.
    const float turn = Lerp(0, m_YawLeft, (Motor().IsGrounded() ? m_GroundedYawRate : m_AirYawRate) * dt);
    GetTransform().Rotate({0, turn, 0});
    m_YawLeft -= turn;
}

void CharacterGraphics::Squeeze() {
    // At the default rate 0.15 and top speed 10, a vertical speed of 5 gives 0.075: width times
    // 0.925, height times 1.075.
    const float squash =
        m_SmashSqueezeRate * InverseLerp(0, m_MaxVerticalSpeed, std::abs(Motor().Velocity().y));
    // The sign holds the facing that Mirror set. The sizes come from the initial scale, so the
    // squash does not build up from step to step.
    const float side = Sign(GetTransform().LocalScale().x);
    GetTransform().SetLocalScale(
        {(1 - squash) * side * m_InitialScale.x, (1 + squash) * m_InitialScale.y, m_InitialScale.z});
}

} // namespace game
