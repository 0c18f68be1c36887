/*
 * Runs the opening as two chains of timed steps. The first, set off by "robot_active", lights the
 * capsule and poses the model in it. The second, set off by "robot_start" or by the capsule's
 * contact, opens the doors and drops the model. RobotDrop then sets the rest from one starting
 * point, and those delays have to keep their order: Paint puts the real robot in place while he is
 * still locked, and ReleaseRobot unlocks him and gives him the camera. Steps are timed through
 * After, which takes only methods without arguments.
 */
#include "game/levels/scenes/BirthComController.h"

#include "engine/animation/Animator.h"
#include "engine/camera/CameraRig.h"
#include "engine/camera/Cinematic.h"
#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/ScenarioManager.h"

namespace game {

using Util::AudioTool;
using Util::ObjectAudioType;
using Util::UtilEngine::setActive;

// The numbers go to the animator as they are, so they have to agree with the values that its
// transitions test.
enum class CapsulePose { Idle = 1, Check = 3, Watch = 4, Drop = 5 }; // "StateId" of the model

constexpr float kLeafTime = 0.5f; // s to turn, and as long to slide
constexpr float kLeafAngle = 17;  // degrees
constexpr float kLeafOpenX = 0.83f;
constexpr int kOpenBodyOrder = 21;
constexpr float kPaintVibration = 0.1f, kPaintVibrationTime = 3;
constexpr float kFallsFromY = 16; // for how hard he lands
constexpr float kViewAboveRobot = 1.5f;
constexpr int kFirstStepsTree = 100101;
constexpr int kOpeningScenario = 0;

COMPONENT_FIELDS(BirthComController) {
    FIELD(leftDoor, "leftDoor");
    FIELD(rightDoor, "rightDoor");
    FIELD(robot, "robot");
    FIELD(bodyLight, "bodyLight");
    FIELD(doorLight, "doorLight");
    FIELD(comLight, "comLight");
    FIELD(iconLights, "iconLights");
    FIELD(groudEffect, "groudEffect");
    FIELD(openEffect, "openEffect");
    FIELD(expressionAnimator, "expressionAnimator");
    FIELD(comBodySprite, "comBodySprite");
    FIELD(painter, "painter");
    FIELD(hint, "hint");
    FIELD(cinematic, "cinematic");
    // CALL lets scripts reach these steps by name, as SendEngineEvent does. RobotWatch, for one,
    // has no caller in this class.
    CALL(RobotStart);
    CALL(RobotActive);
    CALL(StartLight);
    CALL(OpenDoor);
    CALL(RobotToIdle);
    CALL(RobotToCheck);
    CALL(RobotWatch);
    CALL(RobotDrop);
}

static void TakePose(SceneObject& model, CapsulePose pose) {
    model.Get<Animator>()->SetInt("StateId", int(pose));
}

void BirthComController::OnStart() {
    Messages::Add("MSG_SCENARIO_EVENT", Bind<&BirthComController::OnScenarioEvent>(*this));
}

void BirthComController::OnScenarioEvent(std::string event) {
    if (event == "robot_active") RobotActive();
    if (event == "robot_start") RobotStart();
}

void BirthComController::OnContactBegin(const Contact&) {
    // The exchange hands back the old value, so the first contact finds false and goes on, while
    // later bounces of the capsule find true and do nothing.
    if (!std::exchange(_hasGrounded, true)) RobotStart();
}

// The capsule may land while the level is being left; nothing follows then.
void BirthComController::After(float seconds, void (BirthComController::*step)()) {
    // Leaving is tested when the step is set, not when its time comes.
    if (!LevelManager::Instance().IsLeaving())
        Timer::Adds(seconds, {*this, [this, step] { (this->*step)(); }});
}

// Waking

void BirthComController::RobotActive() {
    StartLight();
    // Both delays count from this call, so he holds the idle pose for one second before he looks
    // at himself.
    After(1, &BirthComController::RobotToIdle);
    After(2, &BirthComController::RobotToCheck);
}

void BirthComController::StartLight() {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::cabinLight);
    for (const Ref<SceneObject>& light : {bodyLight, doorLight, comLight}) setActive(light, true);
    setActive(iconLights, true);
    setActive(groudEffect, false);
}

