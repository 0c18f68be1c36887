/*
 * Checks the HUD as a player meets it: which parts show, which key or word it names, how fingers
 * hold its arrows and buttons, and how it follows the robot's skills. The Hud world starts the
 * game systems, loads GameUI and gives short ways to its parts. The cases feed touches and keys or
 * send the game's messages, step the world, and read activity, alpha, pictures and directions. Two
 * things carry over from one step to the next: whether keys or touch were used last, and the size
 * of the controls, which grow at the first touch.
 */
#include "game/ui/hud/GameUI.h"

#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/interact/InteractiveType.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/skills/SkillManager.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "game/ui/hud/ModuleUI.h"
#include "game/ui/hud/TouchLayout.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

namespace {

struct Hud : TestWorld {
    Hud() {
        // The callback writes to this local, so the constructor may not return before it has run;
        // the wait below sees to that. The HUD is loaded once the systems are up.
        bool isStarted = false;
        GameSystemManager::Instance().Init([&] { isStarted = true; });
        RunUntil([&] { return isStarted; });
        ui = UIManager::Instance().LoadUI<GameUI>();
        Step();
    }
    SceneObject& Part(const char* path) const { return ui->GetTransform().FindChild(path)->Object(); }
    bool Shows(const char* path, const std::string& picture) const {
        return Part(path).Get<UiImage>()->GetSprite() == Resources::Load<Sprite>("Sprites/UI/Hud/" + picture);
    }
    // Gives the first letters of the parts that are active, in a fixed order: "bd" is buttons and
    // arrows, "q" the way out of a puzzle, and an empty text means that all three are hidden.
    std::string Seen() const {
        std::string seen;
        for (const char* name : {"buttons", "dpad", "quit"})
            if (Part(name).IsActive()) seen += name[0];
        return seen;
    }
    void Touch(const char* path) {
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            // The centre is asked for again at each phase, because the first contact can make the
            // controls larger and so move it.
            input::Feed(FingerInput{1, phase, Part(path).Get<UiRect>()->WorldArea().Centre()});
            Step(2);
        }
    }

    Ref<GameUI> ui;
};

} // namespace

TEST_CASE("the HUD makes way for puzzles and scripted scenes, and comes back as the settings have it") {
    Hud hud;
    int quits = 0;
    Messages::Add("MSG_QUIT_PUZZLE", Callback<void()>([&] { ++quits; }));
    CHECK(hud.Seen() == "bd");
    hud.ui->ShowPuzzleUI(true);
    hud.ui->Show(false); // a pause
    // Coming back from the pause has to restore the puzzle's look and not the one for walking.
    hud.ui->Show(true);
    CHECK(hud.Seen() == "q");
    hud.Touch("quit");
    CHECK(quits == 1);
    hud.ui->ShowPuzzleUIAlone(false);
    // Set before the buttons return, so the arrows must come back in the new size.
    TouchLayout::SetScale(Util::DpadScale::Three);
    hud.ui->ShowButtonsAlone(true);
    hud.Step(2);
    CHECK(hud.Seen() == "bd");
    CHECK(hud.Part("dpad").GetTransform().LocalScale().x == TouchLayout::Factor(Util::DpadScale::Three));

    Messages::Send("MSG_SCENARIO_START");
    CHECK(hud.Seen() == "");
    // The setting changes while all is hidden. The HUD must read it when the scene stops instead
    // of bringing back what it showed before, so the arrows stay away.
    Util::GlobalData().IsDpadOn = false;
    Messages::Send("MSG_SCENARIO_STOP");
    CHECK(hud.Seen() == "b");

    hud.ui->Show(false);
    // Locked while hidden: the Show(true) that follows has no effect.
    hud.ui->LockShow(true);
    hud.ui->Show(true);
    CHECK(hud.Seen() == "");
}

