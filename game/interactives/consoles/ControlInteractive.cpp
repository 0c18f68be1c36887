/*
 * Answers an Activate request by sending Id to the targets of Send, then starts m_Lock, which
 * turns further requests away until InteractiveCd has passed.
 */
#include "game/interactives/consoles/ControlInteractive.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ControlInteractive) {
    FIELD(Send, "Send");
    FIELD(Id, "Id");
    FIELD(isInteractive, "isInteractive");
    FIELD(InteractiveCd, "InteractiveCd");
}

void ControlInteractive::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Activate || !IsReady()) return;
    Send.Send_ACTIVATE_MULTI(Id);
    m_Lock.Start(InteractiveCd);
}

} // namespace game
