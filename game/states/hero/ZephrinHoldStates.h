#pragma once

#include "game/characters/model/IKManager.h"
#include "game/characters/states/FSMSystem.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Timer.h"
#include "game/states/hero/ZephFootState.h"

// The hero takes an energy cube, carries it, and puts it down or into a console. It is his data's Visitor.
namespace game {

class ZephrinHoldState;

// Keeps the cube between his palms, and lets it fall when anything but its own states comes next.
class ZephrinCarryState : public ZephFootState {
    COMPONENT(ZephrinCarryState, ZephFootState)
public:
    using ZephFootState::ZephFootState;
    static constexpr int FrameOrder = IKManager::FrameOrder + 1; // when his hands are where they are seen

    void EndState() override; // overrides call it

protected:
    void OnLateFrame() override;
    ZephrinHoldState& Holding() const;
    void CarryOnIn(StateType next);
    bool IsAtPowerConsole() const; // which then is his current object
    void PutDown() const;

private:
    bool m_CarriesOn = false;
};

class ZephrinTakeState final : public ZephrinCarryState {
    COMPONENT(ZephrinTakeState, ZephrinCarryState)
public:
    ZephrinTakeState() : ZephrinCarryState(StateType::Take) {}

    void StartState() override;
    void EndState() override;

private:
    void PickUp(const Ref<IInteractive>& cube);
    void TakeOut(const Ref<IInteractive>& console);
    void Over();
};

class ZephrinHoldState final : public ZephrinCarryState {
    COMPONENT(ZephrinHoldState, ZephrinCarryState)
public:
    ZephrinHoldState() : ZephrinCarryState(StateType::Hold) {}

    Vector3 posOffDir; // from the middle of his palms
    Timer::ClockHandle tcInteract, tcHold, tcInteractAndHold;

    void InitModule(CharacterController& character) override;
    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;
    void SyncHoldpos() const;

private:
    void MakeFSM();
    void ReasonStanding();
    void ReasonWalking();
    void ReasonJumping();
    void ShowUnlessSliding(AnimaStateId animation) const;
    void IgnoreInput(bool ignore) const;
    void ShowWhatWorks();
    bool IsPutDownByTouch();
    bool WantsToPutDown();
    bool WantsToPutIn() const;

    std::unique_ptr<FSMSystem> _fsm;
    double m_LandingTime = 0;
    bool m_WasButtonUp = false; // since the press that took the cube
};

class ZephrinPutState final : public ZephrinCarryState {
    COMPONENT(ZephrinPutState, ZephrinCarryState)
public:
    ZephrinPutState() : ZephrinCarryState(StateType::Put) {}

    void StartState() override;
    void EndState() override;

private:
    void Execute(bool isForConsole);
    void PutIn(const Ref<IInteractive>& console);
    void Over();
};

} // namespace game
