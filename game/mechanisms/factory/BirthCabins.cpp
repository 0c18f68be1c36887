/*
 * Pushes cabins to the right while they touch "Power" colliders, and sinks them into a slot. The
 * contact callbacks keep a count, and each step reads it together with the body type: a dynamic
 * body is driven, a kinematic one is held by a hook, a slot or the pool. The slot remembers the
 * last cabin that entered, takes hold of it after a delay, tweens it down and then tells its
 * listeners.
 */
#include "game/mechanisms/factory/BirthCabins.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Routine.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/objects/ObjectTool.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kNewCabinTilt = 20;                              // degrees
constexpr float kSuckDepth = 10;                                 // units
constexpr float kSuckDelay = 1, kSuckTime = 0.5f, kEarsBack = 1; // s

void ShowAnew(const Ref<SceneObject>& effect) {
    if (!effect) return;
    // Switched off first, as switching on an object that is already active would change nothing
    // and its effect would not start over.
    effect->SetActive(false);
    effect->SetActive(true);
}

// The cabin

COMPONENT_FIELDS(PhysicalBirthCabin) {
    FIELD(speed, "speed");
    FIELD(robotModel, "robotModel");
    FIELD(vibrationOnGrouding, "vibrationOnGrouding");
}

void PhysicalBirthCabin::OnCreated() { _rigidbody2D = Get<RigidBody>(); }

void PhysicalBirthCabin::ShowRobotModel(bool isShow) {
    IsPlayerCabin |= isShow;
    robotModel->SetActive(isShow);
}

void PhysicalBirthCabin::BePicked() const { _rigidbody2D->SetType(BodyType::Kinematic); }
void PhysicalBirthCabin::BeDroped() const { _rigidbody2D->SetType(BodyType::Dynamic); }

void PhysicalBirthCabin::OnEnterPool() {
    BePicked();
    robotModel->SetActive(false);
}

void PhysicalBirthCabin::OnOutPool() {
    BeDroped();
    GetTransform().SetEulerAngles({0, 0, kNewCabinTilt});
}

void PhysicalBirthCabin::OnContactBegin(const Contact& contact) {
    if (!contact.other || !Util::ExtendTool::IsPower(*contact.other)) return;
    ++powerCount;
    if (vibrationOnGrouding) GameLogicFuncs::SetJoyStickVibration(0.5f, 0.5f);
}

void PhysicalBirthCabin::OnContactEnd(const Contact& contact) {
    // Stays at 0 or above, since OnEnabled zeroes the count and an end could still come for a
    // contact counted before that.
    if (contact.other && Util::ExtendTool::IsPower(*contact.other)) powerCount = std::max(powerCount - 1, 0);
}

// One that is held would glide on for ever.
void PhysicalBirthCabin::OnStep() {
    if (powerCount >= 1 && _rigidbody2D->Type() == BodyType::Dynamic) _rigidbody2D->SetVelocity({speed, 0});
}

// The slot

COMPONENT_FIELDS(BirthCabinSlot) {
    FIELD(suckVfx, "suckVfx");
    FIELD(onSucked, "onSucked");
}

void BirthCabinSlot::OnTriggerEnter(Collider& other) {
    const Ref<PhysicalBirthCabin> cabin = other.Get<PhysicalBirthCabin>();
    if (!cabin) return;
    birthCabin = cabin;
    StartRoutine(DoSuck());
}

Routine BirthCabinSlot::DoSuck() {
    co_await Seconds(kSuckDelay);
    if (!birthCabin) co_return;
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::cabinMakerSuckPuke);
    ShowAnew(suckVfx);
    birthCabin->BePicked();
    Transform& place = birthCabin->GetTransform();
    // The goal is taken from the cabin's present height: one at a local y of 4 ends at -6.
    const Tween suction =
        Tween::MoveLocal(place, &Vector3::y, place.LocalPosition().y - kSuckDepth, kSuckTime);
    co_await suction;
    onSucked.Invoke();

    // A local copy, because another cabin may enter during the next wait and replace the member.
    // The ears must be taken from the cabin that was sunk here.
    const Ref<PhysicalBirthCabin> cabin = birthCabin;
    if (!cabin || !cabin->IsPlayerCabin) co_return;
    co_await Seconds(kEarsBack);
    if (cabin) Util::ExtendTool::SetDefaultListener(cabin->Object(), false, true);
}

} // namespace game
