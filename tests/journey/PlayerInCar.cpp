/*
 * Takes the player into the car, drives it and lets him out, with the same steering that walks
 * him. Board and GetOut hold the use key until IsDrive changes; Drive and Park poll the car's own
 * position, not his.
 */
#include "tests/journey/PlayerInCar.h"

#include "engine/physics/RigidBody.h"
#include "game/vehicles/car/UpDownCarInteract.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

constexpr float kRollingTime = 0.3f; // s of its speed that the car rolls on
constexpr float kParkingSlack = 0.4f, kParkedSpeed = 0.2f;

game::CarController& TheCar() { return *game::CarController::ins; }

void Board(Player& player) {
    if (TheCar().IsDrive()) return;
    // Taking off XOf(0.0) makes a spot number of a world x: if XOf adds 100 and the lift is at
    // 130, step is 30 and XOf(step) is 130 again.
    const float step = TheCar().upDownCarInteract->GetTransform().Position().x - player.XOf(0.0);
    player.WalkTo(step + (player.Place().x < player.XOf(step) ? -0.4f : 0.4f));
    player.Hold(kUseKey);
    player.Do(
        "he is lifted into the car", [] { return TheCar().IsDrive(); }, 8);
    player.Release(kUseKey);
}

void GetOut(Player& player) {
    player.Steer(0);
    player.Hold(kUseKey);
    player.Do(
        "he leaves the wheel", [] { return !TheCar().IsDrive(); }, 8);
    player.Release(kUseKey);
    const game::UpDownCarInteract& lift = *TheCar().upDownCarInteract;
    player.Wait({"he is set down",
                 [&] {
                     return lift.interactType == game::UpDownCarInteract::InteractType::UpCar &&
                            player.IsOnGround() && !player.Robot().IsLock(game::Locked::Interact);
                 }},
                8);
}

void Drive(Player& player, Direction direction, const Until& until) {
    player.Steer(direction);
    player.Do("he drives until " + until.what,
              [&] { return player.HasCome(until, Vector2(TheCar().Position()), direction); });
}

void Park(Player& player, const Spot& spot) {
    player.Do("he parks at " + spot.Text(), [&] {
        const float speed = TheCar().m_rigidbody->Velocity().x;
        // Aims with the place that the car would roll to: at 5 with a speed of 4 and the spot at
        // 7, way is 7 - 5 - 1.2 = 0.8, so he steers on; at 5.8 it is 0 and he lets it roll.
        const float way = player.XOf(spot) - TheCar().Position().x - speed * kRollingTime;
        const bool isThere = std::abs(way) < kParkingSlack;
        player.Steer(isThere ? 0 : way > 0 ? kRight : kLeft);
        return isThere && std::abs(speed) < kParkedSpeed;
    });
}

} // namespace journey
