/*
 * Turns a place on the keyboard into the text printed there: SDL is asked for the current layout's
 * name, the enum's own name stands in when SDL has none, and the result is put into capitals.
 */
#include "engine/input/Key.h"

#include <SDL.h>
#include <cctype>

#include "engine/base/Text.h"
#include "engine/type/Enum.h"

ENUM_NAMES(engine::Key, 0, int(engine::Key::RightCommand));

namespace engine {

// SDL leaves letters beyond ASCII as they are; keyboards print those of Latin, Greek and Cyrillic in
// capitals.
static char32_t Capital(char32_t letter) {
    if (letter < 0x80) return char32_t(std::toupper(int(letter)));
    // The two values left out have no capital 0x20 below them: 0xf7 is the division sign, 0x3c2
    // the final sigma. 0xe4 becomes 0xc4.
    const bool small = (letter >= 0xe0 && letter <= 0xfe && letter != 0xf7) ||
                       (letter >= 0x3b1 && letter <= 0x3c9 && letter != 0x3c2) ||
                       (letter >= 0x430 && letter <= 0x44f);
    return small ? letter - 0x20 : letter >= 0x450 && letter <= 0x45f ? letter - 0x50 : letter;
}

std::string KeyName(Key key) {
    if (key == Key::None) return "None";
    if (key == Key::Escape) return "ESC";
    std::string name;
    // The Key numbers equal SDL's scancodes, so a cast is enough.
    if (SDL_WasInit(SDL_INIT_VIDEO)) name = SDL_GetKeyName(SDL_GetKeyFromScancode(SDL_Scancode(key)));
    if (name.empty()) name = NameOf(key);
    std::u32string letters = ToLetters(name);
    for (char32_t& letter : letters) letter = Capital(letter);
    return FromLetters(letters);
}

} // namespace engine
