/*
 * Defines named single-bit constants, i for 32 bits and l for 64, and functions that test, add and
 * remove masks. The functions cast both operands to a whole number first, so enumerators work as
 * well, and those that give a set return it in the type of the mask b.
 */
#pragma once

#include <cstdint>

#include "game/foundation/Names.h"

// Single bits, and operations on sets of them: whole numbers or enumerators.
namespace game::Util::Const {

constexpr int32_t IUnit = 1;
constexpr int64_t LUnit = 1;

// Expands to a name with its initialiser, so one declaration can list many. The shift is unsigned;
// i31 ends up as the lowest int32_t.
#define BIT(n) i##n = int32_t(uint32_t(1) << n)
constexpr int32_t BIT(0), BIT(1), BIT(2), BIT(3), BIT(4), BIT(5), BIT(6), BIT(7), BIT(8), BIT(9), BIT(10),
    BIT(11), BIT(12), BIT(13), BIT(14), BIT(15), BIT(16), BIT(17), BIT(18), BIT(19), BIT(20), BIT(21),
    BIT(22), BIT(23), BIT(24), BIT(25), BIT(26), BIT(27), BIT(28), BIT(29), BIT(30), BIT(31);
#undef BIT
// From l64 on they begin anew.
#define BIT(n) l##n = int64_t(uint64_t(1) << n % 64)
// The remainder is taken before the shift: l64 equals l0 and l109 equals l45, so a set cannot tell
// these apart.
constexpr int64_t BIT(0), BIT(1), BIT(2), BIT(3), BIT(4), BIT(5), BIT(6), BIT(7), BIT(8), BIT(9), BIT(10),
    BIT(11), BIT(12), BIT(13), BIT(14), BIT(15), BIT(16), BIT(17), BIT(18), BIT(19), BIT(20), BIT(21),
    BIT(22), BIT(23), BIT(24), BIT(25), BIT(26), BIT(27), BIT(28), BIT(29), BIT(30), BIT(31), BIT(32),
    BIT(33), BIT(34), BIT(35), BIT(36), BIT(37), BIT(38), BIT(39), BIT(40), BIT(41), BIT(42), BIT(43),
    BIT(44), BIT(45), BIT(46), BIT(47), BIT(48), BIT(49), BIT(50), BIT(51), BIT(52), BIT(53), BIT(54),
    BIT(55), BIT(56), BIT(57), BIT(58), BIT(59), BIT(60), BIT(61), BIT(62), BIT(63), BIT(64), BIT(65),
    BIT(66), BIT(67), BIT(68), BIT(69), BIT(70), BIT(71), BIT(72), BIT(73), BIT(74), BIT(75), BIT(76),
    BIT(77), BIT(78), BIT(79), BIT(80), BIT(81), BIT(82), BIT(83), BIT(84), BIT(85), BIT(86), BIT(87),
    BIT(88), BIT(89), BIT(90), BIT(91), BIT(92), BIT(93), BIT(94), BIT(95), BIT(96), BIT(97), BIT(98),
    BIT(99), BIT(100), BIT(101), BIT(102), BIT(103), BIT(104), BIT(105), BIT(106), BIT(107), BIT(108),
    BIT(109);
#undef BIT

// Whether all bits of b are in a.
template <class A, class T>
constexpr bool toTagInI(A a, T b) {
    // Compared with b, not with 0: 5 holds 4 but not 6, of which only one bit is there. An empty b
    // is in every set.
    return (int32_t(a) & int32_t(b)) == int32_t(b);
}
template <class A, class T>
constexpr bool toTagInL(A a, T b) {
    // The bits from l32 to l63 need this form, as a cast to 32 bits would lose them.
    return (int64_t(a) & int64_t(b)) == int64_t(b);
}
template <class A, class T>
constexpr T toTagAddI(A a, T b) {
    return T(int32_t(a) | int32_t(b));
}
// A mask goes only when all of it is there.
template <class A, class T>
constexpr T toTagRemoveI(A a, T b) {
    // The xor clears bits only because all of them are set: 7 without 5 is 2. For 5 and 6 it would
    // give 3, so 5 is returned unchanged.
    return toTagInI(a, b) ? T(int32_t(a) ^ int32_t(b)) : T(a);
}
template <class A, class T>
constexpr T toTagSetI(A a, T b, bool isAdd) {
    // Removing does not always undo adding: 1 with 3 added is 3, and 3 taken away leaves 0.
    return isAdd ? toTagAddI(a, b) : toTagRemoveI(a, b);
}

} // namespace game::Util::Const
