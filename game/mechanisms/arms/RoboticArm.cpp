/*
 * Moves the arm from point to point in fixed steps, with a pause at each, while its sounds follow
 * the travel. StartMove begins at the first point, OnStep moves, Arrive stops and GoOn takes the
 * next point; `started` is true only while it moves. The load is handled apart from this: Pick and
 * Drop are called by timeline clips and neither read nor change the travel.
 */
#include "game/mechanisms/arms/RoboticArm.h"

#include "engine/animation/TimelineClip.h"
#include "engine/base/Log.h"
#include "engine/camera/CameraRig.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

using Util::AudioTool;
using Util::ObjectAudioType;

constexpr float kFirstMotorDelay = 1; // s
constexpr float kViewAboveLoad = 1.5f;

COMPONENT_FIELDS(MechanicalArm) {}

COMPONENT_FIELDS(RoboticArm) {
    FIELD(childObj, "childObj");
    FIELD(hookAnchor, "hookAnchor");
    FIELD(cameraPoint, "cameraPoint");
    FIELD(spotLight, "spotLight");
    FIELD(movePoints, "movePoints");
    FIELD(waitTime, "waitTime");
    FIELD(moveSpeed, "moveSpeed");
    CALL(StartMove);
    CALL(Test);
}

// Travelling

void RoboticArm::StartMove() {
    // Each point needs its own wait, since both lists are read with the same index.
    if (waitTime.size() != movePoints.size() || movePoints.empty())
        return Log::Error(Object(), "ConfigError");
    started = true;
    toPointIndex = 0;
    AudioTool::Instance().PlayLightOnSound(Object(), 1);
    AudioTool::Instance().PlayMusic(Util::MusicType::Music_1_1);
    Timer::Adds(kFirstMotorDelay, Bind<&RoboticArm::StartMotor>(*this));
}

// The travel starts at once but this comes 1 s later, and GoOn may have called it meanwhile.
// Stopping hookMove first keeps two of them from running together.
void RoboticArm::StartMotor() {
    if (!started) return; // it is there already, and nothing would stop the sound
    AudioTool& audio = AudioTool::Instance();
    audio.PostSound(Object(), ObjectAudioType::hookMove, false);
    audio.PostSound(Object(), ObjectAudioType::hookStart);
    audio.PostSound(Object(), ObjectAudioType::hookMove);
}

void RoboticArm::OnStep() {
    if (!started) return;
    const Vector3 goal = movePoints[toPointIndex];
    const float way = moveSpeed * SlowedStepTime();
    GetTransform().SetLocalPosition(Util::MathTool::toLine(GetTransform().LocalPosition(), goal, way));
    // The comparison is exact, so toLine has to end on the goal itself; a mere approach would
    // never count as arrival.
    if (GetTransform().LocalPosition() == goal) Arrive();
}

void RoboticArm::Arrive() {
    started = false;
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::hookMove, false);
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::hookStop);
    if (toPointIndex + 1 == movePoints.size()) return;
    // With waits of 0, 2 and 5 the arm passes the first point without a pause, rests 2 s at the
    // second and stays at the third, whose 5 is not used.
    if (waitTime[toPointIndex] <= 0) return GoOn();
    Timer::Adds(waitTime[toPointIndex], Bind<&RoboticArm::GoOn>(*this));
}

void RoboticArm::GoOn() {
    if (started || toPointIndex + 1 == movePoints.size()) return; // it was started anew during its pause
    started = true;
    ++toPointIndex;
    StartMotor();
}

// The load

static void WatchOnly(Transform& target, float height = 0) {
    const Ref<CameraRig> rig = CameraRig::Current();
    if (!rig) return;
    rig->RemoveAllTargets();
    rig->AddTarget(target);
    rig->SetFirstTargetHeight(height);
}

void RoboticArm::Pick() {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::hookAttach);
    if (childObj && hookAnchor) childObj->GetTransform().SetParent(hookAnchor);
    if (cameraPoint) WatchOnly(*cameraPoint);
    if (cameraPoint && spotLight) spotLight->SetParent(cameraPoint);
}

void RoboticArm::Drop() {
    AudioTool::Instance().PostSound(Object(), ObjectAudioType::hookDetach);
    // Here the load needs a RigidBody and a BoxCollider, as both are used unchecked. It leaves the
    // anchor before it turns dynamic, so that physics moves it free of the arm.
    if (childObj && hookAnchor) {
        childObj->GetTransform().SetParent({});
        RigidBody& load = *childObj->Get<RigidBody>();
        load.SetType(BodyType::Dynamic);
        load.SetInterpolate(true); // not before: it hung on the arm, which moves in steps, as the camera does
        childObj->Get<BoxCollider>()->SetTrigger(false);
    }
    if (cameraPoint && childObj) WatchOnly(childObj->GetTransform(), kViewAboveLoad);
    if (spotLight) spotLight->SetParent({});
}

void RoboticArm::Test() {
    // The arm moves in OnStep, so the camera is set to the same rhythm before it watches.
    if (const Ref<CameraRig> rig = CameraRig::Current()) rig->SetMode(CameraRig::UpdateMode::Step);
    if (cameraPoint) WatchOnly(*cameraPoint);
    StartMove();
}

namespace {

// The clip acts only at its start. It picks up unless isDrop is set, and needs its roboticArm
// assigned.
class RoboticArmPB final : public TimelineClip {
    TIMELINE_CLIP(RoboticArmPB, TimelineClip)
    void OnClipStart() override { isDrop ? roboticArm->Drop() : roboticArm->Pick(); }

    Ref<RoboticArm> roboticArm;
    bool isDrop = false;
};
TIMELINE_CLIP_FIELDS(RoboticArmPB) {
    FIELD(roboticArm, "roboticArm");
    FIELD(isDrop, "isDrop");
}

} // namespace
} // namespace game
