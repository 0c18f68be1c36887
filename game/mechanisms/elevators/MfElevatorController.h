#pragma once

#include "engine/message/Listeners.h"
#include "engine/sound/SoundEvent.h"
#include "engine/type/CallList.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/consoles/Console.h"
#include "game/mechanisms/elevators/RideEffects.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

// A console that moves a car of its own: while the robot holds it, up and down send the car one stop on.
// Without a car it only announces those steps.
class MultilayerInteractiveEventTrigger : public Motorised<Console>, public IRestoreBase {
    COMPONENT(MultilayerInteractiveEventTrigger, Console)
public:
    int curPointIndex = 0; // the stop that it reached last
    int toPointIndex = 0;
    Listeners<> StateChangeEvent; // after each step that it takes on, and each arrival

    using Console::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo& action) override {
        return action.Interact;
    }
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& action) override;
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    Ways SteeredBy() override; // where it can still go

    void MoveToPoint(int pointIndex); // announces nothing before the arrival
    bool IsMoving() const { return _isMoving; }

    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

    void CheckFields(ContentReader& reader) const;

protected:
    void OnDestroyed() override;

    void TakeHold() override;
    void LetGo() override;
    virtual void DoAction(int dir);
    virtual void ActiveIK(bool isActive);
    virtual void UpdateIKObjectPos();

    static int GetInputDir(const CharacterActionInfo& action) { return action.up ? 1 : action.down ? -1 : 0; }
    Transform& SpotFor(const CharacterController& character);
    void Finish();
    void Announce(int machineValue);
    void StartRide();
    void PlaceAt(int stop);
    void PlaceLever(int stop);
    int LastStop() const { return int(movePoints.size()) - 1; }
    Carriage Car() const { return {elevatorRoot, isLocalMove}; }

    Ref<SceneObject> elevatorRoot, ikObject;
    std::vector<Vector3> movePoints;
    Util::SendEvent send;
    Util::SendFSmEvent fsmEvent;
    CallList MoveStr;
    SoundEvent MoveStartSound;
    bool _isMoving = false;

private:
    void Drive(float dt) final;
    void Arrive();
    void KeepOnSpot();
    void PlayRideSound(bool isRiding);

    float movementSpeed = 0; // units a second
    bool isLocalMove = false;
    std::vector<Vector3> ikPos;                       // of the lever, for each stop
    std::vector<Ref<Transform>> interactivePositions; // on the first he faces right, on the second left
    CallList MoveEnd;
    SoundEvent MoveEndSound;
    Ref<Transform> CamPos;
    float CamOffsetY = 0;
    int SaveDelta = 0;          // the saved step of stop 0
    bool SoundOverride = false; // these three in place of an elevator's own
    SoundEvent StartSound, MovingSound, StopSound;

    InteractiveObjState _state = InteractiveObjState::Null;
    Ref<Transform> curIntPos;
    Cooldown m_LockOut;
    RideCamera m_Camera;
    bool m_IsHeard = false;
};

// The name under which rooms have it.
class MfElevatorController : public MultilayerInteractiveEventTrigger {
    COMPONENT(MfElevatorController, MultilayerInteractiveEventTrigger)
};

} // namespace game
