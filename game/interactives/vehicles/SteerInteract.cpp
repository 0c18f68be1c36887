/*
 * Seats a driver in the car and lets him out again, with the lights, sounds, camera and lift that
 * go with it. Take() and Vacate() are mirrored halves: both switch Drive(), the ride phase, the
 * platform lock, the lamps and the camera. After a normal exit StartInteract() also leaves a
 * delayed CallLift(), which Take() and Eject() cancel so that it can't act once the seat is taken
 * again or the car is lost. InitModule() has to run before the rest, as it sets car.
 */
#include "game/interactives/vehicles/SteerInteract.h"

#include "engine/camera/CameraRig.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/states/hero/ZephSteerState.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/car/CarMoveAbility.h"
#include "game/vehicles/car/UpDownCarInteract.h"

namespace game {

// The speed is compared squared, which saves a root: 1.7 gives 2.89 and passes, 1.8 gives 3.24 and
// counts as moving.
constexpr float kStandstill = 3;                                           // of the squared speed
constexpr float kUprightTime = 0.2f, kLiftDelay = 0.3f, kSeatRestTime = 2; // s after he has left
constexpr float kLiftReach = 1;                                            // from the wheel

COMPONENT_FIELDS(SteerInteract) {
    FIELD(transmitPos, "transmitPos");
    FIELD(CamZoomTime, "CamZoomTime");
    FIELD(moveAbility, "moveAbility");
    FIELD(SteerBigLight, "SteerBigLight");
    FIELD(SteerLight, "SteerLight");
    FIELD(CamPos, "CamPos");
    FIELD(SteerLightSteerColor, "SteerLightSteerColor");
    FIELD(SteerLightNoSteerColor, "SteerLightNoSteerColor");
}

void SteerInteract::OnStart() {
    CarController& owner = *GetAbove<CarController>();
    owner.m_IInteractive = this;
    InitModule(owner);
}

void SteerInteract::InitModule(CharacterController& character) {
    InteractiveItem::InitModule(character);
    car = m_Character.As<CarController>();
    SetLingh(false);
}

bool SteerInteract::IsInteract() const {
    return moveAbility->isGround && car->isCarSteerArea && !moveAbility->isOverload &&
           Rig().Velocity().LengthSquared() < kStandstill && car->upDownCarInteract->IsInteract();
}

// More than a question: each call also recolours SteerLight and, while the car is driven, updates
// the exit button. The answer depends on m_Rest alone, so the seat can't be chosen for 2 s after
// someone has left.
bool SteerInteract::CanInteract(const Ref<Interact>&, const CharacterActionInfo&) {
    const bool letsOut = IsInteract() && States().IsIn(StateType::Idle);
    SteerLight->SetColour(letsOut ? SteerLightSteerColor : SteerLightNoSteerColor);
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    if (hud && car->IsDrive()) hud->ShowInteractBtn(letsOut, InteractiveType::DownCar);
    return m_Rest.IsOver();
}

void SteerInteract::StartInteract(InteractiveType request, Sender sender) {
    if (!sender) return;
    if (request == InteractiveType::InteractiveCar) return Take(*sender);
    if (request != InteractiveType::NoSteerCar || !States().IsIn(StateType::Idle)) return;
    Vacate(*sender);
    m_LiftCall.Start(kLiftDelay, {*this, [this, hero = sender] { CallLift(hero); }});
}

void SteerInteract::Eject() {
    m_LiftCall.Cancel();
    if (car->IsDrive() && car->m_Zephrin) Vacate(*car->m_Zephrin);
}

void SteerInteract::Take(CharacterController& hero) {
    m_LiftCall.Cancel();
    car->Drive(true, hero);
    ZephSteerState::Board(hero, *this, CharacterType::Car);
    ZephSteerState::SetPhase(hero, ZephSteerState::SteerType::SteerIn);
    if (!car->isPlatformLocks()) car->PlatformLock(nullptr, false, false);
    CamChange(true);

    hero.m_Animators()->SetAnimatorState(AnimaStateId::CarSteer, true); // the ride locks his animation
    ZephSteerState::Seat(hero, *transmitPos);
    hero.GetTransform().SetLocalEulerAngles({});
    hero.m_Motor2D->LookToTheRight();
    hero.m_CharacterGraphics()->EnableRoll(true);
    SetLingh(true);
    SteerLight->SetColour(SteerLightSteerColor);
    Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::carIgnite);
}

