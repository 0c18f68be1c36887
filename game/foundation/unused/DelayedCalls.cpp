/*
 * Both forward to Timer::Adds with its defaults, one call in scaled time, and hand over a copy of
 * the callback.
 */
#include "game/foundation/unused/DelayedCalls.h"

namespace game::Util {

Timer::ProcHandle UtilSys::toInvoke(const Callback<void()>& action, float timer) {
    return Timer::Adds(timer, action);
}

Timer::ProcHandle UtilSys::toDelay(const Ref<Referable>&, float time, const Callback<void()>& func) {
    return Timer::Adds(time, func);
}

} // namespace game::Util
