/*
 * Cuts across the robot's aiming with a death or an area's slow motion, and checks that he gets
 * back what aiming took. Aiming slows the clock, darkens the picture and can lock his turning. The
 * tests hold an arm's key in the tryout level, let the other event come in between, and then look
 * at the lock, the time scale or the mask.
 */
#include <doctest/doctest.h>

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "tests/journey/PlayerWithArms.h"

using namespace journey;

TEST_CASE("arms: after a death in mid-aim he can turn round, however long the key stays down") {
    for (const Key arm : {kMagnetKey, kExchangeKey})
        for (const bool isInAir : {false, true})
            for (const bool holdsOn : {false, true})
                for (const float aimed : {0.03f, 0.1f, 0.2f, 0.6f}) {
                    INFO(int(arm), " in the air ", isInAir, ", holds on ", holdsOn, ", aimed ", aimed);
                    Player player("tryout/arms", 30);
                    player.WalkTo(1);
                    if (isInAir) player.Tap(Key::Space);
                    player.Hold(arm);
                    player.Wait(aimed);
                    player.Robot().Die(game::DieType::Press);
                    if (!holdsOn) player.Release(arm);
                    player.AwaitRevival();
                    player.Wait(0.3f);
                    player.Release(arm);
                    player.Wait(6); // who still held it when he came back hangs on the lamp for a while
                    CHECK(!player.Robot().IsLock(game::Locked::Rotate));
                }
}

TEST_CASE("arms: an area's slow motion that begins and ends while he aims leaves him his own") {
    Player player("tryout/arms");
    player.WalkTo(0.0);
    player.Hold(kMagnetKey);
    player.Wait({"he aims", [] { return Clock::TimeScale() < 0.2f; }}, 2);
    const float aiming = Clock::TimeScale();
    Instantiate(*Resources::Load<Template>("Blueprints/Scenes/SlowMotion"), player.Robot().Position());
    // A reference, so the waits below see the area's scale change. The clock must keep the aiming
    // value meanwhile, both when the area's begins and when it ends.
    const float& slow = game::Util::GlobalData().TimeScale;
    player.Wait({"it has begun", [&] { return slow < 1; }}, 1);
    CHECK(Clock::TimeScale() == aiming);
    player.Wait({"it is over", [&] { return slow == 1; }}, 5);
    CHECK(Clock::TimeScale() == aiming);
    player.Release(kMagnetKey);
    player.Wait(1);
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("arms: a key that is held through a death does not keep the picture dark") {
    Player player("tryout/arms");
    player.WalkTo(0.0);
    player.MayDie();
    player.Robot().Die(game::DieType::Press);
    // Pressed while he is dead and not released, so the mask has to go although the key is still
    // down.
    player.Hold(kMagnetKey);
    player.Wait({"he is back", [&] { return !player.Robot().IsDie(); }});
    player.Wait({"it is bright", [] { return !game::Util::GlobalData().ShowingMask; }}, 2);
}
