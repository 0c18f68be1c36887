// The states of the walker that the robot drives.
#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioNames.h"
#include "game/states/dize/DizeLandingStates.h"
#include "game/states/dize/DizeMoveStates.h"
#include "game/states/mecha/MechaAirStates.h"
#include "game/vehicles/dize/DizeVehicleBrain.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr int kWalkersLastTree = 7002043;
constexpr float kWalkerLandingSoundAt = 0.1f; // of the landing's time
constexpr float kHandleLostTime = 1;          // s

// The result of the cast is dereferenced at once, so call this only from states whose character is
// a DizeVehicleController.
static DizeVehicleController& WalkerOf(const State& state) {
    return *state.m_Character.As<DizeVehicleController>();
}

// Standing and walking

class DizeVehicleIdleState final : public DizeIdleState {
    COMPONENT(DizeVehicleIdleState, DizeIdleState)
public:
    void StartState() override {
        DizeIdleState::StartState();
        // Entered in the air, it may not turn until it is down. If Rotate is already locked, that
        // lock belongs to somebody else and is left to them, so m_HoldsTurning stays as it is.
        if (Motor().IsGrounded() || IsLock(Locked::Rotate)) return;
        Lock(Locked::Rotate);
        m_HoldsTurning = true;
    }

    void StateUpdate(float dt) override {
        FreeTurning();
        DizeIdleState::StateUpdate(dt);
        // The base's update may already have switched to another state, hence IsCurrent() comes
        // first. Without it, this switch would override that one. The handle is taken only while
        // the brain reports IsAI.
        if (IsCurrent() && Actions().Interact && Interaction().curInteractObj && Brain().IsAI())
            SwitchState(StateType::UseHandle);
    }

private:
    bool IsAlarmed() const override { return WalkerOf(*this).IsAlarmed(); }

    // After a short drop no landing comes that would.
    void FreeTurning() {
        // Turning stays held in the air, through a landing and through an attack. The exchange
        // clears the flag with the first unlock, so later updates leave alone a Rotate lock that
        // others take.
        if (!Motor().IsGrounded() || Motor().IsGrounding() || WalkerOf(*this).Brain().IsAttacking()) return;
        if (std::exchange(m_HoldsTurning, false)) Unlock(Locked::Rotate);
    }

    bool m_HoldsTurning = false;
};
COMPONENT_FIELDS(DizeVehicleIdleState) {}

class DizeVehicleMoveState final : public DizeTypeCWalkState {
    COMPONENT(DizeVehicleMoveState, DizeTypeCWalkState)
public:
    void StartState() override {
        DizeTypeCWalkState::StartState();
        // Coming in at running speed, it needs its sound at once, since SoundGait below is empty
        // and a later change of gait will not start it.
        if (IsRunning() && !Motor().IsSliding()) SetRunSound(true);
    }

private:
    void SoundGait(bool) override {}
    // Fear counts only once it is injured: with isFear set but no injury it still shows the plain
    // Walk.
    AnimaStateId WalkAnimation() const override {
        if (!Character().isInjured) return AnimaStateId::Walk;
        return Brain().isFear ? AnimaStateId::FearRun : AnimaStateId::InjuredMove;
    }
};
COMPONENT_FIELDS(DizeVehicleMoveState) {}

// Jumps

class DizeVehicleLeapState : public DizeState {
    COMPONENT(DizeVehicleLeapState, DizeState)
public:
    void StartState() override {
        Sound(Util::AiAudioType::dizeFlyStart);
        Show(AnimaStateId::JumpUpStart);
        ShowJets(true);
        // The timer is a member and keeps its value from the last jump. Unless reset, the next
        // take-off would skip straight to JumpUp.
        _takeTime = 0;
    }
    void Reason(float) override {
        // Both kinds of jump end here in JumpGrounding, the landing that attacks, and not in the
        // landing after a fall.
        if (Motor().IsGrounded()) SwitchState(StateType::JumpGrounding);
    }
    void Updata(float) override {
        // Counts frame time, not the dt it is given. With 0.3 s and frames of 0.125 s, the third
        // call reaches 0.375 and changes the animation.
        if ((_takeTime += Clock::FrameTime()) >= _jumpUpTime) Show(AnimaStateId::JumpUp);
    }
    void EndState() override { ShowJets(false); }

protected:
    explicit DizeVehicleLeapState(StateType type) : DizeState(type) {}

    void ShowJets(bool show) const { ShowEffects({runEffectR, runEffectL}, show); }

private:
    Ref<SceneObject> runEffectR, runEffectL;
    float _jumpUpTime = 0.3f; // s of the take-off
};
COMPONENT_FIELDS(DizeVehicleLeapState) {
    FIELD(runEffectR, "runEffectR");
    FIELD(runEffectL, "runEffectL");
    FIELD(_jumpUpTime, "_jumpUpTime");
}

// The player's; the impulse is the abilities'. The jets burn while it rises.
class DizeVehicleJumpState final : public DizeVehicleLeapState {
    COMPONENT(DizeVehicleJumpState, DizeVehicleLeapState)
public:
    DizeVehicleJumpState() : DizeVehicleLeapState(StateType::DizeJump) {}

