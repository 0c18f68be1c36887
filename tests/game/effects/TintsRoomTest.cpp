/*
 * Walks the player through one try-out room and checks how things answer to his place: his own
 * sorting layer behind the barrels, a background that is switched on and off, and a layer that
 * shifts against his way. Two cases let him die to check that these states are undone by his
 * revival too.
 */
#include <doctest/doctest.h>

#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/text/TextMesh.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "tests/journey/Player.h"

namespace game {

using doctest::Approx;
using journey::Player;

TEST_CASE("he is drawn behind the barrels while he is there, however he leaves them") {
    Player player("tryout/tints");
    const SortingGroup& group = *player.Robot().m_ModelController.As<PlayerModelController>()->setSprite;
    // Folds two facts into one value: -1 means that the group is off, anything else is its layer.
    const auto layer = [&] { return group.Enabled() ? group.SortingLayer() : -1; };
    CHECK(layer() == -1);
    player.WalkTo("Behind");
    CHECK(layer() == SortingLayers::Number("Close"));
    player.WalkTo({"Behind", 3.5f});
    CHECK(layer() == -1);

    player.MayDie();
    for (const DieType kind : {DieType::Press, DieType::Tumble}) {
        player.WalkTo("Behind");
        // He dies inside the zone, so the layer has to be reset without his walking out.
        player.Robot().Die(kind);
        player.AwaitRevival();
        CHECK(layer() == -1);
    }
}

TEST_CASE("the background is drawn only on the open side of its switch") {
    Player player("tryout/tints");
    const SceneObject& pictures = player.Find<OutdoorBgController>("City").BasePic->Object();
    // Offset 0 gives both results: on the switch itself the state stays as it was, shown at the
    // start and hidden after he comes from 2.
    for (const auto& [offset, shows] :
         {std::pair{0.0f, true}, {-2, true}, {2, false}, {0, false}, {-2, true}}) {
        player.WalkTo({"Indoors", offset});
        CHECK(pictures.IsActive() == shows);
    }
}

TEST_CASE("a layer goes against the robot's way while he is in its range") {
    Player player("tryout/tints");
    for (const double x : {4, 7}) {
        player.WalkTo(x);
        // Hook moves half as far as he does, up to x = 5: at 4 it is at 6, at 7 it stops at 5.5.
        CHECK(player.XOf("Hook") == Approx(8 - 0.5 * std::min(player.Place().x, 5.0f)).epsilon(0.02));
    }
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    CHECK(player.XOf("Hook") == Approx(8)); // it comes back with him
}

TEST_CASE("a script tints a material from a gradient and fades a text in") {
    Player player("tryout/tints");
    player.Wait(2.5f);
    const Colour mist = player.Find<SpriteRenderer>("Mist").GetMaterial()->GetColour();
    CHECK(mist.r == Approx(0.5f));
    CHECK(mist.g == Approx(1));
    CHECK(player.Find<TextMesh>("Words").GetColour().a == Approx(1).epsilon(0.02));
}

} // namespace game
