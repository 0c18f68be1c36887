#include <doctest/doctest.h>

#include "engine/run/Clock.h"
#include "game/levels/documents/DocumentMgr.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/game/ui/Menus.h"

namespace game {

TEST_CASE("a pad alone leads through the windows of the pause menu and back to the game") {
    Menus world;
    DocumentMgr::Instance().AcquireDoc(120011);
    input::Feed(PadPlugInput{1, true, {}});
    world.Step(2);
    const auto tap = [&](PadElement button, int times = 1) {
        for (int i = 0; i < 2 * times; ++i) {
            input::Feed(PadInput{1, button, i % 2 == 0 ? 1.0f : 0.0f});
            world.Step(i % 2 == 0 ? 1 : 30);
        }
    };
    const auto visit = [&](std::string window) {
        tap(PadElement::South);
        CHECK(world.Top() == window);
        tap(PadElement::East);
        CHECK(world.Top() == "PauseUI");
    };
    tap(PadElement::East); // out of the document
    tap(PadElement::Start);
    REQUIRE(world.Top() == "PauseUI");
    for (const char* window : {"ConfirmPop", "LoadUI", "CtrlUI"}) {
        tap(PadElement::Down);
        visit(window);
    }
    tap(PadElement::Up, 3);
    tap(PadElement::Right);
    tap(PadElement::Down, 4);
    visit("BrightnessUI");
    tap(PadElement::RightShoulder);
    tap(PadElement::Right);
    tap(PadElement::Down);
    visit("DocumentScreen");
    tap(PadElement::Start);
    CHECK(world.Top() == "");
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("a restart in the middle of a document or a flashback leaves a game that runs and can be paused") {
    Menus world;
    const auto read = [] { DocumentMgr::Instance().AcquireDoc(120011); };
    const auto remember = [] { FlashbackMgr::Instance().Show(1); };
    const std::pair<std::function<void()>, int> cases[] = {
        {read, 1}, {remember, 1}, {remember, 60}, {remember, 200}};
    for (const auto& [begin, frames] : cases) {
        begin();
        world.Step(frames);
        LevelManager::Instance().EnterLevel(false);
        world.Step(50);
        world.AwaitLevel();
        world.Step(100);
        CHECK(!DocumentMgr::Instance().Showing);
        CHECK(!FlashbackMgr::Instance().Showing);
        CHECK(Clock::TimeScale() == 1);
        world.Tap(Key::Escape);
        CHECK(world.Top() == "PauseUI");
        world.Tap(Key::Escape);
    }
}

} // namespace game
