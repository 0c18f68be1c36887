/*
 * Lets the Dize seize the robot or a ragdoll copy of him, walk with the load and put it down, and
 * handles the Dize's death. The load hangs below the model's HoldPos, and the drop states look for
 * it there instead of being handed it. With the robot, move input starts the walk once he is held,
 * and its absence leads to putting him down. Dropping the copy keeps the timing of the ordinary
 * drop and replaces what is let go.
 */
#include "game/states/dize/DizeCarryStates.h"

#include "engine/script/BehaviourTree.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/attacks/Captive.h"
#include "game/vehicles/mecha/MechaModelController.h"

namespace game {

constexpr Vector3 kRagdollInGrip{0, -1, 0};
constexpr float kRagdollFallTime = 1, kRagdollListensFor = 13; // s after the drop
// One set serves for locking and for releasing, so the two cannot drift apart.
constexpr Locked kWreckLocks = Locked::Collide | Locked::Physics | Locked::Move;

// Its object hears in the robot's place, for no longer than it is there.
class BorrowedListener final : public Component {
    COMPONENT(BorrowedListener, Component)
    void OnEnabled() override { Util::ExtendTool::SetDefaultListener(Object(), true, true); }
    // The timer set in DizeDropRagdollState::Drop disables the component, and that gives the
    // hearing back.
    void OnDisabled() override { Util::ExtendTool::SetDefaultListener(Object(), false, true); }
};
COMPONENT_FIELDS(BorrowedListener) {}

COMPONENT_FIELDS(DizeGripState) {}

// The character's model has to be a MechaModelController with its HoldPos set.
Transform& DizeGripState::HoldPos() const {
    return *Character().m_ModelController.As<MechaModelController>()->HoldPos;
}

// The robot

COMPONENT_FIELDS(DizeCatchState) { FIELD(animationEvents, "animationEvents"); }

void DizeCatchState::StartState() {
    _hasCatched = false;
    Show(AnimaStateId::HoldStart);
    OnAnimationEvent(animationEvents, "Catch", [this] { OnCatch(); });
}

void DizeCatchState::OnCatch() {
    const Ref<ZephrinCharacterController> hero = Robot();
    // With no robot, or a dead one, _hasCatched stays false, so move input does not lead on to the
    // walk.
    if (!hero || hero->IsDie()) return;
    Captive::Seize(*hero, HoldPos());
    Sound(Util::AiAudioType::dizeCatch);
    _hasCatched = true;
}

void DizeCatchState::Reason(float) {
    // Input held before the catch is not lost: it is read on each call and takes effect once he is
    // seized.
    if (_hasCatched && HasMoveInput()) SwitchState(StateType::HoldWalk);
}

COMPONENT_FIELDS(DizeCatchWalkState) {}

void DizeCatchWalkState::StartState() { Show(AnimaStateId::HoldingWalk); }

void DizeCatchWalkState::Reason(float) {
    if (!HasMoveInput()) SwitchState(StateType::Put);
}

COMPONENT_FIELDS(DizeDropState) { FIELD(_putTime, "_putTime"); }

void DizeDropState::StartState() {
    _hasDrop = false;
    _takeTime = 0;
    Show(AnimaStateId::HoldEnd);
}

void DizeDropState::Reason(float dt) {
    if ((_takeTime += dt) > stateDuration) SwitchState(StateType::Idle);
}

void DizeDropState::Updata(float) {
    // Reason advances the clock and this only reads it. The exchange makes the drop happen once,
    // on the first update past _putTime.
    if (_takeTime > _putTime && !std::exchange(_hasDrop, true)) Drop();
}

void DizeDropState::Drop() {
    // If nobody hangs in the grip, the clip plays out with nothing to let go.
    if (const auto hero = Captive::In(HoldPos())) Captive::LetGo(*hero);
}

// His copy

COMPONENT_FIELDS(DizeCatchRagdollState) {
    FIELD(dontSetAudioListener, "dontSetAudioListener");
    FIELD(_catchTime, "_catchTime");
}

void DizeCatchRagdollState::StartState() {
    _hasCatched = false;
    _takeTime = 0;
    Show(AnimaStateId::HoldStart);
}

void DizeCatchRagdollState::Reason(float) {
    if (_hasCatched && HasMoveInput()) SwitchState(StateType::CatchRagdollWalk);
}

void DizeCatchRagdollState::Updata(float dt) {
    // The grip's right axis is set again on each update, so the copy does not turn with the arm.
    HoldPos().SetRight(Vector3::Right);
    if ((_takeTime += dt) >= _catchTime && !std::exchange(_hasCatched, true)) Catch();
}

void DizeCatchRagdollState::Catch() {
    Ragdoll& copy = Captive::HangCopy(Character(), HoldPos());
    // The offset is local to the grip, so it is set after the copy has been hung there.
    copy.GetTransform().SetLocalPosition(kRagdollInGrip);
    if (!dontSetAudioListener) copy.Object().GetOrAdd<BorrowedListener>();
}

COMPONENT_FIELDS(DizeCatchRagdollWalkState) {}

void DizeCatchRagdollWalkState::StartState() { Show(AnimaStateId::HoldingWalk); }

COMPONENT_FIELDS(DizeDropRagdollState) {}

void DizeDropRagdollState::Drop() {
    // The state may run without a copy in the grip; then there is no sound and no timer.
    const Ref<Ragdoll> copy = HoldPos().GetBelow<Ragdoll>();
    if (!copy) return;
    Util::AudioTool::Instance().PostSound(copy->Object(), Util::AiAudioType::dizeDrop);
    Captive::DropCopy(Character(), *copy);
    const auto thud = [copy] {
        Util::AudioTool::Instance().PostSound(copy->Object(), Util::ObjectAudioType::boxGround);
    };
    // Both timers count from the drop: the thud comes after 1 s, and the hearing goes back after
    // 13 s.
    Timer::Adds(kRagdollFallTime, {copy, thud});
    // There is no listener if dontSetAudioListener was set at the catch.
    if (const auto ears = copy->Get<BorrowedListener>())
        Timer::Adds(kRagdollListensFor, {ears, [ears] { ears->SetEnabled(false); }});
}

// Its death

COMPONENT_FIELDS(DizeDieState) {
    FIELD(DieColl, "DieColl");
    FIELD(dieEffect, "dieEffect");
}

void DizeDieState::InitModule(CharacterController& character) {
    DizeState::InitModule(character);
    // The wreck's collider stays out of the way until LieStill shows it.
    if (DieColl) DieColl->Object().SetActive(false);
}

void DizeDieState::StartState() {
    AIComponent& ai = *Enemy()->m_aiComp;
    // The tree is stopped first, so that it gives no new orders after the skills are reset and the
    // brain is called off.
    ai.behaviorTree->SetEnabled(false);
    ai.InitSkills();
    AIBrain()->CallOff();
    Show(AnimaStateId::Die);
    LieStill(true);
    Enemy()->EnableLight(false);
}

// Run with false, this undoes the locks, the collider and the effect. The velocity is cleared both
// ways, so no old motion carries over.
void DizeDieState::LieStill(bool isDead) {
    Character().Lock(kWreckLocks, isDead);
    Motor().ResetVelocity();
    ShowEffects({DieColl ? &DieColl->Object() : nullptr, dieEffect}, isDead);
}

} // namespace game
