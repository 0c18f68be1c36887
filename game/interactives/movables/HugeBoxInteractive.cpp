/*
 * Lets a mecha or an AI character push, carry, toss and put down a huge box, and puts the box back
 * on a reset. StartInteract turns requests into PickUp, SetFree or Toss, which all switch the
 * physics through SetCarried. While it is pushed, Move shifts the box and ZephMove draws the user
 * after it. OnFrame decides whether the box is in the air; OnStep uses that to turn it upright as
 * it falls.
 */
#include "game/interactives/movables/HugeBoxInteractive.h"

#include "engine/physics/BoxCollider.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/senses/PushDetection.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/core/RobotsBody.h"
#include "game/interactives/movables/BoxShape.h"
#include "game/vehicles/mecha/MechaModelController.h"

namespace game {

using Util::AudioTool;

constexpr float kHugePushGap = 1.3f, kHugeReadyGap = 0.3f; // from its side to who moves it
constexpr float kHugeStepBack = 0.2f;                      // where there is no ground for him
constexpr float kHugeCornerForce = 50;
constexpr float kRightingRate = 8; // degrees a second for each degree
constexpr float kPartingTime = 1;  // s after it was let go of

COMPONENT_FIELDS(HugeBoxInteractive) {
    FIELD(initPosTrans, "initPosTrans");
    FIELD(moveSpeeds, "moveSpeeds");
    FIELD(vibrationOnReset, "vibrationOnReset");
    FIELD(vibrationOnGrouding, "vibrationOnGrouding");
    FIELD(dir, "dir");
    FIELD(speed, "speed");
    FIELD(AddAddForce, "AddAddForce");
    CALL(ResetState);
}

static void Rumble() { GameLogicFuncs::SetJoyStickVibration(0.5f, 0.5f); }

void HugeBoxInteractive::GetModule() {
    PushedObj::GetModule();
    width = Get<BoxCollider>()->Size().y;
    basePar = GetTransform().Parent();
    m_Start = GetTransform().LocalPosition();
}

BoxShape HugeBoxInteractive::Shape() const { return {Senses(), width}; }

// Going back

void HugeBoxInteractive::ModelReset() {
    if (vibrationOnReset) Rumble();
}

void HugeBoxInteractive::ResetState() {
    if (!IsInit) return; // it was never switched on
    if (zeph && zeph->Data->iHoldObject == this) zeph->Data->RemoveHoldObj(InteractiveType::PutDown);
    // Runs even when nobody holds the box: m_Start is a local position and fits only once the box
    // is below basePar again.
    SetFree();
    PutUpright();
    if (initPosTrans)
        GetTransform().SetPosition(initPosTrans->Position());
    else
        GetTransform().SetLocalPosition(m_Start);
}

// Requests

bool HugeBoxInteractive::IsUser(Sender character) const {
    // A null sender is no user, so callers need no check of their own.
    return character && (character->m_Type == CharacterType::Mecha || character->m_Type == CharacterType::AI);
}

bool HugeBoxInteractive::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    return asker && IsUser(asker->m_Character) && Senses().IsGround();
}

void HugeBoxInteractive::StartInteract(InteractiveType request, Sender sender) {
    if (!IsUser(sender)) return;
    PushedObj::StartInteract(request, sender);
    if (request == InteractiveType::Pickup) PickUp();
    if (request == InteractiveType::PutDown) SetFree();
    if (request == InteractiveType::Toss) Toss();
}

void HugeBoxInteractive::PickUp() {
    GetTransform().SetParent(zeph->m_ModelController.As<MechaModelController>()->HoldPos2);
    GetTransform().SetLocalPosition({});
    SetCarried(true);
}

void HugeBoxInteractive::SetFree() {
    // Must come before SetCarried clears the lock, which is the only sign here that the box was
    // being carried.
    if (Character().IsLock(Locked::Collide)) PartFrom(zeph);
    GetTransform().SetParent(basePar);
    GetTransform().SetLocalScale(Vector3::One); // a carrier that turns round mirrors it
    SetCarried(false);
}

// In its hands it passed through him.
void HugeBoxInteractive::PartFrom(const Ref<CharacterController>& carrier) {
    // The carrier is captured by value, so the right pair collides again even if zeph has changed
    // within that second.
    m_Parting.Start(kPartingTime, {*this, [this, carrier] {
                                       if (carrier)
                                           Util::Physics2Dt::toIgnoreCollision2D(carrier->GetTransform(),
                                                                                 GetTransform(), false);
                                   }});
}

void HugeBoxInteractive::SetCarried(bool isCarried) {
    Rig().SetType(isCarried ? BodyType::Kinematic : BodyType::Dynamic);
    Rig().SetVelocity({});
    Rig().SetSimulated(!isCarried); // or it lags behind the hand, a little more in each step
    Character().Lock(Locked::Collide, isCarried);
}

