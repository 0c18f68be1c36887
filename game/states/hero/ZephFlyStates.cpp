/*
 * Turns a flyer's view while its brain moves it, and brings it down again. ZephFlyState locks the
 * physics, waits out the take-off and then leans the view by the brain's settings, easing a little
 * each frame. ZephWaitGroundingState first rolls the view upright, then unlocks the physics so
 * that it falls, and switches to Grounding once the motor reports ground.
 */
#include "game/states/hero/ZephFlyStates.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

namespace {

constexpr float kLandingSlack = 0.5f; // beside the target

void Roll(Transform& view, float degrees, Vector3 axis) {
    view.SetRotation(Quaternion::AngleAxis(degrees, axis) * view.Rotation());
}

} // namespace

COMPONENT_FIELDS(ZephAloftState) {}

void ZephAloftState::FindBrain() {
    m_AiBrain = Character().m_Input.As<ZephAIBrain>();
    if (!m_AiBrain) Log::Error(Object(), "Not has AI Brain");
}

void ZephAloftState::FlyRotate() {
    const float side = Sign(m_AiBrain->_target.x - Character().Position().x);
    TurnViewTo(Rotate(Vector2::Right, m_AiBrain->_flyRotationAngle * side));
}

// Turns only a share of the remaining angle each time, so the view eases in: 40 degrees off, at a
// speed of 5 and a frame of 0.02 s, it turns 4 degrees now and 3.6 in the next. Needs m_AiBrain.
void ZephAloftState::TurnViewTo(Vector2 right) {
    Transform& view = Model().GetTransform();
    const float angle = SignedAngle(Vector2(view.Right()), right);
    Roll(view, Lerp(0, angle, m_AiBrain->_flyRotateSpeed * UpdateDeltaTime_Character()), Vector3::Forward);
}

void ZephAloftState::PlaySound(bool isPlay) {
    if (std::exchange(m_IsHeard, isPlay) != isPlay)
        Util::AudioTool::Instance().AISpurtFly(Character(), isPlay);
}

void ZephAloftState::RollView(float degrees) {
    Roll(Model().GetTransform(), degrees, GetTransform().Forward());
}

COMPONENT_FIELDS(ZephFlyState) {
    FIELD(m_TakeoffTime, "takeoffTime");
    FIELD(m_FlyEffect1, "flyEffect1");
    FIELD(m_FlyEffect2, "flyEffect2");
}

void ZephFlyState::StartState() {
    _takeTime = 0;
    // Asked before ResetGroundedState changes the answer; whoever is in the air already skips the
    // take-off.
    m_IsFlying = !Motor().IsGrounded();
    Lock(Locked::Physics);
    Motor().ResetGroundedState();
    Animat().SetAnimatorState(m_IsFlying ? AnimaStateId::InTheAir : AnimaStateId::Takeoff);
    PlaySound(true);
    ShowEffects(true);
    FindBrain();
}

void ZephFlyState::StateUpdate(float dt) {
    if (!m_IsFlying) {
        m_IsFlying = (_takeTime += dt) >= m_TakeoffTime;
        if (m_IsFlying) Animat().SetAnimatorState(AnimaStateId::InTheAir);
        return;
    }
    if (!m_AiBrain) return;
    PlaySound(m_AiBrain->_startNav);
    if (m_AiBrain->_flyAutoRotate)
        ForwardToTarget();
    else
        FlyRotate();
}

void ZephFlyState::EndState() {
    Unlock(Locked::Physics);
    PlaySound(false);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::AiAudioType::dizeFlyStart, false);
    ShowEffects(false);
}

void ZephFlyState::ForwardToTarget() {
    const Vector2 way(m_AiBrain->_target - Character().Position());
    // A way of (-4, 1) becomes (4, -1): the view's right points away from the target, and its
    // mirrored front towards it. A zero way has no direction and is left out.
    if (way != Vector2::Zero) TurnViewTo(way * Sign(way.x)); // flying left, the model is mirrored
}

void ZephFlyState::ShowEffects(bool on) const {
    for (const Ref<SceneObject>& effect : {m_FlyEffect1, m_FlyEffect2})
        if (effect) effect->SetActive(on);
}

COMPONENT_FIELDS(ZephWaitGroundingState) {
    FIELD(m_RotateSpeed, "_rotateSpeed");
    FIELD(m_TargetRollAngle, "_targetRollAngle");
}

void ZephWaitGroundingState::GetModule() { m_AiBrain = Character().m_Input.As<ZephAIBrain>(); }

void ZephWaitGroundingState::StartState() {
    Motor().ResetVelocity();
    m_HasStartedLanding = false;
}

void ZephWaitGroundingState::Reason(float) {
    if (Motor().IsGrounded()) SwitchState(StateType::Grounding);
}

void ZephWaitGroundingState::StateUpdate(float dt) {
    // The exact comparison can hold because RollUpright ends by setting this very vector. Until
    // then there is no landing and no drift; a view that is upright already lands in the first
    // update.
    if (Model().GetTransform().Right() != Vector3::Right) return RollUpright(dt);
    if (!std::exchange(m_HasStartedLanding, true)) StartLanding();
    DriftToTarget(dt);
}

void ZephWaitGroundingState::EndState() {
    if (m_AiBrain) m_AiBrain->landTarget = nullptr;
}

// The absolute values allow rolling either way. In a first landing, a speed of 2 and an angle of
// 10 take 5 s; an angle of 0 sets the view upright in the first call.
void ZephWaitGroundingState::RollUpright(float dt) {
    Transform& view = Model().GetTransform();
    m_Rolled += m_RotateSpeed * dt;
    Roll(view, m_RotateSpeed * dt, GetTransform().Forward());
    if (std::abs(m_Rolled) >= std::abs(m_TargetRollAngle)) view.SetRight(Vector3::Right);
}

void ZephWaitGroundingState::StartLanding() {
    // Gives the motor the place where the character is now, before the unlocked physics goes on
    // from there.
    Motor().Teleport(Character().Position());
    Motor().HangHighFallings();
    Unlock(Locked::Physics);
}

void ZephWaitGroundingState::DriftToTarget(float dt) {
    if (!m_AiBrain || !m_AiBrain->landTarget) return;
    const Vector3 position = Character().Position();
    const float way = m_AiBrain->landTarget->GetTransform().Position().x - position.x;
    if (std::abs(way) >= kLandingSlack)
        Motor().Teleport(position + Vector3::Right * (Sign(way) * m_AiBrain->landAdjustSpeed * dt));
}

} // namespace game
