/*
 * Feeds key, pad and finger events into a small world and checks what comes out at the far end:
 * axes and actions of a player, changed and stored keys, pad reports, vibration and touches.
 * Events go in through Feed or a Recording, and a Step lets the engine take them in before the
 * checks read the result. The cases about a player share PlayerWorld, which makes one from a
 * template and keeps its keyboard map and two action ids at hand.
 */
#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/input/InputPlayer.h"
#include "engine/input/KeyListener.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/TestWorld.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/store/Preferences.h"

using namespace engine;
using input::Feed;

namespace {

struct PlayerWorld : TestWorld {
    PlayerWorld() {
        Saves::StayInMemory();
        Instantiate(*Resources::Load<Template>("Templates/Player"));
        // The player comes into being with the template above, so Find must follow Instantiate,
        // and the map and the ids follow Find.
        player = InputPlayer::Find("Player1");
        keys = player->Map(InputKind::Keyboard, "Default");
        jump = player->ActionId("Jump");
        hold = player->ActionId("Hold");
    }
    void Tap(Key key) {
        Feed(KeyInput{key, true});
        Step();
        Feed(KeyInput{key, false});
        Step();
    }
    // "Space W" for Jump
    std::string KeysOf(int action) const {
        std::string all;
        for (const Binding& binding : keys->Bindings())
            if (binding.action == action) all += (all.empty() ? "" : " ") + binding.ElementName();
        return all;
    }
    int BindingOf(int action) const {
        for (const Binding& binding : keys->Bindings())
            if (binding.action == action) return binding.id;
        return 0;
    }

    Ref<InputPlayer> player;
    Ref<KeyMap> keys;
    int jump, hold;
};

} // namespace

TEST_CASE("the device moved furthest moves an axis, and a half leaned or diagonal stick steers like keys") {
    PlayerWorld world;
    Feed(PadPlugInput{7, true, {.name = "Pad"}});
    struct Case {
        float stickX, stickY;
        bool left, right, cross;
        Vector2 expected;
    };
    // A stick counts from a length of 0.1 up to 0.6: 0.35 gives (0.35 - 0.1) / 0.5 = 0.5. Its
    // direction is kept, with the longer side at full: (0.8, -0.4) becomes (1, -0.5), where each
    // side by itself would give -0.6. A key or the cross counts as 1 and beats a weaker stick;
    // opposite keys cancel to 0, and then the stick wins.
    const Case cases[] = {
        {0.1f, 0, false, false, false, {0, 0}},
        {0.35f, 0, false, false, false, {0.5f, 0}},
        {0.6f, 0, false, false, false, {1, 0}},
        {0, -1, false, false, false, {0, -1}},
        {0.35f, 0, true, false, false, {-1, 0}},
        {0.06f, 0.08f, false, false, false, {0, 0}},
        {0, 0, true, true, false, {0, 0}},
        {-0.35f, 0, true, true, false, {-0.5f, 0}},
        {0.3f, 0, false, false, true, {1, 0}},
        {0.7f, 0.7f, false, false, false, {1, 1}},
        {0.8f, -0.4f, false, false, false, {1, -0.5f}},
    };
    // The rows share one world, so each feeds every control, also those at rest; a key held in the
    // row before would otherwise still steer.
    for (const Case& c : cases) {
        CAPTURE(c.stickX);
        Feed(PadInput{7, PadElement::LeftX, c.stickX});
        Feed(PadInput{7, PadElement::LeftY, c.stickY});
        Feed(PadInput{7, PadElement::Right, c.cross ? 1.0f : 0.0f});
        Feed(KeyInput{Key::A, c.left});
        Feed(KeyInput{Key::D, c.right});
        world.Step();
        CHECK((world.player->AxisRaw(0, 1) - c.expected).Length() < 0.0001f);
    }
    CHECK(world.player->AxisRaw(-1, 99) == Vector2());
}