    void StartState() override {
        DizeVehicleLeapState::StartState();
        // Gives the first Updata the height of this take-off to compare with, not the one where
        // the last jump ended.
        m_LastHeight = Motor().Position().y;
    }
    void Updata(float dt) override {
        DizeVehicleLeapState::Updata(dt);
        // The exchange stores the new height and hands back the old one. From 2.0 to 2.3 the jets
        // burn; at 2.3 again, or lower, they are off, because the comparison is strict.
        ShowJets(std::exchange(m_LastHeight, Motor().Position().y) < Motor().Position().y);
    }

private:
    float m_LastHeight = 0;
};
COMPONENT_FIELDS(DizeVehicleJumpState) {}

// A tree's: the brain moves it along a curve, and then it falls.
class DizeVehicleAIJumpState final : public DizeVehicleLeapState {
    COMPONENT(DizeVehicleAIJumpState, DizeVehicleLeapState)
public:
    DizeVehicleAIJumpState() : DizeVehicleLeapState(StateType::DizeVehicleAIJump) {}

    void StartState() override {
        DizeVehicleLeapState::StartState();
        // While the brain moves it along the curve, physics must not move it as well. LetFall
        // gives the lock back.
        Lock(Locked::Physics);
        // Forgets the floor it is leaving. If that still counted as ground, Reason would switch to
        // JumpGrounding right at the take-off.
        Motor().ResetGroundedState();
    }
    void Updata(float dt) override {
        DizeVehicleLeapState::Updata(dt);
        // The end of the curve does not end the state: it falls on from here, and Reason waits for
        // the ground.
        if (!WalkerOf(*this).Brain().IsNav()) LetFall();
    }
    // Covers a jump that is broken off in the middle of the curve, which would otherwise leave
    // physics locked.
    void EndState() override { LetFall(); }

private:
    void LetFall() {
        ShowJets(false);
        // Updata calls this on each step after the curve, so the lock doubles as the mark that the
        // fall has not begun. Without this test ResetVelocity would run again and again and hold
        // it in the air. On a walker that is not activated the lock stays, and a later call can
        // still release it.
        if (!IsLock(Locked::Physics) || !WalkerOf(*this).IsActivate()) return;
        Unlock(Locked::Physics);
        Motor().ResetVelocity();
    }
};
COMPONENT_FIELDS(DizeVehicleAIJumpState) {}

// Nothing of the walker's own leads here; scripts may.
class DizeVechicleAirJetState final : public MechaAirJetState {
    COMPONENT(DizeVechicleAirJetState, MechaAirJetState)
public:
    void StartState() override {
        MechaAirJetState::StartState();
        debug::log("Air Jet Start", Motor().Velocity());
    }

private:
    // Scales the acceleration of the base; a factor of 1 leaves it unchanged.
    float Thrust() const override { return xAccelerationFactor * xAcceleration; }

    float xAccelerationFactor = 1;
};
COMPONENT_FIELDS(DizeVechicleAirJetState) { FIELD(xAccelerationFactor, "xAccelerationFactor"); }

// Landings

// After a jump. It is the player's way to attack.
class DizeVJumpGroundingState final : public DizeState {
    COMPONENT(DizeVJumpGroundingState, DizeState)
public:
    DizeVJumpGroundingState() : DizeState(StateType::JumpGrounding) {}

    void StartState() override {
        Show(AnimaStateId::JumpUpEnd);
        RaiseDust();
        _takeTime = 0;
        // A share of the landing, not a fixed time: if stateDuration were 2 s, the sound would
        // come after 0.2 s.
        After(stateDuration * kWalkerLandingSoundAt, [this] { Sound(Util::AiAudioType::dizeGroundJump); });
        // Old input and speed are cleared before the locks, so that neither carries on through the
        // landing. The attack starts last, from a standing walker.
        Brain().ResetActions();
        Motor().ResetVelocity();
        Lock(kStandStill);
        WalkerOf(*this).Brain().LandAttack();
    }
    void StateUpdate(float dt) override {
        if ((_takeTime += dt) > stateDuration) SwitchState(StateType::Idle);
    }
    void EndState() override {
        // If the attack outlasts the landing, just Jump is released here and the other locks of
        // kStandStill remain. Otherwise all of them go.
        Unlock(WalkerOf(*this).Brain().IsAttacking() ? Locked::Jump : kStandStill);
        // A landing that is cut short must not leave its sound playing.
        Silence(Util::AiAudioType::dizeGroundJump);
    }
};
COMPONENT_FIELDS(DizeVJumpGroundingState) {}

