/*
 * Plays a robot through one room of crushing and sinking machinery and checks when it kills,
 * spares or moves. The tests wait for observable states, such as an active blow object, a press
 * state or the gap between two hammers, and only then place the robot, so that he arrives at a
 * known moment of the cycle. Deaths are expected just after a call of MayDie, which comes before
 * the wait for them.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/mechanisms/factory/Bridges.h"
#include "game/mechanisms/factory/Presses.h"
#include "tests/journey/PlayerInMech.h"

using namespace game;

namespace presses_tests {

using journey::Player;
using PressState = PressMachine::InternalState;

constexpr const char* kRoom = "tryout/works/presses";

TEST_CASE("press: harmless while it is up, still in a pause, deadly on its way down") {
    for (const int rate : {30, 144}) {
        Player player(kRoom, rate);
        const PressMachine& press = player.Find<PressMachine>("Press");
        const SceneObject& blow = press.GetTransform().FindChild("Anvil/Blow")->Object();
        player.Wait({"its blow is heard", [&] { return blow.IsActive(); }}, 6);
        // Waiting for the rise and then for the rest at the top gives him the whole top wait to
        // walk under; starting at some chance moment could put him there in mid-fall.
        player.Wait({"it has risen", [&] { return press.State() == PressState::Up; }});
        player.Wait({"it is up", [&] { return press.State() == PressState::TopWait; }});
        player.WalkTo("Press");
        player.Wait({"it falls", [&] { return press.State() == PressState::Down; }});

        // The pause is set in mid-fall, so a press that went on regardless of the time scale could
        // leave the Down state during these 30 frames.
        Clock::SetTimeScale(0);
        player.World().Step(30);
        CHECK(press.State() == PressState::Down);
        Clock::SetTimeScale(1);

        player.MayDie();
        player.Wait({"he is crushed", [&] { return player.Robot().IsDie(); }}, 1);
    }
}

TEST_CASE("hammers: they spare the robot on foot, also when they meet at his mech, and crush him in it") {
    Player player(kRoom);
    const auto gap = [&] { return player.XOf("Right") - player.XOf("Left"); };
    const SceneObject& blow = player.Find("Hammers").GetTransform().FindChild("Anvil/Blow")->Object();
    player.Wait({"their blow is heard", [&] { return blow.IsActive(); }}, 6);
    // Both conditions measure the gap anew at each call, so the same two objects serve for all the
    // cycles below.
    const journey::Until open("they are open", [&] { return gap() > 5.99f; });
    const journey::Until shut("they are shut", [&] { return gap() < 1.01f; });
    player.Wait(shut);
    // Moving him only once the hammers are fully open lets the next wait cover a complete closing
    // with him between them.
    player.Wait(open);
    const Vector3 start = player.Robot().Position();
    player.Robot().m_Motor2D->Teleport({0, -1.95f});
    player.Wait(shut);
    player.Wait(open);

    player.Robot().m_Motor2D->Teleport(start);
    player.Wait(0.2f);
    BoardMech(player);
    // Getting in and out leaves the mech parked and him on foot, so the next closing meets the
    // mech without him in it.
    LeaveMech(player);
    player.Wait(shut);
    player.Wait(open);
    const Vector3 parked = journey::Mech().Position();
    journey::Mech().m_Motor2D->Teleport({1, -1.95f});
    player.Wait(shut);
    player.Wait(open);
    journey::Mech().m_Motor2D->Teleport(parked);
    player.Wait(0.2f);
    BoardMech(player);
    player.Wait(shut);
    player.Wait(open);
    journey::Mech().m_Motor2D->Teleport({1, -1.95f});
    player.MayDie();
    player.Wait({"he is crushed", [&] { return player.Robot().IsDie(); }}, 4);
    // He must have died with the hammers nearly shut, not from something else while they were
    // still apart.
    CHECK(gap() < 2);
}

TEST_CASE("bridges: each sinks at its own message only, and rises again") {
    Player player(kRoom);
    for (const auto& [name, own, other] : {std::tuple("PressBridge", "MSG_SWITCH", "MSG_ACTIVATE"),
                                           std::tuple("BarBridge", "MSG_ACTIVATE", "MSG_SWITCH")}) {
        SinkingBridge& deck = player.Find<SinkingBridge>(name);
        const auto heightAfter = [&](const char* message, bool isOn, float seconds) {
            Messages::SendTo(deck, message, isOn);
            player.Wait(seconds);
            return deck.GetTransform().LocalPosition().y;
        };
        CHECK(heightAfter(other, true, 0.5f) == 3);
        // The deck sinks 1.5 a second from 3. The next call waits 2 seconds where 1 would do,
        // which shows that it stops at 0 and that a repeated message does not start it again;
        // rising takes 2 of the 2.1 seconds.
        CHECK(heightAfter(own, true, 1) == doctest::Approx(1.5).epsilon(0.03));
        CHECK(heightAfter(own, true, 2) == 0);
        CHECK(heightAfter(own, false, 2.1f) == 3);
    }
    player.Robot().m_Motor2D->Teleport({player.XOf("FarSide"), 0.05f});
    const Transform& scripted = player.Find<BarBridge>("BarBridge").GetTransform();
    player.Wait({"a script has lowered it", [&] { return scripted.LocalPosition().y == 0; }}, 3);
}

} // namespace presses_tests
