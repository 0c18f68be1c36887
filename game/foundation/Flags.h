#pragma once

#include "game/foundation/Names.h"

namespace game {

// An enumeration whose members are bits, so that one value is a set: Locked::Move | Locked::Jump.
template <class E>
inline constexpr bool kIsFlagSet = false;
template <class E>
concept FlagSet = kIsFlagSet<E>;

template <FlagSet E>
constexpr E operator|(E a, E b) {
    return E(int(a) | int(b));
}
template <FlagSet E>
constexpr bool HasFlags(E set, E all) {
    return (int(set) & int(all)) == int(all);
}
template <FlagSet E>
constexpr void SetFlags(E& set, E flags, bool on) {
    set = on ? set | flags : E(int(set) & ~int(flags));
}

} // namespace game
