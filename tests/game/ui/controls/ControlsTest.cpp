/*
 * Drives the title scene and its windows with fed input and checks what a player's choice of
 * controls leads to: key bindings, keyboard focus, pad pictures, touch steering and the touch
 * layout. The cases build a Title, which loads the scene and waits until it can be used; then they
 * feed pointer, key, finger or pad input and step the world, so that the game can react before a
 * check reads the result. Windows are reached by name through UIManager. Much is read from shared
 * state such as GlobalData and the saved settings, so a case sets the flags it depends on before
 * it loads the window that it tests.
 */
#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/SceneLoader.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiRect.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/input/TouchRecognizer.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/ui/controls/CtrlPop.h"
#include "game/ui/controls/CtrlUI.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using InputModule::InputAxisType;
using InputModule::InputBtnType;
using InputModule::InputMgr;
using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

namespace {

struct Title : TestWorld {
    Title() {
        // Both settings must be saved before the scene loads, so that it comes up with them.
        SaveMgr::Instance().SaveData(SettingBtnType::Language, 10, DataDefine::SavePath_Setting);
        SaveMgr::Instance().SaveData(SaveMgr::SaveKey::DpadSet, true, DataDefine::SavePath_Setting);
        SceneLoader::Load("Start");
        // Two waits in turn: first the window has to exist, then the mask over the screen has to
        // be gone.
        RunUntil([] { return bool(UIManager::Instance().GetUI("EnterUI")); });
        RunUntil([] { return !GlobalData().ShowingMask; });
        Step(2);
    }
    // Presses and releases at the centre of the target. The place is worked out once, before any
    // step, so the release goes to the same spot even if the press moves or closes the target. The
    // steps between keep press and release in different frames.
    void Click(const SceneObject& target) {
        const Vector2 place = target.Get<UiRect>()->WorldArea().Centre();
        input::Feed(PointerInput{place});
        input::Feed(PointerButtonInput{PointerButton::Left, true});
        Step(2);
        input::Feed(PointerButtonInput{PointerButton::Left, false});
        Step(2);
    }
    // Feeds without a step, unlike Click and Tap: the caller decides how many frames pass before
    // it looks, which matters for states that last one frame.
    void Finger(int finger, Touch::Phase phase, Vector2 place) {
        input::Feed(FingerInput{finger, phase, place});
    }
    void Tap(Key key) {
        input::Feed(KeyInput{key, true});
        Step(2);
        input::Feed(KeyInput{key, false});
        Step(2);
    }
    // Asks after exactly one step, because GetButtonDown is true for a single frame. The key is
    // let go before the answer is returned, so that a second call begins with the key up.
    bool JumpsWith(Key key) {
        input::Feed(KeyInput{key, true});
        Step();
        const bool jumps = InputMgr::Instance().GetButtonDown(InputBtnType::Jump);
        input::Feed(KeyInput{key, false});
        Step(2);
        return jumps;
    }
};

// A part of an open window.
SceneObject& Part(const char* window, const char* path) {
    // The window has to be open already; a child that is not found becomes an error with its path,
    // which tells more than a failed check would.
    const Ref<Transform> found = UIManager::Instance().GetUI(window)->GetTransform().FindChild(path);
    if (!found) throw Error(std::string(window) + " has no " + path);
    return found->Object();
}

// The row of the list that shows this function.
SceneObject& Row(const char* function) {
    // Goes by the words on the screen and takes the first exact match; the row is the direct
    // parent of that text. The name must therefore be the one shown at the moment, in the language
    // that is set.
    for (const Ref<TextMesh>& text : UIManager::Instance().GetUI("KeyboardUI")->GetAllBelow<TextMesh>())
        if (text->Text() == function) return *text->Object().Parent();
    throw Error(std::string("no row for ") + function);
}
std::string KeyOf(const char* function) {
    return Row(function).GetTransform().FindChild("key/Text")->Get<TextMesh>()->Text();
}

} // namespace

