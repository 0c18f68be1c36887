/*
 * Takes, carries and puts down cubes, and crawls through shafts. Each action waits until its state
 * has begun and then until it is over; the second wait alone would succeed before anything had
 * happened.
 */
#include "tests/journey/PlayerWithCube.h"

#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

using game::StateType;

constexpr Key kHoldKey = Key::F;

static void PressFor(Player& player, Key key, StateType state) {
    player.Hold(key);
    player.Do(
        "begin to take or put", [&] { return player.IsIn(state); }, 5);
    // The key is let go as soon as the state begins, so it isn't still down when he is done.
    player.Release(key);
    player.Do(
        "take or put", [&] { return !player.IsIn(state); }, 5);
}

void Take(Player& player, const char* name) {
    StepUpTo(player, name);
    PressFor(player, kUseKey, StateType::Take);
}

void PutInto(Player& player, const char* console) {
    StepUpTo(player, console);
    PressFor(player, kUseKey, StateType::Put);
}

void PutDown(Player& player) { PressFor(player, kHoldKey, StateType::Put); }

void CrawlThrough(Player& player, Direction direction) {
    // The direction stays held through both waits, since it is what moves him into the shaft and
    // out of it.
    player.Steer(direction);
    player.Do("get down", [&] { return player.IsIn(StateType::Crawl); });
    player.Do("crawl", [&] { return !player.IsIn(StateType::Crawl); });
    player.Steer(0);
}

} // namespace journey
