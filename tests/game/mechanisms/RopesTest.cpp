/*
 * Plays scenes with the robot on ropes, chains, a zipline and hanging decks, and measures what the
 * physics makes of them. A test opens a room, brings the robot to a rope with WalkTo and Grab,
 * drives him by keys or by helpers such as SwingUp and JumpOff, and reads the links in
 * _chainObjects, whose first is the top. Values that must hold throughout a movement are gathered
 * in AfterFrame.
 */
#include <doctest/doctest.h>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/skills/SkillManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"

using namespace game;
using namespace journey;

TEST_CASE("ropes: one holds the swinging robot without stretching or shaking, and takes him to the shelf") {
    for (const int rate : {30, 60}) {
        Player player("tryout/ropes", rate);
        const RopeScript& rope = player.Find<RopeScript>("Rope");
        player.WalkTo({"Rope", -1});
        Grab(player, "Rope");
        ClimbTo(player, "Rope", 4.9f);
        player.Wait(2);
        const ChainObject& held = *rope.curChainObject;
        float longest = 0, hardestJolt = 0, widestGrip = 0;
        std::vector<Vector2> speeds;
        // Seeded with the present speeds, so that the first frame compares a link with itself a
        // frame ago and not with zero.
        for (const Ref<ChainObject>& link : rope._chainObjects) speeds.push_back(link->rig->Velocity());
        player.AfterFrame = [&](double) {
            float length = 0;
            // Just the part between the top and the link he holds is measured, piece by piece; the
            // loose end below him does not bear his weight.
            for (int i = 1; i <= held.id; ++i) {
                const Vector2 piece =
                    rope._chainObjects[i]->Position() - rope._chainObjects[i - 1]->Position();
                length += piece.Length();
                const Vector2 speed = rope._chainObjects[i]->rig->Velocity();
                hardestJolt = std::max(hardestJolt, Distance(std::exchange(speeds[i], speed), speed));
            }
            // Density is the spacing of the links: for link 8 at a spacing of 0.5 the proper
            // length is 4, and a measured 4.12 would give 1.03, the limit.
            longest = std::max(longest, length / (rope.Density * float(held.id)));
            widestGrip =
                std::max(widestGrip, Distance(player.Place() + Vector2(0.5f, 0.6f), held.Position()));
        };
        SwingUp(player, "Rope", kRight, 1.6f);
        // Stop measuring before he lets go, or his way to the shelf would count as a wide grip.
        player.AfterFrame = nullptr;
        CHECK(longest < 1.03f);
        CHECK(hardestJolt < 1);           // a link that trembles by 0.01 from step to step would reach this
        CHECK(widestGrip < rope.Density); // he may have stopped between two links
        JumpOff(player, kRight);
        CHECK(player.Place().y == doctest::Approx(2).epsilon(0.02));
    }
}

TEST_CASE("ropes: what stops his idle arms leaves him on a rope, and on a zipline") {
    for (const StateType hold : {StateType::OnChain, StateType::ZipLine}) {
        Player player("busy_yard");
        if (hold == StateType::ZipLine) player.Robot().m_Motor2D->Teleport({-6.3f, 4.6f, 0});
        if (hold == StateType::OnChain) player.WalkTo(-1.5), Grab(player, "Rope");
        player.Wait({"he hangs", [&] { return player.IsIn(hold); }}, 2);
        const Locked locks = player.Robot().Locks();
        // The interrupt comes while he hangs; the locks that the hold has set must be the same
        // after it.
        player.Robot().m_skill->Interrupt();
        CHECK(player.Robot().Locks() == locks);
    }
}

TEST_CASE("ropes: he leaps off as high after one jump as after two, however short he presses the key") {
    for (const bool jumpsTwice : {false, true})
        for (const float press : {0.05f, 1.0f}) {
            CAPTURE(jumpsTwice);
            CAPTURE(press);
            Player player("tryout/ropes");
            player.WalkTo({"Rope", -1});
            player.Steer(kRight);
            if (jumpsTwice) {
                player.Tap(Key::Space);
                player.Wait(0.1f);
            }
            Grab(player, "Rope");
            // Lets the rope come to rest, so that from is his hanging height and the swing adds
            // nothing to the jump.
            player.Wait(4);
            const float from = player.Place().y;
            float highest = from;
            player.AfterFrame = [&](double) { highest = std::max(highest, player.Place().y); };
            player.Hold(Key::Space);
            player.Wait(press);
            player.Release(Key::Space);
            player.Wait(1);
            // doctest scales epsilon by 1 plus the larger value: 0.02 * 1.66 allows about 0.033,
            // so 0.55 fails.
            CHECK(highest - from == doctest::Approx(0.66).epsilon(0.02)); // a jump that is cut short: 0.55
        }
}

TEST_CASE("ropes: however the grip ends, the robot is free and solid again") {
    const std::pair<const char*, void (*)(Player&, RopeScript&)> endings[] = {
        {"he climbs off its end", [](Player& player, RopeScript&) { player.Hold(kDownKey); }},
        {"its carrier drops",
         [](Player&, RopeScript& chain) { chain.PendantInteract(InteractiveType::OutHang, {}); }},
        {"a reset", [](Player&, RopeScript& chain) { chain.ResetState(); }},
        {"it is unloaded", [](Player&, RopeScript& chain) { Destroy(chain.Object()); }},
        {"he dies",
         [](Player& player, RopeScript&) {
             player.MayDie();
             player.Robot().Die(DieType::Press);
             player.AwaitRevival();
         }},
    };
    for (const auto& ending : endings) {
        INFO(std::string(ending.first));
        Player player("tryout/ropes");
        player.WalkTo({"Chain", 1});
        const Locked before = player.Robot().Locks();
        Grab(player, "Chain");
        SwingUp(player, "Chain", kLeft, 0.3f);
        player.Steer(0);
        // A Ref and not a reference, because one of the endings destroys the rope; the Ref then
        // tests false.
        const Ref<RopeScript> chain = player.Find<RopeScript>("Chain");
        ending.second(player, *chain);
        player.Wait(3);
        CHECK(!player.IsIn(StateType::OnChain));
        CHECK(player.Robot().Locks() == before);
        CHECK(!player.Robot().Get<BoxCollider>()->Trigger());
        // A destroyed chain passes here, since there is nothing left to hold him.
        CHECK(!(chain && chain->isZephHang));
    }
}