TEST_CASE("a player chooses another key to jump, and it is there at the next start") {
    Title world;
    world.Click(world.Find("Controls"));
    REQUIRE(UIManager::Instance().GetUI("KeyboardUI"));
    CHECK(KeyOf("Jump") == "SPACE");

    world.Click(Row("Jump"));
    // While a row waits for a key, its own label is replaced by the prompt, so it is found under
    // the prompt and no longer under "Jump".
    CHECK(KeyOf("Press a key…") == "<color=#ff0000>-</color>");
    world.Tap(Key::B);
    CHECK(KeyOf("Jump") == "B");

    // Each round starts a new wait. KeyOf still finds the row after Escape, so that key ends the
    // wait without closing the list.
    for (const Key key : {Key::Q, Key::F, Key::Escape}) { // of actions that have no row: they stay there
        world.Click(Row("Interact"));
        world.Tap(key);
        CHECK(KeyOf("Interact") == "E");
    }
    world.Click(Row("Interact"));
    world.Click(Row("Left")); // who has no keyboard gives up
    // KeyOf finds both rows under their own names, so the second click ended the wait and did not
    // start one for "Left".
    CHECK((KeyOf("Interact") == "E" && KeyOf("Left") == "A"));

    // It is saved while the list is still open.
    const Ref<InputPlayer> player = InputPlayer::Find("Player1");
    // The defaults replace B in memory first, which the jump with Space proves. After that
    // LoadMaps can get B back from nothing but the save.
    player->LoadDefaults(InputKind::Keyboard);
    CHECK(world.JumpsWith(Key::Space));
    player->LoadMaps();
    CHECK(!world.JumpsWith(Key::Space));
    world.Click(Part("KeyboardUI", "CloseBtn"));
    CHECK(!UIManager::Instance().GetUI("KeyboardUI"));
}

TEST_CASE("keys alone lead to the list of keys, through it, and back") {
    Title world;
    world.Tap(Key::DownArrow);
    world.Tap(Key::Return);
    // The list opens with its first row in focus, so the keys can go on from there without a
    // pointer.
    CHECK(Focus::Selected() == &Row("Left"));
    world.Tap(Key::DownArrow);
    CHECK(Focus::Selected() == &Row("Down"));
    world.Tap(Key::Return);
    world.Tap(Key::B);
    CHECK(KeyOf("Down") == "B");
    const SceneObject& button = Part("KeyboardUI", "ResetBtn");
    // The bound of 20 ends the loop if the button cannot be reached; the checks below then fail
    // instead of the test hanging.
    for (int rows = 0; Focus::Selected() != &button && rows < 20; ++rows) world.Tap(Key::DownArrow);

    world.Tap(Key::Return);
    world.Tap(Key::UpArrow); // the list lies there, below the question
    CHECK(Focus::Selected() == &Part("ConfirmPop", "Content/yesBtn"));
    world.Tap(Key::Escape); // closes only the question
    // Gives the question time to go away. The focus then returns to the button that had opened it.
    world.Step(40);
    CHECK(KeyOf("Down") == "B");
    CHECK(Focus::Selected() == &Part("KeyboardUI", "ResetBtn"));

    // The first Return asks again, the second confirms, as "yes" has the focus from the start.
    // "Down" goes from B back to S.
    world.Tap(Key::Return);
    world.Tap(Key::Return); // yes
    world.Step(40);
    CHECK(KeyOf("Down") == "S");
    world.Tap(Key::Escape);
    CHECK(!UIManager::Instance().GetUI("KeyboardUI"));
    CHECK(Focus::Selected()->Name() == "EnterPanel"); // who has looked begins next
}

TEST_CASE("a mouse that rests over a row leaves the focus to the keys") {
    Title world;
    UIManager::Instance().LoadUI("KeyboardUI");
    // The place has to be measured while the list is open. The list is then closed, the pointer
    // put there, and the list opened again beneath a pointer that no longer moves.
    const Vector2 place = Row("Jump").Get<UiRect>()->WorldArea().Centre();
    world.Tap(Key::Escape);
    input::Feed(PointerInput{place});
    world.Step();
    UIManager::Instance().LoadUI("KeyboardUI");
    world.Step(20);
    CHECK(Focus::Selected() == &Row("Left"));
    // A pointer that does move on to a row takes the focus from the keys.
    input::Feed(PointerInput{Row("Interact").Get<UiRect>()->WorldArea().Centre()});
    world.Step();
    CHECK(Focus::Selected() == &Row("Interact"));
}

