#pragma once

#include "engine/type/CallList.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/PendingCall.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

class CharacterController;

// Drives a heavy carrier to its way points: it gathers speed, cruises and brakes, and the wind pushes it.
// The camera rides along while the player is aboard. "MSG_ACTIVATE" starts and stops it.
class MovePlatformSpeedMotor final : public Motorised<Component>, public IResetable, public IRestoreBase {
    COMPONENT(MovePlatformSpeedMotor, Component)
public:
    enum class MoveState { Null, Start, Cruise, Stop };

    float speed = 0;               // units a second, without the wind
    float keepingSpeed = 0;        // at which it cruises
    bool needKeepingSpeed = false; // it gathers speed again when it was slowed
    bool SpeedAreaInfluence = false;
    bool IsBroken = false;

    void DoAction(bool isActive);
    void StartMove();
    void StopMove(bool isDestruct);
    void StopMoveAndResume();
    void SwitchToBroken();
    void SwitchToIntact();
    bool IsMoving() const { return _isMoving; }
    bool IsAboard(const CharacterController& character) const; // also in a jump

    void SetWindAreaInfo(bool isIn, float curWindSpeed, int windDir);
    void ForceSetWindEffectFactor(float f) { windEffectFactor = f; }

    void ResetState() override;
    void RestoreToSavedStatus(int _lastStep) override;
    void CheckFields(ContentReader& reader) const;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnFrame() override;

private:
    void Drive(float dt) override;
    bool Accelerate(float dt);
    bool IsToBrake() const;
    void Cruise(float dt);
    void Travel(float dt);
    void StartLeg();

    Ref<CharacterController> Rider() const; // the player, while he is aboard
    bool HasLeftHimBehind() const;
    void TurnBack();
    void BeBack();
    void StartSoon();
    void Halt();
    void StandAt(int point);
    void CkpDestroy();
    void FollowRider();
    void GiveCameraBack();
    void PlayTravelSound(bool isPlay);
    int LastPoint() const { return int(movePoints.size()) - 1; }
    Carriage Vehicle() const { return {platformRoot, isLocalMove}; }

    Ref<SceneObject> platformRoot;
    std::vector<Vector3> movePoints;
    float waitTime = 3;     // s before a start, and at a way point
    float keepSpeedAcc = 1; // units a second, each second; also for braking
    float windEffectFactor = 0;
    bool isLoop = false, isAutoStart = false, isLocalMove = false;
    bool InitHide = false, EndHide = false; // it vanishes at a reset; at a stop
    bool NeedsRider = false; // it waits for the player, and comes back when he has stayed behind
    CallList OnReturn;       // made when it is back, or he got off before it left
    int DestroyCkp = 0;      // it goes when the mask comes down at this checkpoint
    int SaveDelta = 0;       // the saved step that means way point 0
    Util::SendEvent Send;    // hears "off" when it arrives

    MoveState _state = MoveState::Null;
    int curPointIndex = 0, toPointIndex = 0;
    bool _isMoving = false, _hasStarted = false, m_IsHeard = false;
    bool m_TakesCamera = false, m_HasCamera = false, m_IsReturning = false, m_AwaitsRider = false;
    bool m_HadRider = false; // since it was told to start
    float _stopDist = 0, m_WindVelocity = 0;
    PendingCall _startTp, m_NextLeg, m_TakeCamera;
};

} // namespace game