TEST_CASE("ropes: a chain that was thrown onto a ledge slides off it, back to who stands below") {
    Player player("tryout/ropes");
    const RopeScript& chain = player.Find<RopeScript>("Chain");
    const Vector2 top = chain._chainObjects.front()->Position(),
                  rest = chain._chainObjects.back()->Position();
    // The ledge begins 0.6 of the way down the chain and one unit to its right.
    const Vector2 edge = Lerp(top, rest, 0.6f) + Vector2::Right;
    player.Find("Shelf").GetTransform().SetPosition(edge + Vector2::Right * 1.5f); // its half
    const Vector2 corner = edge + Vector2::Up * 0.15f;
    for (int i = 1; i < chain.LinkCount(); ++i) {
        // How far link i reaches past the corner along the chain. With a spacing of 0.5 and the
        // corner 3 away, link 8 gets 1 and lies on the ledge, 1 to the right; link 4 gets -1 and
        // is put 1 back towards the top.
        const float beyond = chain.Density * float(i) - Distance(top, corner);
        const Vector2 place = corner + (beyond > 0 ? Vector2::Right : (corner - top).Normalised()) * beyond;
        chain._chainObjects[i]->GetTransform().SetPosition(place);
    }
    player.Wait(0.1f);
    // The chain must still lie on the ledge here, or its return below would prove nothing.
    REQUIRE(chain._chainObjects.back()->Position().x > edge.x);
    player.Wait(6);
    CHECK(Distance(chain._chainObjects.back()->Position(), rest) < 1);
}

TEST_CASE("ropes: links are built anew for another length, and share the weight of who hangs") {
    Player player("tryout/ropes");
    RopeScript& rope = player.Find<RopeScript>("Rope");
    // A length holds as many whole spacings as fit, plus the top link: 5.5 at 2 gives links at 0,
    // 2 and 4, so 3; 6 at 1 gives 7.
    for (const auto& [length, spacing, links] : {std::tuple(5.5f, 2.0f, 3), std::tuple(6.0f, 1.0f, 7)}) {
        rope.Length = length;
        rope.Density = spacing;
        rope.SetRope();
        REQUIRE(rope.GetAllBelow<ChainObject>(true).size() == size_t(links));
        CHECK(rope._chainObjects.back()->GetTransform().LocalPosition().y == -spacing * float(links - 1));
    }
    // Works on the seven links left by the last turn of the loop: the held link gets a mass of 3,
    // the one below it 0.25.
    rope.SwitchNode(*rope._chainObjects[3]);
    CHECK(rope._chainObjects[3]->rig->Mass() == 3);
    CHECK(rope._chainObjects[4]->rig->Mass() == 0.25f);
}

TEST_CASE("ropes: hanging decks give way under the side that he stands on, carry him, and come back") {
    for (const char* name : {"TiltingDeck", "SwingingDeck", "ChainDeck"}) {
        INFO(std::string(name));
        Player player("tryout/ropes", 30);
        const auto parts = player.Find(name).GetAllBelow<Transform>();
        const Transform& plank =
            **std::ranges::find(parts, "Plank", [](const auto& part) { return part->Object().Name(); });
        const Vector3 rest = plank.Position();
        player.Robot().m_Motor2D->Teleport(rest + Vector3(1.2f, 0.1f));
        player.Wait(4);
        player.Picture(name);
        CHECK(plank.Position().x < rest.x - 0.15f);
        // In the plank's own space he is still where he was put, 1.2 from its origin, so the deck
        // has carried him along.
        CHECK(Distance(Vector2(plank.ToLocal(player.Robot().Position())), {1.2f, 0}) < 0.15f);
        // Takes his weight off, so that the deck can swing back to rest.
        player.Robot().m_Motor2D->Teleport({});
        player.Wait(8);
        CHECK(Distance(plank.Position(), rest) < 0.05f);
    }
}

TEST_CASE("ropes: a preset shapes one, and a lamp hangs at the end of its chain in both forms") {
    for (const bool isMultiNode : {true, false}) {
        Player player("tryout/ropes", 30);
        RopeScript& chain = player.Find<RopeScript>("Chain");
        RopeInfo preset;
        preset.Length = 2;
        preset.SetRope(chain);
        chain.SetRope();
        REQUIRE(chain.LinkCount() == 3);

        // Kept to check later that SetRope hangs this same lamp at the end of the longer chain and
        // does not build another.
        const Ref<ChainObject> lamp = chain._chainObjects.back();
        DestroyNow(*lamp->preNode->_joint2D); // a lamp brings its own
        chain.ropeType = RopeType::ChainLamp;
        chain.isMultiNode = isMultiNode;
        chain.Length = 3;
        chain.SetRope();
        chain.Activate(false);
        lamp->rig->SetVelocity({1, 0});
        player.Wait(3);
        CHECK(chain._chainObjects.back() == lamp);
        CHECK(!lamp->isInteraction());
        CHECK(Distance(lamp->Position(), Vector2(chain.GetTransform().Position())) ==
              doctest::Approx(3).epsilon(0.04));
    }
}
