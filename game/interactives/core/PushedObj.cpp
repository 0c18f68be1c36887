/*
 * Holds the shared mechanics of pushed objects: who uses them, how fast they move under load and
 * where the user is placed. Trigger and interact requests pass IsUser, then store the sender in
 * zeph, on which the grip methods rely. An accepted start only sets executeType to MoveReadyPos;
 * the later phases are driven from elsewhere. The box helpers deal with falling, shoving and
 * gravity.
 */
#include "game/interactives/core/PushedObj.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/PushDetection.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/consoles/ConsoleUser.h"

namespace game {

constexpr float kSlowestPush = 0.1f, kFastestPush = 10; // units a second
constexpr float kCrushHeight = 1.5f, kCrushSpeed = 20;  // above his feet; downwards

COMPONENT_FIELDS(PushedObj) {
    FIELD(independent, "independent");
    FIELD(box, "box");
}

void PushedObj::GetModule() {
    InteractiveItem::GetModule();
    item = m_Character.As<ItemController>();
    if (item) item->OnAddExternalVelocity.Add(Bind<&PushedObj::AddExternalVelocity>(*this));
}

Ref<PushDetection> PushedObj::UserSenses() const {
    // Null both without a user and when his detection is of another kind.
    return zeph ? zeph->m_Detection.As<PushDetection>() : nullptr;
}

void PushedObj::PutUpright() {
    Rig().SetVelocity({});
    Rig().SetAngularVelocity(0);
    Unlock(Locked::Move);
    Data().ResetData(); // it burns no more
    GetTransform().SetRotation({});
}

void PushedObj::StartInteract(InteractiveType request, Sender sender) {
    if (!IsUser(sender)) return;
    KnowUser(sender);
    if (request == InteractiveType::ExecuteEnd) isTrigger = false;
    // A dead or locked user is still remembered as zeph, but the phase does not change.
    if (request == InteractiveType::ExecuteStr && !zeph->IsDie() && !zeph->IsLock(Locked::Interact))
        executeType = PullAndPushType::MoveReadyPos;
}

void PushedObj::StartTrigger(InteractiveType contact, Sender sender) {
    if (!IsUser(sender)) return;
    KnowUser(sender);
    if (contact == InteractiveType::TriggerEnd) isTrigger = false;
    if (contact != InteractiveType::TriggerStr) return;
    // Old motion is dropped at each new touch, even that of a dead user, who then goes no further.
    curSpeed = {};
    if (zeph->IsDie()) return;
    isTrigger = true;
    CollideZeph();
}

void PushedObj::Follow(const Ref<Transform>&, Vector2 delta) {
    GetTransform().SetPosition(Vector2(GetTransform().Position()) + delta);
}

void PushedObj::Follow(FollowState state, Transform& mover) {
    const Vector3 own = GetTransform().Position();
    // The height difference is stored when following starts and kept afterwards. With the mover at
    // 5 and this at 3 it is 2, so when the mover reaches 6 this goes to 4. Without a start nothing
    // moves, and x and z are left alone.
    if (state == FollowState::Str)
        off_y = mover.Position().y - own.y;
    else if (off_y)
        GetTransform().SetPosition({own.x, mover.Position().y - *off_y, own.z});
}

// The grip

bool PushedObj::IsMove() {
    const Ref<PushDetection> senses = UserSenses();
    return senses && senses->isPushPull() && !senses->isPullOrPushWall();
}

// Needs a user with PushDetection; IsMove is false when there is none.
Vector3 PushedObj::GetInputMoveSpeed() { return UserSenses()->idir(); }

float PushedObj::SpeedUnderLoad(float speed, PressLv load) {
    // Friction times load is taken off the speed. At speed 5 and friction 1, a load of 2 gives 3,
    // while a load of 8 would give -3 and is raised to 0.1, so a heavy load never reverses or
    // stops the push.
    return Clamp(speed - Util::GlobalData().CurFrictionFactor() * float(load), kSlowestPush, kFastestPush);
}

void PushedObj::UpdataMoveSpeed() { moveSpeed = SpeedUnderLoad(SpeedWithoutLoad(), Character().pressLv); }

void PushedObj::Move() {
    GetTransform().SetPosition(GetTransform().Position() + curSpeed * Clock::StepTime());
}

Vector3 PushedObj::GetInteractPos() { return (zeph ? zeph : m_Character)->Position(); }

void PushedObj::ZephMove() {
    // Taken once, because the default GetInteractPos reads his own position; transform and motor
    // then get the same place.
    const Vector3 place = GetInteractPos();
    zeph->GetTransform().SetPosition(place);
    zeph->m_Motor2D->Teleport(place);
}

void PushedObj::SetIkAct(bool act) { ConsoleUser(zeph).SetHands(act); }

// For boxes

bool PushedObj::IsBurning() const {
    const auto* data = dynamic_cast<const ItemCharacterData*>(&Data());
    return data && data->isBurning;
}

void PushedObj::NoteFallSpeed() { m_FallSpeed = -Rig().Velocity().y; }

bool PushedObj::CrushesUser() const {
    const bool heStands = zeph->m_Motor2D->IsGrounded() || zeph->m_Detection->IsGround();
    const bool isOverhead = Character().Position().y - zeph->Position().y > kCrushHeight;
    // Downward speed counts as positive here. If 25 was noted before the step and contact has cut
    // it to 0, the larger value, 25, still exceeds kCrushSpeed.
    const float fallSpeed = std::max(m_FallSpeed, -Rig().Velocity().y);
    return !Senses().IsGround() && heStands && isOverhead && fallSpeed > kCrushSpeed;
}

void PushedObj::ShoveFromTheAir(float speed) {
    // Acts only while the object stands on the ground and he does not.
    if (!Senses().IsGround() || zeph->m_Detection->IsGround()) return;
    const Vector2 away(Character().Position() - zeph->m_ModelController->Body1()->Position());
    // The direction runs from his body to the object, so it slides away from him, and only if
    // their heights differ by less than 1.
    if (std::abs(away.y) < 1) Rig().SetVelocity(away.Normalised() * speed);
}

void PushedObj::LetGoOfBusyUser() {
    // The null check on zeph also covers SetIkAct below, which passes him to ConsoleUser.
    if (executeType == PullAndPushType::Idle || !zeph || !zeph->IsLock(Locked::Interact)) return;
    isTrigger = false;
    SetIkAct(false);
    executeType = PullAndPushType::Idle;
}

void PushedObj::FeelGravity() {
    // The scale is 2 during any phase but Idle, or at a GravityPercent of exactly 1; otherwise it
    // is 1.
    const bool isHeavy = executeType != PullAndPushType::Idle || Util::GlobalData().GravityPercent() == 1;
    if (const float scale = isHeavy ? 2 : 1; Rig().GravityScale() != scale) Rig().SetGravityScale(scale);
}

} // namespace game
