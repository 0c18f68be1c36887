#include "game/interactives/consoles/ControlInteractive.h"

#include <utility>

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ControlInteractive) {
    FIELD(Send, "Send");
    FIELD(Id, "Id");
    FIELD(isInteractive, "isInteractive");
    FIELD(InteractiveCd, "InteractiveCd");
}

void ControlInteractive::StartInteract(InteractiveType request, Sender) {
    m_IsNextDue = false;
    if (request == InteractiveType::Activate && IsReady()) Press();
}

// His use goes on for a while after a press, and who taps again in it means the next one.
void ControlInteractive::SetUserActionInfo(const CharacterActionInfo& action) {
    const bool wasHeld = std::exchange(m_IsHeld, action.Interact);
    m_IsNextDue = m_IsNextDue || (action.Interact && !wasHeld);
    if (m_IsNextDue && IsReady()) Press();
}

void ControlInteractive::Press() {
    m_IsHeld = true;
    m_IsNextDue = false;
    Send.Send_ACTIVATE_MULTI(Id);
    m_Lock.Start(InteractiveCd);
}

} // namespace game
