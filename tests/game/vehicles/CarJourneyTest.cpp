// The car in the rooms of the mine: its checkpoints, its deaths and its saves.

#include <doctest/doctest.h>

#include "engine/physics/RigidBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/puzzles/shelves/KlotskiShelf.h"
#include "game/puzzles/shelves/SelectConsole.h"
#include "game/vehicles/car/CarMoveAbility.h"
#include "game/vehicles/car/UpDownCarInteract.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/Walkthrough.h"

using namespace game;
using namespace journey;

static void ExpectBothAt(Player& player, int checkPoint) {
    const Vector3 place = player.Find(std::to_string(checkPoint)).GetTransform().Position();
    CHECK(player.CheckPoint() == checkPoint);
    CHECK(Distance(player.Place(), Vector2(place)) < 0.1f);
    CHECK(Distance(TheCar().Position(), place + Vector3(0.5f, 2.2f)) < 0.1f);
    CHECK(TheCar().GetTransform().Up().y == doctest::Approx(1));
    CHECK(!TheCar().IsDrive());
}

// Steering is let go first, so that no held key goes on into the new life. The death is announced
// with MayDie before it happens, and AwaitRevival comes last, since callers check places right
// away.
static void DieAndComeBack(Player& player) {
    player.Steer(0);
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.AwaitRevival();
}

// Goes by way of the title: Player is empty once the level has gone, and then the car must be gone
// too. The wait before Space is needed, as the title takes the key only when it can be seen.
static void QuitAndContinue(Player& player) {
    LevelManager& level = LevelManager::Instance();
    player.Steer(0);
    level.QuitLevel(true);
    player.Wait({"the title is shown", [&] { return !level.Player && !Util::GlobalData().ShowingMask; }});
    CHECK(!CarController::isExist());
    player.Wait(0.5f);
    player.Tap(Key::Space);
    player.Wait({"he is back", [&] { return level.Player && !Util::GlobalData().ShowingMask; }});
    player.Wait(0.5f);
}

TEST_CASE("car: a start and a death at each of its checkpoints put car and robot there") {
    for (const auto& [checkPoint, weights] :
         {std::pair{400503, 0}, {400601, 0}, {400602, 2}, {400603, 2}, {400604, 2}}) {
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        ExpectBothAt(player, checkPoint);
        // HangNum has to come back with the checkpoint: 0 at the first two and 2 from 400602 on.
        CHECK(TheCar().HangNum == weights);
        Board(player);
        player.Steer(kRight);
        player.Wait(1); // before the boarding has ended
        DieAndComeBack(player);
        ExpectBothAt(player, checkPoint);
        Board(player);
    }
}

TEST_CASE("car: it falls out of sight with him in a gorge, and is back with him") {
    Player player(400602, 30);
    player.MayDie();
    Board(player);
    player.Wait(1);
    TheCar().GetTransform().SetPosition(player.Find("Gorge").GetTransform().Position() + Vector3::Up * 6);
    player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 4);
    // The height is taken at the moment of death: the car has to fall 4 more within 1.5 s, so it
    // must not stop where he died.
    const float height = TheCar().Position().y;
    player.Wait(1.5f);
    CHECK(TheCar().Position().y < height - 4);
    player.AwaitRevival();
    ExpectBothAt(player, 400602);
    Board(player);
}

// Doctest runs the case once for each SUBCASE, with a new player each time, so the checks at the
// end follow each of the four deaths.
TEST_CASE("car: no death leaves him without a car that he can drive") {
    Player player(400603, 30);
    player.MayDie();
    SUBCASE("wedged on its roof") {
        Board(player);
        player.Wait(0.5f);
        TheCar().GetTransform().SetEulerAngles({0, 0, 180});
        TheCar().m_rigidbody->SetFreeze(BodyFreeze::Rotation);
        player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 8);
        player.AwaitRevival();
    }
    SUBCASE("on the step") {
        player.WalkTo(200.3);
        player.Hold(kUseKey);
        // At a checkpoint he is 2.2 below the car, so less than 1.5 below means, on level ground,
        // that he has been raised by about 0.7.
        player.Wait({"he is being lifted", [&] { return player.Place().y > TheCar().Position().y - 1.5f; }},
                    4);
        player.Release(kUseKey);
        DieAndComeBack(player);
    }
    SUBCASE("before the leap") {
        Board(player);
        Drive(player, kRight, Until(262));
        CHECK(TheCar().m_StateManager->IsIn(StateType::SuspensionFly));
        DieAndComeBack(player);
    }
    SUBCASE("in the gorge") {
        Board(player);
        player.Wait(0.5f);
        TheCar().GetTransform().SetPosition({player.XOf("Gorge"), TheCar().Position().y});
        player.Wait({"he is dead", [&] { return player.Robot().IsDie(); }}, 8);
        player.AwaitRevival();
    }
    ExpectBothAt(player, 400603);
    // A leap that the death cut short must not stay switched on, or the next drive would begin
    // with it.
    CHECK(!TheCar().carMove->isLeapDrive);
    CHECK(TheCar().isCarSteerArea);
    Board(player);
    Drive(player, kRight, Until(210));
}

