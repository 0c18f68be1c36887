/*
 * Steps through Progress frame by frame: a known car within minidis is weighed once, a sufficient
 * pressLv then runs the timer, and a full timer opens the door, after which the component switches
 * itself off. The trigger merely makes the car known; from then on distance decides whether it is
 * there. The cooldown holds up all of this, including the notice that the car has left.
 */
#include "game/vehicles/car/devices/CarPressDoorSwitch.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/mechanisms/carline/ObjectMoveComp.h"
#include "game/vehicles/car/CarAbilities.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/car/devices/CarPressSwitch.h"

namespace game {

constexpr float kWeighingTime = 2, kWeighingRest = 2; // s
constexpr int kDoorWeighs = 1, kDoorOpens = 2, kDoorGivesUp = 3;

COMPONENT_FIELDS(CarPressDoorSwitch) {
    FIELD(NeedPressLevel, "NeedPressLevel");
    FIELD(minidis, "minidis");
    FIELD(PressTimer, "PressTimer");
    FIELD(animator, "animator");
    FIELD(ligh, "ligh");
    FIELD(weighingPlatform, "weighingPlatform");
    FIELD(carPressSwitch, "carPressSwitch");
    FIELD(activeEvent, "activeEvent");
    CALL(PlayAnimation);
    CALL(TryOpenDoor);
}

void CarPressDoorSwitch::OnStart() { cd.Start(kWeighingRest); }

void CarPressDoorSwitch::OnTriggerEnter(Collider& other) {
    // The first car is kept after it leaves the trigger.
    if (!car) car = other.Get<CarController>();
}

void CarPressDoorSwitch::OnEventActivate(bool isActive) {
    debug::log("OnEventActivate", isActive);
    _isActive = isActive;
}

void CarPressDoorSwitch::OnFrame() {
    // Switching off drops back to Idle without GiveUp's signals, so the car is weighed afresh next
    // time. An open door stays open.
    if (!_isActive) return void(id = IsOpen() ? id : Progress::Idle);
    if (IsOpen()) return SetEnabled(false);
    if (!car || !cd.IsOver()) return;
    if (Distance(car->Position(), GetTransform().Position()) >= minidis) return GiveUp();
    PlayAnimation(kDoorWeighs);
    if (id == Progress::Idle) Weigh();
    // If the level falls during the count, the time so far is kept, and it goes on when the level
    // is back.
    if (int(car->pressLv) >= NeedPressLevel) CountDown();
}

void CarPressDoorSwitch::Weigh() {
    id = Progress::Weighed;
    const std::vector<Ref<Transform>>& originals = car->carLoading->PressLingh;
    // The two lists may differ in length, so the shorter one sets the end.
    for (size_t i = 0; i < std::min(ligh.size(), originals.size()); ++i)
        if (ligh[i] && originals[i]) ligh[i]->Object().SetActive(originals[i]->Object().ActiveSelf());
    if (weighingPlatform) LowerPlatform();
    activeEvent.Send_ACTIVATE(true);
}

void CarPressDoorSwitch::LowerPlatform() {
    // The car is held before the plate moves under it, and let go when the plate is sent up again.
    if (carPressSwitch) carPressSwitch->LockCar(true);
    weighingPlatform->MoveDown();
    Timer::Adds(kWeighingTime, {*this, [this] { RaisePlatform(); }});
}

void CarPressDoorSwitch::RaisePlatform() {
    weighingPlatform->MoveUp();
    if (carPressSwitch) carPressSwitch->LockCar(false);
    cd.Start(kWeighingRest);
}

void CarPressDoorSwitch::CountDown() {
    // Zeroed on the way from Weighed to Timing, not on later frames. With PressTimer 1 and a step
    // of 0.02 s it takes about 50 frames.
    if (std::exchange(id, Progress::Timing) == Progress::Weighed) cPressTimer = 0;
    if ((cPressTimer += Clock::StepTime()) < PressTimer) return;
    id = Progress::Open;
    TryOpenDoor();
}

void CarPressDoorSwitch::GiveUp() {
    // Already Idle means nothing was begun, so a distant car doesn't send the off event every
    // frame.
    if (std::exchange(id, Progress::Idle) == Progress::Idle) return;
    PlayAnimation(kDoorGivesUp);
    for (const Ref<Transform>& light : ligh)
        if (light) light->Object().SetActive(false);
    activeEvent.Send_ACTIVATE(false);
}

void CarPressDoorSwitch::PlayAnimation(int animaId) {
    if (animator) animator->SetInt("Id", animaId);
}

void CarPressDoorSwitch::TryOpenDoor() {
    if (IsOpen()) PlayAnimation(kDoorOpens);
}

int CarPressDoorSwitch::GetPressLength() const { return car ? car->carLoading->Num() : 0; }

} // namespace game
