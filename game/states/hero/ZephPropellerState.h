#pragma once

#include "game/characters/states/State.h"
#include "game/characters/states/StateType.h"

namespace game {

class Water2DInteractive;

// He sinks into a pool and swims in it; a charged sprint may take him out again.
class ZephPropellerState final : public State {
    COMPONENT(ZephPropellerState, State)
public:
    enum class PropellerState { StrInWater, Idle, Move, SprintStr, SprintIn, SprintEnd };

    ZephPropellerState() : State(StateType::Propeller) {}

    PropellerState pstate = PropellerState::StrInWater;

    void InitModule(CharacterController& character) override;
    void StartState() override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void SinkIn(float dt);
    void Board();
    void Float();
    void Swim(float dt);
    void LookAhead(Vector2 stick, float dt);
    void StopLooking() const;
    void Charge(float dt);
    void Sprint(float dt);
    void EndSprint();
    void Tilt(Vector2 up, float step) const;
    float DepthOf(const Transform& swimmer) const;

    float InWaterDepth = 3; // to which he sinks at first
    Vector2 _submarineSpeed{1, 1};
    float SprintTime = 2; // s of charging
    float m_SprintSpeed = 8;

    Ref<Water2DInteractive> Water;
    Ref<Transform> _submarine; // carries him, and turns about his middle
    Vector2 InWaterSpeed, SprintDir;
    Vector3 seePos;
    float curSprintTime = 0, _curSprintSpeed = 8;
};

} // namespace game
