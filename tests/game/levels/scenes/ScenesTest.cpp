/*
 * Tests the parts that staged scenes are made of: script actions, props, slowed time, areas that
 * lead the player, the hook, the mech's arm and vibration. A test triggers one of them by a
 * message, by switching an object on or by walking into it, then waits and looks at the robot, the
 * clock or the scene. Several parts seize things that are shared, such as the robot's locks, his
 * parent or the time scale, so many checks ask whether these were given back.
 */
#include <doctest/doctest.h>

#include "engine/input/Pads.h"
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Clock.h"
#include "engine/script/ScriptMachine.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/IResetable.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/attacks/Captive.h"
#include "game/vehicles/mecha/MechaController.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;
using doctest::Approx;
using Util::GlobalData;

TEST_CASE("scenes: a script's actions reach the player, and wait for time and keys") {
    Player player("levels/props");
    ScriptMachine& script = player.Find<ScriptMachine>("Script");
    script.Send("Steer");
    player.Wait(0.5f);
    CHECK(script.ActiveState() == "Steer");
    // Half a second of waiting has left the script where it was, so it is the key that moves it
    // on.
    player.Tap(Key::A);
    CHECK(script.ActiveState() == "Late");

    script.Send("Lock");
    CHECK(player.Robot().IsLock(Locked::Jump));
    CHECK(player.Robot().IsLock(Locked::Move));
    script.Send("Arms");
    CHECK(player.Robot().IsZephCom(SkillType::Exchange));
    CHECK(script.Get<Ref<SceneObject>>("who") == Ref<SceneObject>(player.Robot().Object()));
    script.Send("Sort");
    CHECK(player.Find<SpriteRenderer>("Script").SortingLayer() == SortingLayers::Number("Walk"));

    script.Send("Rewind");
    player.Wait(1);
    // Halfway at 0.5 after one second. The two seconds that follow are more than it needs, so the
    // exact 0 shows that it stops there and doesn't run below.
    CHECK(*script.Get<float>("time") == Approx(0.5f).epsilon(0.02));
    player.Wait(2);
    CHECK(*script.Get<float>("time") == 0);

    script.Send("Delay");
    // The reset returns the script to its resting state while the delayed event is still on its
    // way. It is not there after 0.9 seconds, but after 1.1.
    player.Find<IResetable>("Script").ResetState();
    player.Wait(0.9f);
    CHECK(script.ActiveState() == "Rest");
    player.Wait(0.2f);
    CHECK(script.ActiveState() == "Late"); // the delay outlasts its state
}

TEST_CASE(
    "scenes: gravity that steps over its target ends there and is saved, and without a duration it stays") {
    Player player("levels/props", 30);
    ScriptMachine& script = player.Find<ScriptMachine>("Script");
    for (const char* change : {"Jolt", "Stay"}) {
        script.Send(change);
        player.Wait(0.2f);
        CHECK(script.ActiveState() == "Rest");
        // Compared exactly, since a last step that overshoots must be cut to the target and not
        // merely come near it.
        CHECK(GlobalData().GravityPercent() == 1);
    }
    CHECK(Util::SaveMgr::Instance().GetData(Util::SaveMgr::SaveKey::GlobalGravityPercent, 0.0f,
                                            Util::DataDefine::SavePath_InGame) == 1);
}

TEST_CASE("scenes: props change places with what they stand for") {
    Player player("levels/props");
    // Showing and hiding come in pairs on the loose arm. What counts is where it ends up, which is
    // checked last.
    CallByName(player.Find("LooseArm"), "Show");
    CallByName(player.Find("LooseArm"), "Hide");
    for (const char* call : {"HideLeftOriginalArm", "ShowMagArm"}) CallByName(player.Find("Props"), call);
    Messages::Send("MSG_BREAK_TRAIN");
    Messages::SendTo(player.Find("Props"), "MSG_ACTIVATE", false);
    CHECK(player.Find("Turning").IsActive());
    player.Wait(0.2f);
    for (const char* shown : {"Front", "Wreck", "Magnet"})
        CHECK(player.Find("Props").GetTransform().FindChild(shown)->Object().IsActive());
    for (const char* hidden : {"Turning", "Train", "Plain"})
        CHECK(!player.Find("Props").GetTransform().FindChild(hidden)->Object().IsActive());
    CHECK(!player.Robot().m_Animators()->Object().IsActive());
    CHECK(player.Find("Props").GetTransform().Position() == player.Robot().Position());
    CHECK(player.Find("LooseArm").GetTransform().Position() == Vector3(6, 5, 0));
}

TEST_CASE("scenes: two slow areas at once end at the normal speed, by their time and with the level") {
    Player player("tryout/scenes");
    // Both areas have fired once the scale is 0.2. Each has then changed the time, and the first
    // to end must not leave the other's value behind.
    player.Walk(kRight, {"both have fired", [] { return Clock::TimeScale() == 0.2f; }});
    // Doctest runs the whole case again for each subcase, so every way of ending starts from a new
    // player. The checks below are shared.
    SUBCASE("their time") { player.Wait(2.1f); }
    SUBCASE("the level") { LevelManager::Instance().QuitLevel(true); }
    CHECK(Clock::TimeScale() == 1);
    // The scale is kept in two places, the clock and the global data, and both have to be back at
    // 1.
    CHECK(GlobalData().TimeScale == 1);
}

