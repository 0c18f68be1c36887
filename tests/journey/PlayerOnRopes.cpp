/*
 * Takes him onto a rope, along it and off again, with OnChain telling whether he holds it. Grab
 * comes first, since climbing and swinging expect him to hang there already.
 */
#include "tests/journey/PlayerOnRopes.h"

#include "engine/physics/RigidBody.h"
#include "game/characters/states/StateType.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

void Grab(Player& player, const char* rope) {
    player.Steer(player.XOf(rope) > player.Place().x ? kRight : kLeft);
    player.Hold(Key::Space);
    player.Do(
        "jump at " + std::string(rope), [&] { return player.IsIn(game::StateType::OnChain); }, 3);
    player.Release(Key::Space);
    player.Steer(0);
    player.Wait(0.1f);
}

void ClimbTo(Player& player, const char* rope, float depth) {
    const float height = player.Find(rope).GetTransform().Position().y - depth;
    const bool isUp = height > player.Place().y;
    player.Hold(isUp ? kUpKey : kDownKey);
    // Going up this ends above the height, going down at or below it, so one comparison serves
    // both ways.
    player.Wait({"he has climbed", [&] { return (player.Place().y > height) == isUp; }});
    player.Release(isUp ? kUpKey : kDownKey);
}

void SwingUp(Player& player, const char* rope, Direction direction, float reach) {
    const game::RopeScript& held = player.Find<game::RopeScript>(rope);
    player.Do("swing " + std::string(rope), [&] {
        // Steering with the link's own motion feeds the swing. It ends on the way out only: with
        // reach 2 and a rope at 10, a swing to the left ends beyond 8, at a speed over 1.
        const float speed = held.curChainObject->rig->Velocity().x * float(direction);
        player.Steer(speed >= 0 ? direction : -direction);
        return speed > 1 && (player.Place().x - player.XOf(rope)) * float(direction) > reach;
    });
}

void JumpOff(Player& player, Direction direction) {
    player.Steer(direction);
    player.Hold(Key::Space);
    player.Do("jump off", [&] { return !player.IsIn(game::StateType::OnChain) && player.IsOnGround(); });
    player.Release(Key::Space);
    player.Steer(0);
}

} // namespace journey
