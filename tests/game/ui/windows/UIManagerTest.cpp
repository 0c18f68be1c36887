/*
 * Tests the window manager in the menu scene: the black mask, the spinner, opening and closing
 * windows, and the focus that keys need. Callbacks leave a letter in the notes, so a short text
 * tells which of them ran and in what order; TakeNotes empties it, so that each check sees only
 * what came since the last one.
 */
#include "game/ui/windows/UIManager.h"

#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/MyTouchButton.h"
#include "game/frame/GlobalData.h"
#include "game/ui/start/MenuUI.h"
#include "game/ui/start/SubMenuUI.h"

namespace game {

namespace {

struct Windows : TestWorld {
    Windows() : TestWorld("Start"), ui(UIManager::Instance()) {
        RunUntil([] { return bool(UIManager::UIRoot); });
    }
    Callback<void()> Note(char letter) {
        return [this, letter] { notes += letter; };
    }
    std::string TakeNotes() { return std::exchange(notes, ""); }

    UIManager& ui;
    std::string notes;
};

} // namespace

TEST_CASE("the black mask calls back when it is there, and turning it back drops what waited for it") {
    Windows world;
    UIManager& ui = world.ui;
    int shown = 0;
    Messages::Add("MSG_MASK_SHOWN", Callback<void()>([&] { ++shown; }));

    // With the mask already where it should be, nothing has to fade and the callback runs within
    // the call, before a single step.
    ui.ShowMask(false, world.Note('a')); // it is out
    CHECK(world.TakeNotes() == "a");
    ui.ShowMask(true, world.Note('b'));
    // A second request in the same direction joins the first: both callbacks run, in order, but
    // the message goes out once.
    ui.ShowMask(true, world.Note('c'));
    CHECK(Util::GlobalData().ShowingMask);
    CHECK(world.TakeNotes() == "");
    world.Step(40);
    CHECK(world.TakeNotes() == "bc");
    CHECK(shown == 1);
    ui.ShowMask(true, world.Note('d')); // it is in
    CHECK(world.TakeNotes() == "d");

    // Each turn comes while the last fade is still running. So e and f are dropped with their
    // fades, and only g, the last, is called.
    ui.ShowMask(false, world.Note('e'));
    world.Step(5);
    ui.ShowMask(true, world.Note('f'));
    world.Step(5);
    ui.ShowMask(false, world.Note('g'));
    world.Step(60);
    CHECK(world.TakeNotes() == "g");
    CHECK(!Util::GlobalData().ShowingMask);
}

TEST_CASE("while time stands still the mask comes, but does not go") {
    Windows world;
    Clock::SetTimeScale(0);
    world.ui.ShowMask(true, world.Note('a'));
    world.Step(40);
    CHECK(world.TakeNotes() == "a");
    world.ui.ShowMask(false, world.Note('b'));
    world.Step(100);
    CHECK(world.TakeNotes() == "");
    Clock::SetTimeScale(1);
    world.Step(60);
    CHECK(world.TakeNotes() == "b");
}

TEST_CASE("the spinner stays when it is shown again while it fades") {
    Windows world;
    world.ui.ShowLoading();
    world.ui.HideLoading();
    world.Step(10);
    world.ui.ShowLoading();
    // The 100 steps outlast the fade begun above, which shows that it was called off and doesn't
    // hide the spinner later.
    world.Step(100);
    const UiGroup& spinner = world.Find<UiGroup>("Loading");
    CHECK(spinner.Alpha() == 1);
    world.ui.HideLoading();
    world.Step(60);
    CHECK(spinner.Alpha() == 0);
}

TEST_CASE("Return presses the button that has the focus, unless it is disabled") {
    for (const bool isDisabled : {false, true}) {
        Windows world;
        SceneObject& object =
            Instantiate(*Resources::Load<Template>("UI/Parts/TouchButton"), &UIManager::UIRoot->Object());
        MyTouchButton& button = *object.Get<MyTouchButton>();
        button.ButtonPressedFirstTime.Add(world.Note('p'));
        button.ButtonReleased.Add(world.Note('r'));
        Focus::Select(object);
        world.Step();
        if (isDisabled) button.DisableButton();
        input::Feed(KeyInput{Key::Return, true});
        world.Step(2);
        // The key is only held, yet the button is pressed and released within two steps.
        CHECK(world.TakeNotes() == (isDisabled ? "" : "pr"));
    }
}

TEST_CASE("a closed window can be opened again for 5 s, and clearing all windows ends closed ones too") {
    Windows world;
    UIManager& ui = world.ui;
    const Ref<UIBase> menu = ui.LoadUI("SubMenuUI");
    world.Step(20);
    ui.CloseUI("SubMenuUI");
    world.Step(20); // it fades
    CHECK(!ui.GetUI("SubMenuUI"));
    CHECK(ui.FindUI("SubMenuUI") == menu);
    CHECK(ui.LoadUI<SubMenuUI>() == menu);
    CHECK(menu->Object().IsActive());
    // A closed window would end after its 5 s; opening it again must have called that off.
    world.Step(300);
    CHECK(menu);

    ui.CloseUI("SubMenuUI");
    world.Step(20);
    ui.ClearAllInterfaces();
    world.Step();
    CHECK(!menu);
    CHECK(!ui.FindUI("SubMenuUI"));

    CHECK(!ui.LoadUI(""));
    world.ExpectError("There is no window \"UI/Template/MenuUI\"");
    CHECK(!ui.LoadUI<MenuUI>());
}

TEST_CASE("a key brings back the focus that a click took away") {
    Windows world;
    world.ui.LoadUI("SubMenuUI");
    world.Step(20);
    const Ref<SceneObject> first = Focus::Selected();
    CHECK(first);
    // Stands for the click: nothing has the focus, and the next Down gives it back to the button
    // that had it instead of moving on.
    Focus::Select({});
    world.Step();
    CHECK(!Focus::Selected());
    input::Feed(KeyInput{Key::DownArrow, true});
    world.Step();
    CHECK(Focus::Selected() == first);
}

} // namespace game
