#include <doctest/doctest.h>

#include "game/characters/motor/CharacterMotor2D.h"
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
                    player.Wait(1.5f);
                    CHECK(!player.Robot().IsLock(game::Locked::Rotate));
                }
}
