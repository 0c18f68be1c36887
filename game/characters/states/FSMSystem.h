#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/foundation/Names.h"

// The small machine that a state or a skill runs for its own steps. Its owner builds it, then calls Reason
// and Act of the current sub-state in each update. Faults are logged and change nothing.
namespace game {

enum class Transition {
    NullTransition,
    HookBackTransition,
    HookWaitTransition,
    HookPreLaunchTransition,
    HookLaunchTransition,
    HookFinishedTransition,
    HoldDefaultToWalkTrans,
    HoldDefaultToJumpTrans,
    HoldWalkToDefaultTrans,
    HoldWalkToJumpTrans,
    HoldJumpToDefaultTrans,
    HoldJumpToWalkTrans,
    HoldJumpToGroundingTrans,
    HoldGroudingToDefaultTrans,
    CloseAttackWaitTrans,
    CloseAttackHitDownTrans,
    CloseAttackMoveTrans,
    CloseAttackPuncture,
    CloseAttackFailTrans,
    CrawlEnterTrans,
    CrawlIdleTrans,
    CrawlMoveTrans,
    CrawlExitTrans,
    CrawlWaitTrans,
    CrawlAirExitTrans,
    ShootStingerStartTransition,
    ShootStingerFlyingTransition,
    ShootStingerBackTransition,
    ShootStingerFinishTransition,
    ShootStingerWaitTransition,
    ShootStingerContinuedTransiton,
    ParalysisCrawlIdleTrans,
    ParalysisCrawlMoveTrans,
};

enum class StateID {
    NullStateID,
    HookPreLaunching,
    HookLaunching,
    HookBack,
    HookWait,
    HookFinished,
    HoldDefault,
    HoldWalk,
    HoldJump,
    HoldGrouding,
    CloseAttackWait,
    CloseAttackHitDown,
    CloseAttackMove,
    ClosePuncture,
    CloseFail,
    CrawlEnter,
    CrawlIdle,
    CrawlMove,
    CrawExit,
    CrawWait,
    CrawAirExit,
    ShootStingerWait,
    ShootStingerStart,
    ShootStingerFlying,
    ShootStingerBack,
    ShootStingerFinish,
    ShootStingerContinued,
    ParalysisCrawlIdle,
    ParalysisCrawlMove,
};

class FSMSystem;

class FSMState {
public:
    FSMState(FSMSystem& system, StateID id) : stateID(id), fSMSystem(system) {}
    virtual ~FSMState() = default;

    StateID ID() const { return stateID; }
    void AddTransition(Transition trans, StateID id);
    void DeleteTransition(Transition trans);
    StateID GetOutputState(Transition trans) const; // NullStateID when it leads nowhere

    virtual void DoBeforeEntering() {}
    virtual void DoBeforeLeaving() {}
    virtual void Reason() = 0; // may ask for a transition; the new sub-state then acts in the same update
    virtual void Act() = 0;
    virtual void OnStateDestroy() {}

protected:
    const StateID stateID;
    FSMSystem& fSMSystem; // owns this sub-state

private:
    std::map<Transition, StateID> map;
};

class FSMSystem {
public:
    FSMSystem() = default;
    FSMSystem(const FSMSystem&) = delete; // its sub-states know where it is

    StateID CurrentStateID() const { return currentStateID; }
    const std::shared_ptr<FSMState>& CurrentState() const { return currentState; } // empty without any
    void SetCurrentState(std::shared_ptr<FSMState> state);                         // calls no hook

    void AddState(std::shared_ptr<FSMState> state); // the first becomes current, without DoBeforeEntering
    void DeleteState(StateID id);
    void PerformTransition(Transition trans); // to the current sub-state: leaves it and enters it again

private:
    std::shared_ptr<FSMState> Find(StateID id) const;

    std::vector<std::shared_ptr<FSMState>> states;
    StateID currentStateID = StateID::NullStateID;
    std::shared_ptr<FSMState> currentState;
};

} // namespace game
