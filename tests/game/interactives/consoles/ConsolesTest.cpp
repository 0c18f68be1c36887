/*
 * Operates the consoles of one room as a player would, by walking, holding and tapping keys, and
 * checks what reaches the machine they drive. TestMachine takes the place of that machine: it
 * records numbers, switch reports, stick directions and winch steps, and it limits how far it can
 * be wound. AtConsoles ties player and machine together and reads lamps and moving parts from
 * below the machine. Timing matters throughout, as the consoles have pauses, least holding times
 * and swings, and many waits are chosen to fall just before or after one of them.
 */
#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateType.h"
#include "game/interactives/consoles/BarConsoleDestructComp.h"
#include "game/interactives/consoles/CabinDoorInteract.h"
#include "game/interactives/consoles/ControlInteractive.h"
#include "game/interactives/consoles/RotateIndicatorInteract.h"
#include "game/interactives/consoles/StickConsoles.h"
#include "game/interactives/consoles/SwitchConsoles.h"
#include "game/interactives/consoles/VerticalIndicatorInteract.h"
#include "game/mechanisms/derricks/Derrick.h"
#include "tests/journey/PlayerAtConsoles.h"

using namespace game;
using namespace journey;

namespace console_tests {

// Stands above all consoles of the room. As a winch it has so many steps of travel; it also hears messages.
class TestMachine final : public Derrick {
    COMPONENT(TestMachine, Derrick)
public:
    static constexpr int kTravel = 40;
    int wound = 0;
    Vector2 stick;
    std::vector<int> numbers;
    std::vector<bool> switches;

    void init() override {
        RotateSpeed = 100;
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&TestMachine::HearSwitch>(*this));
        Messages::AddTo(*this, "MSG_ACTIVATE_MULTI", Bind<&TestMachine::HearNumber>(*this));
        // This handler gives an answer: the sender receives a function that tells whether a move
        // by so many floors is allowed.
        Messages::AddTo(*this, "MSG_IS_DRAG", Bind<&TestMachine::OnlyDown>(*this));
    }
    void Change(float v, int) override {
        // The machine turns only if the step is not zero and keeps the total within 40 either way.
        // At 40 a further step of 1 would make 41, so it stops and wound stays at 40.
        state = v != 0 && std::abs(wound + v) <= kTravel ? DerrickState::R : DerrickState::Stop;
        if (IsRotate()) wound += int(v);
    }
    void Change(float x, float y) override {
        stick = {x, y};
        // Unlike the winch above, this form has no limit and reports R even for a direction of
        // zero.
        state = DerrickState::R;
    }

private:
    void HearSwitch(bool on) { switches.push_back(on); }
    void HearNumber(int number) { numbers.push_back(number); }
    Callback<bool(float)> OnlyDown() {
        // Only moves down are allowed, so a lever pushed up has to stay silent.
        return [](float floors) { return floors < 0; };
    }
};
COMPONENT_FIELDS(TestMachine) {}

struct AtConsoles {
    Player player{"consoles"};
    // Looked up in the player's room, so player has to be declared first.
    TestMachine& machine = player.Find<TestMachine>("Machine");

    bool IsFree() const { return player.Robot().Locks() == Locked::Null; }
    bool IsLit(const std::string& name) const { return Part(name + "/On").Object().IsActive(); }
    // The path starts below the machine and has to exist, since the result is dereferenced
    // unchecked.
    Transform& Part(const std::string& path) const { return *machine.GetTransform().FindChild(path); }
    void Push(Key key, float seconds) {
        player.Hold(key);
        player.Wait(seconds);
        player.Release(key);
    }
};

TEST_CASE_FIXTURE(AtConsoles, "consoles: a button sends its number, and not again while it rests") {
    Press(player, "Button");
    // Comes while the button still rests from the press before, so no second 7 may appear.
    Push(kUseKey, 0.1f);
    CHECK(machine.numbers == std::vector{7});
    Press(player, "Button");
    CHECK(machine.numbers == std::vector{7, 7});
}

