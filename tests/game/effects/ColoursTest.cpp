/*
 * Checks colour changes over time on the objects of one prepared room: a tint for a whole object,
 * pulsing lights and sprites, and a text faded by a script. The tests step the world and compare
 * colours at chosen moments, 50 steps to the second.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/text/TextMesh.h"
#include "game/effects/colours/AutoFade.h"
#include "game/effects/colours/SetColorEffects.h"
#include "game/effects/colours/SetSpriteOrMesh.h"

namespace game {

using doctest::Approx;

TEST_CASE("a whole object is tinted, hidden parts too, and sorted by its group") {
    TestWorld world("rooms/fading");
    SetGradualColor& box = world.Find<SetGradualColor>("Box");
    SpriteRenderer& lid = world.Find<SpriteRenderer>("Lid");
    box.SetEndColor();
    world.Step();
    // At 0.01 a step, black is reached after 100 steps; 102 are run in all.
    CHECK(lid.GetColour().r == Approx(0.99f));
    world.Step(101);
    CHECK(lid.GetColour() == Colour::Black);

    box.SetColor(Colour::Red);
    // Changes the part behind the box's back, so that a repeated tint can be told from an ignored
    // one.
    lid.SetColour(Colour::Blue);
    box.SetColor(Colour::Red); // too soon for the same again
    CHECK(lid.GetColour() == Colour::Blue);
    // Just over a second later the same colour is accepted again.
    world.Step(51);
    box.SetColor(Colour::Red);
    CHECK(lid.GetColour() == Colour::Red);

    box.SetLayer();
    CHECK(box.Group->SortingLayer() == SortingLayers::Number("Player"));
    CHECK(lid.SortingLayer() == 0);
    CHECK(world.Find<SetSpriteOrMesh>("Label").m_SortingOrder == 4);
}

TEST_CASE("lights and sprites pulse from a second after their start, until they are stopped") {
    TestWorld world("rooms/fading");
    const auto shows = [&](float intensity, float alpha) {
        CHECK(world.Find<Light2D>("Lamp").Intensity() == Approx(intensity).epsilon(0.1));
        CHECK(world.Find<SpriteRenderer>("Lamp").GetColour().a == Approx(alpha).epsilon(0.1));
    };
    for (int pulse = 0; pulse < 2; ++pulse) {
        // The first peak comes after 1 second, and then high and low follow each other every half
        // second.
        world.Step(pulse == 0 ? 50 : 25);
        shows(2, 1);
        world.Step(25);
        shows(0.5f, 0.25f);
    }
    for (AutoFadeObject& pulse : world.Find<AutoFade>("Lamp").Objects) {
        pulse.Stop();
        pulse.DoFade(); // only the sprite begins again
    }
    world.Step(50);
    // The light stays at the low value it was stopped on, while the sprite is back at its peak.
    shows(0.5f, 1);
}

TEST_CASE("a script fades a text in, and goes on when that is done") {
    TestWorld world("rooms/fading");
    const auto alpha = [&] { return world.Find<TextMesh>("Text").GetColour().a; };
    world.Step(51);
    CHECK(alpha() == Approx(1).epsilon(0.02));
    world.Step(100);
    // The second value shows that the script has gone on past its first fade.
    CHECK(alpha() == Approx(0.5f).epsilon(0.02));
}

} // namespace game
