/*
 * Checks how a checkpoint is chosen on the load screen and in the chapters' window, and that the
 * game then starts there with the right saves and arms. Menus runs the level and feeds the keys;
 * fingers are fed directly. The cases find markers, slider and list inside the open window and
 * compare them with each other or with the focus. Windows and scrolling need time to settle, so
 * steps lie between an input and its check.
 */
#include <doctest/doctest.h>
#include <set>

#include "engine/picture/Screen.h"
#include "engine/run/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiImage.h"
#include "game/characters/CharacterController.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/chapters/ChapterUI.h"
#include "game/ui/chapters/ReachedCheckPoints.h"
#include "game/ui/lists/ScrollView.h"
#include "game/ui/windows/WindowParts.h"
#include "tests/game/ui/Menus.h"

namespace game {

using Util::GlobalData;
using Util::SaveMgr;

TEST_CASE(
    "the load screen keeps pictures, markers and slider in step, and restarts at the chosen checkpoint") {
    Menus world(100201);
    // A mark in the temporary save, there to show further down that the restart wipes that file.
    Saves::Set("Temp.sav", "crate", 1);
    for (const Key key : {Key::Escape, Key::DownArrow, Key::DownArrow, Key::Return}) world.Tap(key);
    REQUIRE(world.Top() == "LoadUI");
    const UIBase& window = *UIManager::Instance().GetTopUI();
    Slider& slider = *PartOf<Slider>(window, "Content/Slider");
    const auto markers = PartOf<Transform>(window, "Content/NodeScroll")->GetAllBelow<Toggle>();
    REQUIRE(markers.size() == 2); // neither the temporary point between them, nor what lies ahead
    // Markers count from 0 and the slider from 1, so index 1 goes with the value 2. The arrow to
    // the left shows when there is something before the chosen one.
    const auto isAt = [&](size_t index) {
        world.Step(30);
        return markers[index]->IsOn() && slider.Value() == float(index + 1) &&
               PartOf<Transform>(window, "Content/Left")->Object().ActiveSelf() == (index > 0);
    };
    CHECK(isAt(1));
    // The choice is now moved by marker, by slider and by key in turn, and after each the other
    // parts have to follow.
    markers[0]->SetIsOn(true);
    CHECK(isAt(0));
    // The slider settles on whole numbers: 1.8 becomes 2, which is index 1.
    slider.SetValue(1.8f);
    CHECK(isAt(1));
    world.Tap(Key::LeftArrow);
    CHECK(isAt(0));

    world.Tap(Key::Return, 1);
    // The second press follows two steps after the first and must not upset the restart that is
    // under way.
    world.Tap(Key::Return, 1);
    world.AwaitLevel();
    CHECK(GlobalData().CurCheckPoint == 100101);
    CHECK(!Saves::Has("Temp.sav", "crate"));
    CHECK(world.Top() == "");
    CHECK(Clock::TimeScale() == 1);
}

TEST_CASE("he starts where he chose and with the arms of that place, whatever he touches on the way there") {
    Menus world(200501);
    RestartAt(200501);
    for (const int touched : {200502, 200504}) { // while the mask comes, and behind it
        world.Step(10);
        // The first touch comes 10 steps after the restart was asked for, the second after 20.
        // Neither may replace the chosen checkpoint, be it in the running game or in the save.
        LevelManager::Instance().GetCheckPoint(touched)->CheckImp();
    }
    world.AwaitLevel();
    CHECK(GlobalData().CurCheckPoint == 200501);
    CHECK(SaveMgr::Instance().GetInt(SaveMgr::SaveKey::SavePoint) == 200501);
    Saves::DeleteFile(Util::DataDefine::SavePath_MaxProgress); // nothing else tells of the arm then
    RestartAt(200504);
    world.AwaitLevel();
    // With the file of the greatest progress gone, the arm has to follow from the checkpoint
    // itself.
    CHECK(LevelManager::Instance().Player->IsZephCom(SkillType::Exchange));
}

TEST_CASE("the chapters' window keeps the marker of the current checkpoint in sight") {
    Menus world(600101);
    const Ref<ChapterUI> window = UIManager::Instance().LoadUI<ChapterUI>();
    world.Step(30);
    const auto markers = PartOf<Transform>(*window, "CkpList")->GetAllBelow<Toggle>();
    // There have to be many markers, or they might all fit on the screen and nothing would need to
    // scroll.
    REQUIRE(markers.size() > 30);
    // A marker counts as seen when it is switched on and its middle lies between the left and the
    // right edge of the screen.
    const auto isSeen = [&](const Ref<Toggle>& marker) {
        const float x = marker->GetTransform().Position().x;
        return marker->IsOn() && x > 0 && x < Screen::Size().x;
    };
    CHECK(isSeen(markers.back()));
    markers.front()->SetIsOn(true);
    world.Step(60);
    CHECK(isSeen(markers.front()));
}

TEST_CASE("the chapters keep the focus when they are opened while the title fades in") {
    Menus world(100201);
    LevelManager::Instance().QuitLevel(true);
    // The mask is not asked about here, so that the chapters can open while it still covers the
    // title.
    REQUIRE(world.Within(60, [&] { return world.Top() == "EnterUI"; }));
    UIManager::Instance().LoadUI("ChapterUI");
    REQUIRE(world.Within(10, [] { return !GlobalData().ShowingMask; }));
    world.Step(50);
    CHECK(Focus::Selected()->Name() == "2");
}

TEST_CASE("the title leads to the chapters, and those into the level") {
    Menus world(100201);
    LevelManager::Instance().QuitLevel(true);
    REQUIRE(world.Within(60, [&] { return world.Top() == "EnterUI" && !GlobalData().ShowingMask; }));
    world.Step(50);
    Focus::Select(world.Find("Chapters"));
    for (const Key key : {Key::Return, Key::Escape}) world.Tap(key);
    CHECK(Focus::Selected()->Name() == "EnterPanel"); // who has looked begins next
    Focus::Select(world.Find("Chapters"));
    world.Tap(Key::Return);
    REQUIRE(world.Top() == "ChapterUI");
    CHECK(Focus::Selected()->Name() == "2");
    world.Tap(Key::RightArrow); // there is no more
    world.Tap(Key::LeftArrow);
    CHECK(Focus::Selected()->Name() == "1");

    SUBCASE("its list also loops, and may be empty") {
        ScrollView& list = *world.Find("ChapterUI").GetBelow<ScrollView>();
        const auto shown = [&] { return list.GetAllBelow<Button>(); };
        // The window's own renderer is taken off first, so that the list can be given 100 items
        // without asking the window for their contents.
        list.m_OnItemRender.RemoveAll();
        list.SetNumItems(100);
        list.SetLoop(true);
        list.ScrollTo(98, 0);
        world.Step();
        std::set<std::string> names;
        for (const Ref<Button>& item : shown()) names.insert(item->Object().Name());
        // The items are named after their index. From 98 the list runs on past 99 to 0 and 1.
        CHECK(names == std::set<std::string>{"98", "99", "0", "1"});
        // One before the first is the last: -1 of 100 gives 99.
        CHECK(ScrollView::GetLoopPosition(-1, 100) == 99);
        list.SetNumItems(0);
        list.BackTop();
        world.Step(2);
        CHECK(shown().empty());
    }
    SUBCASE("a drag far past an end snaps back to the last one there") {
        GlobalData().IsDpadOn = false; // the finger would steer the robot, too
        // Takes shares of the screen's width. The finger goes down at the first, moves through the
        // others and lifts at the last; the result is the index of the marker that is on then.
        const auto drag = [&](std::initializer_list<float> way) {
            auto phase = Touch::Phase::Began;
            for (const float x : way) {
                input::Feed(FingerInput{1, phase, Vector2(x, 0.55f) * Screen::Size()});
                world.Step(8);
                phase = Touch::Phase::Moved;
            }
            input::Feed(
                FingerInput{1, Touch::Phase::Ended, Vector2(*(way.end() - 1), 0.55f) * Screen::Size()});
            world.Step(50);
            const auto markers = world.Find("CkpList").GetAllBelow<Toggle>();
            return std::ranges::find_if(markers, &Toggle::IsOn) - markers.begin();
        };
        // Dragging to the right brings up what lies to the left, so this ends at the first marker
        // and the next drag at the second.
        CHECK(drag({0.1f, 0.3f, 0.45f, 0.9f}) == 0);
        CHECK(drag({0.85f, 0.4f, 0.2f, 0.02f}) == 1);
    }
    SUBCASE("a tap on another one makes it the current one") {
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            // The finger touches and lifts at the same place, right of the middle, where the other
            // chapter lies. The window has to stay open, since a tap there chooses and does not
            // enter.
            input::Feed(FingerInput{1, phase, Vector2(0.8f, 0.55f) * Screen::Size()});
            world.Step(2);
        }
        world.Step(50);
        CHECK((world.Top() == "ChapterUI" && Focus::Selected()->Name() == "2"));
    }
    SUBCASE("the current one is entered") {
        world.Tap(Key::Return, 1);
        world.AwaitLevel();
        // The first chapter was chosen above, so he starts at 100101 and not at the 100201 he came
        // from.
        CHECK(GlobalData().CurCheckPoint == 100101);
    }
}

} // namespace game
