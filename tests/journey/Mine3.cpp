/*
 * Plays the depot, from checkpoint 400501 until he drives off to 400601. Sliding blocks open the
 * way in, then shelves are chosen at a console and moved with a crank until the car has come down,
 * and in the car he breaks through the barricade. The shelves have to be moved in this order, as
 * each choice is made from the shelf chosen before.
 */
#include "game/puzzles/shelves/KlotskiShelf.h"
#include "game/puzzles/shelves/SelectConsole.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// The shelf is as many presses of that button away.
static void WindShelf(Player& player, const char* button, int presses, Key key, float way) {
    for (int i = 0; i < presses; ++i) Press(player, button);
    // The shelf is asked for after the presses, since they decide which one it is.
    const game::KlotskiShelf& shelf = *player.Find<game::SelectConsole>("Shelves").curShelf;
    const Vector3 from = shelf.GetTransform().Position();
    // He turns until the game moves the shelf by itself or it has gone further than way, whichever
    // comes first.
    Operate(player, "Crank", key,
            {shelf.Object().Name() + " has gone its way",
             [&] { return shelf.isMove || Distance(from, shelf.GetTransform().Position()) > way; }});
}

WALKTHROUGH(400501, "the sliding blocks open the way to the depot") {
    SolveSlidingBlocks(player, "Blocks");
    player.WalkTo(37);
    player.LeapTo(41, kTwice);
    player.Reach(400502);
}

WALKTHROUGH(400502, "three shelves make way for the car, and the car breaks the barricade") {
    // With Next as one on and Previous as one back, these move the shelves 2, 1, 3 and 4 places
    // after the one chosen at the start. Leaving one out shifts those that follow.
    WindShelf(player, "Next", 2, kUpKey, 3);
    WindShelf(player, "Previous", 1, kUpKey, 2.7f);
    WindShelf(player, "Next", 2, kDownKey, 2.4f);
    WindShelf(player, "Next", 1, kUpKey, 20);
    // He can't board before the shelf has brought the car all the way down.
    player.Wait({"the car is down", [&] { return player.Find<game::KlotskiShelf>("CarShelf").isMoveOver; }});
    Board(player);
    player.Reach(400503);
}

WALKTHROUGH(400503, "he drives on") {
    Board(player);
    player.Reach(400601);
}

TEST_CASE("journey: who has left the car above the ledge behind the barricade gets back up to it") {
    Player player(400503, 30);
    player.WalkTo(137);
    player.LeapTo(134.8f, kTwice);
    player.LeapTo(132, kTwice);
}
