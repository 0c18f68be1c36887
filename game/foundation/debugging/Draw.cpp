#include "game/foundation/debugging/Draw.h"

namespace game::Util {

Draw& Draw::Ins() {
    static Draw draw; // without state, so one does for all runs
    return draw;
}

} // namespace game::Util