void HugeBoxInteractive::Toss() {
    SetFree();
    // The signs come from where he faces, the slope from dir, whose length does not matter: with
    // dir (2, 1) and speed 10, facing left gives about (-8.9, 4.5). This has to follow SetFree,
    // which zeroes the velocity and puts the body back into the simulation.
    const Vector2 way{zeph->Dir().x > 0 ? std::abs(dir.x) : -std::abs(dir.x), dir.y};
    Rig().SetVelocity(way.Normalised() * speed);
}

// What touches it

void HugeBoxInteractive::StartTrigger(InteractiveType contact, Sender sender) {
    if (!IsInit || !IsUser(sender)) return;
    PushedObj::StartTrigger(contact, sender);
    if (isTrigger) ShoveFromTheAir(AddAddForce);
}

void HugeBoxInteractive::CollideZeph() {
    if (CrushesUser()) zeph->Die(DieType::Collide);
    if (IsBurning()) zeph->Die(DieType::Burning);
}

// The push

Vector3 HugeBoxInteractive::StandingPlace(float gap) const {
    const BoxShape shape = Shape();
    const Vector3 user = zeph->Position();
    // The side on which he stands, -1 for left, as BoxShape counts it.
    const float side = Character().Position().x > user.x ? -1 : 1;
    const bool isDownhill = shape.Face(Vector2::Down).y > user.y;
    // When he is lower than the underside the search goes straight down, otherwise square to the
    // box's own base.
    const auto place =
        shape.StandingPlace(side, gap, box, isDownhill ? Vector2::Down : shape.Turned(Vector2::Down));
    // Without ground he is placed a little further from the box: with the box at x 4 and him at 2,
    // the side is -1 and he goes to 1.8.
    return place ? Vector3(*place) : user + Vector3::Right * (side * kHugeStepBack);
}

Vector3 HugeBoxInteractive::InteractPos(const Ref<Interact>&, Sender sender) {
    if (!IsUser(sender)) return (sender ? sender : m_Character)->Position();
    // StandingPlace reads zeph, so the user has to be known first.
    KnowUser(sender);
    // Also sets the starting point from which GetInteractPos goes on, so that the push begins
    // without a jump.
    return UpInteractPos = Lerp(zeph->Position(), StandingPlace(kHugeReadyGap), 0.5f);
}

Vector3 HugeBoxInteractive::GetInteractPos() {
    // Each call halves what is left of the distance, 1 to 0.5 to 0.25, and stores the result, so
    // an additional call brings him there sooner.
    return UpInteractPos = Lerp(UpInteractPos, StandingPlace(kHugePushGap), 0.5f);
}

void HugeBoxInteractive::ZephMove() { zeph->GetTransform().SetPosition(GetInteractPos()); }

void HugeBoxInteractive::Move() {
    const float input = GetInputMoveSpeed().x;
    if (input == 0) return;
    const BoxShape shape = Shape();
    const Vector2 ahead = shape.Turned({Sign(input), 0});
    const bool isPulledDown = UserSenses()->GetPull() && zeph->Position().y < shape.Face(Vector2::Down).y;
    // Only direction and share go into curSpeed; moveSpeed is applied below. With a step of 0.02 s
    // and a moveSpeed of 3 the box goes 0.06 on even ground and 0.042 at a share of 0.7. Of the
    // input only the sign counts here.
    curSpeed = ahead * shape.HugGround(Rig(), ahead, kHugeCornerForce, isPulledDown);
    GetTransform().SetPosition(GetTransform().Position() + curSpeed * Clock::StepTime() * moveSpeed);
}

void HugeBoxInteractive::CollideWall() {
    AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::boxCollide);
}

// Each step and frame

void HugeBoxInteractive::OnStep() {
    if (!IsInit) return;
    NoteFallSpeed();
    IgnoreRobotsBody(*this);
    if (isAir && Rig().Velocity().LengthSquared() > 1) TurnUpright(); // not one that hangs on an edge
}

// Only so its bevelled corners let the robot climb it.
void HugeBoxInteractive::TurnUpright() {
    // The turn slows as the tilt shrinks: at 10 degrees it is -80 degrees a second, at 1 degree
    // -8. DeltaAngle takes the shorter way round, so 350 degrees gives +80.
    Rig().SetAngularVelocity(DeltaAngle(GetTransform().EulerAngles().z, 0) * kRightingRate);
}

void HugeBoxInteractive::OnFrame() {
    if (!IsInit) return;
    // The exchange stands first so that isAir is updated in each frame, also while the box falls;
    // Land runs only in the frame in which air turns into ground.
    if (const bool stands = Senses().IsGround(); std::exchange(isAir, !stands) && stands) Land();
    AudioPlay(executeType == PullAndPushType::Execute);
    Senses().UpGroundHeight(1);
    LetGoOfBusyUser();
    FeelGravity();
}

void HugeBoxInteractive::Land() {
    if (vibrationOnGrouding) Rumble();
    AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::boxGround);
}

void HugeBoxInteractive::AudioPlay(bool isplay) {
    // OnFrame calls this every frame, so only a change may reach the sound.
    if (std::exchange(isPushAudio, isplay) == isplay) return;
    AudioTool::Instance().PlayBoxMoveSound(Object(), isplay, Util::GroundType::Ground);
}

} // namespace game
