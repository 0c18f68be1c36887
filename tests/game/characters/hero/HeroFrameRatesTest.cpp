/*
 * Checks that jumps and movement do not depend on the frame rate, although the game computes in
 * steps of 0.02 s that do not line up with the frames. The first case feeds raw touch, key and pad
 * input and counts the jumps that follow. The second compares the places of the drawn robot and
 * the camera from one frame to the next.
 */
#include <doctest/doctest.h>

#include "../../../journey/Player.h"
#include "engine/input/Feed.h"
#include "engine/picture/Camera.h"
#include "engine/ui/UiRect.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephVerticalMove.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/ui/hud/GameUI.h"

namespace game {

TEST_CASE("one press is one jump, however short it is and however many frames a second there are") {
    const auto touch = [](bool down) {
        const Vector2 place = SceneObject::FindFirst<GameUI>()->jumpBtn->Get<UiRect>()->WorldArea().Centre();
        input::Feed(FingerInput{0, down ? Touch::Phase::Began : Touch::Phase::Ended, place});
    };
    const std::pair<std::string, std::function<void(bool)>> devices[] = {
        {"touch", touch},
        {"key",
         [](bool down) {
             input::Feed(KeyInput{Key::Space, down});
         }},
        {"pad",
         [](bool down) {
             input::Feed(PadInput{1, PadElement::South, float(down)});
         }},
    };
    for (const int framesPerSecond : {30, 60, 144}) {
        journey::Player player("tryout/first", framesPerSecond);
        TestWorld& world = player.World();
        int jumps = 0;
        player.Robot()
            .m_AbilityManager->FinAbility<ZephVerticalMove>(AbilityType::VerticalMove)
            ->OnJumpPerformed.Add([&] { ++jumps; });
        for (const auto& device : devices) {
            // Plugged in only when its turn comes, under the number 1 that its presses carry too.
            if (device.first == "pad") input::Feed(PadPlugInput{1, true, {}});
            // At 144 frames a second a frame lasts 0.007 s, so a press of one frame can begin and
            // end between two steps. With 0 both ends arrive before the same frame. The last press
            // is held for half a second and must still count once.
            for (const int frames : {0, 1, 1, 1, framesPerSecond / 2}) { // the taps fall between steps too
                INFO(device.first, " held for ", frames, " frames of ", framesPerSecond);
                world.Step(2);
                device.second(true);
                world.Step(frames);
                device.second(false);
                // Two thirds of a second, 96 frames at 144, bring him back to the floor before the
                // next press.
                world.Step(framesPerSecond * 2 / 3);
                // Reads the count and sets it to 0 for the next press.
                CHECK(std::exchange(jumps, 0) == 1);
            }
        }
    }
}

TEST_CASE("robot and camera move evenly from frame to frame, though the steps fall between the frames") {
    for (const int framesPerSecond : {60, 144}) {
        CAPTURE(framesPerSecond);
        journey::Player player("tryout/first", framesPerSecond);
        player.WalkTo(-8);
        player.Steer(journey::kRight);
        // Time for the robot to reach his full speed and for the camera to follow as evenly.
        player.Wait(3);
        const Transform& model = player.Robot().m_CharacterGraphics()->GetTransform();
        const Transform& camera = Camera::Main()->GetTransform();
        // At 4.25 a second this is 0.071 a frame at 60 and 0.030 at 144. Scale 0 makes the
        // tolerance 2 % of the way itself; the default scale of 1 would allow about 0.02, two
        // thirds of the way at 144.
        const auto way = doctest::Approx(4.25f / float(framesPerSecond)).scale(0).epsilon(0.02);
        for (int frame = 0; frame < 30; ++frame) {
            const float modelX = model.Position().x, cameraX = camera.Position().x;
            player.World().Step();
            REQUIRE(model.Position().x - modelX == way);
            REQUIRE(camera.Position().x - cameraX == way);
        }
    }
}

} // namespace game