// After a fall. The first one after its injury is its last.
class DizeVehicleGroundingState final : public DizeTypeCGroundingState {
    COMPONENT(DizeVehicleGroundingState, DizeTypeCGroundingState)
public:
    void StartState() override {
        DizeTypeCGroundingState::StartState();
        // Comes after the base's start, so that this animation replaces the one shown there.
        if (Character().isInjured) Show(AnimaStateId::InjuredGround);
    }
    void StateUpdate(float dt) override {
        // A jump cuts the landing short at any time. WantsToJump is false for an injured walker,
        // which therefore sits out the full duration.
        if (WantsToJump()) return SwitchState(StateType::DizeJump);
        if ((_takeTime += dt) <= stateDuration) return;
        // The order of the tests matters: uninjured, the exchange is not reached, so
        // needSendAIEvent survives earlier landings. Injured with the flag set, it clears the
        // flag, sends the message once and stays in this state. If nothing has switched it by the
        // next update, the flag is false and it goes to Idle.
        if (!Character().isInjured || !std::exchange(WalkerOf(*this).needSendAIEvent, false))
            return SwitchState(StateType::Idle);
        Messages::Send("MSG_DIZE_VEHICLE_AI_START", kWalkersLastTree);
    }
    // DizeVehicleIdleState may have locked Rotate when it was entered in the air, and this landing
    // is where that ends.
    void EndState() override { Unlock(Locked::Rotate); }
};
COMPONENT_FIELDS(DizeVehicleGroundingState) {}

// In scenes

// A tree has it work a door.
class DizeVehicleUseHandleState final : public DizeState {
    COMPONENT(DizeVehicleUseHandleState, DizeState)
public:
    DizeVehicleUseHandleState() : DizeState(StateType::UseHandle) {}

    void StartState() override {
        _takeTime = 0;
        // A flag left over from an earlier visit would make BeginExit return without starting its
        // timer.
        _isExiting = false;
        // Kept apart from curInteractObj, which can change or become empty during the visit, while
        // EndState still has to let go of this one.
        m_Used = Interaction().curInteractObj;
        if (m_Used) m_Used->StartInteract(InteractiveType::Activate, m_Character);
    }

    void StateUpdate(float dt) override {
        _takeTime += dt;
        const Ref<IInteractive> handle = Interaction().curInteractObj;
        // A missing handle does not end the state at once; it may come back within the wait that
        // BeginExit starts.
        if (!handle) return BeginExit();
        handle->SetUserActionInfo(Actions());
        // Two conditions: the minimum time is over, and either the handle has finished or the
        // ground is gone. With a stateDuration of 1 s, a door finished after 0.5 s still holds the
        // walker until past 1 s.
        if (_takeTime > stateDuration && (IsOver(*handle) || !Motor().IsGrounded()))
            SwitchState(StateType::Idle);
    }

    // Broken off, it lets go: only the door gives back the locks that it took.
    void EndState() override {
        // Empty actions stand for released keys. A handle that is already over gets nothing more.
        if (m_Used && !IsOver(*m_Used)) m_Used->SetUserActionInfo({});
    }

private:
    static bool IsOver(IInteractive& handle) {
        using enum InteractiveObjState;
        const InteractiveObjState state = handle.GetInteractiveObjState();
        return state == Canceled || state == Finished || state == Coerce;
    }

    void BeginExit() {
        // This is called on each update without a handle, and the flag lets just one timer run at
        // a time. When the second is over, the flag is cleared and the handle looked for again: if
        // it is back the state goes on, if not it ends.
        if (std::exchange(_isExiting, true)) return;
        After(kHandleLostTime, [this] {
            _isExiting = false;
            if (!Interaction().curInteractObj) SwitchState(StateType::Idle);
        });
    }

    Ref<IInteractive> m_Used;
    bool _isExiting = false;
};
COMPONENT_FIELDS(DizeVehicleUseHandleState) {}

class DizeVehicleStruggleState final : public DizeState {
    COMPONENT(DizeVehicleStruggleState, DizeState)
public:
    DizeVehicleStruggleState() : DizeState(StateType::Struggle) {}

    void StartState() override {
        Show(AnimaStateId::Struggle);
        // The pilot has an Animator of his own that Show does not set, so his state goes in as a
        // number. EndState puts him back to Idle however the struggle ends. The field must be
        // assigned, as it is used unchecked.
        politAnimator->SetInt("StateId", int(AnimaStateId::FearIdle));
    }
    void EndState() override { politAnimator->SetInt("StateId", int(AnimaStateId::Idle)); }

private:
    Ref<Animator> politAnimator;
};
COMPONENT_FIELDS(DizeVehicleStruggleState) { FIELD(politAnimator, "politAnimator"); }

class DizeVBeElectrocutedState final : public DizeState {
    COMPONENT(DizeVBeElectrocutedState, DizeState)
public:
    DizeVBeElectrocutedState() : DizeState(StateType::BeElectrocuted) {}

    void StartState() override {
        Shock(true);
        Show(AnimaStateId::Electring);
        _takeTime = 0;
    }
    void Reason(float dt) override {
        if ((_takeTime += dt) > stateDuration) SwitchState(StateType::Idle);
    }
    // Input lock and effect go on and off together. Releasing them here, not where the time runs
    // out, also covers a shock that another state breaks off.
    void EndState() override { Shock(false); }

private:
    void Shock(bool isOn) const {
        Character().Lock(Locked::Input, isOn);
        ShowEffects({effect}, isOn);
    }

    Ref<SceneObject> effect;
};
COMPONENT_FIELDS(DizeVBeElectrocutedState) { FIELD(effect, "effect"); }

} // namespace game
