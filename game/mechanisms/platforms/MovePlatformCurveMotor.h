#pragma once

#include "engine/base/Curve.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace engine {
class BoxCollider;
}

namespace game {

class WeightObjEventTrigger;

// One crossing of two bars.
class ZephSpringNode final : public Component {
    COMPONENT(ZephSpringNode, Component)
public:
    void SetRotation(float angle);
    void Test() { SetRotation(5); }

private:
    Ref<Transform> springTransform1, springTransform2;
};

// The folding support of a lift, and the collider that keeps everybody out from under it.
class ZephSpring final : public Component {
    COMPONENT(ZephSpring, Component)
public:
    void SetSpringHeight(float h);
    float GetHeight() const { return _height; }
    void Test() { SetSpringHeight(1); }

private:
    std::vector<Ref<ZephSpringNode>> nodes; // the lowest first
    float nodeWidth = 1;                    // of one bar
    Ref<BoxCollider> blockCollider;
    float _height = 0;
};

// Runs a lift through one timed cycle along a curve, which "MSG_ACTIVATE" starts. Off calls it off only
// during the start delay.
class MovePlatformCurveMotor final : public Component, public IResetable {
    COMPONENT(MovePlatformCurveMotor, Component)
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder;

    bool IsMoving = false;    // also during the start delay
    bool StartMoving = false; // a cycle was started, and not played back to its start

    void EventHandler(bool isActive);
    void StartMotor();
    void StopMotor();
    void Pause(); // unless it is told to continue it goes back: the sooner, the later in the cycle it is
    void Continue();
    void GoBack();
    float GetProgressPercent() const { return _p; }
    void ResetState() override;

    void CheckFields(ContentReader& reader) const;

protected:
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override;
    void OnDestroyed() override { Silence(); }

private:
    void UpdateFunc(float dt);
    void RunForward(float dt);
    void RunBackward(float dt);
    void EndCycle(float progress);
    Routine AskPlateAgain();
    void UpdatePosition();
    void FitSpring() const;
    bool PlayUpSound(bool isPlay); // true when that was a change
    void PlayDownSound(bool isPlay);
    void Silence();

    Curve moveCurve;
    Ref<SceneObject> elevatorRoot;
    std::vector<Vector3> movePoints; // local
    int curPointIndex = 0, toPointIndex = 1;
    float moveDuration = 10, delayTime = 3; // s
    Ref<ZephSpring> spring;
    Ref<WeightObjEventTrigger> weightTrigger;
    Util::SendEvent IsMoveEvent, OnTopEvent;

    float _takeTime = 0, _pauseTime = 3, _pausedTime = 0; // s; the first counts the start delay too
    float _p = 0;
    bool _isGoBack = false, _isPause = false;
    bool _isPlayingUpSound = false, _isPlayingDownSound = false;
};

} // namespace game
