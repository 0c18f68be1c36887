/*
 * Plays four stretches of a garden, from 600101 on to 600301, and then tests what deaths, a quit
 * and a lost crate do to its things. The rocking of the box and the work at machine 4 are helpers
 * that walkthroughs and tests share, and a test that needs a whole stretch played fetches it from
 * AllWalkthroughs() by its number. Several tests note a height or a place first and compare with
 * it after a revival or a reload, so the moment of that first reading matters.
 */
#include <doctest/doctest.h>

#include "engine/physics/RigidBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/interactives/items/Destructibles.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerAtPuzzles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// He leans the stick the way that the box swings.
static void RockTheBox(Player& player) {
    TakeHold(player, "Stick");
    const RigidBody& box = player.Find<RigidBody>("Box");
    player.Do("rock the box", [&] {
        // He pushes along with the swing, so each pass adds to it. A box at rest has speed 0,
        // which is not below -0.05, so he starts to the right; at -0.06 he turns left.
        player.Steer(box.Velocity().x < -0.05f ? kLeft : kRight);
        // The rocking goes on for as long as the temple's left part is active, however many swings
        // that takes.
        return !player.Find("Temple").GetTransform().FindChild("Left")->Object().IsActive();
    });
    player.Steer(0);
    player.Release(kUseKey);
    // Callers read where the roof lies straight after this, so its fall needs time to end.
    player.Wait(2);
}

static void SwitchOnMachine4(Player& player) {
    PullTo(player, "TerraceLamp");
    DropTo(player, 119);
    SolveTrigram(player, "Trigram");
    PushMachine(player, 4);
    player.WalkTo(116);
}

WALKTHROUGH(600101, "a branch gives way over the hollow with the document") {
    player.WalkTo(28.5);
    player.Wait(1.5f);
    // Less than 1 above the document he must be down in the hollow, and no longer up on the
    // branch.
    player.Expect(player.Place().y < player.Find("Document").GetTransform().Position().y + 1,
                  "he has come down");
    player.Reach(600102);
}

WALKTHROUGH(600102, "he takes the lamp and not the branch, and changes places with the crate") {
    player.WalkTo(49.7);
    PullTo(player, "PitLamp");
    DropTo(player, 59.5);
    player.WalkTo(61);
    ExchangeWith(player, "Crate");
    player.Reach(600103);
}

WALKTHROUGH(600103, "the swinging box fells the temple, whose roof is a bridge") {
    RockTheBox(player);
    player.WalkTo(83.6);
    player.JumpTo(85.2, kTwice);
    player.WalkTo(96);
    player.Expect(std::abs(player.XOf("Roof") - player.XOf("Temple")) < 1, "the roof lies where it fell");
    player.Reach(600104);
}

WALKTHROUGH(600104, "under the terrace of the last machine") {
    if (player.IsThorough()) SwitchOnMachine4(player);
    player.Reach(600301);
}

TEST_CASE("machine 4 stands behind the trigram") {
    Player player(600104);
    SwitchOnMachine4(player);
    player.Reach(600301);
}

TEST_CASE("after a death the temple stands, and falls again") {
    Player player(600103);
    const Transform& roof = player.Find("Roof").GetTransform();
    const float height = roof.Position().y;
    // The second round shows that the temple which came back can be felled again, and doesn't
    // merely stand there.
    for (int round = 0; round < 2; ++round) {
        RockTheBox(player);
        CHECK(roof.Position().y < height - 3.95f); // on the ground: on rubble it would creep into the pit
        player.MayDie();
        player.Robot().Die(game::DieType::DirArea);
        player.AwaitRevival();
        CHECK(roof.Position().y == doctest::Approx(height));
        // The next round picks its first direction from this velocity, so the box has to come back
        // at rest and not still swinging.
        CHECK(player.Find<RigidBody>("Box").Velocity().Length() < 0.01f);
    }
}

TEST_CASE("who stands under the temple's roof as it falls dies, and it stands again") {
    Player player(600103);
    player.WalkTo(85);
    player.MayDie();
    // The pillar is broken directly, since he can't rock the box and stand under the roof at 85 at
    // the same time.
    player.Find<game::PillarDestruct>("/Garden_1/Temple/Left").Destruct();
    player.AwaitRevival();
    CHECK(player.Find("Roof").GetTransform().Position().y > 7);
}

