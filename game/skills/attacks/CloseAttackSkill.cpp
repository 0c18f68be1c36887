/*
 * Plays a close attack as a chain of timed states: blow, walk, spear. The puncture variant enters
 * at the walk, and a blow that misses leads to CloseFail, which reports false. AttackTarget is set
 * before the first state is entered, because the states use it without asking. _needsMove links
 * the walk's states with the brain's callback: it is true while a walk is under way. BreakOff can
 * come in any state, so it stops the walk and frees a hero who still lies on the ground.
 */
#include "game/skills/attacks/CloseAttackSkill.h"

#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/navigation/SafeGround.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/HideZone.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"

namespace game {

// The shares give 0.6 s for the cover and 1.2 s for the blow; the walk follows at 2 s.
constexpr float kHitDownTime = 2, kCoverBreaksAt = 0.3f * kHitDownTime, kBlowAt = 0.6f * kHitDownTime; // s
constexpr float kPunctureTime = 1.5f, kPunctureKillsAt = 0.5f;                                         // s
constexpr float kLongestStandOffWalk = 5; // s; something low may be in the way
constexpr Vector2 kBlowRange{9, 4};
constexpr int kBlowShake = 1; // the camera's preset
constexpr float kStandOff = 3.5f, kStandOffSpeed = 5;
// Squared distances: about 0.63 units off counts as standing there, and about 0.71 as arrived.
constexpr float kStandsThereSqr = 0.4f, kStandOffArrivalSqr = 0.5f;

COMPONENT_FIELDS(CloseAttackSkill) {}
COMPONENT_FIELDS(PunctureSkill) {}

void CloseAttackSkill::Attack(Ref<ZephrinCharacterController> character, Done callback) {
    if (!IsAvailable) return callback(false);
    Begin(character, std::move(callback), Transition::CloseAttackHitDownTrans);
}

void PunctureSkill::Attack(Ref<ZephrinCharacterController> character, Done callback) {
    Begin(character, std::move(callback), Transition::CloseAttackMoveTrans);
}

void CloseAttackSkill::Begin(Ref<ZephrinCharacterController> character, Done callback, Transition first) {
    // If the skill is not accepted, nothing has been changed yet: no target, no hold, no state.
    if (!Accept(std::move(callback), character ? &character->Object() : nullptr)) return;
    AttackTarget = character;
    Hold(Locked::State);
    Enter(first);
}

// An entry holds the state, the transitions it allows, what runs on entry and what runs while it
// lasts. A transition that is not listed under a state has no target there.
std::vector<SubState> CloseAttackSkill::MakeFSM() {
    using enum Transition;
    using enum StateID;
    return {
        {CloseAttackWait,
         {{CloseAttackHitDownTrans, CloseAttackHitDown}, {CloseAttackMoveTrans, CloseAttackMove}}},
        {CloseAttackHitDown,
         {{CloseAttackMoveTrans, CloseAttackMove}, {CloseAttackFailTrans, CloseFail}},
         [this] { Show(AnimaStateId::CloseAttackHitDown); },
         [this] { HitDown(); }},
        {CloseAttackMove,
         {{CloseAttackPuncture, ClosePuncture}},
         [this] { BeginWalk(); },
         [this] {
             // Arrival, a brain that no longer navigates and the time limit all lead to the spear,
             // so a walk that fails does not fail the attack. When no walk was needed, this state
             // is left at its first update.
             if (!_needsMove || !AIBrain().IsNav() || PhaseTime() > kLongestStandOffWalk)
                 Enter(CloseAttackPuncture);
         }},
        {ClosePuncture, {}, [this] { BeginPuncture(); }, [this] { Puncture(); }},
        {CloseFail, {}, {}, [this] { Finish(false); }},
    };
}

// He never gets up by himself.
void CloseAttackSkill::BreakOff() {
    EndWalk();
    if (AttackTarget && AttackTarget->m_StateManager->IsIn(StateType::FallDown)) AttackTarget->BackToIdle();
}

// Needs a character whose input is a ZephAIBrain; the walk cannot be done with another one.
ZephAIBrain& CloseAttackSkill::AIBrain() const { return *Character().m_Input.As<ZephAIBrain>(); }

// The blow

void CloseAttackSkill::HitDown() {
    if (Passes(kCoverBreaksAt) && AIBlackBoard::PlayerHideZone) AIBlackBoard::PlayerHideZone->Destruction();
    if (Passes(kBlowAt)) {
        GameCameraManager::Instance().Shake(kBlowShake);
        // Judged at the moment of the blow and not at the start, so he has 1.2 s to get away. The
        // return keeps the code below from asking for the walk after a failure.
        if (!IsAttackable()) return Enter(Transition::CloseAttackFailTrans);
        AttackTarget->FallDown();
    }
    if (PhaseTime() >= kHitDownTime) Enter(Transition::CloseAttackMoveTrans);
}

static bool IsCarriedByAnArm(const SkillManager& skills) {
    const auto magnet = skills.FinAbility<MagneticSkill>(SkillType::Magnetic);
    // Compares by order, so the states that count as hanging must stay between ToHang and HangIn
    // in the enum.
    if (magnet && magnet->state >= MagneticState::ToHang && magnet->state <= MagneticState::HangIn)
        return true;
    const auto exchange = skills.FinAbility<ExchangeSkill>(SkillType::Exchange);
    return exchange &&
           (exchange->state == ExchangeState::ExchangeStr || exchange->state == ExchangeState::ExchangeIn);
}

bool CloseAttackSkill::IsAttackable() const {
    const ZephrinCharacterController& hero = *AttackTarget;
    const Vector3 way = hero.Position() - Animat().GetTransform().Position();
    // A box around the attacker's model: a hero 8 units away and 3 higher is within reach, one 8
    // away and 5 higher is not.
    if (std::abs(way.x) > kBlowRange.x || std::abs(way.y) > kBlowRange.y) return false;
    return IsAvailable && hero.m_Motor2D->IsGrounded() && !IsCarriedByAnArm(*hero.m_skill) &&
           hero.beAttackable();
}

// The walk

void CloseAttackSkill::BeginWalk() {
    Hold(Locked::Rotate);
    const std::optional<float> x = StandOffX();
    // Without a place to stand the way is 0, so he stays and spears from where he is. A way of 0.5
    // gives 0.25, below 0.4, and needs no walk either.
    const float way = x ? *x - Character().Position().x : 0;
    _needsMove = way * way > kStandsThereSqr;
    if (!_needsMove) return;
    Animat().SetSpeedValue(1);
    Show(AnimaStateId::WalkSlow);
    const Vector2 point(*x, AttackTarget->Position().y);
    // Whether the walk succeeded is ignored. The flag is set before the move is ordered, so an
    // arrival reported at once still clears it.
    const Done arrive(*this, [this](bool) { _needsMove = false; });
    if (const Ref<Transform> ground = Motor().DynamicGroundTransform())
        return AIBrain().MoveToByX(point, kStandOffSpeed, kStandOffArrivalSqr, *ground, arrive);
    AIBrain().MoveToByX(point, kStandOffSpeed, kStandOffArrivalSqr, arrive);
}

void CloseAttackSkill::EndWalk() {
    // After an arrival the flag is false and the brain is left alone. It is still true when the
    // time limit ended the walk, and then the brain must be stopped. A second call does nothing.
    if (std::exchange(_needsMove, false) && IsActive()) AIBrain().StopMove();
}

// On the own side of him, else on the far one. He has fallen backwards, which mostly takes one unit more.
std::optional<float> CloseAttackSkill::StandOffX() const {
    const Vector3 hero = AttackTarget->Position(), own = Character().Position();
    const bool facesRight = AttackTarget->m_Motor2D->IsFacingRight(), isRightOfHim = own.x > hero.x;
    const float left = facesRight ? -kStandOff - 1 : -kStandOff;
    const float right = facesRight ? kStandOff : kStandOff + (isRightOfHim ? 1 : -1);
    // For a hero at x = 10 who faces right and an attacker at x = 4, left is -4.5 and is tried
    // first: 5.5. If that cannot be reached, 13.5 is next, and after that there is no place.
    for (const float offset : {isRightOfHim ? right : left, isRightOfHim ? left : right})
        if (CanStepTo(Vector2(own), {hero.x + offset, hero.y})) return hero.x + offset;
    return {};
}

// The spear

void CloseAttackSkill::BeginPuncture() {
    // Comes first because the walk may have run out of time and still be going on.
    EndWalk();
    Unlock(Locked::Rotate);
    Face(AttackTarget->Position());
    Show(AnimaStateId::CloseAttackPuncture);
}

void CloseAttackSkill::Puncture() {
    // He dies at 0.5 s, but success is reported at 1.5 s, when the spear's clip has had its time.
    if (Passes(kPunctureKillsAt)) AttackTarget->Die(DieType::Punctured);
    if (PhaseTime() >= kPunctureTime) Finish(true);
}

} // namespace game
