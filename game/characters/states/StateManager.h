#pragma once

#include <map>
#include <vector>

#include "game/characters/states/State.h"

namespace game {

// A character's state machine. It has no table of transitions: any state may ask for any other.
class StateManager : public ModelClueInfo {
    COMPONENT(StateManager, ModelClueInfo)
public:
    Ref<Transform> StateRoot; // the states lie on it or on active objects below it; unset: the own object
    Ref<State> CurState;
    Ref<State> UpState;   // the one before
    bool isDebug = false; // the log tells of each switch, and who asked for it

    void InitModule(CharacterController& character) override;
    void GetModule() override; // starts Idle
    void Updata(float dt) override;

    // Nothing under Locked::State, for the present type, or when the present state does not give way. A type
    // that the character lacks is refused with a warning.
    void SwitchState(StateType type);
    StateType CurType() const { return CurState->stateType; }
    bool IsIn(StateType type) const { return CurState && CurState->stateType == type; }
    bool Has(StateType type) const { return bool(Find(type)); }

    // Empty when there is none of this type, or it is of another class.
    template <class T>
    Ref<T> FinState(StateType type) const {
        return Find(type).template As<T>();
    }
    template <class T>
    Ref<T> FinOrAddState(StateType type) {
        if (!Has(type)) Create(type, T::StaticType());
        return FinState<T>(type);
    }

private:
    Ref<State> Find(StateType type) const;
    void File(State& state);
    void TellOfSwitch(StateType next) const;
    void Create(StateType type, const TypeInfo& kind);

    std::map<StateType, Ref<State>> StateAll;
    std::vector<Ref<State>> StateSlots;
};

} // namespace game
