/*
 * Exposes the robot to steam, live ground and a bumper, and resets a turning panel. The cases
 * follow the hazards' own rhythm, waiting for a sign or a lock to change before they act.
 */
#include <doctest/doctest.h>

#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/IResetable.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

TEST_CASE("hazards: steam and electric ground kill who stands in them when their time comes") {
    for (const auto& [x, death] : {std::pair(3.0f, DieType::Steamed), {8.0f, DieType::ElectricShock}}) {
        Player player("tryout/hazards", 50);
        const SceneObject& sign = player.Find(x == 3 ? "Shine" : "Live");
        // Waiting for the danger to come and go puts the start at the beginning of a pause. He
        // then stands there unharmed for 1.8 s and has to die within the next 0.6 s.
        player.Wait({"the danger is there", [&] { return sign.IsActive(); }});
        player.Wait({"it is over", [&] { return !sign.IsActive(); }});
        player.Robot().m_Motor2D->Teleport({x, 0.05f});
        player.Wait(1.8f);
        player.MayDie();
        player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 0.6f);
        CHECK(player.Robot().Data->dieType == death);
    }
}

TEST_CASE("hazards: a bumper throws him back to his side, and he steers again when he has landed") {
    for (const Direction side : {kLeft, kRight}) {
        Player player("tryout/hazards", 50);
        player.Robot().m_Motor2D->Teleport({-4.0f + 2 * float(side), 0.05f});
        player.Walk(Direction(-side), {"he is thrown", [&] { return player.Robot().IsLock(Locked::Move); }});
        player.Steer(0);
        player.Wait(1.5f);
        // Measured from x = -4, which lies midway between the two starts; the product is positive
        // only if he lands on the side he came from.
        CHECK((player.Place().x + 4) * float(side) > 2);
        CHECK(player.Robot().Locks() == Locked::Null);
    }
}

TEST_CASE("hazards: a reset turns a panel up, also in the middle of its turn") {
    Player player("tryout/hazards", 50);
    const SceneObject &panel = player.Find("Panel"), &live = player.Find("Live");
    player.Wait({"it turns down", [&] { return live.IsActive(); }});
    // The ground has just gone live, so the reset meets the panel while it is still turning. After
    // another second it must lie as at first, not at the end of the turn that was cut short.
    player.Wait(0.1f);
    panel.Get<IResetable>()->ResetState();
    player.Wait(1);
    CHECK(!live.IsActive());
    CHECK(Angle(panel.GetTransform().Rotation(), Quaternion::Identity) < 0.1f);
}
