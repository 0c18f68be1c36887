/*
 * Gives each size from two to six a specialisation with public members, filled in order from a
 * braced list. The general template is only declared, so one value or more than six do not
 * compile; the empty one just carries New.
 */
#pragma once

#include <utility>

#include "game/foundation/Names.h"

namespace game::Util {

// Two to six values without names of their own. TBag<>::New(3, 0.5f) finds out their types.
template <class... T>
struct TBag;

// Values that are left out reset their members: Set(3) on a bag of int and float gives 3 and 0.
// Braces refuse narrowing, so a double variable for an int member does not compile.
#define TBAG_SET                              \
    template <class... V>                     \
    void Set(V&&... values) {                 \
        *this = {std::forward<V>(values)...}; \
    }
template <class T1, class T2>
struct TBag<T1, T2> {
    T1 t1{};
    T2 t2{};
    TBAG_SET
};
template <class T1, class T2, class T3>
struct TBag<T1, T2, T3> {
    T1 t1{};
    T2 t2{};
    T3 t3{};
    TBAG_SET
};
template <class T1, class T2, class T3, class T4>
struct TBag<T1, T2, T3, T4> {
    T1 t1{};
    T2 t2{};
    T3 t3{};
    T4 t4{};
    TBAG_SET
};
template <class T1, class T2, class T3, class T4, class T5>
struct TBag<T1, T2, T3, T4, T5> {
    T1 t1{};
    T2 t2{};
    T3 t3{};
    T4 t4{};
    T5 t5{};
    TBAG_SET
};
template <class T1, class T2, class T3, class T4, class T5, class T6>
struct TBag<T1, T2, T3, T4, T5, T6> {
    T1 t1{};
    T2 t2{};
    T3 t3{};
    T4 t4{};
    T5 t5{};
    T6 t6{};
    TBAG_SET
};
#undef TBAG_SET

template <>
struct TBag<> {
    template <class... T>
    static TBag<std::decay_t<T>...> New(T&&... values) {
        // The decayed types make the bag hold values of its own, not references; a string literal
        // is kept as a pointer.
        return {std::forward<T>(values)...};
    }
};

} // namespace game::Util
