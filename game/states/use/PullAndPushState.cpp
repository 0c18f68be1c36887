/*
 * Carries a character through gripping a movable object, one phase per step. StartState takes the
 * object from his senses and locks his own movement. StateUpdate then hands the current phase to
 * the object, runs it and keeps its result for the next step. The subclass supplies the stepping
 * up, the ready and the execute phases. EndState takes his hands off, releases the object and
 * undoes the locks.
 */
#include "game/states/use/PullAndPushState.h"

#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/PushDetection.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/consoles/ConsoleUser.h"
#include "game/interactives/core/PushedObj.h"

namespace game {

using Grip = PullAndPushType;

constexpr Locked kPushingLocks =
    Locked::Physics | Locked::Collide | Locked::Ability | Locked::Rotate | Locked::Jump | Locked::Move;

COMPONENT_FIELDS(PullAndPushState) {}

void PullAndPushState::StartState() {
    inter = UserSenses().iInteract.As<PushedObj>();
    if (!inter) return SwitchState(StateType::Idle);
    Util::AudioTool::Instance().PostSound(Character().Object(), Util::CharacterAudioType::zephGrabItem);
    inter->StartInteract(InteractiveType::ExecuteStr, m_Character);
    ActionLovk(true);
    executeType = Grip::MoveReadyPos;
}

void PullAndPushState::StateUpdate(float) {
    if (!inter || !inter->IsActive()) return SwitchState(StateType::Idle);
    // An independent object stops the phases, and a jump isn't even looked for then, as this test
    // comes first. After a jump the state has been switched, so no phase may run.
    if (inter->independent || IsJump()) return;
    inter->executeType = executeType;
    executeType = RunPhase();
}

void PullAndPushState::EndState() {
    // Hands come off before inter is emptied below; afterwards LetGo would take its other branch
    // and not reach the object.
    LetGo();
    UserSenses().tcPull().Reset();
    UserSenses().tcPush().Reset();
    if (const Ref<PushedObj> held = std::exchange(inter, nullptr)) {
        held->executeType = Grip::Idle;
        held->StartInteract(InteractiveType::ExecuteEnd, m_Character);
    }
    UserSenses().iInteract = nullptr;

    // inter is already empty here, so an override of PlaceAfterwards can't ask it for the place.
    // Transform, motor and ground info all get this one value.
    const Vector3 place = PlaceAfterwards();
    PutAt(place);
    ActionLovk(false);
    Motor().ResetDynamicGroundInfo(place);
}

void PullAndPushState::LetGo() const {
    inter ? inter->SetIkAct(false) : ConsoleUser(m_Character).SetHands(false);
}

bool PullAndPushState::IsUseSkill(SkillType skillType) const {
    if (!IsArmSkill(skillType) || !UserSenses().Standby()) return false;
    SwitchState(StateType::Idle);
    return true;
}

void PullAndPushState::ActionLovk(bool isact) const {
    Motor().ResetVelocity();
    Character().Lock(kPushingLocks, isact);
}

bool PullAndPushState::IsJump() const {
    // A jump pressed together with Interact is ignored. JumpFail still counts as a jump on the
    // ground; in the air it is refused and he keeps his grip.
    if (!Actions().jumpPressed || Actions().Interact) return false;
    const StateType jump = JumpAtThisGravity();
    if (jump == StateType::JumpFail && !Senses().IsGround()) return false;
    SwitchState(jump);
    return true;
}

void PullAndPushState::PutAt(Vector3 place) const {
    Character().GetTransform().SetPosition(place);
    Motor().Teleport(place);
}

// The phases

Grip PullAndPushState::RunPhase() {
    switch (executeType) {
        case Grip::Idle: // he has let go, but could not leave the state
            return !IsLock(Locked::Interact) && UserSenses().IsInPullAndPushState() ? Grip::MoveReadyPos
                                                                                    : Grip::Idle;
        case Grip::MoveReadyPos:
            return StateMoveReadyPos();
        case Grip::Ready:
            return StateReady();
        case Grip::Execute:
            return StateExecute();
        case Grip::Over:
            return StateOver();
        // MoveReadyPosIn ends up here and repeats itself until the stepping up sets Ready.
        default:
            return executeType;
    }
}

Grip PullAndPushState::StateMoveReadyPos() {
    if (!UserSenses().iInteract) return Grip::Over;
    Show(AnimaStateId::Idel_Rs);
    // Ready has to be set after this call has returned: set inside it, the MoveReadyPosIn returned
    // below would overwrite it.
    BeginToStepUp();
    return Grip::MoveReadyPosIn;
}

Grip PullAndPushState::Halt() const {
    // A wall keeps him at the object, and only a push reports the collision to it. Without a wall,
    // a hanging pull ends the grip, as does missing ground or a refusal by MayStay.
    if (UserSenses().isPullOrPushWall()) {
        if (UserSenses().GetPush()) inter->CollideWall();
        return Grip::Ready;
    }
    if (!UserSenses().isHangPull()) return UserSenses().mGround() && MayStay() ? Grip::Ready : Grip::Over;
    inter->HangPull();
    return Grip::Over;
}

Grip PullAndPushState::StateOver() {
    LetGo();
    const bool staysAtIt = UserSenses().mGround() && UserSenses().yGround() && MayStay();
    SwitchState(staysAtIt ? StateType::PrepareInteract : StateType::Idle);
    return Grip::Idle;
}

} // namespace game
