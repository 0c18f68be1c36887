#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/mechanisms/elevators/MfElevatorMotor.h"

namespace game {

// The front of an elevator: turns what levers, call buttons and checkpoints want into commands for its motor,
// and tells its attachments.
class Elevator final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(Elevator, Component)
public:
    struct CkpFloor {
        RECORD(CkpFloor)
        int CkpId = 0, Floor = 0;
    };

    Ref<MfElevatorMotor> move;
    int toPointIndex = 0; // the motor's, after the last request
    bool isActivate = false;

    Listeners<bool> interactionActivate; // somebody takes its lever, or lets go
    Listeners<int> Switch, restoreToSavedStatus;
    Listeners<> callSwitch, resetState;

    void OnSwitch(int step); // so many stops on from its destination
    void CallSwitch(int floor);
    void BlockingMovement(int i);
    bool IsDrag(float dir) const; // there is a stop that way
    void OnActivate(bool obj);

    void ResetState() override;
    void RestoreToSavedStatus(int _lastStep) override;

    void CheckFields(ContentReader& reader) const;

protected:
    void OnCreated() override;

private:
    Callback<bool(float)> OnIsDrag();
    void StartCkpControl();

    int InitPointIndex = 0, RestorePointIndex = 0;
    bool CkpCtrl = false; // it begins at the floor of the checkpoint at which its room is entered
    std::vector<CkpFloor> CkpCtrlFloors;
    bool m_inited = false;
};

} // namespace game
