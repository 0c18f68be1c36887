#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/time/PendingCall.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

// Moves a platform from way point to way point, with a rest at each. "MSG_ACTIVATE" starts and stops it.
class MovePlatformMotor : public Motorised<Component>, public IResetable {
    COMPONENT(MovePlatformMotor, Component)
public:
    virtual void DoAction(bool isActive);
    void StartMove(); // goes on with the leg that it was on
    void StopMove();
    void ResetState() override;
    bool IsMoving() const { return _isMoving; }

    void CheckFields(ContentReader& reader) const;

protected:
    void OnCreated() override { curMovePoints = movePoints; }
    void OnStart() override;
    void OnDestroyed() override { PlayTravelSound(false); }

    virtual void StartLeg();
    void SetOffForNextPoint();

    std::vector<Vector3> movePoints, curMovePoints;
    int curPointIndex = 0, toPointIndex = 1; // the ends of the leg

private:
    void Drive(float dt) override;
    void NextRound();
    void StartSoon();
    void SetOff();
    void Halt();
    void SetLayer(bool isMoving);
    void PlayTravelSound(bool isPlay);
    Carriage Platform() const { return {platformRoot, isLocalMove}; }

    Ref<SceneObject> platformRoot;
    std::string staticStateLayerName = "Walks", movingStateLayerName = "SceneObject";
    float moveSpeed = 3;                   // units a second
    float waitTime = 3, startWaitTime = 0; // s
    bool isLoop = false, isAutoStart = false, isLocalMove = false, isResetToPoint = false;
    Vector3 resetPos;

    bool _isMoving = false, _hasStarted = false, m_IsHeard = false;
    PendingCall _startTp, _waitTp;
};

// Has two ways. "MSG_ACTIVATE" switches between them, from the next round on; it starts by itself only.
class MovePlatformDoubleDirMotor final : public MovePlatformMotor {
    COMPONENT(MovePlatformDoubleDirMotor, MovePlatformMotor)
public:
    void DoAction(bool) override { ChangeDir(); }
    void ChangeDir();
    void ResetState() override;

    void CheckFields(ContentReader& reader) const;

protected:
    void OnCreated() override { TakeFirstWay(); }
    void StartLeg() override;

private:
    void TakeFirstWay();
    const std::vector<Vector3>& NextDir() const { return curDir == 0 ? movePoints : movePoints1; }

    int StartDir = 0, curDir = 0;
    std::vector<Vector3> movePoints1;
};

} // namespace game
