/*
 * Drives cranes, lifts, gates, a sluice and a pair of scales, and checks where their parts come to
 * rest. The tests open a Yard or a plain Player, turn a crank through Operate or TurnFor, and
 * compare heights and lengths with the numbers of the room. Other calls go past the robot: Change,
 * ResetState, RestoreToSavedStatus and messages set a mechanism directly, and some tests mix both
 * ways to see that a reset also works in the middle of a movement.
 */
#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "game/interactives/areas/Water2DInteractive.h"
#include "game/mechanisms/derricks/BoxHook.h"
#include "game/mechanisms/derricks/DerrickLiftingPlatform.h"
#include "game/mechanisms/derricks/RangeDerricks.h"
#include "game/mechanisms/derricks/RopeDerricks.h"
#include "game/mechanisms/derricks/WaterSluice.h"
#include "game/mechanisms/environment/HangContainer.h"
#include "game/mechanisms/platforms/Balance.h"
#include "game/mechanisms/ropes/CraneRope.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerOnRopes.h"

using namespace game;
using namespace journey;

namespace derrick_tests {

struct Yard : Player {
    explicit Yard(const std::string& room, int rate = 60) : Player("tryout/yard/" + room, rate) {}

    Vector3 At(const char* name) const { return Find(name).GetTransform().Position(); }
    bool IsAtHeight(const char* name, float y, float slack = 0.12f) const {
        return std::abs(At(name).y - y) < slack;
    }
    // The condition counts down by itself: each time it is asked it takes off one frame's time, so
    // it measures seconds as long as it is asked once a frame.
    void TurnFor(const char* crank, Key key, float seconds) {
        Operate(*this, crank, key,
                {"it has turned", [left = seconds]() mutable { return (left -= Clock::FrameTime()) <= 0; }});
    }
};

TEST_CASE("cranes: the container travels between its limits, breaks the floor, and a reset hangs it up") {
    for (const int rate : {30, 60}) {
        Yard yard("cranes", rate);
        auto& crane = yard.Find<DerrickSingle>("ContainerCrane");
        CHECK(yard.IsAtHeight("Container", 11 - 4 - 2));
        yard.TurnFor("Crank", kUpKey, 2.5f);
        // 2.5 seconds of cranking end at the upper limit, with 2 of rope left in place of 4: 11 -
        // 2 - 2 = 7.
        CHECK(yard.IsAtHeight("Container", 11 - 2 - 2, 0.2f));
        crane.Change(1, 9);
        CHECK(!crane.IsRotate());
        yard.TurnFor("Crank", kDownKey, 2);
        // Two seconds at 0.2 of a range of 8 lower it by 3.2, from 7 to 3.8.
        CHECK(yard.IsAtHeight("Container", 7 - 2 * 0.2f * 8, 0.4f));
        CHECK(std::abs(yard.At("Container").x - 9) < 0.1f);

        Operate(yard, "Cutter", kDownKey, {"it falls", [&] { return yard.At("Container").y < 3.3f; }});
        yard.Wait(2);
        CHECK(yard.IsAtHeight("Container", 3 - 2.4f)); // on the pit's floor
        CHECK(!yard.Find("Hook").IsActive());
        yard.WalkTo(5.5);
        yard.JumpTo(9);
        yard.Picture("on the container");

        yard.JumpTo(5, kTwice);
        crane.ResetState();
        yard.Wait(0.1f);
        Messages::Send("HangRelieve");
        yard.Wait(0.2f);
        // The second reset interrupts the fall; a second later the container must hang at 5, with
        // no leftover speed that carries it on down.
        crane.ResetState(); // in mid-fall
        yard.Wait(1);
        CHECK(yard.IsAtHeight("Container", 5));
        CHECK(yard.Find("Hook").IsActive());
        CHECK(!yard.Find("Underside").IsActive());
        yard.WalkTo(9);
        // The fragile floor is whole again: without it he would drop into the pit at 9.
        CHECK(yard.Place().y > -0.1f);

        yard.MayDie();
        // He still stands at 9, under the container, which now falls on him.
        Messages::Send("HangRelieve");
        yard.Wait({"he is crushed", [&] { return yard.Robot().IsDie(); }}, 2);
    }
}

TEST_CASE("cranes: he cranks himself up in the cradle, which stops short of the ground on its way back") {
    Yard yard("cranes");
    auto& cradle = yard.Find<DerrickLiftingPlatform>("Cradle");
    Operate(yard, "CradleCrank", kUpKey, {"he is at the shelf", [&] { return yard.Place().y > 4; }});
    yard.WalkTo("Shelf");
    CHECK(yard.Place().y == doctest::Approx(4).epsilon(0.02));
    yard.TurnFor("CradleCrank", kDownKey, 4);
    // The length ends at 9 + 2.68 - 2.8 = 8.88, and epsilon allows about 0.05 either way (0.005 *
    // 9.88).
    CHECK(cradle.CurLength == doctest::Approx(9 + 2.68f - 2.8f).epsilon(0.005));
    CHECK(yard.Place().y < 0.2f);

    cradle.Change(0.5f, 9);
    CHECK(!cradle.IsRotate());
    cradle.RestoreToSavedStatus(1);
    // A restore puts the deck at 0, while the reset below puts it at 0.1.
    CHECK(yard.IsAtHeight("/Cradle/Deck", 0, 0.001f));
    cradle.ResetState();
    CHECK(yard.IsAtHeight("/Cradle/Deck", 0.1f, 0.001f));

    Messages::SendTo(yard.Find("SwingJib"), "MSG_ROTATE_SWITCH", 0.5f);
    yard.Wait(0.1f);
    CHECK(yard.Find("/SwingJib/Arm").GetTransform().LocalEulerAngles().y == doctest::Approx(270));
}

TEST_CASE("cranes: one rope comes down as the other goes up, and a reset leaves them at rest as they began") {
    Yard yard("ropes");
    // How far a rope hangs down from 6.2: an end at y 0.2 gives 6.
    const auto endOf = [&](const char* rope) {
        return 6.2f - yard.Find<CraneRope>(rope)._chainObjects.back()->Position().y;
    };
    CHECK(yard.Find<CraneRope>("/TwinRopes/Left").LinkCount() == 13);
    yard.TurnFor("Crank", kDownKey, 4.5f);
    CHECK(endOf("/TwinRopes/Left") == doctest::Approx(6).epsilon(0.05));
    CHECK(endOf("/TwinRopes/Right") < 0.5f);
    yard.WalkTo(-7.5);
    Grab(yard, "/TwinRopes/Left");
    ClimbTo(yard, "/TwinRopes/Left", 4);
    JumpOff(yard, kRight);

    yard.Find<DerrickRope>("TwinRopes").ResetState();
    yard.Wait(0.3f);
    // Both ends must come back, to 2 on the left and 4 on the right, though he has just climbed
    // the left rope and jumped off it.
    CHECK(endOf("/TwinRopes/Left") == doctest::Approx(2).epsilon(0.15));
    CHECK(endOf("/TwinRopes/Right") == doctest::Approx(4).epsilon(0.05));
}

TEST_CASE("cranes: his weight on the rope lifts the gate, and he gets through before it has sunk") {
    Yard yard("ropes");
    yard.WalkTo(2);
    Grab(yard, "/PullGate/Rope");
    yard.Wait({"it is open", [&] { return yard.IsAtHeight("/PullGate/Gate", 2.6f, 0.001f); }}, 3);
    // The rope lengthens by setting its links wider apart: 0.45 with the gate shut, 0.5 with it
    // open at 2.6.
    CHECK(yard.Find<CraneRope>("/PullGate/Rope").Density == 0.5f);
    JumpOff(yard, kRight);
    // He has to pass while the gate is sinking, so the wait for it to shut comes after the walk.
    yard.WalkTo(10);
    yard.Wait({"it is shut", [&] { return yard.IsAtHeight("/PullGate/Gate", 0, 0.001f); }}, 8);
    CHECK(yard.Find<CraneRope>("/PullGate/Rope").Density == doctest::Approx(0.45f));
}

TEST_CASE("cranes: cranks move jack, bridge and ferry to the ends of their ranges, and stop there") {
    Yard yard("movers");
    yard.TurnFor("FerryCrank", kUpKey, 4);
    CHECK(yard.At("/Ferry/Car").x == doctest::Approx(-6));
    yard.TurnFor("FerryCrank", kDownKey, 0.3f); // undoes only what was turned too far
    CHECK(yard.At("/Ferry/Car").x == doctest::Approx(-6));

    yard.TurnFor("JackCrank", kUpKey, 3.5f);
    CHECK(yard.IsAtHeight("/Jack/Car", 3.15f, 0.03f));
    CHECK(!yard.Find<DerrickElevator>("Jack").IsRotate());

    yard.TurnFor("BridgeCrank", kDownKey, 4.5f);
    yard.Walk(kRight, Until(13));
    // Were the span not down, he would fall on his way to 13.
    CHECK(yard.Place().y > -0.1f);
    // He leaves the bridge before its reset raises the span to 2.
    yard.WalkTo(17);
    yard.Find<Derrick>("Jack").ResetState();
    yard.Find<Derrick>("Drawbridge").ResetState();
    CHECK(yard.IsAtHeight("/Jack/Car", 0.15f, 0.001f));
    CHECK(yard.IsAtHeight("/Drawbridge/Axle/Span", 2, 0.001f));
}

TEST_CASE("cranes: the rocker turns as far to either side") {
    Player player("tryout/consoles");
    const Transform& axle = player.Find("/Rocker/Axle").GetTransform();
    auto& rocker = player.Find<DerrickRotate>("Rocker");
    for (const auto& [key, degrees] : {std::pair(kUpKey, 30.0f), std::pair(kDownKey, -30.0f)}) {
        Operate(player, "Crank", key, {"it stops", [&, end = degrees] { return rocker.progress == end; }});
        // progress is the number that the crank sets; here the axle itself is measured, by the
        // angle between its right and the world's.
        CHECK(std::abs(SignedAngle(Vector2::Right, Vector2(axle.Right())) - degrees) < 0.6f);
    }
}

TEST_CASE("cranes: a pad's cross turns a crank up and down, and not to the side") {
    Player player("tryout/consoles");
    auto& rocker = player.Find<DerrickRotate>("Rocker");
    input::Feed(PadPlugInput{1, true, {}});
    TakeHold(player, "Crank");
    // West stays pressed through the loop, as no release of it is fed.
    input::Feed(PadInput{1, PadElement::West, 1});
    player.Wait(0.1f);
    for (const auto& [element, end] :
         {std::pair(PadElement::Up, 30.0f), std::pair(PadElement::Down, -30.0f)}) {
        input::Feed(PadInput{1, element, 1});
        player.Wait({"it stops", [&] { return rocker.progress == end; }});
        input::Feed(PadInput{1, element, 0});
        // The crank stands at the end of its range, where a turn further would not show; trying
        // both sides includes the one that would turn it back.
        for (const PadElement aside : {PadElement::Left, PadElement::Right}) {
            input::Feed(PadInput{1, aside, 1});
            player.Wait(0.3f);
            input::Feed(PadInput{1, aside, 0});
            player.Wait(0.3f);
        }
        CHECK(rocker.progress == end);
    }
}

TEST_CASE("cranes: the sluice fills its pool as far as it is open") {
    Yard yard("weights");
    auto& sluice = yard.Find<WaterSluice>("Sluice");
    auto& pool = yard.Find<Water2DInteractive>("Pool");
    CHECK(pool.curVolume == 0);
    CHECK(!yard.Find("Stream").IsActive());
    Operate(yard, "Crank", kUpKey, {"it is half open", [&] { return sluice.flow >= 0.5f; }});
    CHECK(pool.curVolume == doctest::Approx(sluice.flow * pool.Volume));
    // The right part starts at -9 and opens by 0.6: with the sluice half open it stands at -8.7.
    CHECK(yard.At("/Sluice/Right").x + 9 == doctest::Approx(sluice.flow * 0.6f));
    CHECK(yard.Find<WaterSluice>("Gauge").flow == doctest::Approx(pool.CurY / 2).epsilon(0.05));
    yard.TurnFor("Crank", kUpKey, 3);
    CHECK(sluice.flow == 1);
    CHECK(!sluice.IsRotate());
    sluice.ResetState();
    CHECK(pool.curVolume == 0);
    CHECK(!yard.Find("Stream").IsActive());
}

TEST_CASE("cranes: a box from the hook tips the scales, he evens them, and a reset takes the box back") {
    Yard yard("weights");
    // Waits up to 6 seconds for both trays to be within 0.12 of their heights at once.
    const auto awaitTrays = [&](float left, float right) {
        yard.Wait({"the trays are there",
                   [&] {
                       return yard.IsAtHeight("/Scales/Left/Tray", left) &&
                              yard.IsAtHeight("/Scales/Right/Tray", right);
                   }},
                  6);
    };
    awaitTrays(2, 0.05f);
    Operate(yard, "Switch", kDownKey, {"the box falls", [&] { return yard.At("Load").y < 5; }});
    awaitTrays(0.05f, 2);
    yard.WalkTo(2.9);
    CHECK(yard.Find<BalanceTray>("/Scales/Left/Tray").alllv == 2);
    yard.JumpTo("Load", kTwice);
    yard.JumpTo(5.9);
    yard.JumpTo(7);
    yard.WalkTo(13);
    yard.Find<BoxHook>("BoxHook").ResetState();
    awaitTrays(1, 1);
    CHECK(yard.IsAtHeight("Load", 5.25f, 0.001f));
    yard.JumpTo("/Scales/Right/Tray", kTwice);
    awaitTrays(2, 0.05f);
    Messages::SendTo(yard.Find("BoxHook"), "MSG_ACTIVATE", true);
    // With him on the right tray, the box dropped on the left balances him, so both trays settle
    // at 1, about halfway between 0.05 and 2.
    awaitTrays(1, 1);
    CHECK(yard.Place().y > 0.8f);
}

TEST_CASE("cranes: the hook does not take its box back while he stands on it") {
    Yard yard("weights");
    yard.Find<BoxHook>("BoxHook").ReleaseHook();
    yard.Wait(2);
    yard.WalkTo(2.9);
    yard.JumpTo("Load", kTwice);
    yard.Find<BoxHook>("BoxHook").ResetState();
    yard.Wait(1);
    CHECK(yard.At("Load").y < 2);
    yard.WalkTo(2);
    yard.Wait(1);
    // No second call: the reset asked for above is carried out once he has stepped off.
    CHECK(yard.IsAtHeight("Load", 5.25f, 0.001f));
}

TEST_CASE("cranes: the scales also weigh what stands on a huge box") {
    Yard yard("weights");
    yard.Wait(1);
    for (const auto& [blueprint, y] :
         {std::pair("Blueprints/HugeBox", 1.1f), {"Blueprints/NormalBox_1", 2.7f}})
        Instantiate(*Resources::Load<Template>(blueprint), {9.8f, y});
    yard.Wait(2);
    // The normal box rests on the huge one and not on the tray; its 1 is added to the 3 beneath
    // it.
    CHECK(yard.Find<BalanceTray>("/Scales/Right/Tray").alllv == 3 + 1);
}

TEST_CASE("cranes: a restore finds the floor broken and the hook's box below") {
    {
        Yard yard("cranes");
        yard.Find<DerrickSingle>("ContainerCrane").RestoreToSavedStatus(1);
        yard.Wait(0.5f);
        CHECK(!yard.Find("FragileFloor").IsActive());
        // The restore broke the floor; the reset must mend it, or he would fall at 9.
        yard.Find<DerrickSingle>("ContainerCrane").ResetState();
        yard.WalkTo(9);
        CHECK(yard.Place().y > -0.1f);
    }
    // The first yard ends with its block, so the two do not exist at once.
    Yard yard("weights");
    yard.Find<BoxHook>("BoxHook").RestoreToSavedStatus(1);
    yard.Wait(0.5f);
    CHECK(Distance(yard.At("Load"), yard.At("/BoxHook/Rest")) < 0.01f);
}

TEST_CASE("cranes: a container that is told of a fragile floor strikes it only once it is cut loose") {
    Yard yard("cranes");
    auto& container = yard.Find<HangContainer>("Container");
    auto& floor = yard.Find<IInteractive>("FragileFloor");
    const Collider& slab = yard.Find<Collider>("FragileFloor");
    for (const bool isCut : {false, true}) {
        if (isCut) container.Relieve();
        // On the first turn the container still hangs, and being told of the floor must do
        // nothing; on the second, Relieve has cut it loose, and the same call breaks the slab.
        container.Trigger(floor);
        yard.Wait(0.2f); // it has not come down yet
        // Broken means that the collider is off or its object is; either counts.
        CHECK((slab.Enabled() && slab.Object().IsActive()) == !isCut);
    }
}

} // namespace derrick_tests
