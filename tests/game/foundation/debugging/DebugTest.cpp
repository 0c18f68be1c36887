/*
 * Checks the error boundary, the name path of a node and the running number. The boundary cases
 * add words to one string, so its final text proves both which handlers ran and in what order.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "game/foundation/debugging/debug.h"

using namespace game;

TEST_CASE("the error boundary holds what fails inside, and its last word always comes") {
    TestWorld world;
    std::string heard;
    const auto say = [&](const char* text) { return [&heard, text] { heard += text; }; };
    world.ExpectError("it fails");
    world.ExpectError("unknown error");
    debug::tryCatch([] { throw Error("it fails"); }, say("catch "), say("finally "));
    // Something other than an Error also reaches the catch handler and is logged as "unknown
    // error".
    debug::tryCatch([] { throw 5; }, say("5 "));
    // An empty body is no failure: the catch handler stays silent and the last one still runs.
    debug::tryCatch({}, say("no "), say("empty "));
    // An error from the catch handler itself leaves tryCatch, but only after "last" was added.
    CHECK_THROWS_WITH(
        debug::tryCatch([] { throw Error("it fails"); }, [] { throw Error("again"); }, say("last")), "again");
    CHECK(heard == "catch finally 5 empty last");
}

TEST_CASE("the path of a node is told by names") {
    TestWorld world;
    SceneObject& a = SceneObject::Create("A");
    SceneObject& b = SceneObject::Create("B", &a);
    SceneObject& c = SceneObject::Create("C", &b);
    using Names = std::vector<std::string>;
    CHECK(debug::RootPathArr(c.GetTransform()) == Names{"A", "B", "C"});
    // The second argument is where the path starts, and it is part of the result.
    CHECK(debug::RootPathArr(c.GetTransform(), b.GetTransform()) == Names{"B", "C"});
    CHECK(debug::RootPathArr(a.GetTransform()) == Names{"A"});
    // C is not above A, so no path can be built.
    CHECK_THROWS_AS(debug::RootPathArr(a.GetTransform(), c.GetTransform()), Error);
    CHECK(debug::Sole() == 0);
    CHECK(debug::Sole() == 1);
}
