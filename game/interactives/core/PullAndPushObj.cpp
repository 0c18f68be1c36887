#include "game/interactives/core/PullAndPushObj.h"

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/frame/GlobalData.h"

ENUM_NAMES(game::PullAndPushObjType, 0, 1);

namespace game {

constexpr float kSlowestPush = 0.1f, kFastestPush = 10; // units a second
constexpr IKType kPushingHands[] = {IKType::Left, IKType::Right};

COMPONENT_FIELDS(PullAndPushObj) {
    FIELD(independent, "independent");
    FIELD(PPObjType, "PPObjType");
    FIELD(HangPullSpeed, "HangPullSpeed");
    FIELD(box, "box");
    FIELD(effects, "effects");
}

void PullAndPushObj::GetModule() {
    InteractiveItem::GetModule();
    if (!effects)
        if (const Ref<Template> dust = Resources::Load<Template>("Blueprints/Effect/MoveEff"))
            effects = Instantiate(*dust, &Object()).Get<ListParticleEffects>();
    Data().InitPos = GetTransform().Position(); // for a reset before it has settled
    item = m_Character.As<ItemController>();
    if (item) item->OnAddExternalVelocity.Add(Bind<&PullAndPushObj::AddExternalVelocity>(*this));
}

void PullAndPushObj::ResetState() {
    PutUpright();
    GetTransform().SetPosition(Data().InitPos);
}

void PullAndPushObj::PutUpright() {
    Rig().SetVelocity({});
    Rig().SetAngularVelocity(0);
    Unlock(Locked::Move);
    GetTransform().SetRotation({});
}

// What others ask of it

void PullAndPushObj::KnowUser(Sender user) {
    zeph = user;
    zephDetection = user ? user->m_Detection.As<ZephDetection>() : nullptr;
}

bool PullAndPushObj::CanInteract(const Ref<Interact>&, const CharacterActionInfo&) {
    return Senses().IsGround();
}

void PullAndPushObj::StartInteract(InteractiveType request, Sender sender) {
    if (!sender.As<ZephrinCharacterController>()) return;
    KnowUser(sender);
    if (request == InteractiveType::ExecuteEnd) isTrigger = false;
    if (request == InteractiveType::ExecuteStr && !zeph->IsDie() && !zeph->IsLock(Locked::Interact))
        executeType = PullAndPushType::MoveReadyPos;
}

void PullAndPushObj::StartTrigger(InteractiveType contact, Sender sender) {
    if (!sender.As<ZephrinCharacterController>()) return;
    KnowUser(sender);
    if (contact == InteractiveType::TriggerEnd) isTrigger = false;
    if (contact != InteractiveType::TriggerStr) return;
    curSpeed = {};
    if (zeph->IsDie()) return;
    isTrigger = true;
    CollideZeph();
}

Vector3 PullAndPushObj::InteractPos(const Ref<Interact>&, Sender sender) {
    KnowUser(sender);
    return GetInteractPos();
}

void PullAndPushObj::Follow(const Ref<Transform>&, Vector2 delta) {
    GetTransform().SetPosition(Vector2(GetTransform().Position()) + delta);
}

void PullAndPushObj::Follow(FollowState state, Transform& mover) {
    const Vector3 own = GetTransform().Position();
    if (state == FollowState::Str)
        off_y = mover.Position().y - own.y;
    else
        GetTransform().SetPosition({own.x, mover.Position().y - off_y, own.z});
}

// The grip

bool PullAndPushObj::IsMove() {
    return zephDetection && (zephDetection->GetPush() || zephDetection->GetPull()) &&
           !zephDetection->isPullOrPushWall();
}

Vector3 PullAndPushObj::GetInputMoveSpeed() { return zephDetection->idir(); }

float PullAndPushObj::SpeedUnderLoad(float speed, PressLv load) {
    return Clamp(speed - Util::GlobalData().CurFrictionFactor() * float(load), kSlowestPush, kFastestPush);
}

void PullAndPushObj::UpdataMoveSpeed() {
    moveSpeed = SpeedUnderLoad(zeph->Data->WalkSpeed(), Character().pressLv);
}

void PullAndPushObj::Move() {
    GetTransform().SetPosition(GetTransform().Position() + curSpeed * Clock::StepTime());
}

Vector3 PullAndPushObj::GetInteractPos() { return (zeph ? zeph : m_Character)->Position(); }

void PullAndPushObj::ZephMove() {
    const Vector3 place = GetInteractPos();
    zeph->GetTransform().SetPosition(place);
    zeph->m_Motor2D->Teleport(place);
}

static Ref<IKManager> ArmsOf(const Ref<CharacterController>& user) {
    return user && user->m_ModelController ? user->m_ModelController->m_ikMgr : nullptr;
}

void PullAndPushObj::SetIkAct(bool act) {
    if (const Ref<IKManager> arms = ArmsOf(zeph))
        for (const IKType hand : kPushingHands) arms->SetIkAct(hand, act);
}

void PullAndPushObj::SetIk() {
    const Ref<IKManager> arms = ArmsOf(zeph);
    if (!arms) return;
    SetIkAct(true);
    const Vector3 hold = IkPos();
    for (const IKType hand : kPushingHands) arms->SetIkPos(hand, hold, -1);
}

} // namespace game
