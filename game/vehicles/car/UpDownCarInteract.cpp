/*
 * Carries a character up into the car and back down on a step whose height is the drop, the
 * hinge's connected anchor. CanInteract and InteractPos note who asks, and IsInteract then judges
 * him by the current interactType. StartInteract starts the Scenario routine, which parks the car,
 * puts him on the step, winches it, frees him and flips interactType for the next use. After
 * boarding it hands him on to the car's steerInteract. UpStatus breaks off a ride at any stage and
 * puts everything back to waiting on the ground.
 */
#include "game/vehicles/car/UpDownCarInteract.h"

#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/vehicles/SteerInteract.h"
#include "game/skills/SkillManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/car/CarController.h"

namespace game {

// Held from Place until Finish or LetOff. Interact is locked along with these but is kept apart,
// because Finish gives it back later.
constexpr Locked kOnTheStep = Locked::Input | Locked::Physics | Locked::Animat;
constexpr float kStepGroundRay = 5, kBoxClearance = 5, kGroundClearance = 3, kClearanceSide = 0.5f;
// Compared with a squared length, so 2 allows a speed of about 1.41 and 3 one of about 1.73.
constexpr float kStillToGetIn = 2, kStillToGetOut = 3;                  // of the squared speed
constexpr float kGetOnTime = 1, kNoUseTime = 1, kStepSettleTime = 0.2f; // s
constexpr float kWinchSpeed = 6;                                        // units a second
constexpr Colour kMayBoard{0, 1, 0, 1}, kMayNotBoard{1, 0, 0, 1};

COMPONENT_FIELDS(UpDownCarInteract) {
    FIELD(hinge, "hinge");
    FIELD(line, "line");
    FIELD(LineEndpos, "LineEndpos");
    FIELD(SteerLight, "SteerLight");
    FIELD(m_RPos, "m_RPos");
    FIELD(m_LPos, "m_LPos");
    FIELD(MiniDistance, "MiniDistance");
    FIELD(MaxDistance, "MaxDistance");
}

// The car learns of its step here, and the step takes the car as its own character.
void UpDownCarInteract::OnStart() {
    CarController& owner = *GetAbove<CarController>();
    owner.m_IInteractive = this;
    InitModule(owner);
}

void UpDownCarInteract::InitModule(CharacterController& character) {
    InteractiveItem::InitModule(character);
    car = m_Character.As<CarController>();
    // The left point stands in until InteractPos picks a side, so Place has a target from the
    // start.
    m_tagPos = m_LPos;
    SetDrop(GDis());
}

// The winch

void UpDownCarInteract::OnLateFrame() {
    // Redrawn late in the frame, when both ends have made their moves for it.
    line->SetPoints({line->GetTransform().Position(), LineEndpos->Position()});
}

float UpDownCarInteract::Drop() const { return hinge->ConnectedAnchor().y; }
void UpDownCarInteract::SetDrop(float drop) const {
    hinge->SetConnectedAnchor({hinge->ConnectedAnchor().x, drop});
}

// Both bodies of the joint switch together, so that neither is left hanging from one that has
// stopped.
void UpDownCarInteract::SetSimulated(bool simulated) const {
    hinge->Body()->SetSimulated(simulated);
    hinge->ConnectedBody()->SetSimulated(simulated);
}

// Measures from the hinge down to the first hit that isn't part of the car, then adds the step's
// own local height, which is negative when it lies below its parent. Ground 3 below the hinge and
// a step at -1 give a drop of 2. With no ground within 5, or a sum of exactly 0, it falls back on
// MaxDistance.
float UpDownCarInteract::GDis() const {
    const Transform& own = GetAbove<CarController>()->GetTransform();
    const Vector2 top(hinge->GetTransform().Position());
    for (const CastHit& hit :
         Physics::RayCastAll(top, Vector2::Down, kStepGroundRay, {LayerMgr::Ground2Mask(), false})) {
        // The ray starts inside the car, so the car's own colliders may be among the hits.
        if (hit.collider->GetTransform().IsBelow(own)) continue;
        const float drop = hit.distance + GetTransform().LocalPosition().y;
        return drop == 0 ? MaxDistance : drop;
    }
    return MaxDistance;
}

void UpDownCarInteract::UpStatus() {
    // The routine has to stop first, or it would go on moving the drop and the rider that are put
    // back below.
    m_Scenario.Stop();
    const auto rider = GetBelow<ZephrinCharacterController>(true);
    if (rider && !rider->IsDie()) LetOff(*rider);
    // A stopped Winch never reaches its own last line, so the same call is made here.
    Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::carHandle, false);
    if (m_HidesButtons) ShowFootButtons(true);
    interactType = InteractType::UpCar;
    hinge->ConnectedBody()->GetTransform().SetRotation({}); // it turned along when the car was set upright
    SetDrop(GDis());
}

