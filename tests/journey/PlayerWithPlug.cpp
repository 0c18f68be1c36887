/*
 * Drives the mech up to a plug or socket and works its claw. ReachFor returns once the expected
 * state has begun; PlugIn and Unplug then wait for its end, while PickUpPlug is done as soon as
 * the mech holds the plug.
 */
#include "tests/journey/PlayerWithPlug.h"

#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInMech.h"

namespace journey {

using game::StateType;

constexpr float kClawReach = 1.2f;

static void ReachFor(Player& player, const char* name, StateType use) {
    const auto way = [&] { return player.XOf(name) - Mech().Position().x; };
    const Direction direction = way() > 0 ? kRight : kLeft;
    // The distance is measured anew each time, but the direction is fixed at the start. With the
    // mech at 10 and the plug at 9 it is near enough at once, yet goes on until it also faces
    // left.
    player.Walk(direction, {std::string("it is at ") + name, [&] {
                                return std::abs(way()) < kClawReach &&
                                       Mech().m_Motor2D->IsFacingRight() == (direction == kRight);
                            }});
    player.Steer(0);
    player.Wait(2); // it lets go of nothing sooner, and a key that is held would throw
    player.Hold(kUseKey);
    player.Wait({std::string("it reaches for ") + name, [&] { return MechIsIn(use); }}, 2);
    player.Release(kUseKey);
}

void PickUpPlug(Player& player, const char* plug) { ReachFor(player, plug, StateType::Hold); }

void PlugIn(Player& player, const char* socket) {
    ReachFor(player, socket, StateType::Put);
    player.Wait({"it has let go", [] { return !MechIsIn(StateType::Put); }}, 5);
}

void Unplug(Player& player, const char* socket) {
    ReachFor(player, socket, StateType::Take);
    player.Wait({"it has the plug", [] { return MechIsIn(StateType::Hold); }}, 5);
}

} // namespace journey
