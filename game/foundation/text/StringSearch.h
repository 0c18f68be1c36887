#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/Names.h"

// Comparing texts, for search boxes and names. Lengths and distances count letters.
namespace game::Util::StringTool {

std::string ToLower(std::string_view s); // the same in every language

inline bool StringSame(std::optional<std::string_view> _str, std::optional<std::string_view> _str1) {
    return _str == _str1;
}
bool IsIn(std::string_view s, std::string_view v); // without case

// Without case; both leave the keywords in lower case. An empty keyword is in every text.
bool to_find_Key(std::string_view source, std::vector<std::string>& keywords);      // one of them
bool to_find_MultiKey(std::string_view source, std::vector<std::string>& keywords); // all
// For each place of the pattern, where a search goes on after a mismatch there (Knuth, Morris and Pratt).
std::vector<int> GetKmpNext(std::string_view pattern);

class LevenshteinDistance {
public:
    static LevenshteinDistance Ins() { return {}; }
    static int Levenshtein_Distance(std::string_view str1, std::string_view str2);
    static float LevenshteinDistancePercent(std::string_view str1, std::string_view str2); // 1: the same
    static int LowerOfThree(int first, int second, int third);
};
float to_similarity(std::string_view str1, std::string_view str2);

} // namespace game::Util::StringTool
