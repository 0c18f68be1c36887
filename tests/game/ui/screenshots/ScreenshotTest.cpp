/*
 * Takes screenshots through the window that F12 or the corner button opens, and checks the message
 * shown, the files written to a scratch folder and that time runs again once the window is gone.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/codec/Files.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/run/Clock.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "tests/ScratchFolder.h"
#include "tests/game/ui/Menus.h"

namespace game {

TEST_CASE("a screenshot that can't be written gives a message, and those that can never replace each other") {
    const ScratchFolder disk;
    Menus world;
    Application::SetSaveFolder(disk / "");
    const auto hint = [] {
        return UIManager::UIRoot->FindChild("TopLayer/Hint/Text")->Get<TextMesh>()->Text();
    };
    // A plain file of that name makes it impossible to create the folder, so the first attempt
    // fails and the window stays open for another.
    codec::WriteFile(disk / "Screenshots", "a file where the folder belongs");
    world.Tap(Key::F12);
    CHECK(Clock::TimeScale() == 0);
    world.Tap(Key::Return);
    CHECK(hint() == "The picture can’t be saved");
    CHECK(world.Top() == "CapScreenUI");

    std::filesystem::remove(disk / "Screenshots");
    world.Tap(Key::Return, 1);
    world.Tap(Key::Return); // while it closes
    CHECK(hint() == "Picture saved");
    // F12 with Return saves a second picture, F12 with Escape drops a third; two files in the
    // folder show that the second did not replace the first.
    for (const Key key : {Key::F12, Key::Return, Key::F12, Key::Escape}) world.Tap(key);
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator(disk / "Screenshots"))
        count += Image::Decode(codec::ReadFile(file.path())).Width() == 1920;
    CHECK(count == 2);
    CHECK(world.Top() == "");
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("the camera button in the corner shows the picture that it takes") {
    Menus world;
    // The second button lies in a panel beside the first, so each touch is completed and given
    // time before the next place is looked up.
    for (const char* button : {"PanelBtn", "BtnPanel/CapBtn"}) {
        const Ref<UIBase> corner = UIManager::Instance().GetUI("TouchUI");
        const Vector2 place = corner->GetTransform().FindChild(button)->Get<UiRect>()->WorldArea().Centre();
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            input::Feed(FingerInput{1, phase, place});
            world.Step(20);
        }
    }
    CHECK(UIManager::Instance()
              .GetUI("CapScreenUI")
              ->GetTransform()
              .FindChild("Image")
              ->Get<UiImage>()
              ->GetSprite());
}

} // namespace game
