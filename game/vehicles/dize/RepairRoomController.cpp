/*
 * Plays a scene in which the robot enters a trigger, is held and sprayed, and is moved into the
 * walker behind a dark mask. EnterTriggerAct takes his physics lock and starts Repair, which runs
 * Spray, waits for the mask to report, and only then loads the walker. m_Held marks the span in
 * which this trigger still owes him his release; it is emptied just before he is seated.
 */
#include "engine/animation/Animator.h"
#include "engine/camera/Cinematic.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/frame/audio/AudioTool.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr float kSprayRumble = 0.1f, kSprayRumbleTime = 3;
constexpr float kBodyFallsAt = 4, kRepairDarkTime = 1, kRepairSoundLag = 0.5f; // s

// The robot walks into a booth and is sprayed; when the screen clears again he sits in the walker.
class RepairRoomController final : public SimpleTriggerBase {
    COMPONENT(RepairRoomController, SimpleTriggerBase)
public:
    void LoadDizeVechicle();

protected:
    void OnStart() override;
    void OnDisabled() override;
    void EnterTriggerAct(Collider& collider) override;

private:
    Routine Repair();
    void Spray();
    Routine DropBody();
    // Stops the steps still to come but leaves m_Held set, so OnDisabled can still lift his lock.
    void BreakOff() { m_Scene.Stop(); }

    Ref<Animator> painter;
    Ref<RigidBody> ragdoll; // hangs in the booth; the player hears from there
    Ref<Transform> dizeVehicleLoadPoint;
    Ref<Cinematic> cinema;
    float EndWait = 0; // s until the mask comes

    RoutineHandle m_Scene;
    Ref<CharacterController> m_Held; // until he sits
    Util::AudioTool::Id m_Hiss = 0;
    bool m_IsDark = false;
};

COMPONENT_FIELDS(RepairRoomController) {
    FIELD(painter, "painter");
    FIELD(ragdoll, "ragdoll");
    FIELD(dizeVehicleLoadPoint, "dizeVehicleLoadPoint");
    FIELD(cinema, "cinema");
    FIELD(EndWait, "EndWait");
    CALL(LoadDizeVechicle);
}

// A level that is being left keeps its mask, and gets no walker.
void RepairRoomController::OnStart() {
    Messages::Add("MSG_ENT_ERLEVEL", Bind<&RepairRoomController::BreakOff>(*this));
}

void RepairRoomController::OnDisabled() {
    // Empty before the scene and after the seating. A pilot in his seat thus keeps the physics
    // lock that the seat has given him.
    if (!m_Held) return;
    std::exchange(m_Held, nullptr)->Lock(Locked::Physics, false);
    Util::AudioTool::Instance().StopEventById(m_Hiss);
}

void RepairRoomController::EnterTriggerAct(Collider& collider) {
    const auto hero = collider.Object().GetOnParent<ZephrinCharacterController>();
    // Turns away other colliders, and the hero himself while the scene runs: two runs would share
    // m_IsDark and m_Held.
    if (!hero || !m_Scene.IsDone()) return;
    hero->m_Motor2D->ResetVelocity();
    hero->Lock(Locked::Physics, true);
    m_Held = hero;
    m_Scene = StartRoutine(Repair());
}

Routine RepairRoomController::Repair() {
    Util::AudioTool& audio = Util::AudioTool::Instance();
    Spray();
    co_await Seconds(EndWait);

    // Cleared before the mask is asked for, or a true left from an earlier run would end the wait
    // below in full light.
    m_IsDark = false;
    UIManager::Instance().ShowMask(true, {*this, [this] { m_IsDark = true; }});
    // The sound goes half a second after the mask is called and comes back half a second after it
    // is sent away.
    Timer::Adds(kRepairSoundLag, {*this, [] { Util::AudioTool::Instance().GlobalMute(); }});
    while (!m_IsDark) co_await NextFrame();

    Util::ExtendTool::SetDefaultListener(ragdoll->Object(), false, true);
    // Given up before the walker is loaded, since from there on the lock belongs to the seat.
    m_Held = nullptr;
    LoadDizeVechicle();
    cinema->Toggle();
    audio.AssignAmientSound(Util::AmbientType::Indoor_Open);
    co_await Seconds(kRepairDarkTime);

    UIManager::Instance().ShowMask(false);
    co_await Seconds(kRepairSoundLag);
    audio.ResumeGlobalVolume();
}

void RepairRoomController::Spray() {
    painter->Play("Paint_Start_BaseScene");
    m_Hiss = Util::AudioTool::Instance().PostSound(painter->Object(), Util::ObjectAudioType::sprayCabin);
    Util::ExtendTool::SetDefaultListener(ragdoll->Object(), true, true);
    GameLogicFuncs::SetJoyStickVibration(kSprayRumble, kSprayRumbleTime);
    // A routine of its own, because its 4 s run beside EndWait and may end after it. BreakOff does
    // not stop it, as m_Scene holds only Repair.
    StartRoutine(DropBody());
}

Routine RepairRoomController::DropBody() {
    co_await Seconds(kBodyFallsAt);
    ragdoll->SetType(BodyType::Dynamic);
    Util::AudioTool::Instance().PostSound(ragdoll->Object(), Util::CharacterAudioType::zephTwist);
}

void RepairRoomController::LoadDizeVechicle() {
    Messages::Send("MSG_Player_AI_DEACTIVATE", false, false);
    DizeVehicleController::SeatHeroAt(dizeVehicleLoadPoint->Position());
}

} // namespace game
