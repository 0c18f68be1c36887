/*
 * Tries the random helpers, the text encryption and the vector parser.
 */
#include <doctest/doctest.h>
#include <numeric>

#include "engine/loop/TestWorld.h"
#include "game/foundation/unused/QvTools.h"

namespace game::QvTool {

TEST_CASE("the list kit's helpers draw and encrypt") {
    TestWorld world;
    // The parts are random, so the rules are checked over many draws: sum 6, none below 1.
    for (int i = 0; i < 50; ++i) {
        std::vector<int> parts;
        QvTools::SubsectionInt(parts, 6, 4);
        CHECK(std::accumulate(parts.begin(), parts.end(), 0) == 6);
        CHECK(std::ranges::min(parts) >= 1);
        CHECK((QvTools::OddsByFloat(100) && !QvTools::OddsByFloat(0)));
    }
    // Only the first eight characters of the key count.
    CHECK(QvTools::Decrypt(QvTools::Encrypt("Grüße", "12345678 and more"), "12345678") == "Grüße");
    CHECK(QvTools::StringToVector3("(1.5, -2, 3)") == Vector3(1.5f, -2, 3));
}

} // namespace game::QvTool
