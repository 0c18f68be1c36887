/*
 * Turns the stick into motor speeds on the driven wheels and adds forces for slopes, lifted wheels
 * and the speed limits. Process first finds out whether the car stands, then runs the motors alone
 * in leap drive, or else the motors, the forces and the righting. These read curMoveInfo, the set
 * chosen by LeapDrives or by the direction steered. Motor speed and spin have the opposite sign to
 * BrakeInput: forward is negative. A crash suspends the normal drive until a timer ends it.
 */
#include "game/vehicles/car/CarMoveAbility.h"

#include <algorithm>

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/WheelJoint.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/vehicles/car/CarAreas.h"
#include "game/vehicles/car/CarController.h"

namespace game {

using Util::AudioTool;
using Util::CarrierAudioType;

constexpr float kWheelRay = 1.3f, kRightingRay = 3;
constexpr float kSteepestTilt = 60;  // degrees
constexpr float kHeardLanding = 2;   // of height
constexpr float kBrakingSpeed = 1;   // below it the opposite direction drives at once
constexpr float kMotorLimit = 300;   // times the drive's strength
constexpr float kLooseMotor = 0.99f; // of its speed in each step in which the wheel touches nothing
constexpr float kStalledSpin = 100, kSpinInAir = 5000;        // degrees a second
constexpr float kLeapWheelShare = 20, kDrivenWheelShare = 25; // the body is so many times as heavy
constexpr float kTopPitchSpeed = 20;
constexpr int kCrashShake = 1;
constexpr Colour kRearYellow{1, 0.92156863f, 0.015686275f, 1}, kRearRed{1, 0, 0, 1};

RECORD_FIELDS(MoveInfo) {
    FIELD(m_AddSpeed, "m_AddSpeed");
    FIELD(m_BrakeTorque, "m_BrakeTorque");
    FIELD(MaxSpeed, "MaxSpeed");
    FIELD(Suspension, "Suspension");
    FIELD(m_offsetspeed, "m_offsetspeed");
    FIELD(m_offsetspeedv, "m_offsetspeedv");
    FIELD(m_Downforce, "m_Downforce");
}

COMPONENT_FIELDS(CarMoveAbility) {
    FIELD(centerOfMass, "centerOfMass");
    FIELD(m_WheelCollidersAll, "m_WheelCollidersAll");
    FIELD(m_WheelColliders, "m_WheelColliders");
    FIELD(Frward, "Frward");
    FIELD(Back, "Back");
    FIELD(LeapMoveInfo, "LeapMoveInfo");
    FIELD(OverloadSpeed, "OverloadSpeed");
    FIELD(OverloadCd, "OverloadCd");
    FIELD(OverloadStr, "OverloadStr");
    FIELD(OverloadEnd, "OverloadEnd");
    FIELD(OverloadEffect, "OverloadEffect");
    FIELD(m_light, "m_light");
    FIELD(DimBright, "DimBright");
    FIELD(BaseBright, "BaseBright");
    FIELD(MaxBright, "MaxBright");
    FIELD(m_BackupLamp, "m_BackupLamp");
    FIELD(BackupLampColor, "BackupLampColor");
    FIELD(BackupLampColorBrake, "BackupLampColorBrake");
}

static Vector2 HubOf(const WheelJoint& joint) {
    return Vector2(joint.ConnectedBody()->GetTransform().Position());
}
// Asks the wheel's own contacts, so it can differ from isGround, which comes from rays and the
// tilt.
static bool IsOnTheGround(const WheelJoint& joint) {
    return joint.ConnectedBody()->Touches(LayerMgr::GroundMask());
}
// Turns only the picture's transform and gives the body no spin. Positive z turns
// counter-clockwise, hence the minus.
static void ShowSpin(const WheelJoint& joint, float clockwise) {
    joint.ConnectedBody()->GetTransform().Rotate({0, 0, -clockwise});
}
static void StopMotor(WheelJoint& joint) {
    joint.SetMotorSpeed(0);
    joint.SetUseMotor(false);
}

// The sets

void CarMoveAbility::InitModule(CharacterController& character) {
    Ability::InitModule(character);
    car = m_Character.As<CarController>();
    // Taken before anything here changes the mass, because UpdataSuspension restores this value
    // outside leap drive.
    basemiss = Rig().Mass();
    Rig().SetCentreOfMass(centerOfMass);
    LeapDrives(false);
}

void CarMoveAbility::LeapDrives(bool isIn) {
    debug::log("飞跃驱动", isIn);
    isLeapDrive = isIn;
    // The set must be in place before UpdataSuspension reads its Suspension.
    curMoveInfo = isIn ? LeapMoveInfo : Frward;
    m_BackupLamp->SetColour(isIn ? kRearRed : kRearYellow);
    UpdataSuspension();
}

// With a body of 50 and Suspension 1, leap drive gives each wheel 50 / 20 = 2.5. Otherwise all
// wheels get 1 first, and then the driven ones 50 / 25 = 2. The body's mass is restored before it
// is read, so the shares come from the starting mass.
void CarMoveAbility::UpdataSuspension() const {
    if (!isLeapDrive) Rig().SetMass(basemiss);
    const float sprung = Rig().Mass() * curMoveInfo.Suspension;
    for (const Ref<WheelJoint>& wheel : m_WheelCollidersAll)
        wheel->ConnectedBody()->SetMass(isLeapDrive ? sprung / kLeapWheelShare : 1);
    if (isLeapDrive) return;
    for (const Ref<WheelJoint>& wheel : m_WheelColliders)
        wheel->ConnectedBody()->SetMass(sprung / kDrivenWheelShare);
}

void CarMoveAbility::Trigger2DEnter(const CarSteerArea& area) {
    using enum CarSteerArea::AreaType;
    if (area.areaType == NoDownCar) car->isCarSteerArea = false;
    if (area.areaType == LeapStr || area.areaType == LeapEnd) LeapDrives(area.areaType == LeapStr);
}

void CarMoveAbility::Trigger2DExit(const CarSteerArea& area) {
    if (area.areaType == CarSteerArea::AreaType::NoDownCar) car->isCarSteerArea = true;
}

// The step

void CarMoveAbility::Process(float dt) {
    m_dt = dt;
    // A locked driver counts as a centred stick, so a car on the ground brakes.
    BrakeInput = IsLock(Locked::Move) ? 0 : Actions().AxisMove.x;
    // Comes before the driving, which depends on this step's isGround and speed.
    Detection();
    if (isLeapDrive) {
        // Leap drive has no reverse: -0.7 becomes 0, which brakes. Returning here also skips
        // DriveInfo, which would replace the leap set.
        BrakeInput = std::clamp(BrakeInput, 0.0f, 1.0f);
        return ApplyDrive();
    }
    UpdateMovement();
    Turnover();
}

void CarMoveAbility::Detection() {
    // A bound car counts as standing, and its speed and angle keep their last values.
    if (car->IsPlatform()) return void(isGround = true);
    m_CurSpeed = std::abs(Rig().Velocity().x);
    const Vector2 up(Chassis().Up());
    m_Angle = std::abs(SignedAngle(Vector2::Up, up));
    // The rays run along the car's own down from each driven hub, and one hit is enough. Beyond 60
    // degrees of tilt no hit counts.
    const bool stands =
        m_Angle <= kSteepestTilt && std::ranges::any_of(m_WheelColliders, [&](auto& wheel) {
            return bool(Physics::RayCast(HubOf(*wheel), -up, kWheelRay, LayerMgr::GroundMask()));
        });
    // Goes on only when the state changes. Leaving the ground stores the height; landing compares
    // with it, so a take-off at 5 is heard on landing at 2.5 but not at 3.5. Landing more than 2
    // higher is heard too.
    if (std::exchange(isGround, stands) == stands) return;
    const float height = GetTransform().Position().y;
    if (!stands) return void(UpHeight = height);
    if (std::abs(UpHeight - height) <= kHeardLanding) return;
    debug::log("落地");
    AudioTool::Instance().PostSound(Object(), CarrierAudioType::carGround);
}

void CarMoveAbility::UpdateMovement() {
    if (car->IsPlatform() || isOverload || car->isPlatformLocks()) return;
    // Picks the set first, since the three calls after it read it.
    DriveInfo();
    ApplyDrive();
    AddDownForce();
    CapSpeed();
}

void CarMoveAbility::DriveInfo() {
    // With the stick centred the last set stays, so the car brakes by the values of the way it
    // last drove.
    if (BrakeInput == 0) return;
    curMoveInfo = BrakeInput > 0 ? Frward : Back;
    m_BackupLamp->SetColour(BrakeInput > 0 ? BackupLampColor : BackupLampColorBrake);
}

// Wheels

void CarMoveAbility::ApplyDrive() {
    if (!isGround) return Hang();
    const float speed = Rig().Velocity().x;
    // At speed 5 with the stick back the product is negative and the car brakes; at 0.8 it may
    // reverse at once.
    const bool rollsAgainst = std::abs(speed) > kBrakingSpeed && speed * BrakeInput < 0;
    // Equal signs mean that the motor still turns the other way: -200 from driving forward, times
    // -1, is above zero. Braking sets the motor to 0, so this no longer holds in the next step.
    const bool runsAgainst = m_WheelColliders[0]->MotorSpeed() * BrakeInput > 0; // before a wall, say
    if (BrakeInput == 0 || rollsAgainst || runsAgainst) {
        m_AddSpeed = 0;
        return Braking();
    }
    // At top speed the motors keep the speed they were last given.
    if (m_CurSpeed >= curMoveInfo.MaxSpeed) return;
    m_AddSpeed = Lerp(curMoveInfo.m_AddSpeed, m_AddSpeed, m_dt);
    for (const Ref<WheelJoint>& wheel : m_WheelColliders) DriveWheel(*wheel, wheel == m_WheelColliders[0]);
}

void CarMoveAbility::DriveWheel(WheelJoint& joint, bool isFirst) const {
    RigidBody& wheel = *joint.ConnectedBody();
    const float push = m_AddSpeed * BrakeInput, limit = kMotorLimit * std::abs(curMoveInfo.m_AddSpeed);
    wheel.SetAngularVelocity(wheel.AngularVelocity() - 0.1f * push * m_dt);
    // In the air the motor speed only fades, from 100 to 99 in a step, and is not driven up.
    if (!IsOnTheGround(joint)) return joint.SetMotorSpeed(joint.MotorSpeed() * kLooseMotor);
    joint.SetUseMotor(true);
    // The push loses its fraction, so 9.8 changes the motor by 9 and anything below 1 by nothing.
    // With m_AddSpeed at 1 in the set, the range is -300 to 300.
    joint.SetMotorSpeed(std::clamp(joint.MotorSpeed() - std::trunc(push), -limit, limit));
    // A motor at its limit whose wheel hardly turns is being held. The spin is then only drawn,
    // and not on the first wheel.
    const bool stalls =
        std::abs(wheel.AngularVelocity()) < kStalledSpin && std::abs(joint.MotorSpeed()) >= limit;
    if (stalls && !isFirst) ShowSpin(joint, m_dt * limit * BrakeInput);
}

// Works by the step, not by time: with a share of 0.4, speed 10 falls to 4 and then to 1.6.
// Turning the motors off keeps them from working against it.
void CarMoveAbility::Braking() const {
    Rig().SetVelocity(Rig().Velocity() * curMoveInfo.m_BrakeTorque);
    for (const Ref<WheelJoint>& joint : m_WheelColliders) {
        RigidBody& wheel = *joint->ConnectedBody();
        wheel.SetAngularVelocity(wheel.AngularVelocity() * curMoveInfo.m_BrakeTorque);
        StopMotor(*joint);
    }
}

// In the air the motors are off and the spin is only drawn: at full stick, 100 degrees in a step
// of 0.02 s.
void CarMoveAbility::Hang() const {
    for (const Ref<WheelJoint>& wheel : m_WheelColliders) {
        StopMotor(*wheel);
        if (BrakeInput != 0 && wheel != m_WheelColliders[0]) ShowSpin(*wheel, m_dt * kSpinInAir * BrakeInput);
    }
}

// Helping forces

Vector2 CarMoveAbility::SidePush() const {
    // Carries the sign of the stick, so a negative factor pushes against the way steered.
    return Vector2(Chassis().Right()) * (curMoveInfo.m_offsetspeedv * BrakeInput);
}

void CarMoveAbility::AddDownForce() const {
    if (!isGround) return;
    RigidBody& body = Rig();
    const Vector2 down = Vector2(-Chassis().Up()) * (curMoveInfo.m_Downforce * curMoveInfo.m_AddSpeed / 12);
    // Positive uphill and negative downhill for the way steered: with the nose up by 30 degrees it
    // is 0.5 forward and -0.5 backward.
    const float rise = BrakeInput == 0 ? 0 : RollSine() * Sign(BrakeInput); // of the way that he steers
    const bool isSlow = m_CurSpeed < curMoveInfo.m_offsetspeed;
    int presses = 0;
    if (rise > 0.1f) {
        body.AddForce(down);
        ++presses;
    }
    // Downhill the share grows with the slope: 0.15 of the push at a rise of -0.25, and 0.3 from
    // -0.4 on.
    if (isSlow && rise < -0.2f) body.AddForce(SidePush() * std::min(-rise - 0.1f, 0.3f));
    body.AddForceAt(down / 10, Vector2(m_WheelColliders.at(0)->GetTransform().Position()));
    // Each driven wheel that has lost the ground is pressed down at its own hub by the full force.
    for (const Ref<WheelJoint>& wheel : m_WheelColliders) {
        if (IsOnTheGround(*wheel)) continue;
        body.AddForceAt(down, HubOf(*wheel));
        ++presses;
    }
    // Adds one side push for each full press above, so a slow car gets more drive the more it is
    // pressed down; without a press it adds nothing.
    if (isSlow) body.AddForce(SidePush() * float(presses));
}

void CarMoveAbility::CapSpeed() {
    if (!isGround || BrakeInput == 0) return;
    // Measured again because ApplyDrive may have braked since Detection.
    m_CurSpeed = std::abs(Rig().Velocity().x);
    if (m_CurSpeed < curMoveInfo.m_offsetspeed) Rig().AddForce(SidePush());
    // The counterforce grows with the excess: at 25 with a limit of 20 it is 1.25 times the push.
    if (m_CurSpeed > curMoveInfo.MaxSpeed) Rig().AddForce(SidePush() * (-m_CurSpeed / curMoveInfo.MaxSpeed));
}

// Its own parts and the room's areas are nothing to stand on.
void CarMoveAbility::Turnover() {
    const auto below = Physics::RayCastAll(Vector2(Chassis().Position()), Vector2(-Chassis().Up()),
                                           kRightingRay, {Layers::kDefaultQuery, false});
    const auto isOwn = [&](const CastHit& hit) { return hit.collider->GetTransform().IsBelow(Chassis()); };
    // Also holds when the ray hits nothing at all. Anything else under the car leaves it
    // unrighted.
    if (!std::ranges::all_of(below, isOwn)) return;
    // The sine gives the direction: 30 degrees with the nose up becomes 15, which is taken off the
    // spin and brings the nose down. Upright it is 0, and so it is exactly upside down.
    m_Angle *= RollSine();
    Rig().SetAngularVelocity(Rig().AngularVelocity() - m_Angle);
}

// What is seen and heard

void CarMoveAbility::UpdataLight() const {
    // Frames can come before InitModule has set the car.
    if (!car) return;
    Colour colour = DimBright;
    if (car->IsDrive()) {
        AudioTool::Instance().SetRTPCValue(Util::RTPCType::CarEngine_Pitch,
                                           std::min(m_CurSpeed / kTopPitchSpeed, 1.0f) * 100);
        // During a crash the lamps keep their last colour, while the engine's pitch still follows
        // the speed.
        if (isOverload) return;
        colour = Lerp(BaseBright, MaxBright, std::min(m_CurSpeed / curMoveInfo.MaxSpeed, 1.0f));
    }
    for (const Ref<SpriteRenderer>& light : m_light) light->SetColour(colour);
}

// Crashes

void CarMoveAbility::Overload(const Contact& col) {
    // While the car recovers, bumping into a character starts no new crash.
    if (!col.other || (isOverload && col.other->Get<CharacterController>())) return;
    // The knock is heard from half the crash speed, so from 2 when the crash needs 4. The car's
    // own parts make no sound.
    if (m_CurSpeed >= OverloadSpeed / 2 && !col.other->GetTransform().IsBelow(Chassis()))
        AudioTool::Instance().PostSound(Object(), CarrierAudioType::carCollide);
    // A lighter body does not stop the car. One of equal mass does, and so does a collider without
    // a body.
    if (m_CurSpeed < OverloadSpeed || (col.otherBody && col.otherBody->Mass() < col.ownBody->Mass())) return;

    OverloadEffect->Object().SetActive(true);
    OverloadEffect->GetTransform().SetPosition(Vector3(col.point, 0));
    OverloadEffect->play();
    GameLogicFuncs::SetJoyStickVibration(1, 2);
    debug::log("过载开始cd", OverloadCd, " 当前速度", m_CurSpeed, "过载速度", OverloadSpeed, "碰撞物体",
               col.other->Object().Name());
    AudioTool::Instance().PostSound(Object(), CarrierAudioType::carOverload);
    isOverload = true;
    StopDead();
    GameCameraManager::Instance().Shake(kCrashShake);
    OverloadStr.Send_Fsm();
    // The end of an earlier crash still comes in its time.
    Timer::Adds(OverloadCd, {*this, [this] { EndOverload(); }});
}

// Stops at once instead of by shares. The motors must go off here, because the normal drive that
// would brake them does not run during a crash.
void CarMoveAbility::StopDead() const {
    Rig().SetVelocity({});
    Rig().SetAngularVelocity(0);
    for (const Ref<WheelJoint>& wheel : m_WheelColliders) {
        wheel->ConnectedBody()->SetAngularVelocity(0);
        StopMotor(*wheel);
    }
}

void CarMoveAbility::EndOverload() {
    debug::log("过载结束");
    // Cleared before the event goes out, so its receivers find the car ready to drive.
    isOverload = false;
    OverloadEnd.Send_Fsm();
}

} // namespace game
