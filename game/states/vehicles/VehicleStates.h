#pragma once

#include "game/states/State.h"

namespace game {

class CarController;
class MechaController;
class MechaDetection;

// The base of the walking machine's states. Its fields are empty on another character.
class MechaState : public State {
    COMPONENT(MechaState, State)
public:
    using State::State;

    void InitModule(CharacterController& character) override;

protected:
    Ref<CharacterController> m_Zephrin() const; // its rider

    Ref<MechaController> m_Mecha;
    Ref<MechaDetection> m_MechaDetection;
};

// The same for the car.
class CarState : public State {
    COMPONENT(CarState, State)
public:
    using State::State;

    void InitModule(CharacterController& character) override;

protected:
    Ref<CharacterController> m_Zephrin() const;

    Ref<CarController> m_Car;
};

} // namespace game
