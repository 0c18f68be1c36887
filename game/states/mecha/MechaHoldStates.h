#pragma once

#include "game/characters/interact/IInteractive.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Cooldown.h"
#include "game/states/vehicles/VehicleStates.h"

namespace game {

// A state in which the mech stands and works with its hand; the events of its clip give the time.
class MechaHandState : public MechaState {
    COMPONENT(MechaHandState, MechaState)
public:
    using MechaState::MechaState;

    void EndState() override { Unlock(kStandStill); }

protected:
    void Begin(const Ref<IInteractive>& object);
    void On(const std::string& event, Callback<void()> call) {
        OnAnimationEvent(events, event, std::move(call));
    }
    bool PutInHand() const; // false for a socket, which stays in its wall

    Ref<IInteractive> Holdobj;

private:
    Ref<Transform> hand;
    Ref<AnimationTransferEvents> events;
};

// It lifts its current object, or pulls the plug out of that.
class MechaTakeState final : public MechaHandState {
    COMPONENT(MechaTakeState, MechaHandState)
public:
    MechaTakeState() : MechaHandState(StateType::Take) {}

    void StartState() override;
    void EndState() override;

private:
    void HoldStart();
    void HoldStartEnd();

    bool m_IsLifting = false; // the object is in its hand, but not yet held
};

// It stands with its load; with empty hands it first picks up its current object.
class MechaHoldDefaultState : public MechaState {
    COMPONENT(MechaHoldDefaultState, MechaState)
public:
    MechaHoldDefaultState() : MechaState(StateType::Hold) {}

    Cooldown tc; // since the last pick-up: no putting in and no toss meanwhile

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override { Unlock(Locked::Move); }
    std::optional<InteractiveType> Offers() const override { return InteractiveType::Null; }
};

class MechaHoldWalkState final : public MechaState {
    COMPONENT(MechaHoldWalkState, MechaState)
public:
    MechaHoldWalkState() : MechaState(StateType::HoldWalk) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override { Unlock(Locked::Move); }
    std::optional<InteractiveType> Offers() const override { return InteractiveType::Null; }

private:
    void MindWalls() const;

    bool isAI = false; // it minds no walls
    float speedFactor = 0.8f;
    Ref<AnimationTransferEvents> animationEvents;
};

class MechaHoldGroundingState final : public MechaState {
    COMPONENT(MechaHoldGroundingState, MechaState)
public:
    MechaHoldGroundingState() : MechaState(StateType::HoldGrounding) {}

    void StartState() override;
    void EndState() override { Unlock(kStandStill); }
};

// A short press puts the load down, a long one throws it. In the air it is always thrown.
class MechaHoldToss : public MechaHandState {
    COMPONENT(MechaHoldToss, MechaHandState)
public:
    enum class TossState { prepare, buffering };

    MechaHoldToss() : MechaHandState(StateType::HoldToss) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    std::optional<InteractiveType> Offers() const override { return InteractiveType::Null; }

protected:
    virtual void TossStr() { PutInHand(); }

private:
    void Throw(AnimaStateId animation);
    void PutDown();
    void Release(InteractiveType how);

    TossState state = TossState::prepare;
};

// It puts the plug that it holds into its current object.
class MechaPutInState final : public MechaHandState {
    COMPONENT(MechaPutInState, MechaHandState)
public:
    MechaPutInState() : MechaHandState(StateType::Put) {}

    void StartState() override;

private:
    void HoldEndEnd();
};

} // namespace game
