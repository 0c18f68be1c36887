/*
 * Connects objects through "MSG_ACTIVATE": a component with isActivateEvent set subscribes its
 * OnEventActivate at creation, and a trigger sends the message with its target id, flipping the
 * state at each request.
 */
#include "game/interactives/core/InteractiveComponent.h"

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(InteractiveComponent) { FIELD(isActivateEvent, "isActivateEvent"); }

void InteractiveComponent::OnCreated() {
    // The flag is read only here, so a later change neither adds nor removes the subscription.
    if (isActivateEvent)
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&InteractiveComponent::OnEventActivate>(*this));
}

COMPONENT_FIELDS(InteractiveEventTrigger) { FIELD(targetId, "targetId"); }

void InteractiveEventTrigger::StartInteract(InteractiveType, Sender) {
    Log::Note("Interactive Trigger 执行");
    triggerState = !triggerState;
    Messages::Send("MSG_ACTIVATE", targetId, triggerState);
    _state = InteractiveObjState::Finished;
}

} // namespace game
