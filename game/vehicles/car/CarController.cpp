/*
 * Looks after the single car: finds or makes it, binds and frees it, parks it, and passes
 * contacts, weights and steer areas on to its abilities. Locks and unlocks all run through BindTo,
 * which treats the body and its wheels as one group and then sets the parent. StartModule has to
 * fetch the abilities before Init measures the wheels, and before the car is parked, loaded or
 * bound. Death takes the car out of the simulation or lets it fall on, and SetInitPos brings it
 * back.
 */
#include "game/vehicles/car/CarController.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/physics/WheelJoint.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/RxUtil.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/vehicles/SteerInteract.h"
#include "game/vehicles/car/CarAbilities.h"
#include "game/vehicles/car/CarAreas.h"
#include "game/vehicles/car/CarMoveAbility.h"
#include "game/vehicles/car/UpDownCarInteract.h"

namespace game {

constexpr float kParkingRay = 4, kBodyHeight = 2.2f;
constexpr float kWheelParkingRay = 3, kAxleHeight = 1.1f;
constexpr float kStrandedSpeed = 1, kLongestStranding = 2.5f; // units a second; s

COMPONENT_FIELDS(CarController) {
    FIELD(ani, "ani");
    FIELD(Strike, "Strike");
    FIELD(steerInteract, "steerInteract");
    FIELD(upDownCarInteract, "upDownCarInteract");
    CALL(AddHangWeight);
    CALL(SetHangWeight);
}

// The one car

Ref<CarController> CarController::Ins() {
    if (ins) return ins;
    debug::log("Resources Car");
    if ((ins = SceneObject::FindFirst<CarController>())) return ins;
    SceneObject& made = Instantiate(*Resources::Load<Template>("Character/Vehicles/Car"));
    made.SetName("Car");
    ins = made.Get<CarController>();
    // Goes through the override, so that the new car is also kept across scenes.
    ins->SetParent(nullptr);
    return ins;
}

void CarController::GameDestroy() {
    // ins is emptied before the car is destroyed, so nobody can reach the dying car through it.
    if (const Ref<CarController> car = std::exchange(ins, nullptr)) Destroy(car->Object());
}

// Switches off collision for each pair, so 3 colliders against 4 take 12 calls. Given the same
// object twice, it makes that object's own parts ignore one another. Colliders added later are not
// covered.
static void PassThrough(const SceneObject& first, const SceneObject& second) {
    const std::vector<Ref<Collider>> others = second.GetAllBelow<Collider>(true);
    for (const Ref<Collider>& one : first.GetAllBelow<Collider>(true))
        for (const Ref<Collider>& other : others) Physics::Ignore(one, other, true);
}

void CarController::Init() {
    // A second pass would append the wheel offsets again, and they must match m_WheelCollidersAll
    // index by index.
    if (isInit) return;
    VehiclesController::Init();
    ins = this;
    if (!Object().Parent()) KeepAcrossScenes(Object());
    isCarSteerArea = true;
    m_Type = CharacterType::Car;
    PassThrough(Object(), Object());
    // Offsets are taken along the world's axes, so they fit the car only while it has the rotation
    // it has here. SetInitPos resets the rotation before they are used.
    for (const Ref<WheelJoint>& wheel : carMove->m_WheelCollidersAll)
        offectPos.push_back(wheel->ConnectedBody()->GetTransform().Position() - Position());
}

void CarController::ModuleAddInit() {
    VehiclesController::ModuleAddInit();
    m_rigidbody->SetType(BodyType::Dynamic);
    m_rigidbody->SetSimulated(true);
}

void CarController::StartModule() {
    VehiclesController::StartModule();
    carMove = m_AbilityManager->FinAbility<CarMoveAbility>(AbilityType::Move);
    carLoading = m_AbilityManager->FinAbility<CarLoadingAbility>(AbilityType::Loading);
    carFilthAbility = m_AbilityManager->FinAbility<CarFilthAbility>(AbilityType::Filth);
    Util::RxUtil::OnTrigger2DEnter(*Strike, {*this, [this](Collider& obj) { CrossArea(obj, true); }});
    Util::RxUtil::OnTrigger2DExit(*Strike, {*this, [this](Collider& obj) { CrossArea(obj, false); }});
}

void CarController::SetParent(Ref<Transform> par) {
    VehiclesController::SetParent(par);
    if (!par) KeepAcrossScenes(Object());
}

// Parking

void CarController::SetInitPos(Vector3 pos) {
    // Locking in place comes first: it takes the car off a platform, stops it, and puts bodies
    // that Die switched off back into the simulation as kinematic ones.
    PlatformLock(nullptr, true, false);
    const CastHit ground =
        Physics::RayCast(Vector2(pos), Vector2::Down, kParkingRay, LayerMgr::Ground4Mask());
    // Ground at height 3 puts the car at 5.2. With no ground within 4 units below, it stays at pos
    // itself.
    GetTransform().SetPosition(ground ? Vector3(ground.point + Vector2(0, kBodyHeight), 0) : pos);
    GetTransform().SetRotation({});
    carMove->LeapDrives(false);                    // he may have left it on a run-up
    if (!IsDrive()) upDownCarInteract->UpStatus(); // its lift has to reach the ground here
    // StandWheels reads the car's position when it runs, a frame later, and not the pos given
    // here.
    Timer::Instance().NextFrame({*this, [this] { StandWheels(); }});
}

// Each wheel gets its own ray, so on uneven ground they stand at different heights: ground at 3
// puts a hub at 4.1. A wheel with no ground within reach is left where it is.
void CarController::StandWheels() const {
    for (size_t k = 0; k < offectPos.size(); ++k) {
        const CastHit ground = Physics::RayCast(Vector2(Position() + offectPos[k]), Vector2::Down,
                                                kWheelParkingRay, LayerMgr::Ground4Mask());
        Transform& wheel = carMove->m_WheelCollidersAll[k]->ConnectedBody()->GetTransform();
        if (ground) wheel.SetPosition(Vector3(ground.point + Vector2(0, kAxleHeight), 0));
    }
}

// Platforms

void CarController::PlatformLock(Ref<Transform> platform, bool islock, bool all) {
    BindTo(std::move(platform), islock, all, IsDrive());
}

void CarController::PlatformForceLock(Ref<Transform> platform, bool islock, bool all) {
    BindTo(std::move(platform), islock, all, true);
}

void CarController::BindTo(Ref<Transform> platform, bool islock, bool all, bool frees) {
    debug::log("车平台锁定", platform, islock, all);
    // Stored on an unlock too. CarMoveAbility skips its normal drive while this is set, so an
    // unlock has to name no platform if the car is to drive on.
    PlatformLocks = platform;
    Platform(islock);
    // An unlock with neither driver nor force changes just the flag and the parent; the bodies
    // stay as they were last held.
    if (islock)
        HoldBodies(all);
    else if (frees)
        FreeBodies();
    SetParent(islock ? platform : nullptr);
}

// Holding and freeing both use this list, so the wheels change type together with the body that
// their joints tie them to.
std::vector<Ref<RigidBody>> CarController::Bodies() const {
    std::vector<Ref<RigidBody>> bodies{m_rigidbody};
    for (const Ref<WheelJoint>& wheel : carMove->m_WheelCollidersAll)
        bodies.push_back(wheel->ConnectedBody());
    return bodies;
}

void CarController::HoldBodies(bool all) const {
    upDownCarInteract->SetSimulated(!all);
    for (const Ref<RigidBody>& body : Bodies()) {
        // Speeds are cleared because a kinematic body would go on moving at the one it had.
        body->SetVelocity({});
        body->SetAngularVelocity(0);
        body->SetType(all ? BodyType::Static : BodyType::Kinematic);
        body->SetSimulated(!all);
    }
    if (!all) m_rigidbody->SetFreeze(BodyFreeze::Rotation);
}

void CarController::FreeBodies() const {
    for (const Ref<RigidBody>& body : Bodies()) {
        body->SetType(BodyType::Dynamic);
        body->SetVelocity({});
        body->SetSimulated(true);
    }
    // Lifts the freeze that HoldBodies(false) sets; with it the car could not pitch with the slope
    // of the road.
    m_rigidbody->SetFreeze(BodyFreeze::None);
}

// Weights

void CarController::AddHangWeight() {
    ++HangNum;
    carLoading->AddHangWeight();
}

void CarController::SetHangWeight(int n) {
    // With HangNum at 3, asking for 2 or 3 does nothing and asking for 5 raises both counts.
    if (HangNum >= n) return;
    HangNum = n;
    carLoading->SetHangWeight(n);
}

// On the road

void CarController::Drive(bool isActivate, Ref<CharacterController> character) {
    // The character is needed for getting out as well as getting in, since his object is read
    // either way.
    PassThrough(Object(), character->Object()); // his body gives way to nothing, and would press it down
    VehiclesController::Drive(isActivate, character);
    m_rigidbody->SetVelocity({});
    for (const Ref<WheelJoint>& wheel : carMove->m_WheelColliders) wheel->ConnectedBody()->SetVelocity({});
}

void CarController::LoseRider() {
    steerInteract->Eject();
    upDownCarInteract->UpStatus();
}

void CarController::UpdateBehaviour(float dt) {
    VehiclesController::UpdateBehaviour(dt);
    WatchForWreck(dt);
}

// On its roof or its belly it neither drives nor lets him out.
void CarController::WatchForWreck(float dt) {
    const bool isStranded =
        IsDrive() && !carMove->isGround && m_rigidbody->Velocity().Length() < kStrandedSpeed;
    // One step on the ground, at speed 1 or faster, or without a driver starts the count again. In
    // steps of 0.5 s the fifth reaches 2.5, which is not yet over the limit, and the sixth kills
    // him.
    m_StrandedTime = isStranded ? m_StrandedTime + dt : 0;
    if (m_StrandedTime > kLongestStranding && m_Zephrin) m_Zephrin->Die(DieType::Collide);
}

void CarController::OnContactBegin(const Contact& contact) {
    // carMove is empty until StartModule has run, so earlier contacts are dropped.
    if (isInit) carMove->Overload(contact);
}

// Serves both entering and leaving. Leap areas act only on entering, while the no-exit and filth
// areas are undone on leaving.
void CarController::CrossArea(const Collider& obj, bool enters) const {
    const Ref<CarSteerArea> area = obj.Get<CarSteerArea>();
    if (!area) return;
    debug::log(enters ? "碰撞到车区域" : "碰撞离开到车区域", area->areaType);
    enters ? carMove->Trigger2DEnter(*area) : carMove->Trigger2DExit(*area);
    if (area->areaType == CarSteerArea::AreaType::Filth) carFilthAbility->isFilthArea = enters;
}

void CarController::Die(DieType type) {
    steerInteract->Eject();
    upDownCarInteract->UpStatus();
    carMove->Die();
    // Force frees the bodies whether or not anyone still drives, so the car keeps falling. On an
    // unlock the last argument is only logged.
    if (type == DieType::DirArea && !carMove->isGround) // it falls on, out of sight
        return PlatformForceLock(nullptr, false, true);
    PlatformLock(nullptr, true, true);
    GetTransform().SetRotation({});
}

} // namespace game
