#include <doctest/doctest.h>

#include "game/characters/motor/CharacterMotor2D.h"
#include "tests/journey/PlayerAtBoxes.h"

using namespace journey;

// On a gentle slope he stands so far from the box that he looks at the ground between them.
TEST_CASE("boxes: he pushes over cracks in a slope, and stops before a gap") {
    for (const float degrees : {6.0f, -6.0f}) {
        CAPTURE(degrees);
        Player player("cracks"); // its box stands at the origin, where the robot is made
        Transform& floor = player.Find("Floor").GetTransform();
        floor.SetLocalEulerAngles({0, 0, degrees});
        player.Robot().m_Motor2D->Teleport({-2, 0.6f, 0});
        player.Find("Box").GetTransform().SetPosition({2.62f, 0.65f + 2.62f * -floor.Up().x, 0});
        player.Wait(1);
        player.Steer(kRight);
        player.Wait(4);
        CHECK(player.Place().x > 7);
        CHECK(player.Place().x < 8);
    }
}
