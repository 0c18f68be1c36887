/*
 * Runs the scene in which the robot gets an arm, and brings it to a proper end after a death, a
 * restore or a quit. DeviceStart locks him and starts the timeline, whose calls move him, give the
 * arm and finish with PlayEnd. m_Phase tells how far this has come: a death while Working makes it
 * CutShort, and the next checkpoint reset completes it without the scene. isRestore marks a device
 * that was set straight to its final state, and keeps both DeviceStart and PlayEnd from acting.
 */
#include "game/interactives/arms/Device.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/message/Messages.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/checkpoints/SaveBase.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/hud/ModuleUI.h"
#include "game/ui/windows/UIManager.h"

ENUM_NAMES(game::Device::DeviceType, 0, 1);

namespace game {

// DeviceStart sets these and FreePatient lifts the same set; a lock handled in only one of them
// would stay on or be lifted for nothing.
constexpr Locked kLocksInDevice =
    Locked::Ability | Locked::Jump | Locked::Animat | Locked::Input | Locked::Skill;
constexpr float kDeviceStartDelay = 0.5f; // s
constexpr float kShowArmDelay = 2;        // s after a death's reset
// A timeline of 20 s is restored from 18 s on.
constexpr double kReplayedShare = 0.1;    // of the timeline, at a restore

COMPONENT_FIELDS(Device) {
    FIELD(playable, "playable");
    FIELD(deviceType, "deviceType");
    FIELD(SideModel, "SideModel");
    FIELD(m_InteractPos, "m_InteractPos");
    FIELD(Display, "Display");
    FIELD(light, "light");
    FIELD(vibLevel, "vibLevel");
    CALL(DeviceStart);
    CALL(Play);
    CALL(PlayStr);
    CALL(ModlNoActive);
    CALL(DeportPlayer);
    CALL(PlayPlayerAnim);
    CALL(PlayDeviceShownAnim);
    CALL(SetVibLevel);
    CALL(SetVibration);
    CALL(GetSkill);
    CALL(PlayEnd);
}

void Device::DeviceStart() {
    // The phase lets a second call fall through, also during the delay before the timeline starts.
    if (m_Phase != Phase::Waiting || isRestore || !Robot()) return;
    m_Phase = Phase::Working;
    UIManager::Instance().LockGameUI(true);
    UIManager::Instance().ShowGameUI(false);
    Player()->Lock(kLocksInDevice, true);
    Player()->m_Motor2D->ResetVelocity();
    PlayPlayerAnim(int(AnimaStateId::Interact));
    const auto begin = [this] {
        // He may have died during the delay; the phase is then CutShort and the timeline must not
        // start.
        if (m_Phase != Phase::Working) return;
        PlayPlayerAnim(int(AnimaStateId::Lookaround));
        Play();
    };
    Timer::Adds(*this, kDeviceStartDelay, begin);
}

void Device::Play() {
    playable->SetTime(0);
    playable->Play();
}

void Device::PlayStr() { Util::GlobalData().IsInScenario = true; }
void Device::ModlNoActive() { Player()->m_ModelController->ModelSetActive(false); }
void Device::PlayPlayerAnim(int id) { Player()->m_Animators()->SetAnimatorState(AnimaStateId(id), true); }
void Device::PlayDeviceShownAnim() { Display->Play("Module_Device_Display_2"); }
void Device::SetVibration(float duration) { GameLogicFuncs::SetJoyStickVibration(vibLevel, duration); }

void Device::DeportPlayer() {
    // Going through Vector2 drops the depth of SideModel.
    const Vector3 place(Vector2(SideModel->Position()));
    Player()->GetTransform().SetPosition(place);
    // The motor is told of the new place as well as the transform, so that the two agree.
    Player()->m_Motor2D->Teleport(place);
    Player()->m_Motor2D->Look(IsMagnetic());
}

void Device::GetSkill() {
    // A level restores its rooms before he is there; its checkpoint gives him his arms then.
    if (const Ref<CharacterController> robot = Player())
        robot->SetZephCom(IsMagnetic() ? SkillType::Magnetic : SkillType::Exchange, true);
    // Outside the test for the robot, so the unlocking is saved even when he is not there yet.
    // Repeated calls just save true again.
    if (!IsMagnetic())
        Util::SaveMgr::Instance().SaveBool(Util::SaveMgr::SaveKey::UnlockedExchangeSkill, true);
}

// Undoes what the scene did to him: the hidden model, the lights, the pose and the locks. Either
// light may be missing.
void Device::FreePatient() {
    ModelController& model = *Player()->m_ModelController;
    model.ModelSetActive(true);
    for (const Ref<Light2D>& own : {model.PlayerLight, model.SceneLight})
        if (own) own->SetEnabled(true);
    PlayPlayerAnim(int(AnimaStateId::Idle));
    Player()->Lock(kLocksInDevice, false);
    Player()->m_Motor2D->ResetVelocity();
}

void Device::PlayEnd() {
    // A restore plays the end of the timeline again, and a PlayEnd called from there must not free
    // him or save a second time.
    if (isRestore || LevelManager::Instance().IsLeaving()) return;
    m_Phase = Phase::Done;
    playable->Resume();
    FreePatient();
    Util::GlobalData().IsInScenario = false;
    Util::ExtendTool::DoSelfSave(Object());
    ShowArm();
}

void Device::ShowArm() const { UIManager::Instance().LoadUI<ModuleUI>()->DoInit(false, IsMagnetic()); }

// Deaths

void Device::OnStart() {
    Messages::Add("MSG_PLAYER_DIE", Bind<&Device::OnPlayerDie>(*this));
    Messages::Add("MSG_CHECK_POINT_RESET", Bind<&Device::OnCheckPointReset>(*this));
}

void Device::OnPlayerDie(bool isDead) {
    // The message also comes with false, and a death before or after the scene is no concern of
    // the device.
    if (!isDead || m_Phase != Phase::Working) return;
    m_Phase = Phase::CutShort;
    playable->Stop();
    // Frees only the shared state; his own locks stay until FreePatient runs after the checkpoint
    // reset.
    LetGo();
}

// The checkpoint before the device has taken the arm away: he keeps it, also one that was not quite fitted.
void Device::OnCheckPointReset(int) {
    // Tested before the phase changes below: a scene cut short gets its arm from
    // RestoreToSavedStatus instead, and not twice.
    if (m_Phase == Phase::Done || isRestore) GetSkill();
    if (m_Phase != Phase::CutShort) return;
    m_Phase = Phase::Done;
    RestoreToSavedStatus(0);
    Util::ExtendTool::DoSelfSave(Object());
    const auto end = [this] {
        FreePatient();
        ShowArm();
    };
    // He is freed and shown the arm only after this delay, though he has the arm already.
    Timer::Adds(*this, kShowArmDelay, end);
}

void Device::RestoreToSavedStatus(int) {
    // Set before the timeline plays, because its calls may reach PlayEnd, which asks for it.
    isRestore = true;
    playable->SetTime(playable->Duration() * (1 - kReplayedShare));
    playable->Play();
    PlayDeviceShownAnim();
    light->Object().SetActive(true);
    GetSkill();
}

// The scenario flag and the UI lock are global and would outlast the device if it went away
// without this.
void Device::LetGo() {
    Util::GlobalData().IsInScenario = false;
    UIManager::Instance().LockGameUI(false);
}

// The player has quit in the middle of it, or its room has gone.
void Device::OnDestroyed() {
    if (m_Phase != Phase::Working) return;
    LetGo();
    // When the whole level is being left, he is not touched any more; otherwise he would stay
    // locked and perhaps hidden.
    if (Player() && !LevelManager::Instance().IsLeaving()) FreePatient();
}

} // namespace game