TEST_CASE("what was used last decides which pictures show") {
    Title world;
    // Plugs a pad in or pulls it out; the type is the text by which the game tells one make of pad
    // from another.
    const auto plug = [&](int pad, bool there, const char* type) {
        input::Feed(PadPlugInput{pad, there, {"Controller", 0, type}});
        world.Step(2);
    };
    plug(1, true, "PS5");
    plug(2, true, "Xbox360");
    // Both pads are there, but the one plugged in last counts, and that is not the PS5 one.
    CHECK(!GlobalData().DualShock);
    world.Tap(Key::F);
    CHECK(!GlobalData().ControllerInUse());
    const auto push = [&](float deflection) {
        input::Feed(PadInput{1, PadElement::LeftX, deflection});
        world.Step(2);
    };
    // A deflection of 0.2 is too small to count as use, while -0.9 counts: its size matters, not
    // its sign.
    push(0.2f); // it lies a little askew
    CHECK(!GlobalData().ControllerInUse());
    push(-0.9f);
    CHECK(GlobalData().ControllerInUse());
    CHECK(GlobalData().DualShock);
    // With the pad in use gone, the other one takes over, so a controller stays in use but the
    // pictures change. When that one goes too, none is in use.
    plug(1, false, "");
    CHECK(GlobalData().ControllerInUse());
    CHECK(!GlobalData().DualShock);
    plug(2, false, "");
    CHECK(!GlobalData().ControllerInUse());
}

TEST_CASE("a thumb steers from where it goes down, and the HUD's buttons play") {
    Title world;
    GlobalData().IsDpadOn = false;
    UIManager::Instance().ClearAllInterfaces(); // as a level does when it begins
    const Ref<GameUI> hud = UIManager::Instance().LoadUI<GameUI>();
    REQUIRE(hud);
    InputMgr& input = InputMgr::Instance();
    const auto axis = [&] { return input.GetAxisRaw(InputAxisType::Move); };

    world.Finger(1, Touch::Phase::Began, {200, 200});
    world.Step();
    CHECK(axis() == Vector2::Zero);
    world.Finger(1, Touch::Phase::Moved, {225, 100});
    world.Step();
    // The stick's centre is where the thumb went down. The way from {200, 200} to {225, 100} is
    // {25, -100}; 25 gives 0.5, so 50 is full deflection, and -100 is cut to -1 on its own axis.
    CHECK(axis() == Vector2(0.5f, -1));
    world.Finger(2, Touch::Phase::Began, hud->jumpBtn->Get<UiRect>()->WorldArea().Centre());
    // One step and no more: after the next one the press is no longer new, just held.
    world.Step();
    CHECK(input.GetButtonDown(InputBtnType::Jump));
    CHECK(axis() == Vector2(0.5f, -1));
    world.Step();
    CHECK(!input.GetButtonDown(InputBtnType::Jump));
    CHECK(input.GetButton(InputBtnType::Jump));
    CHECK(hud->jumpBtn->GetLook() == Control::Look::Pressed);
    world.Finger(2, Touch::Phase::Moved, {600, 400}); // slides off the button
    world.Step(2);
    CHECK(!input.GetButton(InputBtnType::Jump));
    CHECK(hud->jumpBtn->GetLook() != Control::Look::Pressed);
    world.Finger(1, Touch::Phase::Ended, {900, 600}); // lifted far away, while the other one stays
    world.Step(2);
    CHECK(axis() == Vector2::Zero);

    GlobalData().IsDpadOn = true;
    // The HUD is already loaded when the flag changes, so it is told here. From now on the arrows
    // steer.
    hud->SetDpadScale();
    const auto at = [](const char* part) { return Part("GameUI", part).Get<UiRect>()->WorldArea().Centre(); };
    const auto steers = [&](int finger, Touch::Phase phase, Vector2 place, Vector2 to) {
        world.Finger(finger, phase, place);
        world.Step(2);
        // All these checks share one line, so a failure has to name the finger and the phase.
        CAPTURE(finger);
        CAPTURE(int(phase));
        CHECK(axis() == to);
    };
    steers(3, Touch::Phase::Began, at("dpad/right"), {1, 0});
    steers(3, Touch::Phase::Moved, {600, 400}, {1, 0}); // slides off the arrow
    steers(3, Touch::Phase::Moved, at("dpad/left"), {-1, 0});
    steers(4, Touch::Phase::Began, at("dpad/left"), {-1, 0}); // the other thumb takes over
    // Finger 3 no longer steers, so lifting it changes nothing; the direction falls to zero when
    // finger 4 goes.
    steers(3, Touch::Phase::Ended, at("dpad/left"), {-1, 0});
    steers(4, Touch::Phase::Ended, at("dpad/left"), {0, 0});
    // A weighted mean: 1.2 parts of "right" to 1 part of "up", so the point lies about 55 percent
    // of the way towards "right".
    const Vector2 between = (at("dpad/right") * 1.2f + at("dpad/up")) / 2.2f;
    steers(5, Touch::Phase::Began, between, {1, 0}); // it takes the nearer one
    steers(5, Touch::Phase::Moved, at("dpad/up"), {0, 1});
    steers(5, Touch::Phase::Ended, {600, 400}, {0, 0});
}

