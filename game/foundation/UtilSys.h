#pragma once

#include "engine/message/Callback.h"
#include "game/foundation/debug.h"

// Small helpers that all of the game uses. Members of this namespace stand in several headers.
namespace game::Util::UtilSys {

// Calls what may fail without harm to the caller: missing callbacks are skipped, errors go to the log.
void toInvoke(const Callback<void()>& action);
template <class T>
void toInvoke(const Callback<void(T)>& action, std::type_identity_t<T> t) {
    try {
        action(std::forward<T>(t));
    } catch (...) {
        debug::logCaught(action.Owner());
    }
}

// In these two forms errors reach the caller.
template <std::same_as<bool> R>
bool toInvoke(const Callback<R()>& test) { // false when it is missing
    return test();
}
template <class T1, class T2>
void toInvoke(const Callback<void(T1, T2)>& action, std::type_identity_t<T1> t1,
              std::type_identity_t<T2> t2) {
    action(std::forward<T1>(t1), std::forward<T2>(t2));
}

} // namespace game::Util::UtilSys
