#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace game {

class MfElevatorController;

// Calls a console's car to one stop, and keeps a script machine told whether that can be done: 1 or 0.
class MfElevatorAssistController final : public InteractiveComponent {
    COMPONENT(MfElevatorAssistController, InteractiveComponent)
public:
    bool IsAvailable() const; // the car rests at another stop

    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return IsAvailable(); }
    void StartInteract(InteractiveType request, Sender sender) override;
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    bool PlayDefaultAnima() override { return true; }

protected:
    void OnStart() override;
    void OnDestroyed() override;

private:
    void SendAvailability() { sendFsmEvent.Send_FsmSetValue(IsAvailable() ? 1 : 0); }

    Ref<MfElevatorController> mainMfElevatorController;
    int toPointIndex = 0;
    Util::SendFSmEvent sendFsmEvent;
    InteractiveObjState _state = InteractiveObjState::Null;
};

} // namespace game
