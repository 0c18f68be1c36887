// The land boss's states. Its tree decides; they show, sound and time what it has decided.
#include "engine/animation/Animator.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/ai/ZephAIConfig.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/ai/enemies/BossLandParts.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

using Util::AiAudioType;

// The pad shakes fully within "near" of the robot, and not at all beyond "far".
struct Tremor {
    float near, far, seconds;
};
constexpr Tremor kFootTremor{5, 30, 1}, kLandingTremor{50, 100, 3};
constexpr int kFootShake = 0; // the camera's preset
constexpr Vector3 kFootEffectOffset{0, -0.8f};

// What the boss's states share: the controller, the clock in _takeTime, and helpers for clips,
// sounds and the pad.
class BossLandState : public State {
    COMPONENT(BossLandState, State)
public:
    // The helpers use _bossController without a test, so this has to run before the state starts.
    void GetModule() override { _bossController = m_Character.As<BossLandAIController>(); }

protected:
    explicit BossLandState(StateType type, float duration = 0) : State(type, duration) {}

    // The clock is cleared along with the clip's start. A state that ends through IdleAfter needs
    // this on entry, or it would count on from its last run.
    void Begin(AnimaStateId id) {
        _takeTime = 0;
        _bossController->Show(id);
    }
    // This also advances the clock, so it must be called once an update, and not beside other code
    // that adds to _takeTime.
    void IdleAfter(float seconds, float dt) {
        if ((_takeTime += dt) >= seconds) SwitchState(StateType::Idle);
    }
    void Sound(AiAudioType type, bool isPlay = true) const {
        Util::AudioTool::Instance().PostSound(Object(), type, isPlay);
    }
    bool IsSteered() const { return Actions().right || Actions().left; }
    static void Vibrate(Tremor tremor, float x) {
        if (!Robot()) return;
        // Only the distance along x counts. For the foot tremor, 17.5 away gives (30 - 17.5) / 25
        // = 0.5; 2 away gives 1.12, cut to 1, and 40 away gives -0.4, raised to 0. near and far
        // must differ.
        const float level = (tremor.far - std::abs(x - Robot()->Position().x)) / (tremor.far - tremor.near);
        GameLogicFuncs::SetJoyStickVibration(std::clamp(level, 0.0f, 1.0f), tremor.seconds);
    }

    Ref<BossLandAIController> _bossController;
};
COMPONENT_FIELDS(BossLandState) {}

// Standing

class BossUnactiveState final : public BossLandState {
    COMPONENT(BossUnactiveState, BossLandState)
public:
    BossUnactiveState() : BossLandState(StateType::Unactivated) {}
    void StartState() override { Begin(AnimaStateId::Unactivated); }
};
COMPONENT_FIELDS(BossUnactiveState) {}

// Steering is not looked at until the clip's time is over; the idle state then picks it up.
class BossActivateState final : public BossLandState {
    COMPONENT(BossActivateState, BossLandState)
public:
    BossActivateState() : BossLandState(StateType::Activated) {}
    void StartState() override {
        Begin(AnimaStateId::Activate);
        Sound(AiAudioType::bossActivate);
    }
    void Reason(float dt) override {
        if ((_takeTime += dt) > stateDuration) SwitchState(StateType::Idle);
    }
};
COMPONENT_FIELDS(BossActivateState) {}

class BossLandIdleState final : public BossLandState {
    COMPONENT(BossLandIdleState, BossLandState)
public:
    BossLandIdleState() : BossLandState(StateType::Idle) {}
    void StartState() override { Begin(AnimaStateId::Idle); }
    void Reason(float) override {
        // Idle and Move use the same test in opposite senses, so steering alone passes the boss
        // between them.
        if (IsSteered()) SwitchState(StateType::Move);
    }
};
COMPONENT_FIELDS(BossLandIdleState) {}

class BossLandGroundingState final : public BossLandState {
    COMPONENT(BossLandGroundingState, BossLandState)
public:
    BossLandGroundingState() : BossLandState(StateType::Grounding) {}
    void StartState() override {
        Begin(AnimaStateId::Ground);
        // A landing is felt much farther off than a step: 75 away still gives (100 - 75) / 50 =
        // 0.5.
        Vibrate(kLandingTremor, Character().Position().x);
        Sound(AiAudioType::bossGround);
    }
    void Reason(float dt) override { IdleAfter(stateDuration, dt); }
};
COMPONENT_FIELDS(BossLandGroundingState) {}

