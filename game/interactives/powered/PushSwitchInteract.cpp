/*
 * Lets the robot take hold of a handle and push it in, with executeType as the phase that OnFrame
 * works through. A push leads to Grip, two timed bracing poses and Ready; from there Steer turns
 * his stick into pushing, resting or letting go, and PushIn reports the success. The phase can
 * change while a pose is held, so the delayed steps check it again before they act.
 * InhibitionMachineController adds a lasting success, which it saves and reads back at its start.
 */
#include "game/interactives/powered/PushSwitchInteract.h"

#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/store/SdkManager.h"
#include "game/levels/lights/InhibitionMachineUtil.h"

namespace game {
namespace InteractiveModle {

using enum PullAndPushType;

constexpr float kBraceStepTime = 0.1f; // s, twice
constexpr float kPushInTime = 0.3f;    // s

COMPONENT_FIELDS(PushSwitchInteract) {
    FIELD(m_MovePos, "m_MovePos");
    FIELD(m_InteractPos, "m_InteractPos");
    FIELD(ReSpeed, "ReSpeed");
    FIELD(send, "send");
    FIELD(greenLight, "greenLight");
    FIELD(redLight, "redLight");
    FIELD(isActivate, "isActivate");
    FIELD(Single, "Single");
}

void PushSwitchInteract::InitModule(CharacterController& character) {
    PullAndPushObj::InitModule(character);
    executeType = Idle;
    // Must be read while the handle is at rest, since SlideBack and ResetBack return to this x.
    initMovePos = m_MovePos->LocalPosition();
    independent = true;
}

void PushSwitchInteract::StartTrigger(InteractiveType contact, Sender sender) {
    if (!sender || sender != Robot()) return; // his hostile copies cannot push
    if (contact == InteractiveType::TriggerEnd) isTrigger = false;
    if (contact != InteractiveType::TriggerStr) return;
    KnowUser(sender);
    isTrigger = true;
    if (executeType == Idle && IsPushed()) executeType = MoveReadyPos;
}

// The phases

void PushSwitchInteract::OnFrame() {
    if (!IsInit || Clock::StandsStill()) return;
    switch (executeType) {
        case Idle:
            // A switch that is off keeps its handle where it is, so a spent one stays in.
            if (isActivate) SlideBack();
            if (isTrigger && IsPushed()) executeType = MoveReadyPos;
            return;
        case MoveReadyPos:
            return Grip();
        case MoveReadyPosIn:
            return;
        case Ready:
            SlideBack();
            return Steer(Execute);
        case Execute:
            Steer(Suitable);
            // Success comes on the change to Suitable and not while it lasts; he has to ease off
            // or let go before he can push in again.
            if (executeType == Suitable) PushIn();
            return;
        case Suitable:
            return Steer(Suitable);
        case Over:
            return LetGo();
    }
}

// A box that he pushes past it does not count.
bool PushSwitchInteract::IsPushed() const {
    return zeph && !zeph->IsDie() && zephDetection->GetPush() && zephDetection->item() == m_Character;
}

bool PushSwitchInteract::IsHeld() const {
    return zeph && zeph->m_StateManager->IsIn(StateType::PullAndPush) && zephDetection->item() == m_Character;
}

// Facing left with the stick at -0.5 gives -0.5 * -1 = 0.5, which is a push.
float PushSwitchInteract::Effort() const { return zeph->m_Input->characterAction.AxisMove.x * zeph->Dir().x; }

// Not while he aims: the end of that would free him by half.
void PushSwitchInteract::Grip() {
    // Set first, so a refusal below leaves the switch Idle, and OnFrame can try again while he
    // still pushes.
    executeType = Idle;
    if (!zeph || zeph->IsDie() || zeph->IsLock(Locked::Interact) || zephDetection->isSkill()) return;
    zephDetection->iInteract = *this;
    if (!IsHeld()) zeph->m_StateManager->SwitchState(StateType::PullAndPush);
    // The change of state may not have taken place, so it is checked again.
    if (!IsHeld()) return;
    executeType =
        MoveReadyPosIn; // only now: his state says MoveReadyPos when it starts, and Idle when it ends
    ZephMove();
    zeph->m_Motor2D->Look(m_MovePos->Position().x > m_InteractPos->Position().x);
    m_Bracing.Start(kBraceStepTime, Bind<&PushSwitchInteract::Brace>(*this));
}

void PushSwitchInteract::Brace() {
    // In the 0.1 s since Grip he may have gone or the phase may have ended, as by End.
    if (executeType != MoveReadyPosIn || !zeph) return;
    zeph->m_Animators()->SetAnimatorState(AnimaStateId::PushWall);
    m_Bracing.Start(kBraceStepTime, {*this, [this] {
                                         if (executeType != MoveReadyPosIn || !zeph) return;
                                         zeph->m_Animators()->SetAnimatorState(AnimaStateId::PushWallLoop);
                                         executeType = Ready;
                                     }});
}

void PushSwitchInteract::Steer(PullAndPushType whilePushed) {
    if (!zeph) return void(executeType = Idle);
    const float effort = Effort();
    // No effort goes back to Ready, in which the handle slides out again.
    executeType = effort > 0 ? whilePushed : effort < 0 ? Over : Ready;
    ZephMove();
}

void PushSwitchInteract::PushIn() {
    // An earlier stroke may still be running, and both would set x.
    m_Stroke.Kill();
    m_Stroke = Tween::MoveLocal(*m_MovePos, &Vector3::x, 0, kPushInTime).SetEase(Ease::OutQuad);
    // Called as the stroke starts, so the targets hear of it 0.3 s before the handle is fully in.
    SuccessFunc();
}

// Who has touched it once and walked on is not fetched back.
void PushSwitchInteract::LetGo() {
    executeType = Idle;
    if (!IsHeld()) return;
    ZephMove();
    zeph->m_StateManager->SwitchState(StateType::Idle);
}

void PushSwitchInteract::SlideBack() const {
    const float x = m_MovePos->LocalPosition().x + ReSpeed * UpdateDeltaTime_Character();
    // The limits need a positive initMovePos.x: with a rest of 0.5, a step of 0.02 from 0.49 ends
    // at 0.5 and not at 0.51.
    SetHandleX(Clamp(x, -initMovePos.x, initMovePos.x));
}

void PushSwitchInteract::SetHandleX(float x) const {
    const Vector3 place = m_MovePos->LocalPosition();
    m_MovePos->SetLocalPosition({x, place.y, place.z});
}

// What comes of it

void PushSwitchInteract::SuccessFunc() {
    Util::AudioTool::Instance().PostSound(Object(), Util::PuzzleAudioType::puzzle1Button);
    Report();
}

void PushSwitchInteract::Report() {
    send.Send_ACTIVATE(true);
    if (!Single) return;
    isActivate = false;
    // Marks that the switch turned itself off, so ResetState may turn it on again. OnEventActivate
    // clears this, so one turned off by an event stays off after a reset.
    m_IsSpent = true;
}

void PushSwitchInteract::End() {
    isActivate = false;
    executeType = Over;
}

void PushSwitchInteract::ResetBack() {
    Util::UtilEngine::setActive(greenLight, true);
    Util::UtilEngine::setActive(redLight, false);
    // A stroke still running would draw the handle back to 0.
    m_Stroke.Kill();
    SetHandleX(initMovePos.x);
}

void PushSwitchInteract::OnEventActivate(bool isOn) {
    isActivate = isOn;
    m_IsSpent = false;
}

void PushSwitchInteract::ResetState() {
    if (std::exchange(m_IsSpent, false)) isActivate = true;     // what it has started is reset too
    if (m_Character->m_rigidbody) PullAndPushObj::ResetState(); // without a body it cannot have moved
}

void PushSwitchInteract::RestoreToSavedStatus(int) {
    // OnFrame then comes to LetGo, which sets Idle. Report is called without SuccessFunc, so there
    // is no sound, and nothing is saved or counted.
    executeType = Over;
    Report();
}

} // namespace InteractiveModle

// InhibitionMachineController

constexpr int kOneMachineAchievement = 1003, kAllMachinesAchievement = 1004;
constexpr float kBetweenAchievements = 0.5f; // s

COMPONENT_FIELDS(InhibitionMachineController) {
    FIELD(machineId, "machineId");
    FIELD(activeEvent, "activeEvent");
    CALL(DeleteSaveData);
}

void InhibitionMachineController::OnStart() {
    _isSuccess = InhibitionMachineUtil::IsMachineOn(machineId);
    if (!_isSuccess) return;
    activeEvent.Send_Fsm();
    Util::ExtendTool::NextFrameAction({*this, [this] { Report(); }}); // by then all targets listen
}

void InhibitionMachineController::SuccessFunc() {
    PushSwitchInteract::SuccessFunc();
    if (std::exchange(_isSuccess, true)) return; // each machine counts once
    Save(true);
    SdkManager::Instance().UnlockAchievement(kOneMachineAchievement);
    // The routine captures nothing, so it uses no member after the wait.
    StartRoutine([]() -> Routine {
        co_await Seconds(kBetweenAchievements);
        SdkManager::Instance().IncrementingAchievement(kAllMachinesAchievement);
    });
}

void InhibitionMachineController::Save(bool isOn) const {
    // Does not touch _isSuccess, so after DeleteSaveData a machine already on counts as on until
    // OnStart reads the save again.
    Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::InhibitionMachine, machineId, isOn,
                                       Util::DataDefine::SavePath_MaxProgress);
}

} // namespace game
