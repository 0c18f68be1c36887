#pragma once

#include <vector>

#include "game/ai/navigation/AbstractNavAction.h"

// Flights and jumps. They move the transform themselves, while the character's state keeps its motor still.
namespace game {

namespace Util {
class BezierCurve;
}

// In a straight line at one speed, after a delay. Wind carries it off.
class FlyNavAction : public AbstractNavAction {
public:
    FlyNavAction(Vector3 target, float speed, float distSqr, float startDelay, ZephAIBrain& brain,
                 Done callback);

    void Execute(float dt) final;

protected:
    virtual void Advance(float dt);
    virtual void Arrive();

    Vector3 _target;
    float _navSpeed, _distSqr;

private:
    float _delayTime, _takeTime = 0;
};

// The ball enemy's, who has no motor and minds no wind.
class SimpleFlyNavAction final : public FlyNavAction {
public:
    SimpleFlyNavAction(Vector3 target, float speed, float distSqr, float startDelay, bool autoRotate,
                       ZephAIBrain& brain, Done callback);

private:
    void Advance(float dt) override;
    void Arrive() override { Report(true); }

    bool _autoRotate; // it faces its way
};

// Along a curve in a given time; it ends at the last point that a step has met.
class FlyCurveNavAction final : public AbstractNavAction {
public:
    FlyCurveNavAction(float duration, Util::BezierCurve& curve, ZephAIBrain& brain, Done callback);

    void Execute(float dt) override;

private:
    float _duration, _startTime = 0;
    Ref<Util::BezierCurve> _curve;
    Vector3 _lastPos;
};

// The same along four points. The brain reports the jump, after the landing.
class DizeJumpNavAction final : public AbstractNavAction {
public:
    DizeJumpNavAction(float duration, std::vector<Vector3> points, CharacterBrain& brain, Done callback);

    float delayTime = 0;

    void Execute(float dt) override;
    bool IsInJump() const override { return true; }

private:
    float _duration, _startTime = 0, _takenTime = 0;
    std::vector<Vector3> _pathPoints;
    Vector3 _lastPos;
};

} // namespace game