TEST_CASE("the HUD shows the keys that work now, and makes way while keys are in use") {
    Hud hud;
    const auto key = [&] { return hud.Part("buttons/all/interact/Key").Get<TextMesh>()->Text(); };
    // The first letters of the arrows that are lit around the hand, so "ud" stands for up and
    // down.
    const auto ways = [&] {
        std::string seen;
        for (const char* way : {"up", "down", "left", "right"})
            if (hud.Part("buttons/all/interact/Ways").GetTransform().FindChild(way)->Object().IsActive())
                seen += way[0];
        return seen;
    };
    const auto alpha = [&](const char* part) { return hud.Part(part).Get<UiGroup>()->Alpha(); };
    hud.ui->ShowInteractBtn(true, InteractiveType::Rests);
    hud.ui->ShowWays(Ways::UpDown);
    hud.Step(2);
    CHECK((key() == "[ E — ]" && ways() == "ud"));
    // Putting down replaces the earlier offer completely: another key, and no directions left over
    // from it.
    hud.ui->ShowPutDownBtn();
    hud.Step(2);
    CHECK((key() == "[ F ]" && ways() == ""));
    // No key has been pressed yet, so keys count as in use from the start. The buttons stay partly
    // visible, while the arrows fade to almost nothing.
    CHECK((alpha("buttons/all") < 1 && alpha("dpad") < 0.01f));

    hud.Touch("buttons/all/jump");
    CHECK(key() == "");
    CHECK((alpha("buttons/all") == 1 && alpha("dpad") == 1));
    hud.ui->ShowInteractBtn(true, InteractiveType::Rests);
    hud.ui->ShowWays(Ways::UpDown);
    hud.Step(2);
    // The same offer as at the beginning, but after a touch it names what the finger does and not
    // a key.
    CHECK(key() == "Hold");
    input::Feed(KeyInput{Key::D, true});
    hud.Step(2);
    CHECK((alpha("buttons/all") < 1 && alpha("dpad") < 0.01f));
}

TEST_CASE("a thumb on the arrows makes the buttons large, and walks on after a scripted scene") {
    Hud hud;
    const auto feed = [&](Touch::Phase phase) {
        input::Feed(FingerInput{1, phase, hud.Part("dpad/right").Get<UiRect>()->WorldArea().Centre()});
        hud.Step(2);
    };
    const auto walks = [&] { return hud.Part("dpad").Get<InputModule::DpadController>()->GetDirection().x; };
    // Read before the first touch, since that touch is what enlarges the buttons.
    const float small = hud.Part("buttons/all").GetTransform().LocalScale().x;
    feed(Touch::Phase::Began);
    CHECK(hud.Part("buttons/all").GetTransform().LocalScale().x > 1.3f * small);
    enum { Stays, Leaves, Comes };
    // The rounds build on each other: the thumb is down when the first and second begin, is lifted
    // during the second scene, and goes down again during the third.
    for (const int thumb : {Stays, Leaves, Comes}) {
        Messages::Send("MSG_SCENARIO_START");
        hud.Step(2);
        // A scene stops the robot even while the thumb is still on the arrow.
        CHECK(walks() == 0);
        if (thumb != Stays) feed(thumb == Comes ? Touch::Phase::Began : Touch::Phase::Ended);
        Messages::Send("MSG_SCENARIO_STOP");
        hud.Step(3);
        // What counts is where the thumb is when the scene ends: on the arrow he walks on without
        // a new touch, otherwise he stands. The look of the arrow has to agree with that.
        CHECK(walks() == (thumb == Leaves ? 0 : 1));
        CHECK((hud.Part("dpad/right").Get<Button>()->GetLook() == Control::Look::Pressed) == (walks() == 1));
    }
    feed(Touch::Phase::Ended);
    CHECK(walks() == 0);

    UIManager::Instance().ShowMask(true); // as after a death
    hud.Step(100);
    // The thumb goes down while the mask is up and has no effect yet; it is remembered and steers
    // once the mask has gone.
    feed(Touch::Phase::Began);
    CHECK(walks() == 0);
    UIManager::Instance().ShowMask(false);
    hud.Step(15);
    CHECK(walks() == 1);
}

TEST_CASE("a thumb in the middle of the arrows waits for where it slides, and the last one holds an arrow") {
    Hud hud;
    hud.Touch("buttons/all/jump"); // the arrows are large from now on
    // Measured after the touch above, as the places below are parts of the enlarged size.
    const Rect pad = hud.Part("dpad").Get<UiRect>()->WorldArea();
    // The way is given in parts of the pad's size from its centre, so 0.5 is the edge and {0, 0.3}
    // lies well up on the upper arrow. Returns the direction after the touch has been taken in.
    const auto feed = [&](int thumb, Touch::Phase phase, Vector2 way) {
        input::Feed(FingerInput{thumb, phase, pad.Centre() + pad.size * way});
        hud.Step(2);
        return hud.Part("dpad").Get<InputModule::DpadController>()->GetDirection();
    };
    using enum Touch::Phase;
    CHECK(feed(1, Began, {-0.02f, -0.02f}) == Vector2(0, 0));
    // A tenth of the height is still the middle and chooses nothing; three tenths choose "up".
    CHECK(feed(1, Moved, {0, 0.1f}) == Vector2(0, 0));
    CHECK(feed(1, Moved, {0, 0.3f}) == Vector2(0, 1));
    // 0.3 to the side against 0.24 upwards: the larger part wins, so this is "right".
    CHECK(feed(1, Moved, {0.3f, 0.24f}) == Vector2(1, 0));
    CHECK(feed(1, Moved, {0, 0.3f}) == Vector2(0, 1));
    // Once an arrow is held, sliding back to the middle does not let go of it; lifting the thumb
    // does.
    CHECK(feed(1, Moved, {0, 0}) == Vector2(0, 1));
    CHECK(feed(1, Ended, {0, 0}) == Vector2(0, 0));

    feed(1, Began, {-0.3f, -0.13f}); // "down" on the way across would let go of a rope
    // About thirty small slides from left to right below the centre; not one of them may give a
    // vertical direction.
    for (float x = -0.3f; x < 0.3f; x += 0.02f) CHECK(feed(1, Moved, {x, -0.13f}).y == 0);
    CHECK(feed(1, Ended, {0.3f, -0.13f}) == Vector2(0, 0));

    feed(1, Began, {0.3f, 0.24f});
    feed(2, Began, {0.3f, 0.24f});
    // Both thumbs are on the same arrow, so the first to leave must not release it for the second.
    CHECK(feed(1, Ended, {0.3f, 0.24f}) == Vector2(1, 0));
    CHECK(feed(2, Ended, {0.3f, 0.24f}) == Vector2(0, 0));
}

