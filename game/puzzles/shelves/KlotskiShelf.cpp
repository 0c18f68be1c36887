/*
 * Moves a shelf in two ways: a console drives its body along dir, or, if it carries the car, a
 * scripted ride takes it through three places. PathMove starts the ride, Ride runs the legs one by
 * one, and HandOverCar swaps the model for the real car, which stays locked until OverMove. isMove
 * shuts out the console from the start of the ride, and isMoveOver tells ResetState that the swap
 * has to be undone.
 */
#include "game/puzzles/shelves/KlotskiShelf.h"

#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/puzzles/shelves/SelectConsole.h"
#include "game/vehicles/car/CarController.h"

namespace game {

constexpr float kShelfLightDelay = 0.5f; // s

COMPONENT_FIELDS(KlotskiShelf) {
    FIELD(id, "id");
    FIELD(dir, "dir");
    FIELD(m_light, "m_light");
    FIELD(isCar, "isCar");
    FIELD(BackPos, "BackPos");
    FIELD(BackInFrontPos, "BackInFrontPos");
    FIELD(FrontPos, "FrontPos");
    FIELD(BackMoveTime, "BackMoveTime");
    FIELD(BackInFrontTime, "BackInFrontTime");
    FIELD(FrontMoveTime, "FrontMoveTime");
    FIELD(Car, "Car");
    FIELD(klotski, "klotski");
    FIELD(walks, "walks");
    FIELD(fsm, "fsm");
    FIELD(FsmName, "FsmName");
    FIELD(EMoveBackName, "EMoveBackName");
    FIELD(EMoveBackInFrontName, "EMoveBackInFrontName");
    FIELD(EMoveFrontStrName, "EMoveFrontStrName");
    FIELD(EMoveFrontEndName, "EMoveFrontEndName");
    FIELD(EMoveUpStrName, "EMoveUpStrName");
    FIELD(ERestoreToSavedName, "ERestoreToSavedName");
    CALL(PathMove);
    CALL(OverMove);
}

// Not at its start: a restore may come before that.
void KlotskiShelf::OnCreated() {
    rig = Object().GetOrAdd<RigidBody>();
    rig->SetType(BodyType::Kinematic);
    initpos = GetTransform().LocalPosition();
    if (m_light) m_light->Object().SetActive(false);
    if (isCar && walks) walks->SetActive(false);
}

void KlotskiShelf::Select(bool isSelect) {
    // A kinematic body does not yield to contacts, so the shelves that are not picked stay put as
    // obstacles. A riding shelf stays kinematic even when it is picked.
    rig->SetType(isSelect && !isMove ? BodyType::Dynamic : BodyType::Kinematic);
    m_LightChange.Start(kShelfLightDelay,
                        {*this, [this, isSelect] { m_light->Object().SetActive(isSelect); }});
}

void KlotskiShelf::Rope(float speed) {
    // The speed is scaled by the step: MoveSpeed 5 at full stick arrives as 50, and with a step of
    // 0.02 s the velocity is 1 along dir.
    if (!isMove) rig->SetVelocity(Vector2(dir) * (speed * Clock::StepTime()));
}

// The ride

void KlotskiShelf::PathMove() {
    // Tests and sets the flag in one go, so a second trigger during the ride starts no second
    // routine. For a shelf without the car the flag stays untouched.
    if (!isCar || std::exchange(isMove, true)) return;
    klotski->NoActivate();
    // Left-over speed from the console would carry the body on beside the tweens.
    rig->SetVelocity({});
    rig->SetType(BodyType::Kinematic);
    m_Ride = StartRoutine(Ride());
}

Routine KlotskiShelf::Ride() {
    co_await Leg(EMoveBackName, *BackPos, BackMoveTime);
    co_await Leg(EMoveBackInFrontName, *BackInFrontPos, BackInFrontTime);
    co_await Leg(EMoveFrontStrName, *FrontPos, FrontMoveTime);
    HandOverCar();
    const Ref<CarController> car = CarController::ins;
    while (car && !car->IsDrive()) co_await NextFrame();
    // The wait also ends when the car is gone; then there is nothing to lock and the last event is
    // not sent.
    if (!car) co_return;
    car->Lock(Locked::Move, true); // boarding has given it back
    Tell(EMoveUpStrName);
}

Tween KlotskiShelf::Leg(const std::string& event, const Transform& to, float seconds) {
    Tell(event);
    // Kept so that ResetState can kill the running tween as well as the routine that awaits it.
    return m_Leg = Tween::Move(GetTransform(), to.Position(), seconds);
}

void KlotskiShelf::HandOverCar() {
    klotski->StopCrank();
    walks->SetActive(true);
    Car->Object().SetActive(false);
    CarController& car = *CarController::Ins();
    car.Object().SetActive(true);
    car.SetInitPos(Car->Position()); // parked, also when it was wrecked before
    isMoveOver = true;
    car.Lock(Locked::Move, true);
    Tell(EMoveFrontEndName);
}

void KlotskiShelf::OverMove() {
    if (CarController::ins) CarController::ins->Lock(Locked::Move, false);
}

void KlotskiShelf::Tell(const std::string& event) const {
    if (!event.empty()) Util::ExtendTool::toSendObjFsmEvent(fsm, event, FsmName);
}

// Going back

void KlotskiShelf::ResetState() {
    m_Ride.Stop();
    m_Leg.Kill();
    // The car is taken back only if it was handed over; a reset in mid-ride finds the model still
    // in place.
    if (std::exchange(isMoveOver, false)) TakeCarBack();
    isMove = false;
    rig->SetVelocity({});
    // Comes after the routine and the tween have ended, or they would move the shelf away again.
    GetTransform().SetLocalPosition(initpos);
}

void KlotskiShelf::TakeCarBack() {
    walks->SetActive(false);
    Car->Object().SetActive(true);
    // A car that is being driven stays in the scene.
    if (const Ref<CarController> car = CarController::ins; car && !car->IsDrive())
        car->Object().SetActive(false);
}

void KlotskiShelf::RestoreToSavedStatus(int) {
    m_IsRestored = true;
    // A shelf with the car counts as arrived, so its trigger starts no new ride; for the others
    // both flags become false.
    isMove = isMoveOver = isCar;
    Tell(ERestoreToSavedName);
}

} // namespace game
