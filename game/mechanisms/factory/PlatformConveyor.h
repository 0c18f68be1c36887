#pragma once

#include "engine/object/Transform.h"
#include "engine/run/Tween.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

class PlatformConveyor;

// A segment of a conveyor: it travels from point to point of the loop, and stands at each.
class PlatformConveyorComp final : public Component {
    COMPONENT(PlatformConveyorComp, Component)
public:
    static constexpr int FrameOrder = Carriage::kMotorOrder;

    struct Point { // local
        Vector3 place;
        Quaternion rotation;
    };

    Ref<PlatformConveyor> controller;

    void StartMove(int curIndex, float moveTime, float waitTime); // along the controller's points
    void ResetState(const Point& start);
    void Backward();
    void SetMoveData(); // aims at the next point
    void MoveImp();
    void MoveTo(Vector3 from, Vector3 to, Quaternion toRotation, float t, float waitTime);
    static int moveIndex(int cur, int low, int up, bool isBackward);

protected:
    void OnStep() override;

private:
    void Arrive();
    void Stand();
    void BeginNextLeg();
    void Aim(Vector3 from, const Point& to);
    int NextIndex(bool isBackward) const;

    Point _target;
    float _moveSpeed = 0;                                // units a second
    float _moveTime = 0, _waitTime = 0, _rotateTime = 0; // s
    float _waitingTime = 0;
    int _curIndex = 0; // the point that it left last
    bool _isMove = false, _isWaiting = false, m_HasTurnedInStand = false;
    Tween _rotateTweener;
};

// Segments that go round a loop in step. Its points are the places where they began.
class PlatformConveyor final : public Component, public IResetable {
    COMPONENT(PlatformConveyor, Component)
public:
    bool isBackward = false;
    float targetLocalTimeScale = 1; // takes effect at a reset or a resume
    float localTimeScale = 1;

    const std::vector<PlatformConveyorComp::Point>& Points() const { return m_Points; }

    void StartMove();
    void PlatformMove();
    void MsgHandle(bool isActive); // off stops the messages, not the segments
    void GlobalMsgHandle(std::string id, bool isActive);
    void ResetState() override; // the segments stand until it is started again
    void Pause(float inTime);   // each ends the ramp that is under way
    void Resume(float resumeTime);
    void Backward();

    // For trying it out
    void TestStart() { StartMove(); }
    void TestStop() { MsgHandle(false); }
    void ResetTest() { ResetState(); }
    void PauseTest() { Pause(6); }
    void ResumeTest() { Resume(4); }

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnStep() override;

private:
    void MeasureLoop();
    void Ramp(Routine ramp);
    Routine RampDown(float rate);
    Routine RampUp(float rate);
    float RateFor(float seconds) const;
    float SpeedPercent() const;

    std::vector<Ref<PlatformConveyorComp>> comps; // in the loop's order
    float moveTime = 0, waitTime = 0;             // s
    std::string conveyorId = "PlatformConveyor";
    Util::SendEvent sender; // hears on when the segments set off, and off when they arrive
    bool autoStart = true;

    std::vector<PlatformConveyorComp::Point> m_Points;
    float _takeTime = 0; // s of this cycle
    bool _moveDone = false, _isAcitve = false, _sendStopMsg = false;
    RoutineHandle m_Ramp;
};

class PlatformConveyorRestoreController final : public Component, public IRestoreBase {
    COMPONENT(PlatformConveyorRestoreController, Component)
public:
    void RestoreToSavedStatus(int lastStep) override;

private:
    Ref<PlatformConveyor> platformConveyor;
    int startMoveStep = 0;
};

} // namespace game
