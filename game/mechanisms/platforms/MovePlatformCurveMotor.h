#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// The folding support of a lift.
class ZephSpring final : public Component {
    COMPONENT(ZephSpring, Component)
public:
    float GetHeight() const { return _height; }

private:
    float _height = 0;
};

// Runs a lift through one timed cycle along a curve.
class MovePlatformCurveMotor final : public Component {
    COMPONENT(MovePlatformCurveMotor, Component)
public:
    bool StartMoving = false; // a cycle was started, and not played back to its start

    void Pause();
    void Continue();
};

} // namespace game