TEST_CASE_FIXTURE(AtConsoles,
                  "consoles: a switch reports on arrival, and a reset in mid-swing takes it back") {
    auto& bar = player.Find<BarConsoleIndicator>("Switch");
    TakeHold(player, "Switch");
    // The key is released before the swing ends, and the switch goes on by itself: nothing is
    // reported at 0.4 seconds, but true is there 0.2 seconds later.
    Push(kDownKey, 0.4f);
    CHECK(machine.switches.empty());
    player.Picture("switch");
    player.Wait(0.2f);
    CHECK(machine.switches == std::vector{true});
    LetGo(player);
    bar.ResetState();

    player.Wait(0.5f);
    TakeHold(player, "Switch");
    Push(kDownKey, 0.2f);
    // The swing must have begun, or the reset would have nothing to take back.
    REQUIRE(bar.isSwitch);
    bar.ResetState();
    LetGo(player);
    // One true from the finished swing, then a false from each reset. The swing that was broken
    // off must not add a true of its own.
    CHECK(machine.switches == std::vector{true, false, false});
    CHECK(Part("Switch/Axis").EulerAngles().z == doctest::Approx(25));
    CHECK(IsFree());

    bar.isOnce = true;
    // The last report so far is false, so the condition waits for a new true; back() is allowed
    // because the list is not empty.
    Operate(player, "Switch", kDownKey, {"it is on", [&] { return machine.switches.back(); }});
    player.Wait(1);
    CHECK_FALSE(IsLit("Switch"));
    // A switch that acts once goes dark after its use, and this call lights it again.
    bar.OnInformRestBarSwitch(false);
    CHECK(IsLit("Switch"));
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: a slider goes down to on and up to off") {
    Operate(player, "Slider", kDownKey, {"it is on", [&] { return IsLit("Slider"); }});
    Operate(player, "Slider", kUpKey, {"it is off", [&] { return !IsLit("Slider"); }});
    CHECK(machine.switches == std::vector{true, false});
    CHECK(IsFree());
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: a lever strokes once a second, and only where a floor is") {
    TakeHold(player, "Lever");
    Push(kUpKey, 0.5f);
    CHECK(machine.numbers.empty());
    Push(kDownKey, 1.5f);
    LetGo(player);
    // In 1.5 seconds of holding there is a stroke at the start and one after a second; a third
    // would need two seconds. The closing 0 ends the movement, and the switch reports frame both
    // strokes as one.
    CHECK(machine.numbers == std::vector{-1, -1, 0});
    CHECK(machine.switches == std::vector{true, false});
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: he holds one as long the second time, without a step in between") {
    for (const char* name : {"Lever", "CrossStick"}) {
        CAPTURE(std::string(name));
        TakeHold(player, name);
        player.Wait(1.1f);
        LetGo(player);
        player.Wait(1.1f);
        TakeHold(player, name);
        int slips = 0;
        // Counts the frames in which he is free, so that even a slip of a single frame is found.
        player.AfterFrame = [&](double) { slips += IsFree(); };
        player.Wait(3);
        CHECK(slips == 0);
        // The function refers to slips, which ends with this round of the loop, so it has to be
        // taken off first.
        player.AfterFrame = nullptr;
        LetGo(player);
    }
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: sticks pass the direction on, and are dead once switched off") {
    for (const auto& [name, lean] : {std::pair{"CrossStick", 1.0f}, {"Stick", 0.3f}}) {
        CAPTURE(std::string(name));
        TakeHold(player, name);
        Push(kUpKey, 1.2f);
        player.Picture(name);
        CHECK(machine.stick.y == 1);
        CHECK(Part(name + std::string("/Axis/Handle")).LocalPosition().y ==
              doctest::Approx(lean).epsilon(0.02));
        LetGo(player);
        // Letting go has to send the machine a zero, or it would go on in the last direction.
        CHECK(machine.stick.y == 0);
        player.Wait(1.1f);
        player.Tap(kUseKey); // too soon for letting go
        player.Wait(1.5f);
        CHECK(!IsFree());
        // Now he has held the stick long enough, so the same tap that failed before lets go.
        player.Tap(kUseKey);
        player.Wait(0.5f);
        CHECK(IsFree());
        Messages::SendTo(player.Find(name), "MSG_ACTIVATE", false);
        // The same pause was enough above for taking hold again, so if he stays free now, the
        // cause is the switch-off.
        player.Wait(1.1f);
        Push(kUseKey, 0.2f);
        CHECK(IsFree());
    }
}

