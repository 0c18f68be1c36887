/*
 * Seats the robot in the walker, keeps him there while it moves, and puts him back on his feet,
 * either by a timed climb out or at once when the ride is broken off. Drive is the gate: boarding
 * ends in TakeSeat, leaving clears the Drive flag and starts the GetOut routine. The steps share
 * m_Zephrin, the pilot, m_PilotPlace, his place relative to the seat, and m_GettingOut, the climb
 * in progress. Both ways out pass through FreePilot, which undoes the seat's parent, locks and
 * update type.
 */
#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/SortingGroup.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/WalkAbility.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/DataDefine.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/skills/SkillManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/dize/DizeVehicleAIComponent.h"
#include "game/vehicles/dize/DizeVehicleController.h"

// DizeVehicleController and the robot in its seat.
namespace game {

constexpr Locked kPilotLocks = Locked::Move | Locked::Rotate | Locked::Jump | Locked::Skill |
                               Locked::Gravity | Locked::Physics | Locked::Ability | Locked::State;
constexpr Vector3 kPilotInSeat{0, 0.2f, 0};
constexpr int kPilotSortingOrder = 7;
constexpr float kWormOutTime = 1.35f, kClimbOutTime = 0.4f, kThrownTime = 1; // s
constexpr Vector3 kClimbOutSpeed{2, 2, 0};
constexpr float kThrowSpeed = 4; // ahead and up

static void ShowWalkerButtons(bool show) {
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    if (!hud) return;
    hud->ShowJumpButton(show);
    hud->ShowVehicleAttackButton(show);
}

static void FollowAlone(Transform& target) {
    const Ref<CameraRig> rig = GameCameraManager::Instance().Rig();
    if (!rig) return;
    rig->RemoveAllTargets();
    rig->AddTarget(target);
    rig->SetEnabled(true);
}

DizeVehicleController& DizeVehicleController::SeatHeroAt(Vector3 position) {
    CharacterMgr& characters = CharacterMgr::Instance();
    // A walker that is already known is reused, and one is loaded only when none is found. It is
    // placed before Test seats the robot, so he boards at the new position.
    const Ref<CharacterController> known = characters.Find(Util::DataDefine::DizeVichle);
    DizeVehicleController& walker =
        *(known ? known : characters.LoadDizeVehicle()).As<DizeVehicleController>();
    KeepAcrossScenes(walker.Object());
    walker.SetInitPos(position);
    walker.Test();
    return walker;
}

void DizeVehicleController::Test() {
    Activate(true);
    Drive(true, Robot());
}

void DizeVehicleController::UnDrive() {
    Activate(false);
    Drive(false, Robot());
}

void DizeVehicleController::DriveLock(bool isActivate) const { m_Zephrin->Lock(kPilotLocks, isActivate); }

void DizeVehicleController::Drive(bool isActivate, Ref<CharacterController> character) {
    m_IsForsaken = false;
    // EndDriving has cleared the flag by the time he climbs, so a second UnDrive during the climb
    // stops here and does not start it over.
    if (!isActivate && !IsDrive()) return;
    ShowWalkerButtons(isActivate);
    m_GettingOut.Stop();
    if (isActivate) {
        VehiclesController::Drive(true, character);
        FollowAlone(GetTransform());
        return TakeSeat();
    }
    EndDriving();
    m_GettingOut = StartRoutine(GetOut());
}

void DizeVehicleController::EndDriving() {
    SetFlags(m_State, VehiclesState::Drive, false);
    EnablePilotColliders(true);
}

// He cannot board it by himself: his next revival seats him again.
void DizeVehicleController::LoseRider() {
    // Stopped first, or the climb would go on and throw him after he has been freed below.
    m_GettingOut.Stop();
    // Read before EndDriving clears the flag. OnPlayerDie needs it later to know that he has to
    // board again.
    m_IsForsaken = IsDrive();
    if (IsDrive())
        BreakOff();
    else
        m_Zephrin->isInjured = true; // he was climbing out
    ShowWalkerButtons(false);
    EndDriving();
    FreePilot();
    LeaveToPilot();
}

// It neither jumps nor attacks any more.
void DizeVehicleController::SetInjuredState(bool injured) {
    isInjured = _horizontalMove->lockAirMove = injured;
    if (IsDrive()) ShowWalkerButtons(!injured);
}

// Getting in

void DizeVehicleController::TakeSeat() {
    CharacterController& pilot = *m_Zephrin;
    for (const SkillType arm : {SkillType::Magnetic, SkillType::Exchange}) pilot.SetZephCom(arm, false);
    // Idle comes before the locks, since Locked::State is among them and would refuse the switch.
    // TendPilot also calls this method when a pilot who died in the seat lives again, so its steps
    // must bear being repeated.
    pilot.m_StateManager->SwitchState(StateType::Idle);
    SetPolitAnimation(AnimaStateId::Idle);
    DriveLock(true);
    PutInSeat();
    DrawPilotInside(true);
    if (PilotModel().appearanceCtr) PilotModel().appearanceCtr->UnActiveCoatingMesh();
    Object().SetLayer(LayerMgr::AI());
    EnablePilotColliders(false);
}

void DizeVehicleController::PutInSeat() {
    m_Zephrin->GetTransform().SetParent(*seat, KeepPlace::Reset);
    // A climb out moves m_PilotPlace, so each seating starts it afresh. The parent has to be set
    // before HoldPilot, which does nothing for a pilot who is not under the seat.
    m_PilotPlace = kPilotInSeat;
    HoldPilot();
    m_Zephrin->updateType = UpdateType::Update;
}

void DizeVehicleController::EnablePilotColliders(bool enable) const {
    for (const Ref<BoxCollider>& collider : m_Zephrin->GetAll<BoxCollider>()) collider->SetEnabled(enable);
}

void DizeVehicleController::DrawPilotInside(bool isInside) const {
    SortingGroup& group = *PilotModel().setSprite;
    group.SetEnabled(isInside);
    group.SetSortingLayer(SortingLayers::Number(isInside ? "InteractFront" : "Player"));
    group.SetSortingOrder(kPilotSortingOrder);
    PilotModel().characterGraphics->EnableRoll(isInside);
    PilotModel().GetTransform().SetRotation({}); // or he would keep the seat's last tilt
}

// On the way

// The seat's locks would refuse his death, and leave him neither dead nor alive.
void DizeVehicleController::TendPilot() {
    CharacterController& pilot = *m_Zephrin;
    pilot.m_Motor2D->Look(m_Motor2D->IsFacingRight());
    // The exchange stores the present answer and returns the previous one, so only a change gets
    // past this line. A pilot who stays dead, or stays alive, is left as he is.
    if (std::exchange(m_IsPilotDown, pilot.IsDie()) == pilot.IsDie()) return;
    if (!pilot.IsDie()) return TakeSeat();
    pilot.Lock(Locked::State, false);
    pilot.m_StateManager->SwitchState(StateType::Die);
}

void DizeVehicleController::BreakOff() const {
    for (const Ref<Skill>& skill : m_skill->m_Slots) skill->InitSkill();
    if (m_Input->IsAI()) Messages::Send("MSG_SCENARIO_STOP"); // the tree may have hidden the buttons
    aIComponent->StopAI();
}

// It comes back with him.
void DizeVehicleController::OnPlayerDie(bool isDead) {
    if (isDead && IsDrive()) BreakOff();
    if (isDead) return;
    // LoseRider has ended the drive, so this flag is the one trace of it. Drive clears it again,
    // and one revival boards once.
    if (m_IsForsaken) Drive(true, m_Zephrin);
    if (!IsDrive()) return;
    // The walker goes to where the pilot's motor stands, one unit up, and not the other way round.
    SetInitPos(m_Zephrin->m_Motor2D->Position() + Vector3::Up);
    m_Zephrin->Lock(Locked::Physics, true);
    PutInSeat();
}

// The seat moves with the model, between two steps; his own body and model know nothing of that.
void DizeVehicleController::HoldPilot() const {
    // Goes by the parent and not by IsDrive: during the climb out the Drive flag is already down,
    // but the seat must still carry him. Once FreePilot has detached him, this does nothing.
    if (!m_Zephrin || m_Zephrin->GetTransform().Parent() != seat) return;
    m_Zephrin->GetTransform().SetLocalPosition(m_PilotPlace);
    m_Zephrin->GetTransform().SetLocalRotation({});
    PilotModel().characterGraphics->Updata(0);
}

void DizeVehicleController::OnLateFrame() {
    VehiclesController::OnLateFrame();
    HoldPilot();
}

// Getting out

Routine DizeVehicleController::GetOut() {
    SetPolitAnimation(AnimaStateId::WormOut);
    Util::AudioTool::Instance().PostSound(m_Zephrin->Object(), Util::CharacterAudioType::zephClimbOut);
    co_await Seconds(kWormOutTime);
    // Each step moves m_PilotPlace, and HoldPilot applies it in the late frame. The last frame is
    // counted whole: at 0.15 s a frame there are three steps and he moves 0.9 ahead and up, not 2
    // * 0.4 = 0.8.
    for (float time = 0; time < kClimbOutTime;) {
        time += Clock::FrameTime();
        m_PilotPlace += kClimbOutSpeed * Clock::FrameTime();
        co_await NextFrame();
    }
    ThrowPilot();
    // The camera and the walker's layer change only after his flight. LoseRider gives him no
    // flight and calls LeaveToPilot at once.
    co_await Seconds(kThrownTime);
    LeaveToPilot();
}

void DizeVehicleController::LeaveToPilot() const {
    DrawPilotInside(false);
    FollowAlone(m_Zephrin->GetTransform());
    Object().SetLayer(LayerMgr::Walks());
}

void DizeVehicleController::ThrowPilot() const {
    // Freed before he is thrown: the speed is meant for a motor that has no locks on it and stands
    // where the seat had carried him.
    FreePilot();
    m_Zephrin->m_Motor2D->SetVelocity({m_Motor2D->IsFacingRight() ? kThrowSpeed : -kThrowSpeed, kThrowSpeed});
    m_Zephrin->isInjured = true;
}

void DizeVehicleController::FreePilot() const {
    CharacterController& pilot = *m_Zephrin;
    // One last hold while the seat is still his parent, so that he leaves from its present place
    // and not from that of the last late frame.
    HoldPilot();
    // The locks go before the switch to Idle, for the reason that TakeSeat switches before it
    // locks.
    DriveLock(false);
    pilot.m_StateManager->SwitchState(StateType::Idle);
    pilot.SetParent(nullptr);
    pilot.GetTransform().SetLocalScale(Vector3::One); // the seat tilts, and is mirrored with the model
    pilot.GetTransform().SetRotation({});
    pilot.updateType = UpdateType::FixedUpdate;
    CharacterMotor2D& motor = *pilot.m_Motor2D;
    // The motor keeps a position of its own and has to be told where the seat has brought him.
    motor.Teleport(pilot.Position());
    motor.ResetGroundedState(); // it still stands where he got in
    motor.ResetHighFalling();
}

// His looks

PlayerModelController& DizeVehicleController::PilotModel() const {
    return *m_Zephrin->m_ModelController.As<PlayerModelController>();
}

// Animation and expression need only a pilot, which lets GetOut play WormOut after the Drive flag
// is down. Colour and light need a running drive as well.
void DizeVehicleController::SetPolitAnimation(AnimaStateId id) const {
    if (m_Zephrin) PilotModel().m_Animats->SetAnimatorState(id);
}
void DizeVehicleController::SetPolitExpression(ExpressionId id) const {
    if (m_Zephrin) PilotModel().expressionCtr->SetExpression(id);
}
void DizeVehicleController::SetPolitColor(Colour colour) const {
    if (IsDrive()) PilotModel().SetLightColor(colour);
}
void DizeVehicleController::EnablePolitLight(bool isEnable) const {
    if (IsDrive()) PilotModel().EnableLight(isEnable);
}
void DizeVehicleController::ShowPolit(float showTime, Callback<void()> callback) {
    m_Slide.Show(*this, *politModel, showTime, std::move(callback));
}

} // namespace game