TEST_CASE("a thumb that stays where the hand goes and comes back holds it, without a new press") {
    Hud hud;
    const InputModule::PressButton& hand = *hud.Part("buttons/all/interact").Get<InputModule::PressButton>();
    const auto feed = [&](Touch::Phase phase) {
        // One step here, because the new press that is checked next lasts a single frame.
        input::Feed(FingerInput{1, phase, hand.Get<UiRect>()->WorldArea().Centre()});
        hud.Step();
    };
    hud.ui->ShowInteractBtn(true, InteractiveType::Rests);
    hud.Touch("dpad/right"); // the buttons are large from now on
    feed(Touch::Phase::Began);
    CHECK(hand.InButtonDown());
    // Hides the hand and shows it again with the thumb still in place. The hold goes and comes
    // back with it, but in none of the three frames may it count as a new press, which would act a
    // second time.
    for (const bool isShown : {false, true}) {
        hud.ui->ShowInteractBtn(isShown, InteractiveType::Rests);
        for (int frame = 0; frame < 3; ++frame) {
            hud.Step();
            CHECK(!hand.InButtonDown());
        }
        CHECK(hand.IsButtonPressed() == isShown);
    }
    feed(Touch::Phase::Ended);
    hud.Step();
    CHECK(!hand.IsButtonPressed());
}

TEST_CASE("a button is held by who presses it or just beside it, not by a finger that slides over it") {
    Hud hud;
    hud.Touch("dpad/right"); // the buttons are large from now on
    const InputModule::PressButton& jump = *hud.ui->jumpBtn;
    const Rect picture = jump.Get<UiRect>()->WorldArea();
    // Subtracting a negative height goes up: this point is a fifth of the screen to the left and
    // half a screen above the button.
    const Vector2 free = picture.Centre() - Vector2(0.2f * Screen::Size().x, -0.5f * Screen::Size().y);
    // The picture ends at 0.5 of its width from the centre, so 0.6 is a tenth of a width outside
    // it.
    const Vector2 beside = picture.Centre() + Vector2(0.6f * picture.size.x, 0);
    const auto holds = [&](Touch::Phase phase, Vector2 place) {
        input::Feed(FingerInput{1, phase, place});
        hud.Step(2);
        return jump.IsButtonPressed();
    };
    using enum Touch::Phase;
    CHECK(!holds(Began, free));
    // Where a finger goes down decides whose it is: this one began on free ground, so the button
    // ignores it even at its centre.
    CHECK(!holds(Moved, picture.Centre()));
    CHECK(!holds(Ended, picture.Centre()));
    CHECK(holds(Began, beside));
    // This finger belongs to the button. Sliding away lets go, but the button keeps the finger, so
    // coming back holds it again.
    CHECK(!holds(Moved, free));
    CHECK(holds(Moved, picture.Centre())); // back again
    CHECK(!holds(Ended, picture.Centre()));
}

TEST_CASE("walking and jumping press nothing of the HUD") {
    Hud hud;
    UIManager::Instance().LoadUI<TouchUI>()->Show(true);
    const Ref<SceneObject> parked = Focus::Selected();
    // Without something in focus the comparisons below would prove nothing.
    REQUIRE(parked);
    for (const Key key : {Key::UpArrow, Key::RightArrow, Key::DownArrow, Key::LeftArrow})
        for (const bool isDown : {true, false}) {
            input::Feed(KeyInput{key, isDown});
            hud.Step(2);
            CHECK(Focus::Selected() == parked);
        }
    hud.Touch("buttons/all/jump");
    // A touch, unlike the arrow keys, takes the focus away altogether.
    CHECK(!Focus::Selected());
}

