#pragma once

#include "game/foundation/time/Cooldown.h"
#include "game/interactives/core/IInteractive.h"
#include "game/states/hero/ZephState.h"

namespace game {

// One use of an object, from Activate to NoActivate. The object that began it also hears its end, even when
// the character has lost touch with it meanwhile: only it gives back the locks that it took.
class ObjectUse {
public:
    void Begin(const State& user); // of his current object; it lasts his stateDuration at least
    void End(const State& user);

    const Ref<IInteractive>& Used() const { return m_Used; }
    bool IsLongEnough() const { return m_LeastTime.IsOver(); }
    bool IsDone() const; // the object says so, and it has been long enough

private:
    Ref<IInteractive> m_Used;
    Cooldown m_LeastTime;
};

// The hero uses an object, which hears his input and tells when he is done.
class ZephInteractState final : public ZephState {
    COMPONENT(ZephInteractState, ZephState)
public:
    ZephInteractState() : ZephState(StateType::Interact) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    float SquaredDistanceTo(IInteractive& object) const;
    void Leave() const;

    ObjectUse m_Use;
    float InitDis = 0; // squared
};

// He turns a crank, until he jumps or it no longer takes his turning.
class ZephRotateSwitchState final : public State {
    COMPONENT(ZephRotateSwitchState, State)
public:
    ZephRotateSwitchState() : State(StateType::RotateSwitch) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    bool CanTurn(const Ref<IInteractive>& crank) const;

    Ref<IInteractive> inter;
};

// He pushes or pulls a handle that moves with him.
class ZephUseHandleState final : public State {
    COMPONENT(ZephUseHandleState, State)
public:
    ZephUseHandleState() : State(StateType::UseHandle) {}

    bool isMoveSound = true;

    void StartState() override;
    void Reason(float dt) override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void PlayLiftMoveSound(bool isPlay);

    bool isAudioPlay = false;
    ObjectUse m_Use;
};

class ZephStageInteract final : public ZephState {
    COMPONENT(ZephStageInteract, ZephState)
};

} // namespace game