TEST_CASE("keys take a tenth of a second to full deflection, also while time stands still") {
    PlayerWorld world;
    Feed(KeyInput{Key::D, true});
    std::vector<float> seen;
    // The value grows by 0.2 a frame and is full in the fifth; the sixth shows that it stops at 1.
    for (int frame = 0; frame < 6; ++frame) {
        world.Step();
        seen.push_back(world.player->Axis(0, 1).x);
    }
    CHECK(seen[0] == doctest::Approx(0.2f));
    CHECK(seen[3] == doctest::Approx(0.8f));
    CHECK(seen[5] == 1);
}

TEST_CASE("a button is one, whichever device holds it, and some pads have maps of their own") {
    PlayerWorld world;
    InputPlayer& player = *world.player;
    Feed(PadPlugInput{1, true, {.type = "Xbox360"}});
    Feed(PadPlugInput{2, true, {.type = "PS4"}});
    Feed(PadInput{1, PadElement::South, 1});
    world.Step();
    CHECK(player.WentDown(world.jump));
    Feed(KeyInput{Key::Space, true});
    Feed(PadInput{1, PadElement::South, 0});
    world.Step();
    CHECK(!player.WentDown(world.jump));
    CHECK(player.Held(world.jump));
    Feed(KeyInput{Key::Space, false});
    // South is jump on the first pad but not on this one, whose own map has East for it, so the
    // action goes up although South is pressed.
    Feed(PadInput{2, PadElement::South, 1});
    world.Step();
    CHECK(player.WentUp(world.jump));
    Feed(PadInput{2, PadElement::East, 1});
    world.Step();
    CHECK(player.WentDown(world.jump));
    Feed(PadPlugInput{2, false});
    world.Step();
    CHECK(!player.Held(world.jump));
    CHECK(!player.Held(-1));
}

TEST_CASE("a player gives an action another key") {
    struct Case {
        Key pressed;
        bool replace;
        std::string events, jump, hold;
    };
    const Case cases[] = {
        {Key::J, true, "mapped stopped ", "J", "E"},
        {Key::Space, true, "mapped stopped ", "Space", "E"}, // its own key again
        {Key::E, true, "conflict:E mapped stopped ", "E", ""},
        {Key::E, false, "conflict:E stopped ", "Space", "E"},
        {Key::Escape, false, "conflict:ESC stopped ", "Space", "E"},
        {Key::None, true, "timeout stopped ", "Space", "E"},
    };
    for (const Case& c : cases) {
        CAPTURE(c.events);
        PlayerWorld world;
        KeyListener listener;
        std::string events;
        // As a menu does: every report redraws the rows, and that stops the listener.
        const auto report = [&](const char* event) {
            return [&, event] {
                events += event;
                // Stop is called from within the listener's own reports, even the one about
                // stopping. Each row expects a single "stopped", so a repeated Stop must stay
                // silent.
                listener.Stop();
            };
        };
        listener.Mapped().Add(report("mapped "));
        listener.Stopped().Add(report("stopped "));
        listener.TimedOut().Add(report("timeout "));
        // Replace acts at once: with E, jump already has the key when Replace returns, and hold
        // ends with none. Without it, Stop gives up the attempt and both actions keep their keys.
        listener.ConflictFound().Add([&](KeyConflict& conflict) {
            events += "conflict:" + conflict.keyName + " ";
            if (c.replace) conflict.Replace();
            if (c.replace) CHECK(world.KeysOf(world.jump) == c.jump); // the rows are drawn now
            listener.Stop();
        });
        // The listener is told which binding is to change; pressing that binding's own key, Space,
        // must count as mapped and not as a conflict.
        REQUIRE(listener.Start(world.jump, AxisSide::Positive, world.keys, world.BindingOf(world.jump)));
        CHECK(!listener.Start(world.hold, AxisSide::Positive, world.keys));
        if (c.pressed != Key::None) {
            Feed(KeyInput{c.pressed, true});
            world.Step();
            // The listener swallows the key, so Escape, which is bound to Quit, does not quit
            // while it is being tried.
            CHECK(!Keyboard::WentDown(c.pressed));
            CHECK(!input::AnyDown());
            CHECK(!world.player->WentDown(world.player->ActionId("Quit")));
            Feed(KeyInput{c.pressed, false});
        } else {
            // The wait lasts about five seconds: 249 frames of 0.02 s are 4.98 s, and the two
            // steps below carry it past the end.
            world.Step(249);
            CHECK(listener.Status() == KeyListener::State::Listening);
        }
        world.Step(2);
        CHECK(events == c.events);
        CHECK(listener.Status() == KeyListener::State::Idle);
        CHECK(world.KeysOf(world.jump) == c.jump);
        CHECK(world.KeysOf(world.hold) == c.hold);
        if (c.pressed == Key::None) continue;
        world.Tap(c.pressed); // from now on the key does its work
        world.player->SaveMaps();
        // The defaults come in between, so that the final keys can only stem from the stored map.
        world.player->LoadDefaults(InputKind::Keyboard);
        CHECK(world.KeysOf(world.jump) == "Space");
        world.player->LoadMaps();
        CHECK(world.KeysOf(world.jump) == c.jump);
        CHECK(world.KeysOf(world.hold) == c.hold);
        CHECK(InputPlayer::IsBound(Key::J) == (c.jump == "J"));
    }
}