// Whether he may

bool UpDownCarInteract::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    zeph = asker ? asker->m_Character : nullptr;
    return IsInteract();
}

Vector3 UpDownCarInteract::InteractPos(const Ref<Interact>&, Sender sender) {
    // Someone exactly above the step, or no sender at all, gets the left point.
    m_tagPos = sender && sender->Position().x > GetTransform().Position().x ? m_RPos : m_LPos;
    // Set before the lamp is coloured, because MayGetIn reads zeph.
    zeph = sender;
    SteerLight->SetColour(IsInteract() ? kMayBoard : kMayNotBoard);
    return m_tagPos->Position();
}

bool UpDownCarInteract::IsInteract() const {
    return car && (interactType == InteractType::UpCar ? MayGetIn() : MayGetOut());
}

bool UpDownCarInteract::MayGetIn() const {
    if (!zeph || !zeph->m_Input) return false;
    const CharacterActionInfo& action = zeph->m_Input->characterAction;
    // A held direction key refuses him even when he is slow enough, so walking past doesn't count
    // as waiting to board.
    return (States().IsIn(StateType::Idle) || States().IsIn(StateType::Activated)) &&
           Rig().Velocity().LengthSquared() < kStillToGetIn && !action.right && !action.left;
}

// Looks down from half a unit to each side of the parent's position. A box within 5 or walkable
// ground within 3 on either side means there is no room for the step to go down.
bool UpDownCarInteract::MayGetOut() const {
    for (const float side : {-kClearanceSide, kClearanceSide}) {
        const Vector2 from = Vector2(GetTransform().Parent()->Position()) + Vector2(side, 0);
        if (Physics::RayCast(from, Vector2::Down, kBoxClearance, LayerMgr::BoxMask())) return false;
        if (Physics::RayCast(from, Vector2::Down, kGroundClearance, LayerMgr::WalksMask())) return false;
    }
    return Rig().Velocity().LengthSquared() < kStillToGetOut && car->isCarSteerArea;
}

// The ride

void UpDownCarInteract::StartInteract(InteractiveType request, Sender sender) {
    // A second request during a ride is dropped, so two routines never work the same hinge.
    if (request != InteractiveType::InteractiveCar || !sender || !m_Scenario.IsDone()) return;
    // Read before the ride, since Finish flips interactType.
    const bool isUp = interactType == InteractType::UpCar;
    debug::log("车", isUp ? "上车" : "下车");
    m_Scenario = StartRoutine(Scenario(sender, isUp));
    if (!isUp) return;
    ShowFootButtons(false);
    if (const auto hud = UIManager::Instance().GetUI<GameUI>())
        hud->ShowInteractBtn(false, InteractiveType::UpCar);
}

// The hero is taken by value: the routine sleeps between its steps and needs a reference of its
// own, which it tests again after the winch and after the next frame.
Routine UpDownCarInteract::Scenario(Ref<CharacterController> hero, bool isUp) {
    const float target = isUp ? 0 : GDis();
    // Boarding starts with the step on the ground and ends at 0. Getting out starts at
    // MiniDistance and ends on the ground.
    SetDrop(isUp ? GDis() : MiniDistance);
    Park();
    Place(*hero);
    co_await Seconds(kGetOnTime);
    co_await Winch(hero, target);
    if (!hero || hero->IsDie()) co_return UpStatus(); // his revival frees him
    Release(*hero);
    Finish(hero, isUp);
    if (isUp) {
        co_await NextFrame();
        // Release has just cleared his parent, so one found now was set by something else, and he
        // must not be put at the wheel as well.
        const bool isTaken = hero && hero->GetTransform().Parent(); // in this very frame
        if (!hero || hero->IsDie() || isTaken) co_return UpStatus();
        car->steerInteract->StartInteract(InteractiveType::InteractiveCar, hero);
    } else {
        co_await Seconds(kStepSettleTime);
        // Measured again once the step has had time to settle, as the ground may now be at another
        // distance than when the ride began.
        SetDrop(GDis());
    }
}

