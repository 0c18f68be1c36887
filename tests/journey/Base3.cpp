/*
 * Plays checkpoint 700401 to the game's end: the last switch must go on before he walks to Ending,
 * lets the stick go and rests for a picture, and then waits for IsAtTheEnd.
 */
#include "game/interactives/consoles/SwitchConsoles.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(700401, "injured, he passes the five lights and opens the last door") {
    player.Expect(player.Robot().isInjured, "he is injured");
    player.WalkTo("Light2");
    const auto& lever = player.Find<game::BarConsoleIndicator>("LastSwitch");
    Operate(player, "LastSwitch", kDownKey, {"it is on", [&] { return lever.isSwitch; }});
    player.Walk(kRight, Until("Ending"));
    player.Steer(0);
    player.Wait(11);
    player.Picture("at rest");
    player.Wait({"the credits roll", [&] { return player.IsAtTheEnd(); }});
}