void SteerInteract::Vacate(CharacterController& hero) {
    car->Drive(false, hero);
    ZephSteerState::SetPhase(hero, ZephSteerState::SteerType::Over);
    if (!car->isPlatformLocks()) car->PlatformLock(nullptr, true, false);
    // He has to leave the parent before he is placed and turned: without one, the local angles set
    // below are world angles, and he stands upright even if the car is tilted.
    hero.SetParent(nullptr);
    hero.m_Motor2D->Teleport(transmitPos->Position());
    hero.m_Animators()->SetAnimatorState(AnimaStateId::Idle, true);
    CamChange(false);

    hero.GetTransform().SetLocalEulerAngles({});
    const Ref<CharacterGraphics> graphics = hero.m_CharacterGraphics();
    graphics->EnableRoll(false);
    Timer::Adds(kUprightTime, {graphics, [graphics] { graphics->EnableRoll(true); }});
    m_Rest.Start(kSeatRestTime);
    SetLingh(false);
    Util::AudioTool::Instance().PostSound(Object(), Util::CarrierAudioType::carShutdown);
}

// Runs 0.3 s after the exit and so checks anew where he is: at 0.4 from the wheel he is handed to
// the lift, at 1 or more UpStatus() is called without him.
void SteerInteract::CallLift(Sender hero) const {
    const auto robot = hero.As<ZephrinCharacterController>();
    if (!robot || robot->IsHelpless() || Distance(hero->Position(), transmitPos->Position()) >= kLiftReach)
        return car->upDownCarInteract->UpStatus(); // he is gone, and has to be able to get in again
    car->upDownCarInteract->StartInteract(InteractiveType::InteractiveCar, hero);
}

// SteerLight is on only while someone is seated, so the colours that CanInteract() gives it show
// only during a ride.
void SteerInteract::SetLingh(bool on) const {
    SteerLight->Object().SetActive(on);
    for (const Ref<Transform>& light : SteerBigLight) light->Object().SetActive(on);
    for (const Ref<SpriteRenderer>& lamp : moveAbility->m_light) lamp->Object().SetActive(on);
}

static void ZoomForRide(bool isDriving, float seconds) {
    const GameCameraManager& camera = GameCameraManager::Instance();
    if (!camera.Rig()) return;
    // The curve is a smoothstep, flat at both ends: a quarter of the time gives 0.0625 * 2.5,
    // about 0.16 of the way, and half of it gives 0.5.
    camera.Rig()->Resize(isDriving ? camera.GetOnVehicleZoom() : camera.GetOffVehicleZoom(), seconds,
                         [](float t) { return t * t * (3 - 2 * t); });
}

// The zoom is queued before the test for a fixed camera, so a fixed one still changes its zoom in
// the next frame, while its target stays as it is.
void SteerInteract::CamChange(bool isDriving) {
    Timer::Instance().NextFrame({*this, [this, isDriving] { ZoomForRide(isDriving, CamZoomTime); }});
    GameCameraManager& camera = GameCameraManager::Instance();
    if (Util::GlobalData().IsCamFixed || !camera.Rig()) return;
    if (!isDriving) return camera.CameraFromCarrierToPlayer();
    // The rig goes on following in frames: the car is shown between its steps, as the robot is.
    camera.SwitchCameraTarget(*CamPos, false, true, false, 0);
}

} // namespace game
