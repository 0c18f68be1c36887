/*
 * Loads a try-out room of decorations through a Player, lets it run until the effects have
 * settled, and then measures where their nodes and line points lie. Each case loads the room anew.
 * The second case also removes objects that lines are tied to and checks which lines are left.
 */
#include <doctest/doctest.h>

#include "engine/picture/lines/LineRenderer.h"
#include "game/effects/decorations/AdornRope.h"
#include "game/effects/decorations/BrokenEffectLine.h"
#include "tests/journey/Player.h"

namespace game {

TEST_CASE("decorations: a slack cable hangs from its ends, and sways when it is told to") {
    journey::Player room("tryout/decorations");
    AdornRope& cable = room.Find<AdornRope>("/Cable");
    const Transform& middle = *cable.NodeAll[cable.NodeAll.size() / 2].tf;
    room.Wait(3);
    // The sway is measured against this place, so the cable must have come to rest before it is
    // read.
    const Vector3 rest = middle.Position();
    CHECK(rest.y > 2.8f);
    CHECK(Distance(cable.NodeAll.back().tf->Position(), Vector3(-6, 4)) < 0.01f);
    cable.Swing();
    room.Wait({"it sways", [&] { return middle.Position().x < rest.x - 0.03f; }}, 1);
}

TEST_CASE("decorations: lines crackle, bend and follow what moves") {
    journey::Player room("tryout/decorations");
    const auto points = [&](const char* name) { return room.Find<LineRenderer>(name).Points(); };
    const auto place = [&](const char* name) { return room.Find(name).GetTransform().Position(); };
    room.Find<BrokenEffectLine>("Spark").SetPos({0, 0}, {2, 0});
    room.Wait(1);
    REQUIRE(points("Spark").size() == 9);
    // Nine points over 2 units lie 0.25 apart, so index 2 is at x = 0.5. Only y is displaced by
    // the crackle here.
    CHECK(points("Spark")[2].x == doctest::Approx(0.5));
    CHECK(points("Spark")[2].y != 0);
    CHECK(points("Web").size() == 2);
    CHECK(points("Tail").back() == place("/Tail/3"));
    CHECK(points("Wheel").back() == place("Rider"));
    CHECK(points("Hose").size() == 24);
    CHECK(Distance(place("Load"), Vector3(place("Rider").x, 0.6f)) < 0.1f);
    CHECK(Angle(points("Arc")[1] - place("Arc"), place("Rider") - place("Arc")) ==
          doctest::Approx(45).epsilon(0.02));
    CHECK(points("Arc")[1].y > 1.3f);

    room.Find<BrokenEffectLine>("Spark").ResetTrail();
    Destroy(room.Find("Slide"));
    Destroy(room.Find("Load"));
    room.Wait(0.1f);
    CHECK(points("Spark").empty());
    // The hose keeps all its points though Slide and Load are gone.
    CHECK(points("Hose").size() == 24);
}

} // namespace game
