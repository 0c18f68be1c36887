/*
 * Checks the heavy things a robot can move: a trailer with freight, a hulk that he drags, and a
 * prop that holds up a bridge. Pull and Push take hold of a thing and move it until a condition is
 * met, and positions are then compared with walls and starting places. Where a case calls
 * ResetState(), the thing must return to its start and be usable again. The left wall lies at -26,
 * which explains most of the limits.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/movables/BracketInteract.h"
#include "game/interactives/movables/RagdollInteract.h"
#include "game/interactives/movables/TrailerInteractive.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;
using namespace journey;

TEST_CASE("heavy things: the trailer takes its freight along, stops at a wall, and can roll by itself") {
    for (const int rate : {30, 60}) {
        Player player("tryout/yard/heavy", rate);
        Pull(player, "Cart", Until(-4));
        CHECK(std::abs(player.XOf("Freight") - player.XOf("Cart")) < 0.3f);
        CHECK(player.Place().x - player.XOf("Cart") == doctest::Approx(2.2f).epsilon(0.05));
        Push(player, "Cart", Until(-23.3));
        // Steers on against the wall for a second after the push, to see that the cart, some 2.4
        // from its middle to its end, does not enter it.
        player.Steer(kLeft);
        player.Wait(1);
        player.Steer(0);
        CHECK(player.XOf("Cart") > -26 + 2.4f);
        CHECK(std::abs(player.XOf("Freight") - player.XOf("Cart")) < 0.6f);

        auto& cart = player.Find<TrailerInteractive>("Cart");
        player.WalkTo(1);
        cart.ResetState();
        CHECK(player.XOf("Cart") == doctest::Approx(-6).epsilon(0.01));
        player.WalkTo(-3.2);
        // Neither jumping against the cart nor landing on it from above may shift it; he comes to
        // stand on top at 2.15.
        player.JumpTo(-5, kTwice); // against its side
        player.Robot().m_Motor2D->Teleport({-7.5f, 3});
        player.Wait(1.5f);
        CHECK(player.Place().y == doctest::Approx(2.15f).epsilon(0.02));
        CHECK(player.XOf("Cart") == doctest::Approx(-6).epsilon(0.04));
        // With this set, the message makes the cart roll off to the left with nobody at it.
        cart.isAutoMove = true;
        Messages::SendTo(cart, "MSG_ACTIVATE", false);
        player.Wait(3);
        CHECK(player.XOf("Cart") < -6.3f);
    }
}

TEST_CASE("heavy things: he drags the hulk, and walks as freely as before when that ends at a wall") {
    Player player("tryout/yard/heavy");
    auto& hulk = player.Find<RagdollInteract>("Hulk");
    const auto walk =
        player.Robot().m_AbilityManager->FinAbility<ZephHorizontalMove>(AbilityType::HorizontalMove);
    Pull(player, "Hulk", Until(1));
    player.WalkTo(-2);
    CHECK(!player.Find("Marker").IsActive());

    hulk.GetTransform().SetPosition({25.3f, 0.25f});
    // Grip, step towards the wall and release are called directly with no frame between, so the
    // end comes while the hulk is blocked.
    hulk.StartInteract(InteractiveType::ExecuteStr, player.Robot());
    CHECK(walk->VariableSpeed() == 0.75f);
    CharacterActionInfo towardsWall;
    towardsWall.AxisMove = Vector2::Right;
    towardsWall.right = true;
    hulk.SetUserActionInfo(towardsWall);
    hulk.StartInteract(InteractiveType::ExecuteEnd, player.Robot());
    // The drag slows him to 0.75; if the release did not undo that, he would stay slow for good.
    CHECK(walk->VariableSpeed() == 1);

    hulk.ResetState();
    player.Wait(0.9f);
    CHECK(player.XOf("Hulk") == doctest::Approx(4));
    CHECK(player.Find("Marker").IsActive());
    player.WalkTo(25.5);
    player.Wait(0.2f);
    CHECK(!player.Find("Marker").IsActive());
}

TEST_CASE("heavy things: only an unbroken pull takes the prop away, and a reset raises the bridge again") {
    Player player("tryout/yard/heavy");
    auto& prop = player.Find<BracketInteract>("Prop");
    player.WalkTo(2);
    player.JumpTo(5, kTwice);
    for (int i = 0; i < 2; ++i)
        Pull(player, "Prop", {"he tires", [frames = 45]() mutable { return --frames == 0; }});
    CHECK(prop.isInteract);
    Pull(player, "Prop", {"it gives way", [&] { return !prop.isInteract; }});
    player.Wait(1.3f);
    player.Walk(kRight, Until(14));
    // He has crossed on the fallen bridge and not dropped into the gap.
    CHECK(player.Place().y > -0.1f);
    player.WalkTo(18);

    prop.ResetState();
    player.Wait(2);
    CHECK(prop.isInteract);
    // The axle stands at 85 degrees while the bridge is up.
    CHECK(player.Find("/PropBridge/Axle").GetTransform().EulerAngles().z == doctest::Approx(85));
}

TEST_CASE("heavy things: the trailer pushes a box along until that stands at a wall") {
    Player player("tryout/yard/heavy");
    player.Find("Freight").GetTransform().SetPosition({-22, 0.62f});
    Push(player, "Cart", Until(-22.5));
    player.Steer(kLeft);
    player.Wait(3);
    // The box is 1.2 wide, so at the wall its middle is at -25.4. The cart behind it reaches 1.85
    // from its middle and so stops at about -22.95.
    CHECK(player.XOf("Freight") == doctest::Approx(-26 + 0.6f).epsilon(0.005));
    CHECK(player.XOf("Cart") > -26 + 1.2f + 1.85f);
}

TEST_CASE("heavy things: who pulls the trailer and steps off an edge tugs it after him") {
    Player player("trailer_edge");
    const RigidBody& cart = player.Find<RigidBody>("Cart");
    float fastest = 0;
    player.AfterFrame = [&](double) {
        // Only frames without a grip count, so this is the speed the cart has after he has let go,
        // not while he pulls.
        if (!player.IsIn(StateType::PullAndPush)) fastest = std::max(fastest, cart.Velocity().x);
    };
    Pull(player, "Cart",
         Until("he has no ground", [&] { return player.Place().x > 2 && !player.IsOnGround(); }));
    // He keeps steering away from the cart as he falls, and the cart must come after him at about
    // 3.
    player.Steer(kRight);
    player.Wait(0.4f);
    CHECK(fastest == doctest::Approx(3).epsilon(0.05));
}
