/*
 * Jumps to nine tenths of the timeline and plays on from there: one of 10 s starts at 9 s.
 */
#include "game/levels/checkpoints/TimelineSaveRestore.h"

#include "engine/animation/Timeline.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(TimelineSaveRestore) {
    FIELD(playable, "playable");
    FIELD(send, "send");
}

void TimelineSaveRestore::RestoreToSavedStatus(int) {
    playable->SetTime(playable->Duration() - playable->Duration() / 10);
    playable->Play();
    send.Send_ACTIVATE(true);
}

} // namespace game
