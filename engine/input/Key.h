#pragma once

#include <cstdint>
#include <string>

namespace engine {

// Places on the keyboard, named after the US layout. The numbers are those of USB keyboards.
enum class Key : uint8_t {
    None = 0,
    // clang-format off
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Zero,
    Return, Escape, Backspace, Tab, Space,
    Minus, Equals, LeftBracket, RightBracket, Backslash,
    Semicolon = 51, Apostrophe, Grave, Comma, Period, Slash, CapsLock,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    PrintScreen, ScrollLock, Pause, Insert, Home, PageUp, Delete, End, PageDown,
    RightArrow, LeftArrow, DownArrow, UpArrow,
    NumLock, PadDivide, PadMultiply, PadMinus, PadPlus, PadEnter,
    PadOne, PadTwo, PadThree, PadFour, PadFive, PadSix, PadSeven, PadEight, PadNine, PadZero, PadPeriod,
    NonUsBackslash,
    LeftControl = 224, LeftShift, LeftAlt, LeftCommand, RightControl, RightShift, RightAlt, RightCommand
    // clang-format on
};

// What the player's layout prints at this place, in capitals: "Z" for Key::Y in Germany. Escape is "ESC", no
// key is "None".
std::string KeyName(Key key);

} // namespace engine