TEST_CASE("the HUD shows what he can use, how long he may hang, and when an arm is ready again") {
    Hud hud;
    SceneObject& object = SceneObject::Create("Robot");
    object.SetActive(false); // the test moves his skills
    ZephrinCharacterController& robot = object.Add<ZephrinCharacterController>();
    MagneticSkill& magnet = object.Add<MagneticSkill>();
    magnet.tc = Timer::AddClocks(1, 0);
    ExchangeSkill& exchange = object.Add<ExchangeSkill>();
    robot.m_skill = object.Add<SkillManager>();
    robot.m_skill->m_Slots = {magnet, exchange};
    // The robot has to be registered with his skills in place before the message, at which the HUD
    // takes up its player.
    CharacterMgr::Instance().Add(Util::DataDefine::Player, robot);
    Messages::Send("MSG_PLAYER_INIT");
    hud.ui->ShowInteractBtn(true, InteractiveType::Rests);
    CHECK(hud.Shows("buttons/all/interact/Icon", "Rest"));

    robot.SetZephCom(SkillType::Magnetic, true);
    hud.Step(25);
    CHECK(hud.ui->IsSelect1Enable());
    // Both skills are in the slots, but the HUD shows just the one he has been given.
    CHECK(!hud.Part("buttons/all/exchange").IsActive());
    // 25 steps use up 0.5 of a clock. With a clock of 1 half is left; with the clock of 2 further
    // down it is 1.5 of 2, or 0.75.
    CHECK(hud.Part("buttons/all/magnet/CoolDown").Get<UiImage>()->Fill() ==
          doctest::Approx(0.5f).epsilon(0.03));

    magnet.state = MagneticState::HangIn;
    // The steps add up, so the digits are read after 1, 131 and 331 steps of hanging.
    for (const auto& [steps, digit] : {std::pair{1, "10"}, {130, "5"}, {200, "1"}}) {
        hud.Step(steps);
        CHECK(hud.Shows("buttons/all/magnet/CountDown", std::string("Digits#") + digit));
    }
    const UiGroup& icon = *hud.Part("buttons/all/magnet/Icon").Get<UiGroup>();
    CHECK(icon.Alpha() < 0.5f); // it has no second lamp
    hud.ui->SwitchToDropIcon(); // he has taken a chain
    magnet.state = MagneticState::Null;
    // The end of hanging makes the icon bright again, while the jump button keeps the picture for
    // letting go.
    hud.Step();
    CHECK(hud.Shows("buttons/all/jump/Icon", "Drop"));
    CHECK(icon.Alpha() == 1);

    robot.SetZephCom(SkillType::Exchange, true);
    exchange.state = ExchangeState::ExchangeStr;
    hud.Step();
    const UiImage& coolDown = *hud.Part("buttons/all/exchange/CoolDown").Get<UiImage>();
    // During the exchange the cover is full, whatever the clock says; it starts to shrink when the
    // state is back to Null.
    CHECK(coolDown.Fill() == 1);
    exchange.Tc = Timer::AddClocks(2, 0);
    exchange.state = ExchangeState::Null;
    hud.Step(25);
    CHECK(coolDown.Fill() == doctest::Approx(0.75f).epsilon(0.03));

    // Hides the skill although he still has it.
    hud.ui->ShowSkillButton(false);
    hud.Step();
    CHECK(!hud.Part("buttons/all/magnet").IsActive());
}

TEST_CASE("the window about a new arm holds the game until it is closed") {
    Hud hud;
    Util::GlobalData().HasInGame = true;
    hud.ui->LockShow(true); // as the device does
    // Three windows share the checks below; each subcase opens its own and runs them in a new
    // world.
    SUBCASE("either") {
        UIManager::Instance().LoadUI<ModuleUI>()->DoInit(false, false);
        hud.Step(20);
        CHECK(hud.Find("Exchange").IsActive());
        CHECK(!hud.Find("Magnet").IsActive());
    }
    SUBCASE("the magnet") { UIManager::Instance().LoadUI<MagUI>()->DoInit(false); }
    SUBCASE("the exchange") { UIManager::Instance().LoadUI<SwapUI>()->DoInit(false); }
    // Lets the window open before the key comes.
    hud.Step(20);
    CHECK(GameSystemManager::Instance().IsPause);

    for (const bool isDown : {true, false}) {
        input::Feed(KeyInput{Key::E, isDown});
        hud.Step(2);
    }
    CHECK(!GameSystemManager::Instance().IsPause);
    // The lock was set while the HUD was visible, so it is still there when the window has closed.
    CHECK(hud.Seen() == "bd");
}

} // namespace game