// Walking

class BossLandMoveState final : public BossLandState {
    COMPONENT(BossLandMoveState, BossLandState)
public:
    BossLandMoveState() : BossLandState(StateType::Move) {}

    void StartState() override {
        // The foot's position is read when the event arrives, not here, so the blow falls where
        // the foot then stands.
        OnAnimationEvent(animationEvents, "right_down", [this] { Stamp(rightFootPoint->Position()); });
        OnAnimationEvent(animationEvents, "left_down", [this] { Stamp(leftFootPoint->Position()); });
        // This keeps the steps in proportion to the ground covered: with baseSpeed 3.13, a
        // walkSpeed of 6.26 plays the clip at twice its speed. baseSpeed must not be zero.
        _bossController->animator->SetSpeed(_bossController->aiConfig->walkSpeed / baseSpeed);
    }
    void Reason(float) override {
        if (!IsSteered()) SwitchState(StateType::Idle);
    }
    void StateUpdate(float) override {
        // StartState shows no clip; the walk is asked for here, on every update. If both
        // directions are held, right wins.
        _bossController->Show(AnimaStateId::Walk);
        if (Actions().right) return _bossController->FaceRight();
        if (Actions().left) _bossController->FaceLeft();
    }
    void EndState() override {
        // Each foot strikes once more where it is when the walk ends, without the shake and sound
        // of a full step.
        FootAttack(leftFootPoint->Position());
        FootAttack(rightFootPoint->Position());
        // The animator is shared with the other states, whose clips would otherwise play at the
        // walk's speed.
        _bossController->animator->SetSpeed(1);
    }

private:
    // One full step: the camera, the sound and the pad respond even when FootAttack does nothing.
    void Stamp(Vector3 foot) const {
        GameCameraManager::Instance().Shake(kFootShake);
        Sound(AiAudioType::bossFoot);
        Vibrate(kFootTremor, foot.x);
        FootAttack(foot);
    }
    void FootAttack(Vector3 foot) const {
        // Without a robot, or with foot attacks switched off at the controller, there is neither
        // an effect nor a kill.
        if (!Robot() || !_bossController->enableFootAttack) return;
        Instantiate(*footAttackEffect, foot + kFootEffectOffset);
        const Vector3 way = Robot()->Position() - foot;
        // The box is measured from the foot itself, not from the lowered effect, and its edges
        // count. With a range of 5 by 3, a robot 4 across and 2 above dies, while one 6 across
        // does not.
        if (std::abs(way.x) <= footAttackRange.x && std::abs(way.y) <= footAttackRange.y)
            Robot()->Die(DieType::Punctured);
    }

    Ref<AnimationTransferEvents> animationEvents;
    float baseSpeed = 3.13f; // at which the walk clip moves it
    Ref<Transform> rightFootPoint, leftFootPoint;
    Vector2 footAttackRange{5, 3}; // to either side of a foot
    Ref<Template> footAttackEffect;
};
COMPONENT_FIELDS(BossLandMoveState) {
    FIELD(animationEvents, "animationEvents");
    FIELD(baseSpeed, "baseSpeed");
    FIELD(rightFootPoint, "rightFootPoint");
    FIELD(leftFootPoint, "leftFootPoint");
    FIELD(footAttackRange, "footAttackRange");
    FIELD(footAttackEffect, "footAttackEffect");
}

// Acting

class BossLandPlayAnimaState final : public BossLandState {
    // Plays the clip that the controller's request fields name, for the time they give. A request
    // for another clip is taken over without leaving the state.
    COMPONENT(BossLandPlayAnimaState, BossLandState)
public:
    BossLandPlayAnimaState() : BossLandState(StateType::Scenario) {}

