#include "game/states/hero/ZephInteractStates.h"

#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/consoles/ConsoleUser.h"
#include "game/interactives/core/Interact.h"

namespace game {

constexpr float kMostDriftInUse = 1.2f; // of the squared distance
constexpr float kHandleGripTime = 0.8f; // s before he can walk with it
constexpr Locked kStandingLocks = Locked::Rotate | Locked::Move;

COMPONENT_FIELDS(ZephInteractState) {}
COMPONENT_FIELDS(ZephRotateSwitchState) {}
COMPONENT_FIELDS(ZephUseHandleState) { FIELD(isMoveSound, "isMoveSound"); }
COMPONENT_FIELDS(ZephStageInteract) {}

static void FailOnStart(const State& state) {
    debug::log("fail on start");
    state.SwitchState(StateType::Idle);
}

void ObjectUse::Begin(const State& user) {
    m_Used = user.Interaction().curInteractObj;
    m_LeastTime.Start(user.stateDuration);
    m_Used->StartInteract(InteractiveType::Activate, user.m_Character);
}

void ObjectUse::End(const State& user) {
    if (const Ref<IInteractive> used = std::exchange(m_Used, nullptr))
        used->StartInteract(InteractiveType::NoActivate, user.m_Character);
    user.Interaction().curInteractObj = nullptr;
}

bool ObjectUse::IsDone() const {
    const InteractiveObjState answer = m_Used->GetInteractiveObjState();
    return (answer == InteractiveObjState::Canceled || answer == InteractiveObjState::Finished) &&
           IsLongEnough();
}

// Any object

void ZephInteractState::StartState() {
    zephDetection->SyncPos();
    zeph->PlayWalkSound(false, Util::GroundType::Ground);
    if (!Interaction().UpdateCurrentInteractObj()) return FailOnStart(*this);
    IInteractive& object = *Interaction().curInteractObj;
    if (object.PlayDefaultAnima()) {
        Util::AudioTool::Instance().PostSound(Character().Object(),
                                              Util::CharacterAudioType::zephButtonInteract);
        Animat().SetAnimatorState(Character().isInjured ? AnimaStateId::InjuredInteract
                                                        : AnimaStateId::Interact);
    }
    InitDis = SquaredDistanceTo(object);
    m_Use.Begin(*this);
}

void ZephInteractState::StateUpdate(float) {
    const Ref<IInteractive> object = m_Use.Used();
    if (!object || !Interaction().curInteractObj) {
        debug::log("交互null!");
        return Leave();
    }
    if (std::abs(SquaredDistanceTo(*object) - InitDis) > kMostDriftInUse) {
        debug::log("超出交互距离!");
        return Leave();
    }
    object->SetUserActionInfo(Actions());
    if (!IsCurrent()) return;
    if (object->GetInteractiveObjState() == InteractiveObjState::Coerce || m_Use.IsDone()) Leave();
}

void ZephInteractState::EndState() {
    zephDetection->SyncPos();
    m_Use.End(*this);
}

float ZephInteractState::SquaredDistanceTo(IInteractive& object) const {
    return Vector2(object.InteractPos(Interaction(), m_Character) - Character().Position()).LengthSquared();
}

void ZephInteractState::Leave() const {
    SwitchState(zephDetection->IsInPrepareInteractState(true) ? StateType::PrepareInteract : StateType::Idle);
}

// A crank

void ZephRotateSwitchState::StartState() {
    if (!Interaction().UpdateCurrentInteractObj()) return FailOnStart(*this);
    inter = Interaction().curInteractObj;
    Animat().SetAnimatorState(AnimaStateId::Idle);
    Lock(kStandingLocks);
    Motor().ResetVelocity();
    inter->StartInteract(InteractiveType::Activate, m_Character);
}

void ZephRotateSwitchState::StateUpdate(float) {
    if (Actions().jumpPressed)
        return SwitchState(Util::GlobalData().GravityPercent() < 1 ? StateType::Jump : StateType::JumpFail);
    if (!CanTurn(inter)) {
        Interaction().UpdateCurrentInteractObj();
        const Ref<IInteractive> next = Interaction().curInteractObj;
        if (!CanTurn(next)) return SwitchState(StateType::Idle);
        if (inter) inter->StartInteract(InteractiveType::NoActivate, m_Character);
        inter = next;
        inter->StartInteract(InteractiveType::Activate, m_Character);
    }
    inter->SetUserActionInfo(Actions());
}

void ZephRotateSwitchState::EndState() {
    Unlock(kStandingLocks);
    Motor().ResetVelocity();
    if (const Ref<IInteractive> crank = std::exchange(inter, nullptr))
        crank->StartInteract(InteractiveType::NoActivate, m_Character);
    ConsoleUser(m_Character).Relax();
}

bool ZephRotateSwitchState::CanTurn(const Ref<IInteractive>& crank) const {
    return crank && crank->CanInteract(InteractiveType::Rotate, m_Character);
}

// A handle

void ZephUseHandleState::StartState() {
    if (!Interaction().FindInteractCharacter(CharacterType::Handle)) return FailOnStart(*this);
    Motor().Look(
        Interaction().curInteractObj->CanInteract(InteractiveType::isCharacterFacingRight, m_Character));
    Lock(kStandingLocks);
    After(kHandleGripTime, [this] { Unlock(Locked::Move); });
    m_Use.Begin(*this);
    Animat().SetAnimatorState(AnimaStateId::PPStart_low);
    Motor().ResetVelocity();
}

void ZephUseHandleState::Reason(float) {
    const bool isGone = !m_Use.Used() || !Interaction().curInteractObj;
    if (isGone || m_Use.IsDone() || (!Motor().IsGrounded() && m_Use.IsLongEnough()))
        SwitchState(StateType::Idle);
}

void ZephUseHandleState::StateUpdate(float) {
    const CharacterActionInfo& action = Actions();
    const bool moves = action.right || action.left;
    if (moves)
        Animat().SetAnimatorState(action.right == IsFacingRight() ? AnimaStateId::Push_low
                                                                  : AnimaStateId::Pull_low);
    PlayLiftMoveSound(moves && !Senses().IsWall(-Character().Dir()));
    m_Use.Used()->SetUserActionInfo(action);
}

void ZephUseHandleState::EndState() {
    Unlock(kStandingLocks | Locked::Physics | Locked::Skill | Locked::Ability | Locked::Jump);
    if (const auto walk = Abilities().Find(AbilityType::HorizontalMove).As<ZephHorizontalMove>()) {
        walk->LockMoveLeft(false);
        walk->LockMoveRight(false);
    }
    m_Use.End(*this);
    PlayLiftMoveSound(false);
}

void ZephUseHandleState::PlayLiftMoveSound(bool isPlay) {
    if (!isMoveSound || std::exchange(isAudioPlay, isPlay) == isPlay) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::liftMove, isPlay);
}

} // namespace game
