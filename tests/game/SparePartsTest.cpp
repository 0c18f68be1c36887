// What level makers may use, and no room of the journey does.

#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/camera/CameraRig.h"
#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/script/ScriptMachine.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/characters/input/MyTouchButton.h"
#include "game/frame/settings/AppCoreControl.h"
#include "game/interactives/items/PlayerBirthCabin.h"
#include "game/levels/streaming/RoomMarks.h"
#include "game/mechanisms/elevators/HandleSwitch.h"
#include "game/mechanisms/environment/WindVfx.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/ui/lists/ScrollView.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

namespace spare_part_tests {

TEST_CASE("spare parts: a zone steps the camera, a script rumbles the pad, and an outline measures itself") {
    Player player("spare_parts");
    player.WalkTo("Stepped");
    CHECK(CameraRig::Current()->Mode() == CameraRig::UpdateMode::Step);
    player.WalkTo({"Stepped", 4});
    CHECK(CameraRig::Current()->Mode() == CameraRig::UpdateMode::LateFrame);

    input::Feed(PadPlugInput{1, true, {}});
    input::Feed(PadInput{1, PadElement::RightX, 1});
    player.Wait(0.1f);
    // No step lies between the message and the first check, so the script has to start the rumble
    // within the call. Nothing in the test stops it: half a second later it must have ended by
    // itself.
    player.Find<ScriptMachine>("Rumble").Send("Go");
    CHECK(Pads::Vibration(0) == 0.5f);
    player.Wait(0.5f);
    CHECK(Pads::Vibration(0) == 0);

    auto& outline = player.Find<TrimBox>("Outline");
    // The corners are measured by init, so it runs before they are read. Here they make a box 4
    // wide (1 to 5) and 2 high (19 to 21), with its centre at (3, 20).
    outline.init();
    CHECK(std::array{outline.miniX, outline.miniY, outline.maxX, outline.maxY} ==
          std::array<float, 4>{1, 19, 5, 21});
}

TEST_CASE(
    "spare parts: a rope's preset file, a hoist's own place after a reset, and a deck that is switched") {
    Player player("spare_parts");
    CHECK(player.Find<RopeScript>("Rope").LinkCount() == 3);

    player.Find<HandleSwitch>("Hoist").ResetState();
    player.Wait(0.5f);
    CHECK(player.Find("Hoist").GetTransform().FindChild("Car")->LocalPosition().y == 1.5f);

    Transform& rider = player.Find("Rider").GetTransform();
    const Vector3 atRest = rider.Position();
    // The rider is lifted by 0.05 while the shelf is off. No step follows, so falling cannot help:
    // the message that switches the shelf on has to set it down. Approx(0) lets through only about
    // 0.00001, so a rider left where it was would fail.
    Messages::SendTo(player.Find("Shelf"), "MSG_ACTIVATE", false);
    rider.SetPosition(atRest + Vector3::Up * 0.05f);
    Messages::SendTo(player.Find("Shelf"), "MSG_ACTIVATE", true);
    CHECK(rider.Position().y - atRest.y == doctest::Approx(0));
}

TEST_CASE("spare parts: dust and embers drift with the wind, by a range or by a curve") {
    Player player("spare_parts");
    auto& wind = player.Find<WindEffect>("Wind");
    for (const int direction : {-1, 1}) {
        // Both calls ask for a mean of 3: the range from 2 to 4 has its middle there, and the
        // curve is flat at 1 and multiplied by 3. So one expected value serves both rounds, and
        // only its sign changes.
        direction < 0 ? wind.SetSpeed(direction, 2, 4, 5)
                      : wind.SetSpeed(direction, Curve({{0, 1}, {1, 1}}), 3, 5);
        player.Wait(2);
        for (const Ref<ParticleSystem>& dust : wind.GetAllBelow<ParticleSystem>()) {
            float speeds = 0, ages = 0;
            for (const Particle& each : dust->Particles()) {
                speeds += each.velocity.x;
                ages += each.age;
            }
            // The wind speeds a particle up for as long as it lives, so the sum of speeds over the
            // sum of ages is its push per second. The epsilon lets through about 2 to 4.3 for an
            // expected 3. With no particles this is 0/0, which fails.
            CHECK(speeds / ages == doctest::Approx(3 * direction).epsilon(0.25));
        }
    }
}

TEST_CASE("spare parts: a swinging pod creaks until it comes into a mute area") {
    Player player("spare_parts");
    // Runs two seconds of 60 frames and returns the loudest sample of the second one. The first
    // gives older sounds time to run out; then the pod gets its push, so both calls below start
    // alike.
    const auto loudestSwing = [&] {
        std::vector<int16_t> samples(size_t(2 * sound::kSampleRate / 60));
        int loudest = 0;
        for (int frame = 0; frame < 120; ++frame) {
            if (frame == 60) player.Find<RigidBody>("Pod").SetVelocity({3, 0});
            player.World().Step();
            sound::Mix(samples);
            if (frame < 60) continue;
            for (const int sample : samples) loudest = std::max(loudest, std::abs(sample));
        }
        return loudest;
    };
    player.Find("Boarded").SetActive(false);
    player.Find<PlayerBirthCabin>("Ride").PutPlayerIn(0);
    player.Wait(6);
    sound::StopAll(); // the room's own
    const int creaking = loudestSwing();
    // Small against the 32767 that a sample can reach, but it keeps the tenth taken below from
    // falling under 10.
    CHECK(creaking > 100);
    player.Find("Hush").SetActive(true);
    CHECK(loudestSwing() < creaking / 10);
}

TEST_CASE("spare parts: a scene sets the frame rate, shows it, and ends at Escape") {
    TestWorld world;
    SceneObject& scene = SceneObject::Create("Scene");
    AddFromText<AppCoreControl>(scene, R"({ "frameRateLimit": 45, "showFps": true })");
    world.Step(200);
    CHECK(Application::FrameRate() == 45);
    CHECK(scene.GetBelow<TextMesh>()->Text() == "~50 fps");
    input::Feed(KeyInput{Key::Escape, true});
    world.Step();
    CHECK(Application::IsQuitting());
}

// A picture that takes the pointer, in the middle of the screen.
SceneObject& MakePanel() {
    SceneObject& panel = SceneObject::Create("Panel", &SceneObject::Create("Canvas").Add<Canvas>().Object());
    panel.Add<UiImage>();
    return panel;
}

void Point(TestWorld& world, Vector2 place, bool isDown) {
    // The pointer is moved before its button changes, so a press lands on the new place. Called
    // again with the button still down, it drags.
    input::Feed(PointerInput{place});
    input::Feed(PointerButtonInput{PointerButton::Left, isDown});
    world.Step(2);
}

TEST_CASE("spare parts: a button shows its press, and takes none while it is off") {
    TestWorld world;
    SceneObject& panel = MakePanel();
    panel.Add<Button>();
    auto& button = AddFromText<MyButton>(panel, R"({ "PressedColor": "#FF0000" })");
    int clicks = 0;
    button.SetBtnEvent([&] { ++clicks; }, nullptr);
    const Vector2 middle = panel.Get<UiRect>()->WorldArea().Centre();
    // The enabled round comes first and brings the one click. The disabled round must leave the
    // count at 1, though the button still knows that the pointer is over it.
    for (const bool isOn : {true, false}) {
        button.SetBtnEnable(isOn);
        Point(world, middle, true);
        CHECK(button.IsPointerInBtn());
        CHECK((panel.Get<UiImage>()->GetColour() == Colour{1, 0, 0, 1}) == isOn);
        Point(world, middle, false);
        CHECK(!button.IsPressingBtn());
        CHECK(clicks == 1);
    }
}

TEST_CASE("spare parts: a list that only code may scroll is not dragged, as others are") {
    for (const bool isFixed : {false, true}) {
        TestWorld world;
        SceneObject& panel = MakePanel();
        ScrollArea& list = isFixed ? panel.Add<UnScrollRect>() : panel.Add<ScrollArea>();
        const Ref<UiRect> rows = SceneObject::Create("Rows", &panel).GetOrAdd<UiRect>();
        rows->SetSizeDelta({100, 1000});
        list.SetContent(rows);
        // The area's centre and the list's position are read only after a step has laid them out.
        world.Step();
        const Vector2 middle = panel.Get<UiRect>()->WorldArea().Centre(), before = list.Position();
        // The first point presses, and the next two pull 20 and 40 up with the button held.
        for (const float up : {0.0f, 20.0f, 40.0f}) Point(world, middle + Vector2(0, up), true);
        CHECK((list.Position().y == before.y) == isFixed);
    }
}

} // namespace spare_part_tests
