#include "game/characters/hero/ZephDetection.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/core/Interact.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kGateTime = 0.5f;                   // s from one push or pull to the next
constexpr float kUseReach = 1;                      // in front of him
constexpr float kMoveReach = 0.5f;                  // of what he pushes or pulls
constexpr float kWallRayRises[] = {0, 0.25f, 0.5f}; // above his body

COMPONENT_FIELDS(ZephDetection) {}

void ZephDetection::GetModule() {
    tcPull();
    tcPush();
    FinType = {CharacterType::Box, CharacterType::Bracket, CharacterType::PushSwitch, CharacterType::Ragdoll};
}

Timer::TimerClock& ZephDetection::Gate(Timer::ClockHandle& clock) {
    if (!clock || clock->maxcd == 0) clock = Timer::AddClocks(kGateTime, 0);
    return *clock;
}

// Ground and walls

bool ZephDetection::IsGround() { return RayGroundCast(0.5f, 0.1f); }

bool ZephDetection::IsWall(Vector3 dir) {
    const Vector2 body(Model().Body1()->Position());
    return std::ranges::any_of(kWallRayRises, [&](float rise) {
        return bool(
            Physics::RayCast(body + Vector2(0, rise), Vector2(dir), kWallReach, LayerMgr::Ground2Mask()));
    });
}

void ZephDetection::SyncPos() {
    const CastHit ground =
        Physics::BoxCast(Position() + Vector2(0, 0.5f), box, 0, Vector2::Down, 1, LayerMgr::GroundMask());
    if (!ground) return;
    Character().GetTransform().SetPosition(ground.centroid);
    Motor().Teleport(ground.centroid);
}

bool ZephDetection::AdsorptionGround() {
    if (Character().IsEnvironment(Environment::Hang)) return true;
    if (Actions().jumpAction || !Character().IsEnvironment(Environment::MovePlatform)) return false;
    if (IsLock(Locked::Interact)) return false;
    hit = Physics::BoxCast(Position(), box, GetTransform().EulerAngles().z, Vector2::Down, 0.4f,
                           LayerMgr::GroundMask());
    if (hit) GetTransform().SetPosition(hit.centroid);
    return bool(hit);
}

// What he may use

bool ZephDetection::IsInPrepareInteractState(bool needCheckGround) {
    if (IsBusy()) return false;
    Ref<IInteractive>& slot = Interaction().curInteractObj;
    if ((needCheckGround ? IsGround() : isGround) && FrontRayCast(kUseReach, LayerMgr::InterMask(), slot)) {
        iInteract = slot;
        return Prompt(*iInteract);
    }
    UpdateInteractUI(false, InteractiveType::Null);
    return false;
}

bool ZephDetection::Prompt(IInteractive& found) {
    const Ref<CharacterController> character = found.GetCharacterInfo();
    if (!character) {
        UpdateInteractUI(true, InteractiveType::Null);
        return true;
    }
    const Vector2 place(found.InteractPos(Interaction(), m_Character));
    if (Distance(place, Position()) > character->PrepareInteract) return false;
    const bool hasOwnButton =
        character->m_Type == CharacterType::Box || character->m_Type == CharacterType::Ragdoll;
    UpdateInteractUI(!hasOwnButton, found.GetInteractiveType());
    return true;
}

// What he may move

bool ZephDetection::FrontInteract() {
    return FrontCircleCast(kMoveReach, LayerMgr::InterMask(), iInteract, FinType);
}

bool ZephDetection::IsInPullAndPushState() {
    const bool mayMove = !IsBusy() && WantsToMove() && !IsTrapped();
    UpdateBoxInteractUI(mayMove);
    if (mayMove) UpdateInteractUI(false, InteractiveType::Null);
    return mayMove;
}

bool ZephDetection::WantsToMove() {
    iInteract = nullptr;
    return (tcPull().isok && PlanPull()) || (tcPush().isok && GetPush());
}

Ref<CharacterController> ZephDetection::item() const {
    return iInteract ? iInteract->GetCharacterInfo() : nullptr;
}

Ref<Transform> ZephDetection::InteractTf() const {
    const Ref<CharacterController> object = item();
    return object ? &object->GetTransform() : nullptr;
}

Ref<Detection> ZephDetection::ItemSenses() const {
    const Ref<CharacterController> object = item();
    return object ? object->m_Detection : nullptr;
}

bool ZephDetection::ItemRight() const { return item() && item()->Position().x > Position().x; }
bool ZephDetection::mGround() const { return ItemSenses() && ItemSenses()->IsGround(); }
bool ZephDetection::ItemIsWall(Vector3 dir) const { return ItemSenses() && ItemSenses()->IsWall(dir); }

bool ZephDetection::IsTrapped() {
    const bool isWallBeyond = ItemIsWall(ToItem()); // always asked: the object remembers the answer
    return IsWall(-ToItem()) && isWallBeyond;
}
bool ZephDetection::PlanIsWall() { return PlanIsWalld() && !ItemIsWall(ToItem()); }

// His arms

Ref<MagneticSkill> ZephDetection::Magnetic() const {
    return Skills().FinAbility<MagneticSkill>(SkillType::Magnetic);
}
Ref<ExchangeSkill> ZephDetection::Exchange() const {
    return Skills().FinAbility<ExchangeSkill>(SkillType::Exchange);
}
bool ZephDetection::skill1() const { return Magnetic() && Magnetic()->state != MagneticState::Null; }
bool ZephDetection::skill2() const { return Exchange() && Exchange()->state != ExchangeState::Null; }

// The buttons

// They are the player's: the hostile copy, which has these senses too, leaves them alone.
static Ref<GameUI> HudOf(const Ref<CharacterController>& character) {
    return character.As<ZephrinEnemyController>() ? nullptr : UIManager::Instance().GetUI<GameUI>();
}

void ZephDetection::UpdateInteractUI(bool isShow, InteractiveType iType) {
    if (const Ref<GameUI> hud = HudOf(m_Character)) hud->ShowInteractBtn(isShow, iType);
}

void ZephDetection::UpdateBoxInteractUI(bool isShow) {
    if (const Ref<GameUI> hud = HudOf(m_Character)) hud->ShowBoxInteractBtn(isShow);
}

} // namespace game
