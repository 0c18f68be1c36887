/*
 * Runs the attack as a chain of states: wait, wind-up, flight, a stay in a ball if one was hit,
 * return and rest. Derived kinds fill in the wind-up and the rest, and their hooks are called from
 * the table in MakeFSM. TurnToTarget picks the side, and the head, the wind-up effect and the
 * clips all follow from it, so the side must not change while a stinger is out.
 */
#include "game/skills/attacks/StingerSkill.h"

#include "engine/type/Fields.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/skills/attacks/Stinger.h"

namespace game {

constexpr float kStingerHomeSqr = 1.5f;

COMPONENT_FIELDS(StingerSkill) {
    FIELD(stingerR, "stingerR");
    FIELD(rightEffect, "rightEffect");
    FIELD(stingerL, "stingerL");
    FIELD(leftEffect, "leftEffect");
    FIELD(shootSpeed, "shootSpeed");
}

void StingerSkill::InitSkill() {
    ChainSkill::InitSkill();
    for (const Ref<Stinger>& stinger : {stingerR, stingerL})
        if (stinger) stinger->target = nullptr;
}

std::vector<SubState> StingerSkill::MakeFSM() {
    using enum Transition;
    using enum StateID;
    // Flight and return each start the shooting sound, so both states carry this to stop it again.
    // BreakOff stops it for an attack that is cut short.
    const auto silence = [this] { Sound(Util::AiAudioType::dizeShooting, false); };
    return {
        {ShootStingerWait, {{ShootStingerStartTransition, ShootStingerStart}}},
        {ShootStingerStart,
         {{ShootStingerFlyingTransition, ShootStingerFlying}},
         [this] { BeginWindUp(); },
         [this] { WindUp(); }},
        {ShootStingerFlying,
         {{ShootStingerBackTransition, ShootStingerBack},
          {ShootStingerContinuedTransiton, ShootStingerContinued}},
         [this] { BeginFlight(); },
         [this] { WatchFlight(); },
         [this] { Steer(); },
         silence},
        {ShootStingerContinued,
         {{ShootStingerBackTransition, ShootStingerBack}},
         [this] { StickInBall(); },
         [this] {
             // Time alone frees a stuck stinger: with a StuckTime of 10 it starts back once more
             // than 10 s of this state have passed.
             if (PhaseTime() > StuckTime()) Enter(ShootStingerBackTransition);
         }},
        {ShootStingerBack,
         {{ShootStingerFinishTransition, ShootStingerFinish}},
         [this] { BeginReturn(); },
         [this] {
             if (Head()->IsHome(kStingerHomeSqr)) Enter(ShootStingerFinishTransition);
         },
         [this] { Head()->PullBack(); },
         silence},
        {ShootStingerFinish, {}, [this] { BeginRest(); }, [this] { Rest(); }},
    };
}

Ref<ChainedHead> StingerSkill::Head() const { return m_IsRight ? stingerR : stingerL; }

// A turn would put the stinger away in its flight.
void StingerSkill::TurnToTarget() {
    // The side is read back from the motor after the turn, so it is the way the owner really
    // faces. The lock is asked for first, so that repeated calls in a wind-up hold it just once.
    Face(TargetPlace());
    m_IsRight = Motor().IsFacingRight();
    if (!IsLock(Locked::Rotate)) Hold(Locked::Rotate);
}

// The phases

void StingerSkill::BeginFlight() {
    // The old hit state is wiped before the check starts, since WatchFlight chooses the next state
    // by it.
    ChainedHead& stinger = *Head();
    stinger.target = Target();
    stinger.hitState = HitState::Null;
    stinger.Speed = shootSpeed;
    Release();
    stinger.StartCheck(true);
    Sound(Util::AiAudioType::dizeShooting);
}

void StingerSkill::WatchFlight() {
    if (!HasFlightEnded()) return;
    Head()->StartCheck(false);
    // A hit on the player, on something else or on nothing all lead straight back; only a ball
    // keeps the stinger.
    Enter(Head()->hitState == HitState::BallAI ? Transition::ShootStingerContinuedTransiton
                                               : Transition::ShootStingerBackTransition);
}

void StingerSkill::BeginReturn() { Sound(Util::AiAudioType::dizeShooting); }

void StingerSkill::BeginRest() {
    Head()->SetBackParent();
    ShowEffect(false);
    Sound(Util::AiAudioType::dizeRetrived);
}

// The end

void StingerSkill::BreakOff() {
    ChainSkill::BreakOff();
    Sound(Util::AiAudioType::dizeShooting, false);
}

void StingerSkill::CleanUp() {
    ChainSkill::CleanUp();
    ShowEffect(false);
    RelaxArm();
    // The effect and the arms are seen to before this, so they are reset even if this side has no
    // head.
    if (!Head()) return;
    Head()->ResetPos();
    Head()->hitState = HitState::Null;
}

// Looks

void StingerSkill::ShowEffect(bool show) const {
    if (const Ref<SceneObject> effect = m_IsRight ? rightEffect : leftEffect) effect->SetActive(show);
}

void StingerSkill::AimArm() const {
    IKManager& arms = *Model().m_ikMgr;
    arms.SetIkPos(IKType::Right, TargetPlace(), -1);
    arms.SetIkAct(IKType::Right, true);
}

void StingerSkill::RelaxArm() const {
    // Clean-up also comes through here, and may find no character or model to relax.
    if (!m_Character || !Character().m_ModelController) return;
    for (const IKType arm : {IKType::Right, IKType::Left}) Model().m_ikMgr->SetIkAct(arm, false);
}

} // namespace game
