#include "game/foundation/UtilSys.h"

namespace game::Util {

void UtilSys::toInvoke(const Callback<void()>& action) {
    try {
        action();
    } catch (...) {
        debug::logCaught(action.Owner());
    }
}

} // namespace game::Util
