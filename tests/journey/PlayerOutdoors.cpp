/*
 * Gets him along ziplines and carriers and times his moves by the wind. Each ride waits first for
 * its beginning and then for its end, because the end alone would already be true before the ride.
 * Wind is multiplied by the direction wanted, so one threshold serves both sides.
 */
#include "tests/journey/PlayerOutdoors.h"

#include "game/characters/CharacterData.h"
#include "game/characters/states/StateType.h"
#include "game/mechanisms/environment/WindArea.h"
#include "game/mechanisms/platforms/MovePlatformSpeedMotor.h"

namespace journey {

constexpr float kFullGust = 30; // of the blueprints' 40

static bool Hangs(const Player& player) { return player.IsIn(game::StateType::ZipLine); }

static Direction WayDown(const Player& player, const char* zipline) {
    return player.Find(zipline).GetTransform().FindChild("To")->LocalPosition().x < 0 ? kLeft : kRight;
}

void CatchZipline(Player& player, const char* zipline) {
    // He stands 0.3 down the line from its start before he jumps; the sign comes from the side on
    // which "To" lies.
    player.WalkTo({zipline, 0.3f * float(WayDown(player, zipline))});
    player.Hold(Key::Space);
    player.Wait({"he hangs on the zipline", [&] { return Hangs(player); }}, 2);
    player.Release(Key::Space);
}

void RideZipline(Player& player, const char* zipline) {
    player.Walk(WayDown(player, zipline), {"he hangs on the zipline", [&] { return Hangs(player); }});
    player.Wait({"he lets go", [&] { return !Hangs(player); }});
    player.Wait({"he has landed", [&] { return player.IsOnGround(); }});
}

void AwaitGust(Player& player, Direction towards) {
    // A WindDir of -35 towards the left gives 35 and is enough; towards the right it stays -35 and
    // he waits on.
    player.Wait({"a gust blows", [&] { return player.Robot().Data->WindDir * float(towards) > kFullGust; }});
}

void AwaitStorm(Player& player, const char* storm, Direction towards) {
    // The speed is read from the area itself and not from his own data, so it can be watched from
    // where the wind doesn't reach him.
    const auto& wind = player.Find<game::WindArea>(storm);
    player.Wait({"the storm blows", [&] { return wind.GetCurWindSpeed() * float(towards) > kFullGust; }});
}

void AwaitCalm(Player& player) {
    player.Wait(
        {"the wind has dropped", [&] { return !player.Robot().IsEnvironment(game::Environment::Wind); }});
}

void RideCarrier(Player& player, const char* carrier) {
    const auto& motor = player.Find<game::MovePlatformSpeedMotor>(carrier);
    player.WalkTo(carrier);
    player.Wait({"the carrier sets off", [&] { return motor.IsMoving(); }});
    player.Wait({"it has arrived", [&] { return !motor.IsMoving(); }});
}

} // namespace journey