    void StartState() override {
        OnAnimationEvent(animationEvents, "bossBend", [this] { Sound(AiAudioType::bossBend); });
        OnAnimationEvent(animationEvents, "bossScan", [this] { SoundScan(true); });
        // The scan's sound is stopped before the rise is heard, so the two do not overlap.
        OnAnimationEvent(animationEvents, "bossUp", [this] { SoundScan(false), Sound(AiAudioType::bossUp); });
        // The sound and the flag are copied, so that EndState stops the sound that was started
        // here even if the controller's fields have changed since.
        _audioType = _bossController->playAniamaionSound;
        _needPlaySound = _bossController->needPlayAnimaSound;
        if (_needPlaySound) Sound(_audioType);
        TakeRequest();
    }
    // The time runs on Clock::FrameTime(), not on the dt handed in.
    void Reason(float) override { IdleAfter(_animaTime, Clock::FrameTime()); }
    void StateUpdate(float) override {
        // Only another id counts as a new request. Asking again for the clip already playing
        // changes neither its clock nor its length.
        if (_bossController->playAnimationId != _playingAnimaId) TakeRequest(); // the first one's sound stays
    }
    void EndState() override {
        if (_needPlaySound) Sound(_audioType, false);
        // The state may end between "bossScan" and "bossUp", which would leave the scan's sound
        // running.
        if (_isPlayingScanSound) SoundScan(false);
    }

private:
    // Begin clears the clock, so a clip taken over midway gets its whole time: 3 s asked for after
    // 2 s of another clip still means 3 s.
    void TakeRequest() {
        _playingAnimaId = _bossController->playAnimationId;
        _animaTime = _bossController->playAnimationTime;
        Begin(_playingAnimaId);
    }
    void SoundScan(bool isPlay) {
        // The sound is posted only when the flag changes, so a "bossUp" without a scan before it
        // stops nothing.
        if (std::exchange(_isPlayingScanSound, isPlay) != isPlay) Sound(AiAudioType::bossScan, isPlay);
    }

    Ref<AnimationTransferEvents> animationEvents;
    float _animaTime = 0; // s
    AnimaStateId _playingAnimaId{};
    AiAudioType _audioType{};
    bool _needPlaySound = false, _isPlayingScanSound = false;
};
COMPONENT_FIELDS(BossLandPlayAnimaState) { FIELD(animationEvents, "animationEvents"); }

// Its arms

// Both fists kill for as long as it lasts.
class BossFistState : public BossLandState {
    COMPONENT(BossFistState, BossLandState)
public:
    void StartState() override {
        Begin(m_Animation);
        Arm(true);
    }
    void Reason(float dt) override { IdleAfter(_punchTime, dt); }
    // Disarming here rather than at the end of the time also covers a punch that is cut short by
    // another state.
    void EndState() override { Arm(false); }

protected:
    // A derived punch supplies its state type, its clip and its length; the arming and the return
    // to idle are the same for all.
    BossFistState(StateType type, AnimaStateId animation, float seconds)
        : BossLandState(type), m_Animation(animation), _punchTime(seconds) {}

private:
    // Both fists are switched together, whichever arm the clip uses.
    void Arm(bool isOn) const { rightFist->isEnable = leftFist->isEnable = isOn; }

    Ref<BossFist> rightFist, leftFist;
    AnimaStateId m_Animation;
    float _punchTime;
};
COMPONENT_FIELDS(BossFistState) {
    FIELD(rightFist, "rightFist");
    FIELD(leftFist, "leftFist");
}

class BossRightPunchState final : public BossFistState {
    COMPONENT(BossRightPunchState, BossFistState)
public:
    BossRightPunchState()
        : BossFistState(StateType::BossRightPunchAttack, AnimaStateId::Catch1, kBossPunchTime) {}
    // The base has to be called: it clears the clock, shows the clip and arms the fists. The sound
    // is all that this punch adds.
    void StartState() override {
        BossFistState::StartState();
        Sound(AiAudioType::bossCatch1);
    }
};
COMPONENT_FIELDS(BossRightPunchState) {}

// It differs from the punch in clip and length, and posts no sound of its own.
class BossRightCatchState final : public BossFistState {
    COMPONENT(BossRightCatchState, BossFistState)
public:
    BossRightCatchState() : BossFistState(StateType::BossRightCatch, AnimaStateId::Catch, kBossCatchTime) {}
};
COMPONENT_FIELDS(BossRightCatchState) {}

// Its clip tells the flower bed when to burst.
class BossParterreCatchState final : public BossLandState {
    COMPONENT(BossParterreCatchState, BossLandState)
public:
    BossParterreCatchState() : BossLandState(StateType::BossParterreCatch) {}
    // It is not a BossFistState, so the fists are not armed by this catch.
    void StartState() override { Begin(AnimaStateId::BossParterreCatch); }
    void Reason(float dt) override { IdleAfter(kBossParterreCatchTime, dt); }
};
COMPONENT_FIELDS(BossParterreCatchState) {}

} // namespace game