TEST_CASE("car: it gets down the step before 400503 from a standstill, too") {
    Player player(400502, 30);
    // The car is put at x 131 and he is set below it, so it brings no speed from the road to the
    // step.
    CarController::Ins()->SetInitPos({player.XOf(131), player.Place().y + 1});
    player.Robot().m_Motor2D->Teleport({player.XOf(131), player.Place().y - 1});
    player.Wait(0.5f);
    Board(player);
    player.Reach(400503);
}

TEST_CASE("car: who quits after the temporary 400601 goes on at 400503, with the shelves done") {
    Player player(400502, 30);
    AllWalkthroughs().at(400502)(player);
    AllWalkthroughs().at(400503)(player);
    using Key = Util::SaveMgr::SaveKey;
    // The point saved last is only a temporary one. Quitting leads back to 400503, but the shelves
    // he finished stay finished.
    CHECK(Util::SaveMgr::Instance().GetData(Key::TempSavePoint, 0, Util::DataDefine::SavePath_InGame) ==
          400601);
    QuitAndContinue(player);
    ExpectBothAt(player, 400503);
    CHECK(player.Find("Bridge").IsActive());
    CHECK(!player.Find("Planks").IsActive());
}

TEST_CASE("car: seen from 40060, only the first step of 40050 is restored") {
    Player player(400601, 30);
    CHECK(player.Find("/Mine_3/Shutter/Open").IsActive());
    CHECK(!player.Find("/Mine_3/Shelves/Bridge").IsActive());
}

TEST_CASE("shelves: a death during the ride, or after it, lets him do it again") {
    // 2 s falls into the ride and 7 s after its end; either way the death has to put the shelf
    // back, and no car is active until he has done it again.
    for (const float seconds : {2.0f, 7.0f}) {
        Player player(400502, 30);
        auto& console = player.Find<SelectConsole>("Shelves");
        auto& shelf = player.Find<KlotskiShelf>("CarShelf");
        const Vector3 start = shelf.GetTransform().Position();
        console.Index(1);
        CHECK(console.curShelf->id == 3);
        shelf.PathMove();
        player.Wait(seconds);
        DieAndComeBack(player);
        player.Wait(3);
        CHECK(Distance(shelf.GetTransform().Position(), start) < 0.01f);
        CHECK(player.Find("/Mine_3/Shelves/Bollard/Up").IsActive());
        CHECK(!(CarController::isExist() && TheCar().IsActive()));
        AllWalkthroughs().at(400502)(player);
    }
}

TEST_CASE("shelves: who runs after the car waits before the gap until the bridge is there") {
    Player player(400502, 30);
    player.WalkTo(66);
    player.Find<KlotskiShelf>("CarShelf").PathMove();
    player.Walk(kRight, {"he is across", [&] { return player.Place().x > player.XOf(79); }});
}

TEST_CASE("car: who stops on the run-up still clears the gorge") {
    Player player(400603, 30);
    Board(player);
    // Stopping at 260 takes away the speed of the run-up; isLeapDrive has to be set even so, for
    // the leap to succeed.
    Park(player, 260);
    CHECK(TheCar().carMove->isLeapDrive);
    player.Reach(400604);
}

TEST_CASE("car: the barricade that holds shows that it is cracked, until it breaks") {
    Player player(400602, 30);
    const SceneObject& cracks = player.Find("Cracks");
    Board(player);
    CHECK(!cracks.IsActive());
    Drive(player, kRight, {"he has crashed", [] { return TheCar().carMove->isOverload; }});
    CHECK(cracks.IsActive());
    // The crash only cracks the barricade; driving back to 170 gives room for the second run,
    // which breaks it.
    Drive(player, kLeft, Until(170));
    player.Reach(400603);
    CHECK(!cracks.IsActive());
}

// A start at a checkpoint takes all steps of its room for saved. Here only his drive saves them.
TEST_CASE("car: who quits behind the weighing door or the last barricade finds them as he left them") {
    Player player(400601, 30);
    Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::Step, 40060, 0,
                                       Util::DataDefine::SavePath_MaxProgress);
    for (const int from : {400601, 400602, 400603}) {
        AllWalkthroughs().at(from)(player);
        QuitAndContinue(player);
        ExpectBothAt(player, from + 1);
        CHECK(TheCar().HangNum == 2);
        CHECK(!player.Find("Crystle").IsActive());
        // The planks still stand after the first stretch only; driving the second breaks them, and
        // they have to stay gone after the third.
        CHECK(player.Find("Planks").IsActive() == (from == 400601));
    }
}
