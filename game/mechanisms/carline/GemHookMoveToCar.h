#pragma once

#include "engine/object/Transform.h"
#include "engine/run/Routine.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace game {

// A carriage overhead that goes to the car, lowers its hook there, and raises it again. It does so once.
class GemHookMoveToCar final : public Component, public IRestoreBase {
    COMPONENT(GemHookMoveToCar, Component)
public:
    void StartMove(); // or goes on after a pause
    void Pause();     // only its way to the car
    void ResetPos();
    void RestoreToSavedStatus(int) override { GetTransform().SetLocalPosition(restorePos); }

protected:
    void OnStart() override;

private:
    Routine MoveImp();
    Routine Follow();
    Routine Winch(float from, float to);
    void Lower(float part) const; // 0 is up, 1 down

    float selfXOffset = -2, xMoveSpeed = 5; // from the car; units a second
    float hookYOffset = -2;                 // how far the hook goes
    float yMoveDuration = 2, yWaitTime = 1; // s
    Ref<Transform> hook, chain;
    float chainSpriteHegiht = 2.8f;
    Util::SendFSmEvent sendFSMEvnent; // it is above the car
    Vector3 restorePos{-26.42f, 6.49f, 0};

    Vector3 _originalPos, _hookOriLocalPos;
    float _targetYScale = 1;
    bool _isMoving = false, _isPause = false;
    RoutineHandle m_Run;
};

} // namespace game