TEST_CASE_FIXTURE(AtConsoles,
                  "consoles: a crank turns as far as its machine, and its rest undoes no switch-off") {
    TakeHold(player, "Crank");
    Push(kUpKey, 1.2f);
    player.Picture("crank");
    // 1.2 seconds of turning are enough to reach the limit of the machine, where the crank has to
    // stop as well.
    CHECK(machine.wound == TestMachine::kTravel);
    player.Wait(0.1f); // it trembled at the end
    const auto angle = [this] { return Part("Crank/Axis").EulerAngles().z; };
    CHECK(angle() == doctest::Approx(80).epsilon(0.01)); // 2 degrees a step

    auto& crank = player.Find<RotateIndicatorInteract>("Crank");
    const auto shake = [&] {
        player.Hold(kUpKey);
        // The crank trembles below its end position of 80 degrees, and this returns while it is
        // off that position. The key stays down, so the caller acts in the middle of the tremble.
        player.Do(
            "it trembles", [&] { return angle() > 76 && angle() < 78; }, 1);
    };
    shake();
    crank.StartInteract(InteractiveType::NoActivate, player.Robot());
    // Ending the use in mid-tremble has to put the crank back to the full 80 degrees at once.
    CHECK(angle() == doctest::Approx(80).epsilon(0.01));
    crank.StartInteract(InteractiveType::Activate, player.Robot());
    shake();
    // Now a reset cuts the tremble short. The angle has to be 0 and still be 0 after a moment, so
    // no leftover of the tremble may put the 80 degrees back.
    crank.ResetState();
    player.Release(kUpKey);
    player.Wait(0.1f);
    CHECK(angle() == 0);
    LetGo(player);
    // Sent after he has let go. The crank coming to rest afterwards must not make it usable again.
    Messages::SendTo(player.Find("Crank"), "MSG_ACTIVATE", false);
    player.Wait(1.1f);
    Push(kUseKey, 0.2f);
    CHECK(IsFree());
}

TEST_CASE_FIXTURE(AtConsoles,
                  "consoles: keys turn a crank beside an idle game pad, whose stick the grip follows") {
    constexpr int kPad = 1;
    input::Feed(PadPlugInput{kPad, true});
    TakeHold(player, "Crank"); // the pad lies idle
    player.Wait(0.2f);
    Push(kUpKey, 0.2f);
    CHECK(machine.wound > 1);

    auto& crank = player.Find<RotateIndicatorInteract>("Crank");
    // From here 80 steps upwards are free. A quarter turn at 2 degrees a step takes 45, more than
    // the 40 there would be from zero.
    machine.wound = -TestMachine::kTravel;
    Part("Crank/Axis").SetLocalRotation(Quaternion::Identity);
    input::Feed(PadInput{kPad, PadElement::LeftX, 0.02f}); // no thumb goes straight up
    input::Feed(PadInput{kPad, PadElement::LeftY, 1});
    player.Wait(1.2f); // from the left to the top: a quarter turn, clockwise
    CHECK(Part("Crank/Axis").EulerAngles().z == doctest::Approx(270).epsilon(0.01));
    CHECK(crank.v == 0);

    // The stick goes back to its centre first, so that from here on the cross alone turns the
    // crank.
    for (const PadElement axis : {PadElement::LeftX, PadElement::LeftY}) input::Feed(PadInput{kPad, axis, 0});
    player.Wait(0.1f);
    input::Feed(PadInput{kPad, PadElement::Up, 1});
    player.Wait(0.1f);
    for (const float slip : {1.0f, 0.0f}) { // the thumb slips to the diagonal of the cross, and back
        input::Feed(PadInput{kPad, PadElement::Right, slip});
        // Read after the slip has been fed in, so the check shows that the crank goes on turning
        // with the new direction of the cross.
        const int before = machine.wound;
        player.Wait(0.1f);
        CHECK(machine.wound > before);
    }
}

