/*
 * Checks cables, hoses and ropes: how they grow and shrink, settle, carry loads and come back
 * after a reset. The first tests step a bare world and move nodes by hand to provoke a reaction,
 * then look at single nodes or at the end. The last three send a player to load, push or swing on
 * the real thing. Many heights are measured from a top at y 20, so a length shows as the distance
 * below it.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/mechanisms/platforms/Balance.h"
#include "game/mechanisms/ropes/DropRope.h"
#include "game/mechanisms/ropes/RopeBox.h"
#include "game/mechanisms/ropes/RopeSuspendedFragilePlatform.h"
#include "game/mechanisms/ropes/cables/RopeAgile.h"
#include "game/mechanisms/ropes/cables/RopeForce.h"
#include "game/mechanisms/ropes/cables/SimplePhysics.h"
#include "game/mechanisms/ropes/cables/SimpleRope.h"
#include "tests/journey/PlayerAtBoxes.h"
#include "tests/journey/PlayerWithArms.h"

using namespace game;
using namespace journey;

TEST_CASE("cables: paying out adds nodes at the top, drawing in takes them above the end, which stays") {
    TestWorld world("rooms/cables");
    auto& cable = world.Find<RopeAgile>("Agile");
    world.Step(50);
    REQUIRE(cable.NodeCount() == 7);
    // The end node is kept for the whole test, to show that lengthening and shortening leave this
    // very node in place.
    const Ref<CableNode> end = cable.ropeNode.back();
    CHECK(cable.RealityLen == doctest::Approx(7).epsilon(0.02));

    Messages::SendTo(cable, "MSG_ACTIVATE", false);
    world.Step(250);
    CHECK(cable.NodeCount() == 10);
    CHECK(cable.CurLength == doctest::Approx(10).epsilon(0.003));
    // A length of 10 puts the end 9 below the top, and 0.1 of that is left as slack.
    CHECK(end->Position().y < 20 - 8.9f);

    Messages::SendTo(cable, "MSG_ACTIVATE", true);
    world.Step(550);
    CHECK(cable.NodeCount() == 2);
    CHECK(cable.CurLength <= 0.1f);
    CHECK(end->Position().y > 20 - 1.2f);

    Messages::SendTo(cable, "MSG_ACTIVATE", false);
    float lowest = end->Position().y, furthestBack = 0;
    for (int step = 0; step < 160; ++step) {
        world.Step();
        lowest = std::min(lowest, end->Position().y);
        // The lowest point is updated first, so this is how far the end has bounced back up since.
        // New nodes put in at the top must not jerk it by 0.1 or more.
        furthestBack = std::max(furthestBack, end->Position().y - lowest);
    }
    CHECK(furthestBack < 0.1f);
    CHECK(cable.ropeNode.back() == end);
    CHECK(end->Position().y == doctest::Approx(20 - (cable.CurLength - 1)).epsilon(0.03));
}

TEST_CASE("cables: a stuck node is dragged after the end only while that is pulled") {
    for (const bool isPulled : {false, true}) {
        TestWorld world("rooms/cables");
        auto& cable = world.Find<RopeAgile>("Agile");
        world.Step(50);
        world.Find("Block").SetActive(true);
        cable.Pull(isPulled);
        // Only the nodes from 4 on are moved aside, which leaves node 3 behind with its next
        // neighbour pulled away. Each case gets a fresh world, as the shift would spoil the next.
        for (int i = 4; i < cable.NodeCount(); ++i) cable.ropeNode[i]->GetTransform().Translate({1, 0, 0});
        world.Step();
        CHECK(cable.ropeNode[3]->isCrumble == isPulled);
    }
}

TEST_CASE("cables: a rising tray lifts the cable that lies on it") {
    TestWorld world("rooms/cables");
    const Transform& end = world.Find("LyingEnd").GetTransform();
    world.Step(100);
    // The end must really lie low before the tray rises, or the height reached later would prove
    // nothing.
    CHECK(end.Position().y < 0.5f);
    world.Find<Balance>("Scales").ChangeNum();
    world.Step(150);
    CHECK(end.Position().y > 0.85f);
}

TEST_CASE("cables: a hose's node is drawn to the neighbours that are too far away") {
    TestWorld world("rooms/cables");
    auto& hose = world.Find<RopeForce>("Hose");
    world.Step(2);
    REQUIRE(hose.NodeCount() == 9);
    hose.ropeNode.back()->GetTransform().Translate({1, 0, 0});
    world.Step();
    // Node 7 is next to the end that was moved and is drawn strongly towards it, while node 3,
    // whose neighbours kept their distance, hardly feels anything.
    CHECK(hose.ropeNode[7].As<RopeForceNode>()->ForceDir.x > 0.9f);
    CHECK(std::abs(hose.ropeNode[3].As<RopeForceNode>()->ForceDir.x) < 0.01f);
    world.Step(200);
    CHECK(Distance(hose.ropeNode.back()->Position(), Vector2(5, 20)) < 4.05f);
}

TEST_CASE("cables: a drop rope unrolls for who takes hold, and a reset rolls it up, also in mid-fall") {
    TestWorld world("rooms/cables");
    auto& rope = world.Find<DropRope>("Drop");
    const auto fall = [&] { return 20 - world.Find("End").GetTransform().Position().y; };
    // 12 steps end in mid-fall and 150 after the rope is fully down. The zero fall checked at the
    // start of the second round proves the reset out of the first.
    for (const int steps : {12, 150}) {
        world.Step(30);
        CHECK(fall() == 0);
        rope.BearingInteract(InteractiveType::TriggerStr, {});
        world.Step(steps);
        CHECK(rope.isDrop == (steps == 150));
        if (rope.isDrop) CHECK(fall() == doctest::Approx(4).epsilon(0.05));
        rope.ResetState();
    }
}

TEST_CASE(
    "cables: the string of particles is drawn out no further than it reaches, and an anchor glides and "
    "falls") {
    TestWorld world("rooms/cables");
    auto& anchor = world.Find<SimpleRope>("Anchor");
    anchor.MoveAnchor();
    world.Step(200);
    const auto& particles = world.Find<SimplePhysics>("Verlet")._testParticles;
    CHECK(particles.back().curPos.y > 4);
    // The reach is four times 2.2, with 0.3 allowed for stretch, so 9.1 in all.
    CHECK(particles.back().curPos.Length() < 4 * 2.2f + 0.3f);
    CHECK(world.Find("First").GetTransform().Position() == Vector3::Zero);
    SPParticle one, other;
    // Two particles at the same place have no direction to be pushed in. Dividing by their zero
    // distance would give NaN, which fails the comparison below.
    SimplePhysics::SolveDistance(one, other);
    CHECK(one.curPos == Vector3::Zero);

    // The glide has to be over, exactly at its goal, before the release, so that the later loss of
    // height is the fall alone.
    CHECK(anchor.GetTransform().Position() == Vector3(21, 21, 1));
    anchor.ReleaseAnchor();
    world.Step(20);
    CHECK(anchor.GetTransform().Position().y < 20.5f);
    CHECK(world.Find("Sparks").IsActive());
}

TEST_CASE("cables: the hanging deck sags under him before it drops, and is back on its sling after a reset") {
    Player player("tryout/yard/ropes");
    auto& deck = player.Find<RopeSuspendedFragilePlatform>("SaggingDeck");
    const auto height = [&] { return deck.GetTransform().Position().y; };
    player.WalkTo(-14.3);
    player.JumpTo(-16.6, kTwice);
    player.Wait({"it drops", [&] { return deck.isDrop; }}, 2);
    // It sags by 1.2 times 0.2, so from 0.9 to 0.66, and lets go there.
    CHECK(height() == doctest::Approx(0.9f - 1.2f * 0.2f).epsilon(0.03));
    player.Wait(1.2f);
    CHECK(!deck.IsActive());
    player.WalkTo(-14);
    // The reset is called on a deck that has already been switched off; it must become active
    // again and settle at the same 0.66.
    deck.ResetState();
    player.Wait(0.5f);
    CHECK(height() == doctest::Approx(0.66f).epsilon(0.03));
}

TEST_CASE("cables: a tied box that is pushed over the edge tears loose") {
    Player player("tryout/yard/ropes");
    auto& rope = player.Find<RopeBox>("TiedBox");
    player.Robot().GetTransform().SetPosition({12, 0});
    player.Robot().m_Motor2D->Teleport({12, 0});
    Push(player, "Load", Until(15.5));
    // At 15.5 the box is still held, so the rope must not give way merely because it is pushed;
    // 0.6 further on it goes over the edge.
    CHECK(!rope.isDrop);
    Push(player, "Load", Until(16.1));
    player.Wait({"it is loose", [&] { return rope.isDrop; }}, 3);
}

TEST_CASE("cables: the rolled-up lamp comes down with him, and he swings on it") {
    Player player("tryout/yard/movers");
    player.WalkTo(-16.5);
    PullTo(player, "DropLamp");
    player.Wait({"it has unrolled", [&] { return player.Find<DropRope>("DropLamp").isDrop; }}, 2);
    player.Wait(1);
    // The rope is 2.5 long below 6.2, so its end hangs at 3.7 with him on it.
    CHECK(player.Find("End").GetTransform().Position().y == doctest::Approx(6.2f - 2.5f).epsilon(0.08));
    SwingOn(player, kRight, 1);
    DropTo(player, -15.5);
}
