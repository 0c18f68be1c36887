#pragma once

#include "engine/type/CallList.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/frame/audio/AudioNames.h"
#include "game/mechanisms/elevators/RideEffects.h"

namespace engine {
class Animator;
}

// What makes an elevator seen and heard. None of them commands the car.
namespace game {

class Elevator;

// Hears of all that its elevator does, while it is switched on.
class ElevatorAttachment : public Component {
    COMPONENT(ElevatorAttachment, Component)
public:
    virtual void OnStartMoveAction() {}
    virtual void OnArrivedAction(int) {}
    virtual void OnStopMoveAction() {}
    virtual void OnActivate(bool) {}
    virtual void OnSwitchAction(int) {}
    virtual void OnResetState() {}
    virtual void OnRestoreToSavedStatus(int) {}

protected:
    void OnEnabled() override { Listen(true); }
    void OnDisabled() override { Listen(false); }

    Ref<Elevator> elevator;

private:
    void Listen(bool on);
};

class ElevatorDisplayer : public ElevatorAttachment {
    COMPONENT(ElevatorDisplayer, ElevatorAttachment)
protected:
    void OnStart() override { Init(); }
    virtual void Init() {}

    bool isActivate = false; // somebody holds the lever
};

// A lamp for each stop: that of the last one shines, that of the destination blinks.
class NewElevatorDisplayer final : public ElevatorDisplayer {
    COMPONENT(NewElevatorDisplayer, ElevatorDisplayer)
public:
    enum class AniState { Idle, Blink, Cur };

    void OnStartMoveAction() override;
    void OnArrivedAction(int) override { OnStartMoveAction(); }
    void OnStopMoveAction() override;
    void OnActivate(bool obj) override;
    void OnSwitchAction(int) override;
    void OnResetState() override { ShowNothing(); }

protected:
    void Init() override;

private:
    void ShowNothing();
    void ShowFloor();
    void ShowRideTo(int stop);

    std::vector<Ref<Animator>> Num, NumNode; // the lamps, and the links between them
    PendingCall tp;                          // they go out
};

class ElevatorDoor final : public ElevatorAttachment {
    COMPONENT(ElevatorDoor, ElevatorAttachment)
public:
    enum class DoorState { Null, L, R, All }; // those that open

    void OnStartMoveAction() override { Open(DoorState::Null); }
    void OnStopMoveAction() override;
    void OnResetState() override { OnStopMoveAction(); }
    void OnRestoreToSavedStatus(int) override { OnStopMoveAction(); }

private:
    void Open(DoorState which) const;

    Ref<Animator> LDoor, RDoor;
    std::vector<DoorState> doors; // for each stop
};

class ElevatorCamera final : public ElevatorAttachment {
    COMPONENT(ElevatorCamera, ElevatorAttachment)
public:
    void OnStartMoveAction() override { m_Camera.FixOn(CamPos, CamOffsetY); }
    void OnStopMoveAction() override { m_Camera.GiveBackSoon(*this); }

protected:
    void OnDestroyed() override { m_Camera.GiveBack(); }

private:
    Ref<Transform> CamPos;
    float CamOffsetY = 0;
    RideCamera m_Camera;
};

class ElevatorSound final : public ElevatorAttachment {
    COMPONENT(ElevatorSound, ElevatorAttachment)
public:
    void OnStartMoveAction() override;
    void OnStopMoveAction() override;
    void OnSwitchAction(int step) override;

private:
    int MovingSoundIndex = 1;
    bool SoundOverride = false; // these three in place of an elevator's own
    Util::ObjectAudioType StartSound{}, MovingSound{}, StopSound{};
};

// Passes each happening on to script machines, and then to what the room has wired.
class ElevatorEvent final : public ElevatorAttachment {
    COMPONENT(ElevatorEvent, ElevatorAttachment)
public:
    void OnStartMoveAction() override;
    void OnArrivedAction(int stop) override;
    void OnStopMoveAction() override;
    void OnActivate(bool obj) override;
    void OnResetState() override;
    void OnRestoreToSavedStatus(int step) override;

private:
    Util::SendFSmEvent InteractionStr, InteractionEnd, StartMove, Arrived, StopMove, ResetState,
        RestoreToSavedStatus;
    CallList uInteractionStr, uInteractionEnd, uStartMove, uArrived, uStopMove, uResetState,
        uRestoreToSavedStatus;
};

} // namespace game
