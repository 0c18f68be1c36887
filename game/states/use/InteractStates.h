#pragma once

#include "game/characters/interact/IInteractive.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Cooldown.h"
#include "game/states/FootState.h"

namespace game {

void FailOnStart(const State& user); // there is nothing to use after all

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

// A character uses an object, which hears his input and tells when he is done.
class InteractState : public FootState {
    COMPONENT(InteractState, FootState)
public:
    InteractState() : FootState(StateType::Interact) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override { m_Use.End(*this); }

protected:
    // Of his way to the object; the use ends when this has changed too much.
    virtual float DriftMeasure(Vector2 way) const { return way.Length(); }
    virtual bool CanBeCoerced() const { return false; }

private:
    float DistanceTo(IInteractive& object) const;
    void Leave() const;

    ObjectUse m_Use;
    float InitDis = 0;
};

// He turns a crank, until he jumps or it no longer takes his turning.
class RotateSwitchState : public FootState {
    COMPONENT(RotateSwitchState, FootState)
public:
    RotateSwitchState() : FootState(StateType::RotateSwitch) {}

    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

protected:
    virtual bool MayChangeTo(const Ref<IInteractive>& next) const { return CanTurn(next); }

private:
    bool CanTurn(const Ref<IInteractive>& crank) const;
    void ChangeTo(const Ref<IInteractive>& next);

    Ref<IInteractive> inter;
};

} // namespace game
