#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"
#include "game/frame/audio/AudioNames.h"

namespace game {

// A state of an enemy that is heard.
class EnemyState : public State {
    COMPONENT(EnemyState, State)
protected:
    explicit EnemyState(StateType type) : State(type) {}

    void PlayMeanwhile(Util::AiAudioType sound); // until this visit ends
};

// While a stinger is out. The skill does all that is seen.
class AttackingState final : public State {
    COMPONENT(AttackingState, State)
public:
    AttackingState() : State(StateType::Attacking) {}
};

} // namespace game
