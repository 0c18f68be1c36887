// The launch. HookSkillMoves.cpp has what the hook does between launches.
#include "game/skills/attacks/HookSkill.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/ai/CharacterAIController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/attacks/Captive.h"
#include "game/skills/attacks/Hook.h"

namespace game {

constexpr float kHookWindUpTime = 1.2f, kHookThrowTime = 0.3f, kHookFailTime = 0.5f, kHookRestTime = 1; // s
constexpr Vector3 kHookSway{0.1f, 0.1f, 0};
constexpr float kHookSwayRate = 2; // radians a second
constexpr float kHookHomeSqr = 0.1f;

COMPONENT_FIELDS(HookSkill) {
    FIELD(hook, "hook");
    FIELD(chain, "chain");
    FIELD(hookSpeed, "hookSpeed");
    CALL(CatchZephrinModel);
    CALL(DropZephrinModel);
    CALL(DropPlayer);
}

void HookSkill::GetModule() {
    ChainSkill::GetModule();
    InitHook();
}

void HookSkill::InitSkill() {
    ChainSkill::InitSkill();
    BreakOff(); // he may hang there after the answer
    InitHook();
}

// EndMove also calls the callbacks of any raise or lowering still under way, so no caller is left
// waiting for a disabled hook.
void HookSkill::OnDisabled() {
    ChainSkill::OnDisabled();
    if (const auto hero = Caught()) Captive::LetGo(*hero);
    EndMove();
}

// Raise sets the flag only at the very top, so nothing is stepped while the hook climbs.
// InActiveHook and DropPlayer clear it, and a launch under way then stands still in its current
// phase.
void HookSkill::Updata(float dt) {
    if (_isActiveHook) ChainSkill::Updata(dt);
}

// Each row holds a state, its ways out, then what runs on entry, the check that may leave the
// state, and the work of each step. HookWait has to stay first, since PhasedSkill takes the
// machine's initial state as its resting place. HookFinished has no way out: EndRest answers, and
// the clean-up puts the machine back.
std::vector<SubState> HookSkill::MakeFSM() {
    using enum Transition;
    using enum StateID;
    return {
        {HookWait, {{HookPreLaunchTransition, HookPreLaunching}}},
        {HookPreLaunching,
         {{HookLaunchTransition, HookLaunching}},
         [this] { BeginWindUp(); },
         [this] { WatchWindUp(); },
         [this] { WindUp(); }},
        {HookLaunching,
         {{HookBackTransition, HookBack}},
         [this] { BeginFlight(); },
         [this] {
             if (HasFlightEnded()) Enter(HookBackTransition);
         },
         [this] { Fly(); }},
        {HookBack,
         {{HookFinishedTransition, HookFinished}},
         [this] { BeginReturn(); },
         [this] {
             if (hook->IsHome(kHookHomeSqr)) Enter(HookFinishedTransition);
         },
         [this] { Return(); }},
        {HookFinished, {}, [this] { BeginRest(); }, [this] { EndRest(); }},
    };
}

Ref<ChainedHead> HookSkill::Head() const { return hook; }
bool HookSkill::CanLuanchHook() const { return hook->CanLaunch() && IsAvailable; }

bool HookSkill::GetPlayerSpottedStatus() const {
    const auto enemy = m_Character.As<CharacterAIController>();
    return enemy && enemy->GetAIState() == AIState::Spotted;
}

// Once Accept has been given the callback it is moved from, so nothing below may call it. The
// transition comes last because the wind-up already reads the target and IsInAir. IsInAir is
// sampled just this once, so all phases choose between ground and air animations alike, even if
// the footing changes on the way.
void HookSkill::Launch(Ref<SceneObject> target, bool needKillPlayer, Done callback) {
    if (!CanLuanchHook()) return callback(false);
    if (!Accept(std::move(callback), target)) return;
    KillPlayer = needKillPlayer;
    Face(TargetPlace());
    hook->target = target;
    hook->SetHookSpeed(hookSpeed);
    IsInAir = States().IsIn(StateType::Fly);
    Hold(Locked::State);
    Enter(Transition::HookPreLaunchTransition);
}

// PhasedSkill::CleanUp calls this for an answer that didn't come through Finish; InitSkill calls
// it directly.
void HookSkill::BreakOff() {
    ChainSkill::BreakOff();
    if (hook) hook->Close();
}

void HookSkill::ShowByFooting(AnimaStateId onGround, AnimaStateId inAir) const {
    Show(IsInAir ? inAir : onGround);
}

// The wind-up

void HookSkill::BeginWindUp() {
    // A hit left from an earlier launch would otherwise be reported by EndRest as a success of
    // this one.
    hook->hitState = HitState::Null;
    hook->Open();
    ShowByFooting(AnimaStateId::AttackReady_G, AnimaStateId::AttackReady_F);
    Sound(Util::AiAudioType::dizePreShoot); // he has to hear it coming
    _startHookMove = false;
}

void HookSkill::WatchWindUp() {
    if (!IsAvailableAttack()) {
        // The hook must be closed here by hand: Finish marks the attack as having run its course,
        // and CleanUp then skips BreakOff, which would have closed it.
        hook->Close();
        return Finish(false);
    }
    if (PhaseTime() > kHookWindUpTime) Enter(Transition::HookLaunchTransition);
}

// In the air an attackable target is enough. On the ground it must also keep its distance and the
// owner must have spotted it; an owner without a CharacterAIController never counts as having
// spotted anyone, so its wind-up on the ground fails at the first check.
bool HookSkill::IsAvailableAttack() const {
    if (!CanBeAttacked(Target())) return false;
    return IsInAir || (!IsTooClose(Animat().GetTransform().Position()) && GetPlayerSpottedStatus());
}

// DrawBack is called step by step until it reports that it is done; from then on the hook sways
// about prePos, by at most 0.1 on x and y. At 2 radians a second a full sway takes about 3.1 s, so
// a wind-up of 1.2 s shows less than half of one.
void HookSkill::WindUp() {
    if (_startHookMove) {
        _positionTime += kHookSwayRate * Clock::FrameTime();
        hook->GetTransform().SetLocalPosition(hook->prePos->GetTransform().LocalPosition() +
                                              kHookSway * std::sin(_positionTime));
    } else {
        _startHookMove = hook->DrawBack();
    }
    hook->BendChain(true);
    hook->PointAtTarget(!Motor().IsFacingRight());
}

// The flight

void HookSkill::BeginFlight() {
    hook->Object().SetActive(true);
    hook->SetDynamicGroundMove({});
    hook->StartCheck(true);
    ShowByFooting(AnimaStateId::Attacking_G, AnimaStateId::Attacking_F);
}

// Both tests use the same limit, so the first step to get past the early return is the one that
// releases the hook. If the phase time goes from 0.29 to 0.31 s, that step releases it and notes
// the starting point; the next one, at 0.33 s, steers.
void HookSkill::Fly() {
    if (PhaseTime() < kHookThrowTime) return;
    ShowByFooting(AnimaStateId::AttackWait_G, AnimaStateId::AttackWait_F);
    if (!Passes(kHookThrowTime)) return Steer();
    Release();
    startPosTrans->SetPosition(hook->GetTransform().Position());
}

// The way back

void HookSkill::BeginReturn() {
    // Checking for hits stops before anything else, so the way back can't strike anyone. If the
    // skill has become unavailable, even a struck hero isn't caught.
    hook->StartCheck(false);
    if (!HasStruckHero() || !IsAvailable)
        return ShowByFooting(AnimaStateId::AttackFail_G, AnimaStateId::AttackFail_F);
    Catch(*hook->hookPos, KillPlayer);
    if (const auto hero = Caught()) hero->GetTransform().SetLocalPosition({});
}

void HookSkill::Return() {
    hook->PullBack();
    hook->BendChain(false);
    // The animation chosen in BeginReturn gets half a second before the resting one replaces it.
    if (PhaseTime() > kHookFailTime) ShowByFooting(AnimaStateId::Idle, AnimaStateId::InTheAir);
}

void HookSkill::BeginRest() {
    // This releases the lock taken in Launch as soon as the hook is home, a second before the
    // answer.
    Unlock(Locked::State);
    ShowByFooting(AnimaStateId::Idle, AnimaStateId::InTheAir);
    hook->SetBackParent();
    if (const auto hero = Caught()) hero->GetTransform().SetRotation({});
}

void HookSkill::EndRest() {
    if (PhaseTime() < kHookRestTime) return;
    const auto hero = Caught();
    if (hero) hero->m_Motor2D->Teleport(hero->Position());
    if (KillPlayer || (hero && hero->IsDie())) KillStruck();
    // The hit is read and cleared before Finish runs, so a callback that launches again at once
    // finds no old result.
    Finish(std::exchange(hook->hitState, HitState::Null) == HitState::Player);
}

} // namespace game
