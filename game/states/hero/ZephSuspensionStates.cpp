/*
 * Keeps a flyer hovering, on the spot or under way, with Locked::Physics held in both cases. The
 * common start takes the lock, finds the brain and begins animation and sound; both derived states
 * first tell the jets which kind of hover begins, then call it. On the spot, the view is rolled
 * level over several frames, and ground contact leads to the landing. Under way, wind messages
 * drive Data().WindSpeed and the animation from the state's start to its end.
 */
#include "game/states/hero/ZephSuspensionStates.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/ZephAIConfig.h"
#include "game/ai/enemies/BossAI_Air_JetEffects.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/mechanisms/environment/WindArea.h"

namespace game {

constexpr float kBracesAgainstWindFor = 0.8f; // s

COMPONENT_FIELDS(ZephHoverState) { FIELD(useIdleFlyAnimation, "useIdleFlyAnimation"); }

void ZephHoverState::StartState() {
    Lock(Locked::Physics);
    FindBrain();
    Animat().SetAnimatorState(useIdleFlyAnimation ? AnimaStateId::InTheAir : AnimaStateId::Supspension);
    PlaySound(true);
}

Ref<BossAI_Air_JetEffects> ZephHoverState::Jets() const { return Model().GetBelow<BossAI_Air_JetEffects>(); }

// On the spot

COMPONENT_FIELDS(ZephSuspensionState) {}

void ZephSuspensionState::StartState() {
    if (const auto jets = Jets()) jets->OnHoverings();
    ZephHoverState::StartState();
    _targetRollAngle = SignedAngle(Model().GetTransform().Right(), Vector3::Right, GetTransform().Forward());
    // The speed grows with the angle, so every tilt takes 1 / factor seconds: 30 degrees at a
    // factor of 2 turn at 60 degrees per second, in half a second. Without a brain the speed is 0
    // and the tilt stays.
    _rotateSpeed = m_AiBrain ? _targetRollAngle * m_AiBrain->_suspensionRotateSpeedFactor : 0;
    _progress = 0;
}

void ZephSuspensionState::StateUpdate(float dt) {
    Lock(Locked::Physics);
    if (Transform& view = Model().GetTransform(); view.Right() != Vector3::Right) {
        _progress += _rotateSpeed * dt;
        RollView(_rotateSpeed * dt);
        // Frame steps seldom add up to the exact angle. Once they cover it, the axis is set
        // exactly, so the comparison above fails from then on and the roll ends.
        if (std::abs(_progress) >= std::abs(_targetRollAngle)) view.SetRight(Vector3::Right);
    }
    if (Motor().IsGrounded() && Motor().IsGrounding()) SwitchState(StateType::Grounding);
}

// On its way

COMPONENT_FIELDS(ZephSuspensionFlyState) {}

void ZephSuspensionFlyState::InitModule(CharacterController& character) {
    ZephHoverState::InitModule(character);
    ReadWindAccelerate();
    Data().WindSpeed.x = 0;
}

void ZephSuspensionFlyState::StartState() {
    if (const auto jets = Jets()) jets->OnFlights();
    ZephHoverState::StartState();
    Messages::Add("MSG_WIND_AREA", Bind<&ZephSuspensionFlyState::OnWindArea>(*this));
}

void ZephSuspensionFlyState::StateUpdate(float) {
    Lock(Locked::Physics);
    ReadWindAccelerate();
    if (m_AiBrain && !m_AiBrain->_flyAutoRotate) FlyRotate();
}

void ZephSuspensionFlyState::EndState() {
    Messages::Remove("MSG_WIND_AREA", Bind<&ZephSuspensionFlyState::OnWindArea>(*this));
    // If he leaves in the middle of a gust, the wind flag and speed would otherwise stay with the
    // character in the next state.
    SetInWind(false);
    ZephHoverState::EndState();
}

void ZephSuspensionFlyState::OnWindArea(int phase, float velocity) {
    if (phase == kWindStarts) {
        SetInWind(true);
        Animat().SetAnimatorState(AnimaStateId::WalkBigWindC);
        After(kBracesAgainstWindFor, [this] {
            // The wind may have stopped within the 0.8 s; then the hover animation that OnWindArea
            // has set must stay.
            if (Character().IsEnvironment(Environment::Wind))
                Animat().SetAnimatorState(AnimaStateId::WalkBigWindA);
        });
    } else if (phase == kWindBlows) {
        // Just the sign of the velocity counts: -3 gives the full WindAccelerate, while 0 or 3
        // gives 0.
        Data().WindSpeed.x = velocity < 0 ? Data().WindAccelerate : 0;
    } else if (phase == kWindStops) {
        SetInWind(false);
        Animat().SetAnimatorState(AnimaStateId::Supspension);
    }
}

void ZephSuspensionFlyState::SetInWind(bool isIn) const {
    Data().WindSpeed.x = 0;
    Character().SetEnvironment(Environment::Wind, isIn);
}

void ZephSuspensionFlyState::ReadWindAccelerate() const {
    const Ref<CharacterAIController> enemy = m_Character.As<CharacterAIController>();
    if (enemy && enemy->aiConfig) Data().WindAccelerate = enemy->aiConfig->WindAccelerate;
}

} // namespace game
