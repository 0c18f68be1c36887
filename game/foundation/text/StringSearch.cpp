/*
 * Compares texts by keyword and by edit distance. IsIn and the keyword searches bring both sides
 * to lower case first; the distance takes letters as they stand, so case counts there. ToLetters
 * makes a non-ASCII character one step instead of several bytes.
 */
#include "game/foundation/text/StringSearch.h"

#include <algorithm>
#include <clocale>
#include <cwctype>
#include <numeric>

#include "engine/base/Text.h"

namespace game::Util::StringTool {

static int CountKeywordsIn(std::string_view source, std::vector<std::string>& keywords) {
    const std::string text = ToLower(source);
    for (std::string& keyword : keywords) keyword = ToLower(keyword);
    return int(std::ranges::count_if(
        keywords, [&](const std::string& keyword) { return text.find(keyword) != text.npos; }));
}

std::string ToLower(std::string_view s) {
    // Made once and kept. The locale that the program has set matters only if this one cannot be
    // created.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::u32string letters = ToLetters(s);
    for (char32_t& letter : letters) letter = unicode ? towlower_l(letter, unicode) : std::towlower(letter);
    return FromLetters(letters);
}

bool IsIn(std::string_view s, std::string_view v) { return ToLower(s).find(ToLower(v)) != std::string::npos; }

bool to_find_Key(std::string_view source, std::vector<std::string>& keywords) {
    return CountKeywordsIn(source, keywords) > 0;
}

bool to_find_MultiKey(std::string_view source, std::vector<std::string>& keywords) {
    // Duplicates count on both sides. An empty list gives 0 == 0 and so true, while to_find_Key
    // gives false.
    return CountKeywordsIn(source, keywords) == std::ssize(keywords);
}

std::vector<int> GetKmpNext(std::string_view pattern) {
    const std::u32string letters = ToLetters(pattern);
    std::vector<int> next(letters.size(), -1);
    for (size_t i = 1; i < letters.size(); ++i) {
        // Falls back to ever shorter beginnings until one can be extended. "abab" gives -1, 0, 0,
        // 1: the a before the last b equals the first letter.
        int matched = next[i - 1];
        while (matched >= 0 && letters[matched] != letters[i - 1]) matched = next[matched];
        next[i] = matched + 1;
    }
    return next;
}

int LevenshteinDistance::Levenshtein_Distance(std::string_view str1, std::string_view str2) {
    const std::u32string to = ToLetters(str2);
    std::vector<int> row(to.size() + 1); // from the letters so far to each beginning of the second text
    std::iota(row.begin(), row.end(), 0);
    for (const char32_t letter : ToLetters(str1)) {
        // One row serves for the whole table, so diagonal saves the previous row's value from one
        // place to the left before it is overwritten. "cat" to "cut" ends at 1.
        int diagonal = row[0]++;
        for (size_t j = 1; j < row.size(); ++j)
            diagonal = std::exchange(
                row[j], LowerOfThree(diagonal + (letter != to[j - 1]), row[j - 1] + 1, row[j] + 1));
    }
    return row.back();
}

float LevenshteinDistance::LevenshteinDistancePercent(std::string_view str1, std::string_view str2) {
    const size_t longer = std::max(ToLetters(str1).size(), ToLetters(str2).size());
    // Two empty texts count as the same, which also avoids a division by zero.
    return longer == 0 ? 1 : 1 - float(Levenshtein_Distance(str1, str2)) / float(longer);
}

int LevenshteinDistance::LowerOfThree(int first, int second, int third) {
    return std::min({first, second, third});
}

float to_similarity(std::string_view str1, std::string_view str2) {
    return LevenshteinDistance::LevenshteinDistancePercent(str1, str2);
}

} // namespace game::Util::StringTool
