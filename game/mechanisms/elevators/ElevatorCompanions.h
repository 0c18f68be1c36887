#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

class Elevator;

// The button that calls an elevator to one floor. Its lamp is lit while that would do something.
class CallElevatorIndicatorInteract final : public InteractiveItem {
    COMPONENT(CallElevatorIndicatorInteract, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    bool PlayDefaultAnima() override { return IsCarElsewhere(); }

protected:
    void OnEnabled() override;
    void OnStart() override { OnSwitchLigh(); } // the car may have been placed since
    void OnDisabled() override { Listen(false); }

private:
    void Listen(bool on);
    bool IsCarElsewhere() const;
    void OnSwitchLigh();
    void OnSwitchAction(int) { OnSwitchLigh(); }

    Ref<Elevator> elevator;
    int tierId = 0;
    Ref<Transform> Ligh;
};

// Whatever enters its trigger during a ride sends the car back to the stop that it left.
class BlockingElevatorMovement final : public Component {
    COMPONENT(BlockingElevatorMovement, Component)
protected:
    void OnTriggerEnter(Collider&) override;

private:
    Ref<Elevator> elevator;
    bool hasIgnoreFloor = false;
    int ignoreCurIndex = 0;
};

// Tells a script machine on its object when the lever is let go.
class ElevatorEventDispatcher final : public Component {
    COMPONENT(ElevatorEventDispatcher, Component)
protected:
    void OnStart() override;

private:
    void OnActivate(bool active);

    std::string FsmName = "FSM", StopEventStr = "ElevatorStop";
};

} // namespace game
