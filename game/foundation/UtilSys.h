#pragma once

#include "engine/object/Callback.h"
#include "game/foundation/debugging/debug.h"

// Small helpers that all of the game uses. Members of this namespace stand in several headers.
namespace game::Util::UtilSys {

// Set and alive for what a Ref keeps, not empty for texts and lists, not null for pointers.
template <class T>
bool isTrue(const T& obj) {
    if constexpr (requires { obj.empty(); })
        return !obj.empty();
    else
        return bool(obj);
}
template <class T>
bool isNull(const T& obj) {
    return !isTrue(obj);
}
inline bool isNulls(std::string_view obj) { return obj.empty(); }
template <class T, class U>
Ref<T> asT(const Ref<U>& obj) { // empty when it is none
    return obj.template As<T>();
}
template <class T, class U>
T* asT(U* obj) {
    return dynamic_cast<T*>(obj);
}
template <class T, class U>
std::shared_ptr<T> asT(const std::shared_ptr<U>& obj) {
    return std::dynamic_pointer_cast<T>(obj);
}
template <class T, class U>
bool isT(const U& obj) {
    return bool(asT<T>(obj));
}

// Calls what may fail without harm to the caller: missing callbacks are skipped, errors go to the log.
void toInvoke(const Callback<void()>& action);
template <class T>
void toInvoke(const Callback<void(T)>& action, std::type_identity_t<T> t) {
    action.Try({}, std::forward<T>(t));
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