TEST_CASE("scenes: a pause while an area has stopped time only holds that up") {
    Player player("levels/props");
    player.Find("Standstill").SetActive(true);
    player.Wait(0.1f);
    // First pausing, then resuming. Time must stand still after both, as the end of the pause may
    // not cancel what the area has stopped.
    for (const bool isPaused : {true, false}) {
        GameSystemManager::Instance().PauseGame(isPaused, true, true);
        player.Wait(0.5f);
        CHECK(Clock::TimeScale() == 0);
    }
    // The area's own time runs on only after the pause, and then it frees both the clock and the
    // robot.
    player.Wait(1);
    CHECK(Clock::TimeScale() == 1);
    CHECK(player.Robot().Locks() == Locked::Null);
}

TEST_CASE("scenes: areas make him play an animation, take him elsewhere and hand him to a tree") {
    Player player("tryout/scenes");
    std::vector<int> reports;
    Messages::Add("MSG_SCENARIO_START", Callback<void(int)>([&](int id) { reports.push_back(id); }));
    // Stops are noted as negative numbers, so one list shows which scenario ran and in which
    // order: 4, -4 means that it started once and then ended.
    Messages::Add("MSG_SCENARIO_STOP", Callback<void(int)>([&](int id) { reports.push_back(-id); }));
    const auto isLed = [&] { return player.Robot().m_Input->IsAI(); };

    player.Walk(kRight, {"he starts", [&] { return player.IsIn(StateType::Scenario); }});
    // Limited to three seconds, so an animation that never gives him back fails here and not
    // somewhere later.
    player.Wait({"he is himself again", [&] { return player.IsIn(StateType::Idle); }}, 3);
    player.Walk(kRight, {"the mask comes", [] { return GlobalData().ShowingMask; }});
    player.Wait({"a tree leads him", isLed}, 2);
    CHECK(player.Place().x == Approx(player.XOf("Beyond")));
    player.Wait(1.5f);
    CHECK(reports == std::vector{4, -4});

    player.Walk(kRight, {"the next one leads him", isLed});
    CHECK(!player.Find("Tumble").IsActive());
    // The area has switched itself off by now. The reset must bring it back, or it could not lead
    // him a second time.
    player.Find<IResetable>("Tumble").ResetState();
    CHECK(player.Find("Tumble").IsActive());
}

TEST_CASE("scenes: a hook carries him until it is opened, he dies or it is switched off") {
    Player player("tryout/scenes");
    const Ref<CharacterController> robot = player.Robot();
    Transform& hook = player.Find("Hook").GetTransform();
    player.Walk(kLeft, {"he hangs", [&] { return robot->IsLock(Locked::Physics); }});
    player.Steer(0);
    // He hangs from the hook, so raising it by 2 must take him from the ground to a height of 2.
    hook.Translate({0, 2, 0});
    player.Wait(0.5f);
    CHECK(player.Place().y == Approx(2).epsilon(0.05));
    SUBCASE("opened") { player.Tap(Key::Space); }
    SUBCASE("off") { hook.Object().SetActive(false); }
    SUBCASE("opened after an enemy has taken him from it") {
        auto& hero = dynamic_cast<ZephrinCharacterController&>(*robot);
        Transform& claw = player.Find("Claw").GetTransform();
        // The claw takes him while the hook still believes that it holds him. The key then must
        // not pull him out of the claw, which is why his parent is checked before he is let go.
        Captive::Seize(hero, claw);
        player.Tap(Key::Space);
        player.Wait(0.5f);
        CHECK(robot->GetTransform().Parent() == claw);
        Captive::LetGo(hero);
    }
    SUBCASE("dead") {
        player.MayDie();
        robot->Die(DieType::Press);
        player.AwaitRevival();
    }
    // Every way of ending meets here. The time is enough to fall from the hook's height, after
    // which no lock and no parent may be left.
    player.Wait(1.5f);
    REQUIRE(robot);
    CHECK(robot->Locks() == Locked::Null);
    CHECK(!robot->GetTransform().Parent());
    CHECK(player.Place().y < 0.1f);
}

TEST_CASE("scenes: the mech hangs in its arm until that sets it down, and then it wakes") {
    Player player("tryout/mech_arm");
    // Held as a Ref because the same mech is looked at before and after the death.
    const Ref<MechaController> mech = MechaController::Ins();
    player.Wait(1);
    CHECK(mech->Position().y == Approx(3.2f).epsilon(0.03));
    player.WalkTo("Sensor");
    player.Wait(3.7f);
    // At 0.6 it is well below the 3.2 where it hung, but above the ground it reaches once awake.
    CHECK(mech->Position().y == Approx(0.6f).epsilon(0.1)); // let go, and not yet falling
    player.Wait({"it is awake", [&] { return mech->IsActivate(); }}, 6);
    CHECK(mech->Position().y < 0.1f);

    mech->SetInitPos({-30, 0}); // he has left it where he can't fetch it
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
    player.Wait(1);
    // He left it at -30, so being near 6 means that the revival has put it back within his reach.
    CHECK(mech->Position().x == Approx(6).epsilon(0.1));
}

TEST_CASE("scenes: a tree's fading vibration goes on after the tree") {
    Player player("levels/props");
    player.Find("Rumble").SetActive(true);
    player.Wait(6);
    // Half the strength remains after 6 seconds and none after 12.1, so the fading goes on evenly
    // to its end although the tree itself is over.
    CHECK(Pads::Vibration(0) == Approx(0.5f).epsilon(0.02));
    player.Wait(6.1f);
    CHECK(Pads::Vibration(0) == 0);
}
