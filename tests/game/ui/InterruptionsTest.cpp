/*
 * Leads a pad or the keyboard through the game's windows and breaks into documents, flashbacks,
 * credits and loading at awkward moments. Menus supplies the running level and the keys, and Pad
 * adds taps that step the same world. After each input the name of the top window or the selected
 * element tells where the focus went, so the sequences depend on their order. Cases that end in
 * the level close with CheckThatGameRuns, which expects that no window is open.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "game/characters/CharacterController.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/credits/EndUI.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/documents/DocumentPop.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/start/SubMenuUI.h"
#include "tests/ScratchFolder.h"
#include "tests/game/ui/Menus.h"

namespace game {
namespace {

// Plugs a pad in; a call taps one of its buttons.
struct Pad {
    // The taps speak for pad 1, so it has to be plugged in before them. The two steps let the game
    // take note of it.
    explicit Pad(Menus& world) : world(world) {
        input::Feed(PadPlugInput{1, true, {}});
        world.Step(2);
    }
    void operator()(PadElement button, int times = 1) const {
        // Even rounds press and step once, odd ones release and step 30 times. With times = 3 that
        // makes six inputs and 93 steps, and each press is released before the next.
        for (int i = 0; i < 2 * times; ++i) {
            input::Feed(PadInput{1, button, i % 2 == 0 ? 1.0f : 0.0f});
            world.Step(i % 2 == 0 ? 1 : 30);
        }
    }
    // Held by reference, so the world has to outlive the pad.
    Menus& world;
};

void AwaitTitle(Menus& world) {
    // The title's window can be on top while the mask still covers it, so both are asked for.
    REQUIRE(world.Within(30, [&] { return world.Top() == "EnterUI" && !Util::GlobalData().ShowingMask; }));
    world.Step(50);
}

void CheckThatGameRuns(Menus& world) {
    CHECK(!DocumentMgr::Instance().Showing);
    CHECK(!FlashbackMgr::Instance().Showing);
    CHECK(Clock::TimeScale() == 1);
    // The first Escape has to find no window open, since it is meant to open the pause menu. The
    // second is there to close it again.
    world.Tap(Key::Escape);
    CHECK(world.Top() == "PauseUI");
    world.Tap(Key::Escape);
}

} // namespace

TEST_CASE("a pad alone leads through the windows of the pause menu and back to the game") {
    Menus world;
    DocumentMgr::Instance().AcquireDoc(120011);
    const Pad tap(world);
    // Relies on the focus coming back to the row that opened the window, as the next move counts
    // from there.
    const auto visit = [&](std::string window) {
        tap(PadElement::South);
        CHECK(world.Top() == window);
        tap(PadElement::East);
        CHECK(world.Top() == "PauseUI");
    };
    tap(PadElement::East); // out of the document
    tap(PadElement::Start);
    REQUIRE(world.Top() == "PauseUI");
    // One step down comes before each visit, so the row that has the focus at first is passed over
    // and the three below it are opened.
    for (const char* window : {"ConfirmPop", "LoadUI", "CtrlUI"}) {
        tap(PadElement::Down);
        visit(window);
    }
    // Three up undo the three steps down of the loop, so that the way to the right starts from the
    // first row.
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

TEST_CASE("a restart, a death or a quit in a document or a flashback leaves a game that runs") {
    Menus world;
    const auto read = [] { DocumentMgr::Instance().AcquireDoc(120011); };
    const auto remember = [] { FlashbackMgr::Instance().Show(1); };
    // The number says how many frames the document or the flashback has run when it is
    // interrupted: 1 hits its very beginning, 60 and 200 hit later moments.
    const std::pair<std::function<void()>, int> cases[] = {
        {read, 1}, {remember, 1}, {remember, 60}, {remember, 200}};
    // doctest runs the whole case anew for each subcase, and the one entered fills this in. It
    // then serves the four rows of the table one after another in the same world.
    std::function<void()> interrupt;
    SUBCASE("a restart") {
        interrupt = [&] {
            LevelManager::Instance().EnterLevel(false);
            world.Step(50);
        };
    }
    SUBCASE("a death, which cuts neither short") {
        interrupt = [&] {
            LevelManager::Instance().Player->Die(DieType::Tumble);
            world.Step(50);
            // The document stays until a key closes it, while the flashback gets up to 20 s to end
            // by itself. Only then is he given 10 s to come back to life.
            if (DocumentMgr::Instance().Showing) world.Tap(Key::Escape);
            world.Within(20, [] { return !FlashbackMgr::Instance().Showing; });
            CHECK(world.Within(10, [] { return !LevelManager::Instance().Player->IsDie(); }));
        };
    }
    SUBCASE("a quit to the title") {
        interrupt = [&] {
            LevelManager::Instance().QuitLevel(true);
            AwaitTitle(world);
            CHECK(!FlashbackMgr::Instance().IsFlashing());
            // Return at the title leads into the game again, so that the wait for the level below
            // can end.
            world.Tap(Key::Return);
        };
    }
    for (const auto& [begin, frames] : cases) {
        CAPTURE(frames);
        begin();
        world.Step(frames);
        interrupt();
        world.AwaitLevel();
        world.Step(100);
        CheckThatGameRuns(world);
    }
}

TEST_CASE("a pad alone works the controls window, the screenshot and the lists of documents") {
    Menus world;
    const Pad tap(world);
    // This gives the lists an entry to show. The document opens at once, and East closes it, so
    // that each subcase starts in the running game.
    DocumentMgr::Instance().AcquireDoc(120011);
    world.Step(2);
    tap(PadElement::East);

    SUBCASE("controls") {
        tap(PadElement::Start);
        tap(PadElement::Right);
        tap(PadElement::Down, 4);
        tap(PadElement::Right);
        tap(PadElement::South);
        REQUIRE(world.Top() == "ControlUI");
        tap(PadElement::Down);
        tap(PadElement::South);
        CHECK(Util::SaveMgr::Instance().JoystickVibrationOff());
        // The way leads from the vibration switch to the rows of keys. The REQUIRE makes sure that
        // the next button lands on such a row.
        tap(PadElement::Up);
        tap(PadElement::Left);
        tap(PadElement::South);
        tap(PadElement::Down);
        REQUIRE(Focus::Selected()->Name().starts_with("KeyBtn"));
        tap(PadElement::South); // the row waits for a key, and he has none
        // The first East ends the wait for a key and leaves the window open, the second closes the
        // window.
        tap(PadElement::East);
        CHECK(world.Top() == "ControlUI");
        tap(PadElement::East);
        CHECK(world.Top() == "PauseUI");
        tap(PadElement::Start);
    }
    SUBCASE("screenshot") {
        const ScratchFolder disk;
        Application::SetSaveFolder(disk / "");
        // East comes first because it declines, and the folder must still be missing then. South
        // saves and leaves the folder there, which would spoil the check for East.
        for (const PadElement button : {PadElement::East, PadElement::South}) {
            world.Tap(Key::F12);
            REQUIRE(world.Top() == "CapScreenUI");
            tap(button);
            CHECK(std::filesystem::exists(disk / "Screenshots") == (button == PadElement::South));
        }
    }
    SUBCASE("documents") {
        UIManager::Instance().LoadUI<SubMenuUI>();
        world.Step(30);
        for (const char* window : {"DocumentUI", "DocumentScreen"}) {
            tap(PadElement::South);
            CHECK(world.Top() == window);
        }
        // East goes back one window at a time until none is left, for which Top gives an empty
        // name.
        for (const char* window : {"DocumentUI", "SubMenuUI", ""}) {
            tap(PadElement::East);
            CHECK(world.Top() == std::string(window));
        }
        UIManager::Instance().LoadUI<DocumentPop>()->Show(120011, {});
        world.Step(30);
        tap(PadElement::East);
    }
    CHECK(world.Top() == "");
    CheckThatGameRuns(world);
}

TEST_CASE("a pad alone leads from the end screen to the title, and through the chapters into the level") {
    Menus world(100201);
    const Pad tap(world);
    UIManager::Instance().LoadUI<EndUI>()->Show(EndUiType::C2);
    world.Step(400);
    tap(PadElement::South, 2);
    AwaitTitle(world);
    tap(PadElement::Left);
    REQUIRE(Focus::Selected()->Name() == "Chapters");
    tap(PadElement::South);
    tap(PadElement::East);
    CHECK(world.Top() == "EnterUI");
    // After a look at the chapters the focus is no longer on their button, so the way to it is
    // taken again.
    tap(PadElement::Left);
    tap(PadElement::South);
    REQUIRE(world.Top() == "ChapterUI");
    // The world began at 100201. One to the left is the chapter that starts at 100101, which the
    // check below expects.
    tap(PadElement::Left);
    tap(PadElement::South, 2);
    world.AwaitLevel();
    CHECK(Util::GlobalData().CurCheckPoint == 100101);
    CheckThatGameRuns(world);
}

TEST_CASE("credits that are skipped again and again lead to the title once") {
    Menus world;
    const Pad tap(world);
    Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::CreditsShown, true,
                                       Util::DataDefine::SavePath_MaxProgress);
    LevelManager::Instance().QuitLevel(false);
    REQUIRE(world.Within(10, [&] { return world.Top() == "CreditsUI"; }));
    tap(PadElement::Start); // too early to skip, and there is no pause here
    REQUIRE(world.Top() == "CreditsUI");
    world.Step(500);
    int leavings = 0;
    // Counting starts before the first skip, so a second leaving would show as 2.
    Messages::Add("MSG_LEAVE_END_SCENE", Callback<void()>(*UIManager::UIRoot, [&] { ++leavings; }));
    SUBCASE("with the pad") { tap(PadElement::East, 2); }
    SUBCASE("by the button") { tap(PadElement::South, 2); }
    SUBCASE("in their last fade") {
        REQUIRE(world.Within(120, [] { return Util::GlobalData().ShowingMask; }));
        // Each tap takes 3 steps here, so the three keys fall within 9 steps of the mask's first
        // showing.
        for (const Key key : {Key::Escape, Key::Return, Key::Escape}) world.Tap(key, 2);
    }
    AwaitTitle(world);
    CHECK(leavings == 1);
}

TEST_CASE("no key disturbs the way from the load screen into the level") {
    Menus world(100201);
    // Escape, twice down and Return open the load screen. Left then picks the checkpoint before
    // 100201, which is 100101.
    for (const Key key : {Key::Escape, Key::DownArrow, Key::DownArrow, Key::Return, Key::LeftArrow})
        world.Tap(key);
    int entries = 0;
    Messages::Add("MSG_START_ENTER_LEVEL", Callback<void()>(*UIManager::UIRoot, [&] { ++entries; }));
    world.Tap(Key::Return, 1);
    // Twelve rounds of four keys at 2 steps each make 96 steps, so keys rain on the game for
    // nearly 2 s of its way into the level.
    for (int round = 0; round < 12; ++round)
        for (const Key key : {Key::Escape, Key::RightArrow, Key::Return, Key::F12}) world.Tap(key, 1);
    world.AwaitLevel();
    CHECK(entries == 1);
    CHECK(Util::GlobalData().CurCheckPoint == 100101);
    CHECK(world.Top() == "");
    CheckThatGameRuns(world);
}

TEST_CASE("a room's script locks and frees the HUD, and leaves for the title") {
    Menus world;
    SceneObject& scripts = Instantiate(*Resources::Load<Template>("Templates/UiScripts"));
    // Switching a child on is what sets its script going. The children stay on, so each name is
    // good for one run.
    const auto run = [&](const char* name) {
        scripts.GetTransform().FindChild(name)->Object().SetActive(true);
        world.Step(50);
    };
    const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>();
    run("Free");
    CHECK(hud->beShowing());
    run("End");
    CHECK(!hud->beShowing());
    run("Lock");
    CHECK(!hud->beShowing());
    // Under the lock Escape must not open the pause menu.
    world.Tap(Key::Escape);
    CHECK(world.Top() == "");
    run("Leave");
    AwaitTitle(world);
}

} // namespace game
