#pragma once

#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

// Makes a character slide on slopes that it could stand on.
class AutoSliderMotor final : public Component {
    COMPONENT(AutoSliderMotor, Component)
public:
    bool enableMotor = false;

protected:
    void OnFrame() override;

private:
    Ref<CharacterMotor2D> m_Motor;
    float m_MaxSlopeAngle = 10;
};

} // namespace game
