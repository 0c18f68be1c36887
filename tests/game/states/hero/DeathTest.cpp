/*
 * Kills the robot in various ways and checks how long he stays dead, what happens in which order,
 * and that he returns whole. Doomed listens to the death message and notes both its times and its
 * place in the story that Witness gathers from the resets as well. The tests then compare times or
 * story and finish with CheckBackAndWell at the checkpoint.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Enum.h"
#include "engine/type/Fields.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/game/levels/Witness.h"
#include "tests/journey/Player.h"

using namespace game;
using journey::Player;

namespace {

struct Doomed : Player {
    Doomed() : Player("levels/death", 50) {
        MayDie();
        // The message comes with true at the death and with false at the revival, so one listener
        // fills both times.
        Messages::Add("MSG_PLAYER_DIE", Callback<void(bool)>([this](bool dies) {
                          Witness::Heard().push_back(dies ? "dies" : "revived");
                          (dies ? died : revived) = Clock::GameTime();
                      }));
    }
    void CheckBackAndWell(float x) {
        CHECK(Place().x == doctest::Approx(x).epsilon(0.01));
        CHECK(IsIn(StateType::Idle));
        CHECK(Robot().Locks() == Locked::Null);
        CHECK(Robot().m_ModelController->model->IsActive());
        // The ragdoll must be gone and the model shown again, or there would be two robots or
        // none.
        CHECK(!SceneObject::FindFirst<Ragdoll>());
        CHECK(GameCameraManager::Instance().curType == Util::GlobalFilter::Warehouse_Init_101);
        WalkTo(x + 1);
    }

    double died = 0, revived = 0;
};

} // namespace

TEST_CASE("each kind of death takes its time and ends with a whole robot at the checkpoint") {
    struct Kind {
        DieType type;
        // The time of the death itself; the mask's quarter second is added to it.
        float seconds;
        bool fallsApart = false;
        const char* effect = nullptr;
    };
    using enum DieType;
    const Kind kinds[] = {{Tumble, 2},
                          {ElectricShock, 2, false, "Electrified"},
                          {Seize, 0},
                          {Press, 0, true},
                          {Drowning, 2},
                          {Punctured, 1, true, "Explosion"},
                          {Burning, 1.5f, false, "Fire"},
                          {Steamed, 0.5f},
                          {Dismember, 0.5f, true},
                          {Ultrasonic, 1, true}};
    constexpr float kMaskTime = 0.25f;
    Doomed player;
    for (const Kind& kind : kinds) {
        CAPTURE(NameOf(kind.type));
        player.Robot().Die(kind.type);
        // Shorter than the mask time, so that even a kind of 0 seconds is still dead when it is
        // looked at.
        player.Wait(0.2f);
        player.Picture(NameOf(kind.type));
        CHECK(bool(SceneObject::FindFirst<Ragdoll>()) == kind.fallsApart);
        if (kind.effect) CHECK(player.Find(kind.effect).IsActive());
        player.AwaitRevival();
        // Punctured, for example, must take 1 + 0.25 = 1.25 s, give or take 0.07.
        CHECK(std::abs(player.revived - player.died - kind.seconds - kMaskTime) < 0.07);
        if (kind.effect) CHECK(!player.Find(kind.effect).IsActive());
        player.CheckBackAndWell(2);
    }
    CHECK(Statistics::StatisticsManager::Instance().GetPlayerDieCount() == int(std::size(kinds)));
}

TEST_CASE("a deadly drop resets some objects before the revival and the others after it") {
    Doomed player;
    Messages::Add("MSG_CHECK_POINT_RESET",
                  Callback<void(int)>([](int id) { Witness::Heard().push_back(std::to_string(id)); }));
    CheckPoint& checkPoint = *LevelManager::Instance().CurrentCheckPoint;
    checkPoint.AddObjectIntoPreManage(player.Find("Early"));
    // Late is entered twice yet must be reset once. Early is taken out again here, so it is reset
    // just before the revival, and Faulty's error must not keep those after it from their reset.
    for (const char* name : {"Faulty", "Late", "Late", "Early"})
        checkPoint.AddObjectIntoManage(player.Find(name));
    checkPoint.RemoveObjectFromManage(player.Find("Early"));
    player.ExpectInLog("Faulty");
    player.WalkToDeath(journey::kRight);
    CHECK(Witness::Story() == "dies, Early reset, revived, Faulty reset, Late reset, Member reset, 100101");
    // He walked right to his death, so the revival has turned him round.
    CHECK(!player.Robot().m_Motor2D->IsFacingRight());
    player.CheckBackAndWell(2);
}

TEST_CASE("nothing but the death's own end raises the robot, also where there is no checkpoint") {
    Doomed player;
    player.Wait(1);
    Destroy(*LevelManager::Instance().CurrentCheckPoint);
    player.WalkTo(4);
    player.Robot().Die(DieType::Press);
    // Neither a switch to Idle nor a second death may end or restart the first, so the story has a
    // single death and revival.
    player.Robot().m_StateManager->SwitchState(StateType::Idle);
    player.Robot().Die(DieType::Tumble);
    CHECK(player.IsIn(StateType::Die));
    player.AwaitRevival();
    CHECK(Witness::Story() == "dies, revived");
    player.CheckBackAndWell(2);
}

TEST_CASE("burning in the air he drops, and comes back without taking the way for a fall") {
    Doomed player;
    player.Robot().m_Motor2D->Teleport({4, 60});
    player.Robot().m_Motor2D->ResetGroundedState();
    player.Wait(0.1f);
    player.Robot().Die(DieType::Burning);
    CHECK(player.Robot().m_Motor2D->Velocity().y == -10);
    player.AwaitRevival();
    // On the ground burning takes 1.5 + 0.25 = 1.75 s; from this height it is a second more.
    CHECK(std::abs(player.revived - player.died - 2.75) < 0.07);
    // From here a death counts as a failure, so being moved down from 60 must not pass for a
    // deadly fall.
    player.MayDie(false);
    player.CheckBackAndWell(2);
}
