/*
 * Ties the life of a singleton to the run.
 */
#include "game/foundation/Singleton.h"

namespace game {

void KeepForRun(Referable* made, Referable*& slot) {
    slot = made;
    AtRunEnd([made, &slot] {
        // After SelfDispose the slot may already hold a newer object, which must stay.
        if (slot == made) slot = nullptr;
        delete made;
    });
}

} // namespace game
