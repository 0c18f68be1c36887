/*
 * Scrolls a three-column list to its last line and checks that nine item objects are enough for
 * twenty entries.
 */
#include "game/ui/lists/ScrollView.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/ui/UiRect.h"

namespace game {

TEST_CASE("an upright list of three columns uses its items again, down to a last line that isn't full") {
    TestWorld world("rooms/upright_list");
    ScrollView& list = world.Find<ScrollView>("List");
    const auto placeOf = [&](const char* entry) { return world.Find<UiRect>(entry).AnchoredPosition(); };
    world.Step(2);
    CHECK(list.Content()->SizeDelta() == Vector2(340, 710));
    // Columns lie 110 apart and rows 100: entry 5, counted from 0, is in column 2 of row 1, so x =
    // 55 + 2 * 110 and y = -(65 + 100).
    CHECK(placeOf("5") == Vector2(275, -165));

    list.ScrollTo(6, 0.2f);
    world.Step(20);
    CHECK(list.Content()->AnchoredPosition().y == 510);
    CHECK(placeOf("19") == Vector2(165, -665));
    CHECK(list.Content()->GetTransform().ChildCount() == 9);
}

} // namespace game
