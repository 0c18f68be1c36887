/*
 * Stages the opening: Play turns the camera and the listener to the capsule, starts fog and
 * timeline, and puts the robot away under lock. A timer then starts the arm and lifts the mask.
 * The rest of the game hears of the start and the end only through the two scenario messages sent
 * here.
 */
#include "game/levels/scenes/WareHouseScenarioController.h"

#include "engine/animation/Timeline.h"
#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/scenes/BirthComController.h"
#include "game/mechanisms/arms/RoboticArm.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kArmStartTime = 3;                 // s into the opening
constexpr Vector3 kWaitingPlace{77.26f, 9.31f, 0}; // of the robot, out of sight

COMPONENT_FIELDS(WareHouseScenarioController) {
    FIELD(director, "director");
    FIELD(birthCapsule, "birthCapsule");
    FIELD(fogPartical, "fogPartical");
    FIELD(roboticArm, "roboticArm");
    CALL(Test);
}

// Without a robot the opening still runs. The locks come before the move, so that input and
// physics are already off when he arrives at the waiting place.
static void LetRobotWait() {
    const Ref<CharacterController> robot = Robot();
    if (!robot) return;
    robot->Lock(true, {Locked::Physics, Locked::Input});
    robot->m_Motor2D->Teleport(kWaitingPlace);
    robot->m_Motor2D->UpdateBehaviour(Clock::StepTime());
}

void WareHouseScenarioController::Play() {
    Util::GlobalData().IsInScenario = true;
    WatchCapsule();
    Util::UtilEngine::setActive(fogPartical, true);
    director->Play();
    Timer::Adds(kArmStartTime, Bind<&WareHouseScenarioController::StartArm>(*this));
    LetRobotWait();
    // Sent last, so whoever hears it finds the camera set and the robot already put away.
    Messages::Send("MSG_SCENARIO_START");
}

void WareHouseScenarioController::End() { Messages::Send("MSG_SCENARIO_STOP"); }

void WareHouseScenarioController::WatchCapsule() const {
    CameraRig& rig = *GameCameraManager::Instance().Rig();
    // The old targets go even when there is no capsule; the rig then keeps its mode and place but
    // follows nothing.
    rig.RemoveAllTargets();
    if (!birthCapsule) return;
    Transform& capsule = birthCapsule->GetTransform();
    rig.AddTarget(capsule);
    rig.SetMode(CameraRig::UpdateMode::Step);
    rig.MoveTo(capsule.Position().x, capsule.Position().y);
    rig.SetEnabled(true);
    Util::ExtendTool::SetDefaultListener(capsule.Object(), true, true);
}

// Called by the timer that Play sets, so the mask stays until the arm begins to move.
void WareHouseScenarioController::StartArm() {
    roboticArm->StartMove();
    UIManager::Instance().ShowMask(false);
}

} // namespace game
