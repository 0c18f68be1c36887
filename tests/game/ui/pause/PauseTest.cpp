/*
 * Plays the pause menu as a player would: key, pad and finger events are fed in, the world steps
 * on, and the tests read focus, top window, time scale and saved settings. InLevel brings a level
 * up to the point where its mask is gone; Paused goes on from there to an open menu and adds the
 * input helpers. Windows and page turns need frames to finish, so the step counts after an action
 * are part of the tests.
 */
#include <doctest/doctest.h>

#include <functional>

#include "engine/base/Application.h"
#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/PageScroller.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/UiRect.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/StartAt.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

namespace {

// The language is saved before the start, so that the level already finds it. The wait asks for
// HasInGame as well as the mask, as the mask alone could be out before the level has begun.
struct InLevel : TestWorld {
    InLevel() {
        SaveMgr::Instance().SaveData(SettingBtnType::Language, 10, DataDefine::SavePath_Setting);
        StartAt(100101);
        RunUntil([] { return GlobalData().HasInGame && !GlobalData().ShowingMask; });
        Step(25);
    }
    static Vector2 Place() { return Vector2(LevelManager::Instance().Player->GetTransform().Position()); }
};

struct Paused : InLevel {
    Paused() {
        Util::ExtendTool::SetQuality(GraphicQuality::High);
        Util::ExtendTool::SetFrameRate(FrameRate::High);
        Tap(Key::Escape);
        Step(30);
    }
    void Tap(Key key, int times = 1) {
        // Even turns press and odd ones release, with a frame for each: three taps are six events
        // in six frames.
        for (int i = 0; i < 2 * times; ++i) {
            input::Feed(KeyInput{key, i % 2 == 0});
            Step();
        }
    }
    void TapUntil(const std::string& selected, Key key) {
        // The limit of 20 taps lets a row that can't be reached fail the check below instead of
        // looping for ever.
        for (int rows = 0; Selected() != selected && rows < 20; ++rows) Tap(key);
        CHECK(Selected() == selected);
    }
    void Tap(PadElement button) {
        for (const float deflection : {1.0f, 0.0f}) {
            input::Feed(PadInput{1, button, deflection});
            Step();
        }
    }
    static Vector2 PlaceOf(const SceneObject& target) { return target.Get<UiRect>()->WorldArea().Centre(); }
    // A tap is a drag from a place to itself. More frames for each phase let the finger rest
    // before it lifts; the 50 steps at the end leave time for what the touch set off.
    void Touch(Vector2 from, Vector2 to, int framesEach = 1) {
        for (const auto& [phase, place] :
             {std::pair(Touch::Phase::Began, from), {Touch::Phase::Moved, to}, {Touch::Phase::Ended, to}}) {
            input::Feed(FingerInput{1, phase, place});
            Step(framesEach);
        }
        Step(50);
    }
    void Touch(const SceneObject& target) { Touch(PlaceOf(target), PlaceOf(target)); }

    static SceneObject& Part(const std::string& path) {
        return UIManager::Instance().GetUI<PauseUI>()->GetTransform().FindChild(path)->Object();
    }
    static SceneObject& Setting(const std::string& path) {
        return Part("SubPanel/Panels/Pages/SettingPanel/Content/" + path);
    }
    static int Page() { return Part("SubPanel/Panels").Get<PageScroller>()->Current(); }
    static std::string Selected() { return Focus::Selected() ? Focus::Selected()->Name() : ""; }
    static std::string Top() {
        const Ref<UIBase> top = UIManager::Instance().GetTopUI();
        return top ? top->Object().Name() : "";
    }
};

// The fallback also sets the type and should differ from the value expected: asking for Audio with
// 1.0 where 0 is due keeps a setting that was not saved from passing.
template <class Key, class T>
T SavedAs(Key key, T fallback) {
    return SaveMgr::Instance().GetData(key, fallback, DataDefine::SavePath_Setting);
}

} // namespace

