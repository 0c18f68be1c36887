/*
 * Lets the player pick up a document: activation sends the events at once, and after a short delay
 * the document is handed to DocumentMgr.
 */
#include "game/levels/documents/DocumentItem.h"

#include "engine/type/Fields.h"
#include "game/foundation/time/Timer.h"
#include "game/levels/documents/DocumentMgr.h"

namespace game {

constexpr float kPickUpTime = 0.5f; // s

COMPONENT_FIELDS(DocumentItem) {
    FIELD(DocumentID, "DocumentID");
    FIELD(send, "send");
}

void DocumentItem::StartInteract(InteractiveType type, Sender) {
    // The type is tested first, so other interactions do not set the flag. A second activation
    // during the delay is ignored.
    if (type != InteractiveType::Activate || std::exchange(m_IsOpening, true)) return;
    send.Send_Fsm();
    objstate = InteractiveObjState::Null;
    const auto open = [this] {
        m_IsOpening = false;
        DocumentMgr::Instance().AcquireDoc(DocumentID);
        objstate = InteractiveObjState::Finished;
    };
    Timer::Adds(kPickUpTime, {*this, open}, true);
}

} // namespace game