void UpDownCarInteract::Park() const {
    // A car already bound to a platform keeps that binding.
    if (!car->IsPlatform()) car->PlatformLock(nullptr, true, false);
}

void UpDownCarInteract::Place(CharacterController& hero) const {
    hero.m_skill->Interrupt(); // its end would free him on the way
    hero.Lock(kOnTheStep | Locked::Interact, true);
    hero.m_Animators()->SetAnimatorState(AnimaStateId::Idle, true);
    hero.GetTransform().SetPosition(m_tagPos->Position());
    // The motor is told the same point as the transform, so that the two agree before he is hung
    // on the step.
    hero.m_Motor2D->Teleport(m_tagPos->Position());
    hero.SetParent(GetTransform());
    // He gets true from the left point and false from the right one.
    hero.m_Motor2D->Look(m_tagPos != m_RPos);
    hero.m_Animators()->SetAnimatorState(AnimaStateId::Geton, true);
}

// In steps, so that it takes as long at every frame rate. The step follows a step behind.
Routine UpDownCarInteract::Winch(Ref<CharacterController> hero, float target) {
    Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::carHandle);
    // The exact comparison ends because MoveTowards lands on the target instead of passing it.
    // With steps of 0.02 s the drop changes by 0.12 at a time, so 0.5 to 3 takes 21 steps. A hero
    // who dies or vanishes ends the loop early, and Scenario then cleans up.
    while (Drop() != target && hero && !hero->IsDie()) {
        SetDrop(MoveTowards(Drop(), target, kWinchSpeed * Clock::StepTime()));
        co_await NextStep();
    }
    co_await NextStep();
    Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::carHandle, false);
}

void UpDownCarInteract::Release(CharacterController& hero) const {
    hero.SetParent(nullptr);
    // Once off the step he stands on his own again, so the motor takes over his present position
    // and forgets the fall and the ground it knew before the ride.
    hero.m_Motor2D->Teleport(hero.Position());
    hero.m_Motor2D->ResetHighFalling();
    hero.m_Motor2D->ResetDynamicGroundInfo(hero.Position());
}

void UpDownCarInteract::LetOff(CharacterController& hero) const {
    Release(hero);
    // Frees everything at once, where Finish holds Interact back.
    hero.Lock(kOnTheStep | Locked::Interact, false);
    hero.m_Animators()->SetAnimatorState(AnimaStateId::Idle, true);
}

void UpDownCarInteract::Finish(const Ref<CharacterController>& hero, bool isUp) {
    Park();
    hero->Lock(kOnTheStep, false);
    // For one more second he can't use anything, so the press that ended this ride can't start the
    // next one.
    Timer::Adds(kNoUseTime, {hero, [hero] { hero->Lock(Locked::Interact, false); }});
    interactType = isUp ? InteractType::DowCar : InteractType::UpCar;
    if (!isUp) {
        hero->m_Animators()->SetAnimatorState(AnimaStateId::Idle, true);
        return ShowFootButtons(true);
    }
    // The winch stopped at 0. The raised step rests at MiniDistance, where the ride down will
    // begin.
    SetDrop(MiniDistance);
    if (const auto hud = UIManager::Instance().GetUI<GameUI>()) {
        hud->ShowInteractBtn(true, InteractiveType::DownCar);
        hud->ShowSwitchToDownCarIcon();
    }
}

void UpDownCarInteract::ShowFootButtons(bool show) {
    // Noted even when there is no HUD, so UpStatus still knows which state was asked for.
    m_HidesButtons = !show;
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    if (!hud) return;
    hud->ShowSkillButton(show);
    hud->ShowJumpButton(show);
}

namespace {

// Brings the car here, where it waits to be boarded.
class RestoreToSaveddCarPos final : public Component, public IRestoreBase {
    COMPONENT(RestoreToSaveddCarPos, Component)
public:
    void RestoreToSavedStatus(int) override {
        const Ref<CarController> car = CarController::Ins();
        car->GetTransform().SetPosition(GetTransform().Position());
        // Bound after the move, so that the car is already in place when it is tied to this
        // transform, and switched on last.
        car->PlatformLock(GetTransform(), false, false);
        car->Object().SetActive(true);
    }
};
COMPONENT_FIELDS(RestoreToSaveddCarPos) {}

} // namespace
} // namespace game