TEST_CASE("after a quit the garden lies in ruins as he left it") {
    Player player(600103);
    AllWalkthroughs().at(600103)(player);
    // Read after the fall and before the quit, so this is the height of the ruin, which the
    // reloaded level has to show again to within 0.05.
    const float height = player.Find("Roof").GetTransform().Position().y;
    player.Reach(600301);
    game::LevelManager::Instance().QuitLevel(true);
    player.PassTitle();
    player.AwaitLevel();
    player.Wait(1);
    CHECK(std::abs(player.Find("Roof").GetTransform().Position().y - height) < 0.05f);
    CHECK(player.Find("Branch").GetTransform().Position().y < 2);
    CHECK(player.Find<game::WindmillDestruct>("Windmill").isDestruct);
    // These were used up when the temple fell or earlier, and a reload must not bring them back.
    for (const char* gone : {"Temple/Left", "SwingBox/Box/Picture", "Tremor"})
        CHECK_FALSE(player.Find("Garden_1").GetTransform().FindChild(gone)->Object().IsActive());
}

TEST_CASE("who trusts the branch over the pit falls with it, and finds it grown back") {
    Player player(600102);
    const Transform& branch = player.Find("PitBranch").GetTransform();
    // The place is a copy, while the branch is a reference that follows the object down and back
    // up. They agree at the end only if it has returned to where it grew.
    const Vector3 place = branch.Position();
    player.WalkToDeath(kRight);
    player.Wait(1);
    CHECK(Distance(branch.Position(), place) < 0.001f);
}

// His fall then begins anew, and is short enough to live.
TEST_CASE("who changes places with the garden's crate as both fall into the pit dies all the same") {
    Player player(600102);
    player.MayDie();
    player.Robot().m_Motor2D->Teleport(player.Find("Pit").GetTransform().Position() + Vector3(0, 4, 0));
    // Together with the teleport this stands for the exchange in mid-fall: he is 4 above the pit
    // with no fall behind him, and still has to die within 3 seconds.
    player.Robot().m_Motor2D->ResetHighFalling();
    player.Wait({"he dies", [&] { return player.Robot().IsDie(); }}, 3);
}

TEST_CASE("who pushes the garden's crate into the pit finds it above the step again") {
    Player player(600102);
    const Transform& crate = player.Find("Crate").GetTransform();
    player.WalkTo(49.7);
    PullTo(player, "PitLamp");
    DropTo(player, 59.5);
    for (int round = 0; round < 2; ++round) {
        player.WalkTo(61);
        ExchangeWith(player, "Crate");
        player.WalkTo(63);
        // Below 1.55 the crate has left the step, and above 3 it is back. Seeing it tip first
        // keeps the second wait from passing on a crate that never fell.
        Push(player, "Crate", {"it tips", [&] { return crate.Position().y < 1.55f; }});
        player.Wait({"it is back", [&] { return crate.Position().y > 3; }});
    }
    // After two losses the crate must still serve for the way on, and not only be in its place.
    player.WalkTo(61);
    ExchangeWith(player, "Crate");
    player.Reach(600103);
}

// After a death both can be above the step, and he can take it along.
TEST_CASE("the garden's crate comes back to who needs it below the step, and from below the temple") {
    Player player(600103);
    const Transform& crate = player.Find("Crate").GetTransform();
    // The height is counted from where he stands at the time of the call, so the same 0.6 gives
    // another place once he has moved to other ground.
    const auto leaveCrateAt = [&](double x, float height) {
        crate.Object().GetTransform().SetPosition({player.XOf(x), player.Place().y + height});
    };
    leaveCrateAt(74, 0.6f);
    player.WalkTo(60);
    player.Wait(1.5f);
    ExchangeWith(player, "Crate");
    player.Reach(600103);
    AllWalkthroughs().at(600103)(player);
    leaveCrateAt(110, 0.6f);
    // Left at 110, the crate has to come back to the near side of 68, without his going to fetch
    // it.
    player.Wait({"it is back", [&] { return crate.Position().x < player.XOf(68); }});
}