TEST_CASE("the first touch player chooses the controls once, and enters once") {
    Title world;
    GlobalData().IsDpadOn = true;
    int entered = 0;
    const Ref<CtrlPop> pop = UIManager::Instance().LoadUI<CtrlPop>();
    pop->Show([&] { ++entered; });
    world.Step(20);
    world.Click(Part("CtrlPop", "Content/Tnode"));
    CHECK(!GlobalData().IsDpadOn);
    // The default passed here is true, so false can come from nothing but the save, which is made
    // at the click and not on entering.
    CHECK(!SaveMgr::Instance().GetData(SettingBtnType::Dpad, true, DataDefine::SavePath_Setting));
    world.Click(Part("CtrlPop", "Content/EnterBtn"));
    pop->Close(5); // again, while it plays its way out
    // The callback waits until the window has played its way out. The count is 0 now and 1 after
    // 40 steps, although Close was called on top of the button.
    CHECK(entered == 0);
    world.Step(40);
    CHECK(entered == 1);
    CHECK(pop->beClose());
}

TEST_CASE("a finger opens the touch controls at the title, which keep and show what he chooses") {
    Title world;
    const Vector2 button = world.Find("Controls").Get<UiRect>()->WorldArea().Centre();
    // Down and up at the same place count as a click. As a finger did it, the touch window opens
    // here, where the mouse gets the list of keys.
    for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
        world.Finger(1, phase, button);
        world.Step(2);
    }
    const Ref<CtrlUI> window = UIManager::Instance().GetUI<CtrlUI>();
    REQUIRE(window);
    world.Click(Part("CtrlUI", "tbtn"));
    world.Click(Part("CtrlUI", "Size3"));
    CHECK((Part("CtrlUI", "tbtn/Mark").ActiveSelf() && !Part("CtrlUI", "jbtn/Mark").ActiveSelf()));
    CHECK(TouchLayout::Scale() == Util::DpadScale::Three);
    // Each size has one mark for tablets and one for phones; the device decides which is lit.
    const char* mark = GlobalData().IsPad ? "Size3/Tablet" : "Size3/Phone";
    CHECK(Part("CtrlUI", mark).ActiveSelf());
    window->SwitchDpadScale(7); // no such size
    CHECK(TouchLayout::Scale() == Util::DpadScale::Three);
}

TEST_CASE("the corner of system buttons opens at a tap and closes by itself") {
    Title world;
    UIManager::Instance().ClearAllInterfaces();
    const Ref<TouchUI> corner = UIManager::Instance().LoadUI<TouchUI>();
    corner->Show(true);
    const auto panel = [&] { return Part("TouchUI", "BtnPanel").Get<UiGroup>()->Alpha(); };
    world.Step(2);
    CHECK(panel() == 0);
    world.Click(Part("TouchUI", "PanelBtn"));
    world.Step(20);
    CHECK(panel() == 1);
    // No input comes during these steps, so the panel can have closed by nothing but time.
    world.Step(200);
    CHECK(panel() == 0);
}

} // namespace game
