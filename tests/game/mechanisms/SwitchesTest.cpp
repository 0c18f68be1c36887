/*
 * Checks in one room that a row of children lights up in turn after SwitchActive, that a status
 * outside the range changes no colour, and that a reset followed by Activation leaves the second
 * child on in place of the first.
 */
#include <doctest/doctest.h>

#include "game/mechanisms/switches/ActivationRestoreChildTool.h"
#include "game/mechanisms/switches/ActiveSwitches.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

TEST_CASE("switches: a row lights up one by one, and a reset brings back what was swapped") {
    Player player("tryout/signs");
    const auto isOn = [&](int child) {
        return player.Find("Row").GetTransform().Child(child).Object().IsActive();
    };
    CHECK(!player.Find("Sign").GetTransform().FindChild("inactive")->Object().IsActive());

    player.Find<ActiveSwitch>("Row").SwitchActive(true);
    player.Wait(0.15f);
    CHECK((isOn(0) && !isOn(1)));
    player.Wait(0.5f);
    CHECK(isOn(1));

    ActiveSwitch& paint = player.Find<ActiveSwitch>("Paint");
    paint.SwitchStatus(1);
    paint.SwitchStatus(2); // it has no such colour
    player.Wait(0.5f);
    // Status 1 must still show: its colour has no red.
    CHECK(player.Find<SpriteRenderer>("Paint").GetColour().r == 0);

    auto& swap = player.Find<ActivationRestoreChildTool>("Row");
    swap.ResetState();
    CHECK((!isOn(0) && !isOn(1)));
    swap.Activation();
    CHECK((!isOn(0) && isOn(1)));
}
