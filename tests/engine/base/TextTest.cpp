/*
 * Checks the way between text and numbers, and between UTF-8 and single letters. Input that is not
 * wholly a number gives an empty optional, while broken UTF-8 is repaired with the mark U+FFFD, so
 * neither case throws.
 */
#include <doctest/doctest.h>

#include "engine/base/Text.h"

using namespace engine;

TEST_CASE("numbers in text have a point before the fraction and nothing else beside digits") {
    struct Case {
        const char* text;
        std::optional<float> number;
    } const cases[] = {
        {"1.5", 1.5f},    {" -0.1\r\n", -0.1f}, {"+2", 2.0f}, {"1e3", 1000.0f}, {".5", 0.5f}, {"", {}},
        {" ", {}},        {"1,5", {}},          {"1.5x", {}}, {"1 2", {}},      {"+-2", {}},  {"nan", {}},
        {"infinity", {}}, {"1e99", {}},
    };
    // Blanks around a number are skipped, blanks within it are not, and 1e99 is refused because no
    // float can hold it.
    for (const Case& c : cases) {
        CAPTURE(c.text);
        CHECK(ParseFloat(c.text) == c.number);
    }
    CHECK(ParseInt(" -12 ") == -12);
    for (const char* text : {"", "1.5", "0x10", "3000000000", "1 000"}) CHECK(!ParseInt(text));
    // The text must carry enough digits to give back exactly the same float, yet 0.1f is written
    // as "0.1" and not with its further digits.
    for (const float value : {0.1f, -1.0f / 3, 1e-20f, 16777216.0f, 3e38f})
        CHECK(ParseFloat(ToText(value)) == value);
    CHECK(ToText(0.1f) == "0.1");
    CHECK(ToText(3.0f) == "3");
    CHECK(ToText(-1200300) == "-1200300");
}

TEST_CASE("UTF-8 becomes letters and back, and broken bytes become marks") {
    CHECK(ToLetters("aß机🤖") == U"aß机🤖");
    CHECK(FromLetters(U"aß机🤖") == "aß机🤖");
    // A cut-off letter whose bytes were right so far gives one mark for them together. Bytes that
    // cannot belong to a letter give one mark each, so the four bytes of the last row become four
    // marks.
    struct Case {
        std::string text;
        std::u32string letters;
    } const cases[] = {
        {"a\xFFz", U"a\uFFFDz"},                           // no beginning of a letter
        {"\xE6\x9C", U"\uFFFD"},                           // cut off
        {"\xE6\x9C!", U"\uFFFD!"},                         //
        {"\xC0\xAF", U"\uFFFD\uFFFD"},                     // longer than needed
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},           // half of a pair
        {"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD"}, // beyond the last letter
    };
    for (const Case& c : cases) CHECK(ToLetters(c.text) == c.letters);
    CHECK(RepairUtf8("\x80机") == "\uFFFD机");
}