TEST_CASE("keys alone lead through the windows of the pause menu, and Escape goes back one step") {
    Paused world;
    world.Tap(Key::Escape);
    world.Step(20);
    DocumentMgr::Instance().AcquireDoc(120051);
    world.Step();
    world.Tap(Key::Escape, 2); // out of the document, into the menu
    world.Step(30);
    CHECK(Clock::TimeScale() == 0);
    // Opens a window from the selected button and leaves it again. The focus has to move off that
    // button and come back to it, and time still stands afterwards, as the menu below is open.
    const auto visit = [&](const char* window) {
        const std::string opener = world.Selected();
        world.Tap(Key::Return);
        world.Step(30);
        CHECK(world.Top() == window);
        CHECK(world.Selected() != opener);
        world.Tap(Key::Escape);
        world.Step(30);
        CHECK(world.Top() == "PauseUI");
        CHECK(world.Selected() == opener);
        CHECK(Clock::TimeScale() == 0);
    };
    world.Tap(Key::DownArrow);
    visit("ConfirmPop");
    world.Tap(Key::DownArrow);
    visit("LoadUI"); // with one checkpoint
    world.Tap(Key::DownArrow);
    visit("CtrlUI");
    world.Tap(Key::UpArrow, 3);
    world.Tap(Key::RightArrow);
    CHECK(world.Selected() == "Quality");
    world.TapUntil("Brightness", Key::DownArrow);
    visit("BrightnessUI");
    world.Tap(Key::RightArrow);
    visit("ControlUI");

    world.Tap(Key::PageDown);
    world.Step(30);
    world.Tap(Key::RightArrow);
    CHECK(world.Selected() == "12001");
    world.Tap(Key::RightArrow, 4);
    world.Tap(Key::Return); // the last kind
    world.Tap(Key::DownArrow);
    visit("DocumentScreen");
    for (int page = 0; page < 2; ++page) {
        world.Tap(Key::PageDown);
        world.Step(30);
    }
    world.Tap(Key::RightArrow);
    world.Tap(Key::DownArrow, 9);
    CHECK(world.Find("CreditsPanel").GetBelow<ScrollArea>()->Position().y == doctest::Approx(0));

    // The first Escape starts to close the menu; the second must not open it again, so time runs
    // at once and no window is left 20 steps later.
    world.Tap(Key::Escape, 2); // the second one comes while it closes
    CHECK(Clock::TimeScale() == 1);
    world.Step(20);
    CHECK(world.Top() == "");
    world.Tap(Key::Escape);
    CHECK(world.Top() == "PauseUI");
    CHECK(world.Selected() == "10001");
}

TEST_CASE("a pause in the middle of a jump changes nothing of it") {
    const auto flight = [](bool pauses) {
        InLevel world;
        std::vector<Vector2> places;
        const auto go = [&](size_t steps) {
            // The argument is the total length of the list, not an addition: go(7) after go(3)
            // adds four places. Frames in which the step number stays put add none, so a pause
            // leaves no trace in the list, and the limit of 200 frames ends the loop if time
            // stands still.
            for (int frame = 0; frame < 200 && places.size() < steps; ++frame) {
                const int64_t before = Clock::StepNumber();
                world.Step();
                if (Clock::StepNumber() != before) places.push_back(world.Place());
            }
        };
        // The pad is plugged in for both runs, so that the pause is their only difference.
        input::Feed(PadPlugInput{1, true, {}});
        input::Feed(KeyInput{Key::Space, true});
        go(3);
        input::Feed(KeyInput{Key::D, true});
        go(7);
        if (pauses) input::Feed(KeyInput{Key::Escape, true});
        go(8);
        REQUIRE(places.back().y > places.front().y);
        if (pauses) {
            world.Step(30);
            REQUIRE(Clock::TimeScale() == 0);
            // This press closes the menu and stays held, yet it must not count as a jump, or the
            // two paths would part.
            input::Feed(PadInput{1, PadElement::South, 1}); // "Continue", and also the button to jump
        }
        go(60);
        return places;
    };
    CHECK(flight(true) == flight(false));
}

TEST_CASE("restarting from the pause menu leads back to the checkpoint, with time running") {
    Paused world;
    const float start = world.Place().x;
    // Holds D for 70 frames and tells whether he got more than 1 to the right of where he began,
    // which needs running time and a player who obeys the keys.
    const auto walks = [&] {
        input::Feed(KeyInput{Key::D, true});
        world.Step(70);
        input::Feed(KeyInput{Key::D, false});
        return world.Place().x > start + 1;
    };
    world.Tap(Key::Return); // "Continue"
    CHECK(walks());
    // Opens the menu, goes down to the second button, opens its question and confirms it with the
    // button that has the focus.
    for (const Key key : {Key::Escape, Key::DownArrow, Key::Return, Key::Return}) world.Tap(key);
    REQUIRE(GlobalData().ShowingMask);
    world.RunUntil([] { return !GlobalData().ShowingMask; });
    CHECK(world.Top() == "");
    CHECK(world.Place().x == doctest::Approx(start));
    CHECK(walks());
}

TEST_CASE("who pauses in the very frame in which a death darkens the picture is not left in the dark") {
    InLevel world;
    TouchUI& corner = *UIManager::Instance().GetUI<TouchUI>();
    const std::pair<const char*, std::function<void()>> pauses[] = {
        {"the menu", [] { GameSystemManager::Instance().TryPauseGame(); }},
        {"a screenshot", [&] { corner.OpenScreenPanel(); }},
        {"the touch controls", [&] { corner.OpenCtrlPanel(); }},
    };
    // Each way of pausing stops time before the mask comes, and the mask then has to end the pause
    // by itself. It is taken back at the end of a round, so that the next one starts from a clear
    // picture.
    for (const auto& [name, pause] : pauses) {
        INFO(std::string(name));
        pause();
        REQUIRE(Clock::TimeScale() == 0);
        UIManager::Instance().ShowMask(true);
        world.Step(50);
        CHECK(Clock::TimeScale() == 1);
        CHECK(Paused::Top() == "");
        UIManager::Instance().ShowMask(false);
        world.RunUntil([] { return !GlobalData().ShowingMask; });
    }

    GameSystemManager::Instance().TryPauseGame();
    // No mask is shown here; after the filter and one press of Escape the menu must be gone and
    // time running.
    GameCameraManager::Instance().LerpToFilter(Util::GlobalFilter::Dead, 1); // he burns; the mask comes later
    world.Step(30);
    for (const bool isDown : {true, false}) {
        input::Feed(KeyInput{Key::Escape, isDown});
        world.Step(30);
    }
    CHECK(Clock::TimeScale() == 1);
    CHECK(Paused::Top() == "");
}

