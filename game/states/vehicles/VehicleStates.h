#pragma once

#include "game/states/FootState.h"

namespace game {

class CarController;
class MechaController;
class MechaDetection;
namespace Util {
enum class AiAudioType;
}

// The base of the walking machine's states. Its fields are empty on another character.
class MechaState : public FootState {
    COMPONENT(MechaState, FootState)
public:
    using FootState::FootState;

    void InitModule(CharacterController& character) override;

protected:
    static constexpr Locked kStandStill = Locked::Move | Locked::Rotate | Locked::Jump;
    static constexpr float kLandingTime = 1.3f; // s
    static constexpr float kAxisToWalk = 0.1f;

    Ref<CharacterController> m_Zephrin() const; // its rider
    void FaceAxis() const;
    void ShowOnGround(AnimaStateId animation) const; // else that it is in the air
    void Sound(Util::AiAudioType sound) const;
    void RaiseDust() const;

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
