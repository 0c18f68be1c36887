/*
 * Checks that the text search ignores case, also for Ö, and what it gives for an empty keyword
 * list.
 */
#include "game/foundation/text/StringSearch.h"

#include <doctest/doctest.h>

namespace game::Util {

TEST_CASE("keywords are found without case, and similar texts score high") {
    std::vector<std::string> keywords{"WÖRLD", "zz"}, none;
    CHECK(StringTool::to_find_Key("hello wÖrld", keywords));
    // The search writes the lower-case form back into the caller's list.
    CHECK(keywords[0] == "wörld");
    CHECK(!StringTool::to_find_MultiKey("hello wörld", keywords));
    CHECK(StringTool::to_find_MultiKey("x", none));
    CHECK(!StringTool::to_find_Key("x", none));
    CHECK(StringTool::GetKmpNext("aabaaab") == std::vector{-1, 0, 1, 0, 1, 2, 2});
    // säge and sage differ in one of four characters, so 0.75; counting bytes would give another
    // score.
    for (const auto& [a, b, score] :
         {std::tuple{"flaw", "lawn", 0.5f}, {"abc", "", 0.0f}, {"", "", 1.0f}, {"säge", "sage", 0.75f}})
        CHECK(StringTool::to_similarity(a, b) == score);
}

} // namespace game::Util