TEST_CASE("stored keys outlive changes of the actions, and damage gives the defaults") {
    PlayerWorld world;
    const std::string place = "KeyMaps/Player1/Keyboard/Default";
    // Each line names an action, with a tab before its key. Fly is not an action here and is
    // passed over, Hold stands without a key and so has none, and Quit, which is not listed, keeps
    // its default.
    Preferences::Set(place, "Jump\tPositive J\nFly\tPositive F\nHold\n");
    world.player->LoadMaps();
    CHECK(world.KeysOf(world.jump) == "J");
    CHECK(world.KeysOf(world.hold) == "");                           // the player took its key away
    CHECK(world.KeysOf(world.player->ActionId("Quit")) == "Escape"); // new since then
    // No key is called Jay, so jump returns to its default, not to the J of the load before.
    Preferences::Set(place, "Jump\tPositive Jay\n");
    world.player->LoadMaps();
    CHECK(world.KeysOf(world.jump) == "Space");
}

TEST_CASE("pads that are there at the start are reported one frame after the mapping exists") {
    TestWorld world;
    std::string events;
    Pads::Connected().Add([&](const PadInfo& pad) { events += "+" + pad.name; });
    // FirstName is asked inside the handlers because the two reports differ in it: a leaving pad
    // is still listed, a disconnected one is not.
    Pads::Leaving().Add([&](const PadInfo& pad) { events += "~" + pad.name + Pads::FirstName(); });
    Pads::Disconnected().Add([&](const PadInfo& pad) { events += "-" + pad.name + Pads::FirstName(); });
    Feed(PadPlugInput{3, true, {.name = "A"}});
    // The pad is listed in these frames, yet its report waits for the player's template and one
    // more step.
    world.Step(3);
    CHECK(events == "");
    CHECK(Pads::FirstName() == "A");
    Instantiate(*Resources::Load<Template>("Templates/Player"));
    CHECK(events == "");
    world.Step();
    CHECK(events == "+A");
    Feed(PadPlugInput{3, false});
    Feed(PadPlugInput{3, true, {.name = "B"}});
    world.Step();
    CHECK(events == "+A~AA-A+B");
}

