/*
 * Converts numbers and UTF-8 text without regard to the locale. Both number parsers share one
 * strict template. ToLetters takes code points off the front one at a time, FromLetters encodes
 * them again, and the round trip through both replaces broken bytes.
 */
#include "engine/base/Text.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

namespace engine {

std::string ToText(int value) { return fmt::format("{}", value); }
std::string ToText(float value) { return fmt::format("{}", value); }

template <class T>
static std::optional<T> Parse(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    // In text of nothing but blanks the search gives npos, so min removes everything and the next
    // line takes npos + 1 = 0 characters.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    text = text.substr(0, text.find_last_not_of(kBlanks) + 1);
    // from_chars takes a minus but no plus. "+-5" keeps its plus and fails, where it would
    // otherwise read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }

// from_chars also reads "inf" and "nan", which are refused here.
std::optional<float> ParseFloat(std::string_view text) {
    const std::optional<float> value = Parse<float>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

static constexpr char32_t kBroken = 0xFFFD;

// Takes one letter off the front; of broken bytes the longest piece that could have begun one.
static char32_t TakeLetter(std::string_view& text) {
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    const uint8_t first = byte(0);
    // How many bytes follow. 0xC0 and 0xC1 could only begin overlong forms and 0xF5 upwards
    // exceeds U+10FFFF; like stray continuation bytes they give -1.
    const int more = first < 0x80                    ? 0
                     : first >= 0xC2 && first < 0xE0 ? 1
                     : first >= 0xE0 && first < 0xF0 ? 2
                     : first >= 0xF0 && first < 0xF5 ? 3
                                                     : -1;
    char32_t letter = more <= 0 ? first : first & (0x3F >> more);
    size_t length = 1;
    for (; int(length) <= more && (byte(length) & 0xC0) == 0x80; ++length) {
        letter = letter << 6 | (byte(length) & 0x3F);
        // The second byte already shows overlong forms, surrogates and values that are too large:
        // ED A0 gives 0x360, which is 0xD800 >> 6.
        const bool tooSmall =
            length == 1 && ((first == 0xE0 && letter < 0x20) || (first == 0xF0 && letter < 0x10));
        const bool tooLarge =
            length == 1 && ((first == 0xED && letter >= 0x360) || (first == 0xF4 && letter >= 0x110));
        if (tooSmall || tooLarge) break;
    }
    text.remove_prefix(length);
    return int(length) == more + 1 ? letter : kBroken;
}

std::u32string ToLetters(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return letters;
}

std::string FromLetters(std::u32string_view letters) {
    std::string text;
    for (char32_t c : letters) {
        if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) c = kBroken;
        const int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        constexpr uint8_t kFirst[] = {0, 0xC0, 0xE0, 0xF0};
        // U+00E9 has one more byte: 0xC0 | 3 = 0xC3, then 0xA9.
        text += char(kFirst[more] | c >> 6 * more);
        for (int i = more - 1; i >= 0; --i) text += char(0x80 | (c >> 6 * i & 0x3F));
    }
    return text;
}

std::string RepairUtf8(std::string_view text) { return FromLetters(ToLetters(text)); }

} // namespace engine
