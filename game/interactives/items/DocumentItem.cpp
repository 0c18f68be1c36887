/*
 * Activating the item sends its event and starts a routine, which waits out the pick-up and
 * whatever covers the screen before the document is acquired. m_IsOpening is true throughout that
 * wait, so another activation meanwhile does nothing.
 */
#include "game/interactives/items/DocumentItem.h"

#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/ui/documents/DocumentMgr.h"

namespace game {

constexpr float kPickUpTime = 0.5f; // s

COMPONENT_FIELDS(DocumentItem) {
    FIELD(DocumentID, "DocumentID");
    FIELD(send, "send");
    FIELD(objstate, "objstate");
}

void DocumentItem::StartInteract(InteractiveType type, Sender) {
    if (type != InteractiveType::Activate || std::exchange(m_IsOpening, true)) return;
    send.Send_Fsm();
    objstate = InteractiveObjState::Null;
    StartRoutine(Open());
}

// Reading pauses the game, which would freeze a flash or the mask over the text.
Routine DocumentItem::Open() {
    co_await Seconds(kPickUpTime);
    while (FlashbackMgr::Instance().IsFlashing() || Util::GlobalData().ShowingMask) co_await NextFrame();
    m_IsOpening = false;
    // The flag is cleared by now, so leaving for the menu skips the document without locking the
    // item.
    if (Util::GlobalData().QuitingToMenu) co_return;
    DocumentMgr::Instance().AcquireDoc(DocumentID);
    objstate = InteractiveObjState::Finished;
}

} // namespace game