TEST_CASE("each setting acts at once, stops at its limit and is saved") {
    Paused world;
    world.Tap(Key::RightArrow, 3); // into the row, one step up, and one behind the curtain
    world.Step(50);
    CHECK(Application::Height() == 1080);
    world.Tap(Key::LeftArrow);
    world.Step(50);
    CHECK(SavedAs(SettingBtnType::Quality, 0) == 720);

    world.Touch(world.Setting("Frame/MinusBtn"));
    CHECK(Application::FrameRate() == 30);

    world.Tap(Key::DownArrow);
    // These are more taps than the way to 0 takes; the value has to stop there and the minus
    // button go dead.
    world.Tap(Key::LeftArrow, 12);
    CHECK(SavedAs(SettingBtnType::Audio, 1.0f) == 0);
    CHECK(!world.Setting("Audio/MinusBtn").Get<Control>()->Interactable());

    input::Feed(PadPlugInput{1, true, {}});
    world.Step(2);
    // Down moves on to the Music row, and two taps of West and one of East leave 0.9, which the
    // row shows as 90.
    for (const PadElement button : {PadElement::Down, PadElement::West, PadElement::West, PadElement::East})
        world.Tap(button);
    CHECK(SavedAs(SettingBtnType::Music, 1.0f) == 0.9f);
    CHECK(world.Setting("Music/ShowTxt").Get<TextMesh>()->Text() == "90");
}

TEST_CASE("brightness changes the picture, and cancelling takes it back") {
    Paused world;
    // Cancelling goes first and must keep the saved 1. In the other order the applied 2 would
    // already be saved, and the cancelled round would find that instead.
    for (const bool applies : {false, true}) {
        world.Touch(world.Find("Brightness"));
        world.Tap(Key::RightArrow, 7);
        CHECK(GlobalData().GlobalExCom == 2);
        CHECK(Volume::Blended<Gamma>().lift > 0);
        world.Touch(world.Find(applies ? "ApplyBtn" : "CancelBtn"));
        CHECK(world.Top() == "PauseUI");
        CHECK(SavedAs(SaveMgr::SaveKey::Brightness, 0.0f) == (applies ? 2 : 1));
        CHECK((Volume::Blended<Gamma>().lift > 0) == applies);
    }
}

TEST_CASE("pages turn by keys, by their titles and by drags, and a language holds at once") {
    Paused world;
    const auto title = [&](int page) -> SceneObject& {
        return world.Part("SubPanel/Pagination/Titles").GetTransform().Child(page).Object();
    };
    const auto checkPage = [&](int page) {
        world.Step(50);
        CHECK(world.Page() == page);
        CHECK(world.PlaceOf(title(page)).x ==
              doctest::Approx(world.PlaceOf(world.Part("SubPanel/Pagination")).x));
    };
    world.Tap(Key::PageUp);
    checkPage(0);
    world.Tap(Key::RightArrow);
    world.Tap(Key::UpArrow); // to the titles
    world.Tap(Key::RightArrow, 2);
    checkPage(2);
    world.Tap(Key::PageUp);
    checkPage(1);
    world.Touch(title(2));
    checkPage(2);

    world.Touch(world.Find("German"));
    CHECK(SavedAs(SettingBtnType::Language, 0) == int(LanguageType::German));
    CHECK(world.Part("MainPanel/Buttons/10001").GetBelow<TextMesh>()->Text() == "Fortsetzen");

    const Vector2 middle = world.PlaceOf(world.Part("SubPanel/Panels"));
    world.Touch(middle, middle - Vector2(300, 0));
    checkPage(3);
    world.Tap(Key::PageDown);
    checkPage(4);
    // The size goes round through 0, 1 and 2: the touch makes 1, the first Return 2 and the second
    // 0 again.
    const auto size = [] { return SavedAs(SaveMgr::SaveKey::DpadScale, 0); };
    world.Touch(world.Find("ScaleBtn"));
    CHECK(size() == 1);
    world.Tap(Key::RightArrow);
    world.TapUntil("ScaleBtn", Key::DownArrow);
    world.Tap(Key::Return);
    CHECK(size() == 2);
    CHECK(world.Find("Size3").ActiveSelf());
    world.Tap(Key::Return);
    CHECK(size() == 0);
    world.Touch(world.PlaceOf(title(4)), world.PlaceOf(title(4)) + Vector2(180, 0), 30); // rests, then snaps
    checkPage(3);
    // The menu opens at page 0 again, although it was closed on page 3.
    world.Tap(Key::Escape);
    world.Step(20);
    world.Tap(Key::Escape);
    checkPage(0);
}

} // namespace game