TEST_CASE_FIXTURE(AtConsoles,
                  "consoles: a hatch drops shut when he eases off, and gives way after two seconds") {
    auto& hatch = player.Find<CabinDoorInteract>("Hatch");
    const Ref<Collider> lid = Part("Hatch/Lid").Get<Collider>();
    TakeHold(player, "Hatch");
    Push(kUpKey, 1.5f);
    player.Picture("hatch");
    player.Wait(0.1f);
    // Only 0.1 seconds after the key is released the hatch is fully shut again, so it drops rather
    // than sinks.
    CHECK(Part("Hatch/Axle").EulerAngles().z == 0);
    // The earlier 1.5 seconds must not count: together they would make 3.4, well beyond the two
    // that are needed.
    Push(kUpKey, 1.9f);
    CHECK_FALSE(hatch.IsOpen);
    // There is no wait between this push and the one before, so the time runs on: 1.9 and 0.9
    // seconds together pass the two, which 0.9 alone would not.
    Push(kUpKey, 0.9f);
    CHECK_FALSE(lid->Enabled());
    CHECK(IsFree());
    hatch.ResetState();
    CHECK(lid->Enabled());
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: a jump bumps the button overhead, which comes back to its place") {
    const float rest = Part("JumpButton/Cap").Position().y;
    player.WalkTo("JumpButton");
    player.Jump(kTwice);
    player.Wait(1);
    CHECK(machine.switches == std::vector{true});
    // Compared exactly, not approximately: the cap has to be set back to its place, or repeated
    // bumps could shift it bit by bit.
    CHECK(Part("JumpButton/Cap").Position().y == rest);
}

TEST_CASE_FIXTURE(AtConsoles,
                  "consoles: a switch that is shattered in his hands is of no use until a reset") {
    auto& breakable = player.Find<BarConsoleDestructComp>("BreakableSwitch");
    // The second round shows that the reset has made the switch whole, since he can take hold of
    // it and it can be shattered again.
    for (int round = 0; round < 2; ++round) {
        TakeHold(player, "BreakableSwitch");
        breakable.Destruct(Vector3());
        player.Wait(0.3f);
        player.Picture("shattered");
        // Nobody has let go of the key here: the end of the switch itself has to free him.
        CHECK(IsFree());
        player.Wait(1);
        player.Picture("pieces");
        CHECK(player.IsIn(StateType::Idle));
        player.Release(kUseKey);
        breakable.ResetState();
    }
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: he reaches out for one, and the key walks him the rest of the way") {
    // One unit short of the switch, near enough to reach out but not to take hold.
    player.WalkTo({"Switch", -1});
    player.Wait(1.1f);
    CHECK(player.Robot().m_Animators()->CurStateId() == AnimaStateId::TouchReady);
    player.Picture("ready");
    player.Hold(kUseKey);
    player.Wait({"he holds it", [&] { return player.IsIn(StateType::Interact); }}, 2);
}

TEST_CASE_FIXTURE(AtConsoles, "consoles: a handle holds him until it is done and its least time is over") {
    // Turns the button into a handle for this test, which changes the state he uses it in.
    player.Find<CharacterController>("Button").m_Type = CharacterType::Handle;
    TakeHold(player, "Button");
    player.Release(kUseKey);
    // The key is up already, yet 0.6 seconds later he is still held, and 0.3 seconds after that he
    // is free. The least time ends in between.
    player.Wait(0.6f);
    CHECK(player.IsIn(StateType::UseHandle));
    CHECK_FALSE(IsFree());
    player.Wait(0.3f);
    CHECK(IsFree());
}

TEST_CASE("consoles: neither a death nor the console's end leaves him locked") {
    for (const char* name : {"Switch", "Slider", "Lever", "Stick", "Crank", "Hatch"}) {
        CAPTURE(std::string(name));
        // A new room for each console, so that nothing left over from one can lock or free him at
        // the next.
        AtConsoles room;
        Player& player = room.player;
        const auto work = [&] {
            TakeHold(player, name);
            // The hatch is worked upwards, the others downwards. The name is made a string because
            // comparing two character pointers would compare addresses, not text.
            room.Push(name == std::string("Hatch") ? kUpKey : kDownKey, 0.15f);
            player.Release(kUseKey);
            // He must really be locked at this point, or the checks for being free would pass
            // without proving anything.
            REQUIRE_FALSE(room.IsFree());
        };
        work();
        player.MayDie();
        player.Robot().Die(DieType::Tumble);
        player.AwaitRevival();
        CHECK(room.IsFree());

        work();
        // The console goes while he is still held by it, so it cannot be the one that releases him
        // later.
        Destroy(player.Find(name));
        player.Wait(1.5f);
        CHECK(room.IsFree());
        CHECK(player.IsIn(StateType::Idle));
    }
}

} // namespace console_tests
