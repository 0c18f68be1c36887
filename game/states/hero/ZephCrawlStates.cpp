/*
 * Runs the two low states of the hero, crawling to hide and creeping while injured, each as a
 * small machine inside the state. GoDown sets up what they share, a speed buff and locks that are
 * given back when the visit ends. Each update adds to m_Elapsed and then steps the machine, whose
 * phases measure their times on that clock and reset it. The hiding crawl passes through an entry,
 * lying or moving, and one of two ways out, while the injured one alternates between rest and
 * creeping.
 */
#include "game/states/hero/ZephCrawlStates.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"
#include "game/ai/AIBlackBoard.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/ArmAppearanceCtr.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/SubState.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/areas/HideZone.h"

namespace game {

namespace {

struct PushedMove {
    // Both count from the start of the phase: pushTime is when he is shoved along, duration when
    // the phase may end.
    float pushTime, duration; // s
};
// In the entry, for example, he stands for 0.4 s, is pushed from then on and is free after 0.5 s.
constexpr PushedMove kCrawlEntry{0.4f, 0.5f}, kCrawlExit{0.675f, 1.3f}, kCrawlAirExit{0.4f, 0.417f};

constexpr Locked kLowLocks = Locked::Rotate | Locked::Jump;
constexpr Vector2 kLyingBody{1.1f, 0.4f}, kUprightBody{0.4f, 1.1f};
constexpr float kLyingReach = 1.2f, kUprightReach = 0.6f;
constexpr float kEdgeAhead = 0.4f, kEdgeDepth = 1.5f;
constexpr float kCrawlingShove = 50;
constexpr float kShortestRest = 3, kLongestRest = 5, kTwitchLength = 0.35f; // s

float Towards(bool right, float amount) { return right ? amount : -amount; }

} // namespace

COMPONENT_FIELDS(ZephLowState) {
    FIELD(crawlSpeedFactor, "crawlSpeedFactor");
    FIELD(animationEvents, "animationEvents");
}

void ZephLowState::StateUpdate(float dt) {
    // The clock moves before the machine steps, so the phases already see the time of this update.
    m_Elapsed += dt;
    StepMachine(*_fsm);
}

void ZephLowState::GoDown(const std::string& event, Util::CharacterAudioType sound) {
    OnAnimationEvent(animationEvents, event, [this, sound] { Post(sound); });
    // The end callback holds the same pointer, so exactly this buff is removed and others on the
    // hero stay.
    const auto buff = std::make_shared<SpeedBuff>(crawlSpeedFactor, 0.0f, false);
    Data().AddBuff(buff);
    Lock(kLowLocks);
    // Booked here, so the EndState of neither state has to release these locks or the buff.
    AtEnd([this, buff] {
        Unlock(kLowLocks);
        Data().RemoveBuff(buff);
    });
}

void ZephLowState::Post(Util::CharacterAudioType sound) const {
    Util::AudioTool::Instance().PostSound(Object(), sound);
}

// Hiding

COMPONENT_FIELDS(ZephCrawlState) {
    FIELD(enterSpeed, "enterSpeed");
    FIELD(exitSpeed, "exitSpeed");
    FIELD(airExitSpeed, "airExitSpeed");
}

void ZephCrawlState::StartState() {
    debug::log("debug", "Start Crawl State");
    MakeFSM();
    GoDown("crawlMove", Util::CharacterAudioType::zephCrawl);
    // The machine must exist before this. toIdle is used up by the exchange: it skips the entry
    // for one visit, and the next one starts with CrawlEnter again unless it is set anew.
    _fsm->PerformTransition(std::exchange(toIdle, false) ? Transition::CrawlIdleTrans
                                                         : Transition::CrawlEnterTrans);
    SetShape(kLyingBody, kLyingReach);
    ShowButtons(false);
}

void ZephCrawlState::EndState() {
    const StateID now = _fsm->CurrentStateID();
    // Lying and moving leave the input free; the entry and both exits lock it in TakeControl. A
    // finished exit also gets its unlock here, because GetUpAfter has by then put the machine in
    // CrawWait.
    if (now != StateID::CrawlIdle && now != StateID::CrawlMove) Unlock(Locked::Input); // on his way in or out
    SetShape(kUprightBody, kUprightReach);
    ShowButtons(true);
}

void ZephCrawlState::MakeFSM() {
    using enum Transition;
    using enum StateID;
    _fsm = MakeMachine({
        {.id = CrawWait, .transitions = {{CrawlEnterTrans, CrawlEnter}, {CrawlIdleTrans, CrawlIdle}}},
        {.id = CrawlEnter,
         .transitions = {{CrawlIdleTrans, CrawlIdle}, {CrawlMoveTrans, CrawlMove}},
         .enter = [this] { StartEntry(); },
         .reason = [this] { ReasonEntering(); },
         .act = [this] { Enter(); },
         .leave = [this] { EndEntry(); }},
        {.id = CrawlIdle,
         .transitions = {{CrawlMoveTrans, CrawlMove}, {CrawlExitTrans, CrawExit}},
         .enter =
             [this] {
                 Show(AnimaStateId::CrawlIdle);
                 // Needed when toIdle skipped the entry, since EndEntry has then not run to free
                 // the input.
                 Unlock(Locked::Input);
             },
         .reason = [this] { ReasonLying(); }},
        {.id = CrawlMove,
         .transitions = {{CrawlIdleTrans, CrawlIdle},
                         {CrawlExitTrans, CrawExit},
                         {CrawlAirExitTrans, CrawAirExit}},
         .enter = [this] { Show(AnimaStateId::CrawlMove); },
         .reason = [this] { ReasonMoving(); },
         .act = [this] { Move(); }},
        {.id = CrawExit,
         .transitions = {{CrawlWaitTrans, CrawWait}},
         .enter = [this] { StartExit(); },
         .reason = [this] { GetUpAfter(kCrawlExit.duration); },
         .act = [this] { Exit(); }},
        {.id = CrawAirExit,
         .transitions = {{CrawlWaitTrans, CrawWait}},
         .enter = [this] { StartAirExit(); },
         .reason = [this] { GetUpAfter(kCrawlAirExit.duration); },
         .act = [this] { AirExit(); }},
    });
}

// The collider for interactions changes in width alone; its height is kept.
void ZephCrawlState::SetShape(Vector2 body, float reach) const {
    Body().width = body.x;
    Body().height = body.y;
    zeph->interactCollider->SetSize({reach, zeph->interactCollider->Size().y});
}

// Starts a phase in which the hero moves by himself: the clock and the mark of the push start
// anew, and the push waits until its phase applies it. The old actions are cleared before the
// lock, so that no held key works on through it.
void ZephCrawlState::TakeControl(Vector2 push) {
    m_Elapsed = 0;
    m_Push = push;
    m_HasPushed = false;
    Brain().ResetActions();
    Lock(Locked::Rotate | Locked::Input);
}

void ZephCrawlState::StartEntry() {
    Motor().ResetVelocity();
    TakeControl({Towards(Motor().isRightEnterCrawling, enterSpeed), 0});
    Post(Util::CharacterAudioType::zephCrawlStart);
}

void ZephCrawlState::ReasonEntering() {
    if (m_Elapsed <= kCrawlEntry.duration) return;
    // Chooses by the input at this moment, so a hero who already wants to move does not lie still
    // first.
    _fsm->PerformTransition(HasMoveInput() ? Transition::CrawlMoveTrans : Transition::CrawlIdleTrans);
}

void ZephCrawlState::Enter() {
    Show(AnimaStateId::CrawlStart);
    // Sets the velocity on each step, which keeps the speed constant and needs no m_HasPushed. The
    // exits add theirs instead and must do so once.
    if (m_Elapsed >= kCrawlEntry.pushTime) Motor().SetVelocity(m_Push);
}

void ZephCrawlState::EndEntry() {
    // The push ends with the phase; without this he would slide on into lying or moving. Rotate
    // stays locked, as GoDown holds it for the whole visit.
    Motor().ResetVelocity();
    Unlock(Locked::Input);
}

void ZephCrawlState::ReasonLying() {
    // isCrawling turning false is the call to get up. It is tested before the input, and the
    // return keeps a second transition from following in the same step.
    if (!Motor().isCrawling) return _fsm->PerformTransition(Transition::CrawlExitTrans);
    if (HasMoveInput()) _fsm->PerformTransition(Transition::CrawlMoveTrans);
}

void ZephCrawlState::ReasonMoving() {
    if (!Motor().isCrawling) return _fsm->PerformTransition(Transition::CrawlExitTrans);
    // Looks for ground 0.4 ahead on the side he crawls to, so -0.4 when right is not set, and 1.5
    // deep. Finding none leads to the way out through the air, which is open from CrawlMove but
    // not from CrawlIdle.
    if (!Senses().GroundTest(Towards(Actions().right, kEdgeAhead), kEdgeDepth))
        return _fsm->PerformTransition(Transition::CrawlAirExitTrans);
    if (!HasMoveInput()) _fsm->PerformTransition(Transition::CrawlIdleTrans);
}

void ZephCrawlState::Move() {
    // He cannot turn while Rotate is locked, so he may crawl backwards: facing right and moving
    // left gives -1, moving the way he faces gives 1.
    Animat().GetAnimatorIfNeeds().SetFloat("CrawlSpeed", Towards(Actions().right == IsFacingRight(), 1));
    // A box in reach is pushed on each step of the move, with -50 to the left and 50 to the right.
    if (Interaction().FindInteractCharacter(CharacterType::Box))
        Interaction().curInteractObj->AddForce({Towards(Actions().right, kCrawlingShove), 0});
}

void ZephCrawlState::StartExit() {
    // Settled once at the start for the whole exit. It is forward when both are right or both are
    // left.
    m_ExitsForward = Motor().isRightExitCrawling == IsFacingRight();
    debug::log("Is Forward", m_ExitsForward);
    TakeControl({Towards(Motor().isRightExitCrawling, exitSpeed), 0});
    Post(Util::CharacterAudioType::zephCrawlEnd);
}

void ZephCrawlState::Exit() {
    Show(m_ExitsForward ? AnimaStateId::CrawlEndForward : AnimaStateId::CrawlEndBackward);
    // The time is tested first, so the flag is not used up before 0.675 s. Without the flag the
    // push would add up with each further step.
    if (m_Elapsed >= kCrawlExit.pushTime && !std::exchange(m_HasPushed, true)) Motor().AddVelocity(m_Push);
}

// A boss's hiding place is not on the blackboard.
void ZephCrawlState::StartAirExit() {
    const Ref<HideZone> zone = AIBlackBoard::PlayerHideZone;
    // Away from the middle of the zone: with the zone at 10 and him at 11, he leaves to the right.
    // Without a zone he goes the way he faces.
    const bool right = zone ? Character().Position().x > zone->GetTransform().Position().x : IsFacingRight();
    TakeControl({Towards(right, airExitSpeed.x), airExitSpeed.y});
    Util::AudioTool::Instance().PlayCharacterJumpSound(Character().Object(), true, Util::GroundType::Ground);
}

void ZephCrawlState::AirExit() {
    Show(AnimaStateId::CrawlEndForwardAir);
    // Waits for the time of the push, and returns on the steps after it, so the two lines below
    // run once per exit.
    if (m_Elapsed < kCrawlAirExit.pushTime || std::exchange(m_HasPushed, true)) return;
    Motor().ResetGroundedState();
    Motor().AddVelocity(m_Push);
}

void ZephCrawlState::GetUpAfter(float seconds) {
    if (m_Elapsed <= seconds) return;
    _fsm->PerformTransition(Transition::CrawlWaitTrans);
    // After the exit through the air this is still set, because that way out is taken without
    // waiting for it to clear. It has to be false before he stands in Idle.
    Motor().isCrawling = false;
    SwitchState(StateType::Idle);
}

// Injured

COMPONENT_FIELDS(ZephParalysisCrawlState) {}

void ZephParalysisCrawlState::StartState() {
    MakeFSM();
    GoDown("crawlMoveSlow", Util::CharacterAudioType::zephCrawlSlow);
    LockLeft(true);
    // Sets the pose, the clock and the first rest for this visit, so nothing of an earlier one
    // remains.
    Lie();
}

void ZephParalysisCrawlState::StateUpdate(float dt) {
    ZephLowState::StateUpdate(dt);
    const Ref<ArmAppearanceCtr> arms = Model().appearanceCtr;
    if (!arms) return;
    // Done anew on each update, after the machine, so that a mark switched on in between does not
    // stay visible. Either one may be unset.
    for (const Ref<SceneObject>& mark : {arms->exico, arms->magico})
        if (mark) mark->SetActive(false);
}

void ZephParalysisCrawlState::EndState() { LockLeft(false); }

void ZephParalysisCrawlState::MakeFSM() {
    using enum Transition;
    _fsm = MakeMachine({
        {.id = StateID::ParalysisCrawlIdle,
         .transitions = {{ParalysisCrawlMoveTrans, StateID::ParalysisCrawlMove}},
         .enter = [this] { Lie(); },
         .reason =
             [this] {
                 // Just the right starts him, in keeping with the lock on moving left that lasts
                 // for the whole visit.
                 if (Actions().right) _fsm->PerformTransition(ParalysisCrawlMoveTrans);
             },
         .act = [this] { Twitch(); }},
        {.id = StateID::ParalysisCrawlMove,
         .transitions = {{ParalysisCrawlIdleTrans, StateID::ParalysisCrawlIdle}},
         .enter =
             [this] {
                 Show(AnimaStateId::ParalysisCreep);
                 ShowFace(ExpressionId::Hard);
             },
         .reason =
             [this] {
                 if (!HasMoveInput()) _fsm->PerformTransition(ParalysisCrawlIdleTrans);
             },
         .leave = [this] { ShowFace(ExpressionId::Idle); }},
    });
}

void ZephParalysisCrawlState::LockLeft(bool lock) const { zeph->_horizontalMove->LockMoveLeft(lock); }

void ZephParalysisCrawlState::Lie() {
    Show(AnimaStateId::ParalysisCreepIdle);
    m_Elapsed = 0;
    // Drawn again for each rest, so that the twitches do not come at a steady beat.
    m_TwitchTime = Random::Float(kShortestRest, kLongestRest);
}

void ZephParalysisCrawlState::Twitch() {
    // The later limit has to be tested first, or the line below would hide it. With a rest of 4 s
    // he twitches from 4 to 4.35 s, and then Lie resets the clock and draws the next rest.
    if (m_Elapsed >= m_TwitchTime + kTwitchLength) return Lie();
    if (m_Elapsed >= m_TwitchTime) Show(AnimaStateId::ParalysisCreepIdle_1);
}

} // namespace game