void BirthComController::RobotToIdle() {
    AudioTool::Instance().PostSound(robot, Util::CharacterAudioType::zephActivate);
    TakePose(*robot, CapsulePose::Idle);
}

void BirthComController::RobotToCheck() {
    TakePose(*robot, CapsulePose::Check);
    expressionAnimator->SetInt("ExpressionId", 1);
}

void BirthComController::RobotWatch() { TakePose(*robot, CapsulePose::Watch); }

// Coming out

void BirthComController::RobotStart() {
    OpenDoor();
    // The leaves turn for 0.5 s and then slide for 0.5 s, so he drops just as they begin to slide.
    // The delay is a number of its own and does not follow kLeafTime.
    After(0.5f, &BirthComController::RobotDrop);
}

// The side, -1 or 1, mirrors the movement: the left leaf gets -17 degrees and -0.83, the right one
// 17 and 0.83.
static void OpenLeaf(Transform& leaf, float side) {
    Tween::Sequence({Tween::Rotate(leaf, Quaternion::Euler({0, 0, side * kLeafAngle}), kLeafTime),
                     Tween::MoveLocal(leaf, &Vector3::x, side * kLeafOpenX, kLeafTime)})
        .SetEase(Ease::OutQuad);
}

void BirthComController::OpenDoor() {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::cabinGas);
    OpenLeaf(leftDoor->GetTransform(), -1);
    OpenLeaf(rightDoor->GetTransform(), 1);
    setActive(doorLight, false);
    setActive(openEffect, true);
    comBodySprite->SetSortingOrder(kOpenBodyOrder);
}

void BirthComController::RobotDrop() {
    TakePose(*robot, CapsulePose::Drop);
    // The body is kinematic until now, which kept him in the capsule; as a dynamic one he falls.
    robot->Get<RigidBody>()->SetType(BodyType::Dynamic);
    // Toggled here and once more at 9 s. The two calls belong together, since a toggle without its
    // partner would leave the cinematic in the other state.
    ToggleCinematic();
    Util::GlobalData().IsInScenario = false;
    // All four count from the drop. Painting starts at 1.5 s and its vibration lasts 3 s, to 4.5
    // s, so it is over when he is released at 5.5 s.
    After(1.5f, &BirthComController::Paint);
    After(5.5f, &BirthComController::ReleaseRobot);
    After(8, &BirthComController::ShowHint);
    After(9, &BirthComController::ToggleCinematic);
}

void BirthComController::ToggleCinematic() { cinematic->Toggle(); }

void BirthComController::Paint() {
    painter->Play("Paint_Start");
    AudioTool::Instance().PostSound(painter->Object(), ObjectAudioType::sprayCabin);
    const Vector3 place = painter->GetTransform().Position();
    Robot()->m_Motor2D->Teleport(place);
    Robot()->GetTransform().SetPosition(place); // his motor is locked, and would not take him there
    Util::ExtendTool::SetDefaultListener(Object(), false, true);
    // The model goes in the same step that brings the real robot, so the two are not seen side by
    // side.
    setActive(robot, false);
    GameLogicFuncs::SetJoyStickVibration(kPaintVibration, kPaintVibrationTime);
}

void BirthComController::ReleaseRobot() {
    CharacterController& hero = *Robot();
    // Height and velocity are set before the unlocking, so that his physics start from these
    // values.
    hero.m_Motor2D->SetMaxAirHeght(kFallsFromY);
    hero.m_Motor2D->ResetVelocity();
    hero.Lock(false, {Locked::Physics, Locked::Input});
    CameraRig& rig = *GameCameraManager::Instance().Rig();
    // The old targets go first, which makes him the first target, the one that the height below is
    // for.
    rig.RemoveAllTargets();
    rig.AddTarget(hero.GetTransform());
    rig.SetFirstTargetHeight(kViewAboveRobot);
    rig.SetMode(CameraRig::UpdateMode::LateFrame); // in steps it would judder for the rest of the level
    // Sent last, when he is already unlocked and in view of the camera.
    Messages::Send("MSG_Player_AI_ACTIVATE", kFirstStepsTree);
}

void BirthComController::ShowHint() {
    setActive(hint, true);
    AudioTool::Instance().PostSound(hint, ObjectAudioType::screenOn);
    ScenarioManager::Instance().EndScenarioById(kOpeningScenario);
}

} // namespace game