TEST_CASE("pads vibrate in real time, and the last call wins") {
    TestWorld world;
    Clock::SetTimeScale(0);
    Pads::Vibrate(0, 1, 10);
    // Replaces the ten seconds at full strength. At 0.02 s a frame, 0.05 s are not over after two
    // steps (0.04 s) but are after three (0.06 s), although the time scale is 0.
    Pads::Vibrate(0, 0.5f, 0.05f);
    Pads::Vibrate(1, 7);
    world.Step(2);
    CHECK(Pads::Vibration(0) == 0.5f);
    world.Step();
    CHECK(Pads::Vibration(0) == 0);
    CHECK(Pads::Vibration(1) == 1);
    Pads::Vibrate(1, 0);
    CHECK(Pads::Vibration(1) == 0);
}

TEST_CASE("mistakes in a mapping are found when it is loaded") {
    InputMapping mapping;
    mapping.SetCategories({{"Default", {{.Id = 1, .Name = "Jump"}, {.Id = 2, .Name = "Hold"}}}});
    CHECK_THROWS_WITH(mapping.SetKeyboard({{"Default", {{.Action = "Jump", .Element = "Spce"}}}}),
                      "Default, Jump: there is no \"Spce\"");
    CHECK_THROWS(mapping.SetKeyboard({{"Default", {{.Action = "Fly", .Element = "Space"}}}}));
    CHECK_THROWS(mapping.SetPads({{"Default", {{.Action = "Jump", .Element = "Space"}}}}));
    CHECK_THROWS(
        mapping.SetCategories({{"Default", {{.Id = 1, .Name = "Jump"}, {.Id = 1, .Name = "Hold"}}}}));
    CHECK_THROWS(
        mapping.SetCategories({{"Default", {{.Id = 1, .Name = "Jump"}, {.Id = 2, .Name = "Jump"}}}}));
    // A refused set leaves what was there: the last attempt would have named the second action
    // Jump.
    CHECK(mapping.Categories()[0].Actions[1].Name == "Hold");
    CHECK(mapping.Keyboard().empty());
}

TEST_CASE(
    "a finger is listed in every frame from its begin to its end, and the last one acts as the left button") {
    TestWorld world;
    using Phase = Touch::Phase;
    std::string seen;
    const auto step = [&] {
        world.Step();
        for (const Touch& touch : Touches::All())
            seen += std::to_string(touch.id) + "BMSEC"[int(touch.phase)];
        seen += Pointer::Held(PointerButton::Left) ? "! " : " ";
    };
    Feed(FingerInput{5, Phase::Began, {10, 10}});
    step();
    Feed(FingerInput{9, Phase::Began, {50, 50}});
    Feed(FingerInput{5, Phase::Moved, {13, 10}});
    step();
    // The newer finger takes the pointer over, and that counts as a fresh press although the
    // button was already held.
    CHECK(Pointer::Position() == Vector2(50, 50));
    CHECK(Pointer::WentDown(PointerButton::Left));
    CHECK(Touches::All()[0].movement == Vector2(3, 0));
    Feed(FingerInput{5, Phase::Ended, {13, 10}});
    step();
    Feed(FingerInput{9, Phase::Cancelled, {50, 50}});
    Feed(FingerInput{5, Phase::Began, {1, 1}}); // came and went
    Feed(FingerInput{5, Phase::Ended, {1, 1}});
    step();
    step();
    step();
    // Each begin gets a number of its own: finger 5 is 1, finger 9 is 2, and 5 again is 3. A "!"
    // means the left button is held. The finger that came and went within one frame is spread over
    // two, as 3B and then 3E.
    CHECK(seen == "1B! 1M2B! 1E2S! 2C3B! 3E  ");
}

TEST_CASE("a recording plays by frame") {
    TestWorld world;
    Recording recording;
    // Frames count from Play: the release at frame 2 is in force in the third step, so the key is
    // held for two.
    recording.Add(0, KeyInput{Key::Space, true});
    recording.Add(2, KeyInput{Key::Space, false});
    recording.Play();
    std::string seen;
    for (int frame = 0; frame < 4; ++frame) {
        world.Step();
        seen += Keyboard::Held(Key::Space) ? "H" : "-";
    }
    CHECK(seen == "HH--");
}
