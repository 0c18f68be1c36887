#include "game/characters/hero/ZephDetection.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinEnemyController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/LayerMgr.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kUseReach = 1;     // in front of him
constexpr float kMoveReach = 0.5f; // of what he pushes or pulls

COMPONENT_FIELDS(ZephDetection) {}

void ZephDetection::GetModule() {
    PushDetection::GetModule();
    FinType = {CharacterType::Box, CharacterType::Bracket, CharacterType::PushSwitch, CharacterType::Ragdoll};
}

// The buttons are the player's: the hostile copy, which has these senses too, leaves them alone.
static Ref<GameUI> HudOf(const Ref<CharacterController>& character) {
    return character.As<ZephrinEnemyController>() ? nullptr : UIManager::Instance().GetUI<GameUI>();
}

// The ground

bool ZephDetection::IsGround() { return RayGroundCast(0.5f, 0.1f); }

void ZephDetection::SyncPos() {
    const CastHit ground =
        Physics::BoxCast(Position() + Vector2(0, 0.5f), box, 0, Vector2::Down, 1, LayerMgr::GroundMask());
    if (!ground) return;
    Character().GetTransform().SetPosition(ground.centroid);
    Motor().Teleport(ground.centroid);
}

// What he may use

// Some answer only to him who holds the button, which shows beside what answers.
CharacterActionInfo ZephDetection::AskingActions() const {
    CharacterActionInfo actions = Actions();
    actions.Interact = true;
    return actions;
}

// What he steps on or jumps into does nothing at a key.
static bool WorksByTouch(IInteractive& thing) {
    const InteractiveType offer = thing.GetInteractiveType();
    return offer == InteractiveType::Press || offer == InteractiveType::ZipLine;
}

static bool HasOwnButton(IInteractive& thing) {
    const Ref<CharacterController> character = thing.GetCharacterInfo();
    return character &&
           (character->m_Type == CharacterType::Box || character->m_Type == CharacterType::Ragdoll);
}

bool ZephDetection::IsInPrepareInteractState(bool needCheckGround) {
    if (IsBusy()) return false;
    Ref<IInteractive>& slot = Interaction().curInteractObj;
    if ((needCheckGround ? IsGround() : isGround) && FrontRayCast(kUseReach, LayerMgr::InterMask(), slot)) {
        iInteract = slot;
        if (HasOwnButton(*iInteract)) PreferWhatHeStandsAt();
        if (!WorksByTouch(*iInteract)) return Prompt(*iInteract);
        slot = nullptr; // or it would hide the next thing in front of him
    }
    UpdateInteractUI(false, InteractiveType::Null);
    return false;
}

// A press of the key goes to the console that he touches, and not to a box beyond it.
void ZephDetection::PreferWhatHeStandsAt() {
    Ref<IInteractive>& slot = Interaction().curInteractObj;
    if (Interaction().UpdateCurrentInteractObj() && !WorksByTouch(*slot)) iInteract = slot;
    slot = iInteract;
}

bool ZephDetection::Prompt(IInteractive& found) {
    if (!found.GetCharacterInfo()) {
        UpdateInteractUI(true, InteractiveType::Null);
        return true;
    }
    if (!IsNearEnough(found)) return false;
    UpdateInteractUI(!HasOwnButton(found), found.GetInteractiveType());
    if (const Ref<GameUI> hud = HudOf(m_Character)) hud->ShowWays(found.SteeredBy());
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

void ZephDetection::UpdateInteractUI(bool isShow, InteractiveType iType) {
    if (const Ref<GameUI> hud = HudOf(m_Character)) hud->ShowInteractBtn(isShow, iType);
}

void ZephDetection::HideButtons() {
    UpdateInteractUI(false, InteractiveType::Null);
    UpdateBoxInteractUI(false);
}

void ZephDetection::UpdateBoxInteractUI(bool isShow) {
    if (const Ref<GameUI> hud = HudOf(m_Character)) hud->ShowBoxInteractBtn(isShow);
}

} // namespace game
