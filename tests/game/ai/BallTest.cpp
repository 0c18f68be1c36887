/*
 * Follows a floating ball that catches the robot, carries him, drops him, shocks him and gazes at
 * things. BallStage puts the two together in a small room, and its callbacks count how often the
 * ball reports an action as done, which is how a test learns when something ended and that it
 * ended once. Most care goes to what cuts an action short, such as a death, a reset or a quit,
 * since the robot must then be free again. A few tests play in the mine itself, with its
 * checkpoints and its patrols.
 */
#include <doctest/doctest.h>

#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lines/LightningLine.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/script/BehaviourTree.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AIScenePoints.h"
#include "game/ai/enemies/BallAIBrain.h"
#include "game/ai/enemies/BallAIController.h"
#include "game/ai/enemies/BallAIModelController.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/levels/flow/LevelManager.h"
#include "game/skills/attacks/Captive.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/PlayerInWalker.h"

using namespace game;
using namespace journey;
using doctest::Approx;

namespace {

// The ball floats 3 above the robot.
struct BallStage : Player {
    BallStage() : Player("ball", 50) {}

    // All callbacks add to the same counter, whichever action they are given to. They hold the
    // stage by its address, so it has to outlive the ball's actions.
    Callback<void()> Report() {
        return [this] { ++reports; };
    }
    bool Shows(const char* part) const {
        return model.GetTransform().FindChild("Rig")->FindChild(part)->Object().IsActive();
    }
    // Resets the point that the ball belongs to, which puts the ball itself back as it was.
    void PutBack() { Find<AIStatePoint>("Home").ResetState(); }

    void CheckHeIsFree() {
        // Gives him time to get up. Being idle is not enough: a lock, or a parent he still hangs
        // on, would show only later, so he also has to walk a step.
        Wait(1.5f);
        CHECK(IsIn(StateType::Idle));
        CHECK(IsOnGround());
        CHECK(Robot().Locks() == Locked::Null);
        CHECK(!Robot().GetTransform().Parent());
        WalkTo(Place().x - 1);
    }

    BallAIController& ball = Find<BallAIController>("Ball");
    BallAIModelController& model = Find<BallAIModelController>("Ball");
    int reports = 0;
};

} // namespace

TEST_CASE("ball: it catches him in 5 seconds, carries him and drops him") {
    BallStage stage;
    stage.ball.CatchPlayer(stage.Report());
    // The report must fall between 4.9 and 5.2 s. By then he has already been lifted off the
    // floor.
    stage.Wait(4.9f);
    CHECK(stage.reports == 0);
    CHECK(stage.Place().y > 0.4f);
    stage.Wait(0.3f);
    CHECK(stage.reports == 1);
    stage.ball.FlyTo({3, 4}, 3, 0, 0.01f, 0, false, true, 0, {});
    stage.Wait(2);
    stage.Picture("carried");
    CHECK(stage.Place().x == Approx(3).epsilon(0.1));
    stage.ball.DropPlayer();
    stage.Wait(2.8f);
    stage.Picture("dropped");
    CHECK(stage.Robot().m_Animators()->CurStateId() == AnimaStateId::BeDropped); // he lies there
    CHECK(stage.Robot().Locks() == Locked::Null);
    stage.CheckHeIsFree();
    // Hanging on the ball and being let go must not leave him stretched or mirrored.
    CHECK(stage.Robot().GetTransform().LocalScale() == Vector3(1, 1, 1));
}

TEST_CASE("ball: it catches him also when its arms are raised meanwhile, and when he has been knocked down") {
    BallStage stage;
    stage.ball.CatchPlayer(stage.Report());
    stage.Wait(0.5f);
    stage.ball.ActiveArm();
    stage.Wait(0.8f);
    stage.Robot().m_StateManager->SwitchState(StateType::FallDown);
    // The waits add up to 5.3 s, so neither the raised arms nor his fall may delay the catch by
    // much.
    stage.Wait(4);
    CHECK(stage.reports == 1);
    CHECK(stage.IsIn(StateType::Catched));
}

TEST_CASE("ball: who takes hold of a machine's handle as it drops him can let go of it") {
    BallStage stage;
    Instantiate(*Resources::Load<Template>("Blueprints/Machines/PushSwitch"), Vector3(3, 0));
    const journey::Until pushes("he pushes", [&] { return stage.IsIn(StateType::PullAndPush); });
    stage.Walk(kRight, pushes);
    // He is caught with the handle just in his reach, and after the drop he walks right back to
    // it.
    stage.Steer(0);
    stage.ball.CatchPlayer({});
    stage.Wait(6);
    stage.ball.DropPlayer();
    stage.Walk(kRight, pushes);
    // The drop comes to its end while he holds the handle. That end must not take his state or his
    // freedom from him, so he has to get away to the left afterwards.
    stage.Wait(4);
    stage.Walk(kLeft, Until(-3));
}

TEST_CASE("ball: whom another enemy seizes as it drops him stays in that grip") {
    BallStage stage;
    stage.ball.CatchPlayer({});
    stage.Wait(6);
    stage.ball.DropPlayer();
    // The claw takes him before the drop has run its course. When the drop ends, it may let go
    // only of a robot that is still its own, or he would fall out of the claw.
    Captive::Seize(dynamic_cast<ZephrinCharacterController&>(stage.Robot()),
                   SceneObject::Create("Claw").GetTransform());
    const Vector2 held = stage.Place();
    stage.Wait(4);
    CHECK(stage.Robot().GetTransform().Parent());
    CHECK(stage.Place() == held);
}

TEST_CASE("ball: whatever ends a catch or a drop, he is his own again and it never reports") {
    const std::pair<const char*, void (*)(BallStage&)> endings[] = {
        {"it is put back", [](BallStage& stage) { stage.PutBack(); }},
        {"it dies", [](BallStage& stage) { stage.ball.Die(); }},
        {"it is destroyed", [](BallStage& stage) { Destroy(stage.ball.Object()); }},
        {"he dies",
         [](BallStage& stage) {
             stage.MayDie();
             stage.Robot().Die(DieType::ElectricShock);
             stage.AwaitRevival();
         }},
    };
    // Each ending meets each moment in a new stage, twelve in all. For 4 s the catch runs 3 s,
    // then he is dropped and lies for 1 s; for the other two he is still being caught.
    for (const auto& [name, end] : endings)
        for (const float after : {1.5f, 3.0f, 4.0f}) { // before and after the claws close, and while he lies
            INFO(std::string(name), " after ", after);
            BallStage stage;
            stage.ball.CatchPlayer(stage.Report());
            stage.Wait(std::min(after, 3.0f));
            if (after > 3) {
                stage.ball.DropPlayer();
                stage.Wait(after - 3);
            }
            end(stage);
            // A catch reports after 5 s. Even from 1.5 s on, the waits here and in CheckHeIsFree
            // bring the total to 6, so a timer that had outlived its catch would have reported by
            // now.
            stage.Wait(3);
            // Looks only at the robot, because the ball may have been destroyed and must not be
            // touched any more.
            stage.CheckHeIsFree();
            CHECK(stage.reports == 0);
        }
}

TEST_CASE("ball: in the mine a pause holds the catch, and a quit leaves nothing of it") {
    Player player(400303, 30);
    player.Walk(kRight, {"he is caught", [&] { return player.IsIn(StateType::Catched); }});
    player.Steer(0);
    player.Wait(0.5f);
    const Transform& hud = UIManager::Instance().GetUI<GameUI>()->GetTransform();
    CHECK_FALSE(hud.FindChild("buttons")->Object().IsActive()); // none of them would work
    player.Tap(Key::Escape);
    player.Wait(0.5f);
    // Without the pause the next checks would mean nothing, so the test stops here if it is
    // missing.
    REQUIRE(Clock::TimeScale() == 0);
    const Vector2 held = player.Place();
    player.Wait(5);
    CHECK(player.Place() == held);
    player.Tap(Key::Escape);
    player.Wait({"he is over the chasm", [&] { return player.Place().x > player.XOf(95); }});

    // Refs show whether their objects still exist. The hook is what he hangs on, so it is asked
    // for while he is being carried, before the level goes.
    const Ref<SceneObject> robot = player.Robot().Object(),
                           hook = player.Robot().GetTransform().Parent()->Object();
    LevelManager::Instance().QuitLevel(true);
    player.World().Step(200);
    CHECK(!robot);
    CHECK(!hook);
}

TEST_CASE("ball: its bolts hold for their time, refuse a second attack, and only red ones kill") {
    BallStage stage;
    const LightningLine& bolt = stage.Find<LightningLine>("Ball");
    const auto attack = [&](bool isRed) {
        stage.ball.ElectricAttack(stage.Robot().Object(), {0, 0.5f}, {0, 0.5f}, 1, true, isRed, isRed,
                                  stage.Report());
    };
    // The second attack is refused, but its callback is called at once, which makes the first
    // report. The first attack's bolt goes out between 2 and 3.3 s, and its own report follows by
    // 3.7, so the count is 2 only then.
    attack(false);
    attack(true);
    CHECK(stage.reports == 1);
    stage.Wait(2);
    CHECK(bolt.IsPlaying());
    // The bolt ends at the given offset, half a unit above the robot's place.
    CHECK(bolt.Nodes()[2]->Position().y == Approx(stage.Place().y + 0.5f));
    stage.Wait(1.3f);
    CHECK(!bolt.IsPlaying());
    CHECK(stage.reports == 1);
    stage.Wait(0.4f);
    CHECK(stage.reports == 2);

    stage.MayDie();
    // The ball dies while this attack is still on. The bolt has to go out at once, and the attack
    // must still report exactly once.
    attack(true);
    stage.Wait(0.3f);
    CHECK(stage.Robot().IsDie());
    stage.ball.Die();
    CHECK(!bolt.IsPlaying());
    stage.Wait(3);
    CHECK(stage.reports == 3);
}

TEST_CASE("ball: its eye turns to a target in the given time, whichever way it faces") {
    BallStage stage;
    // The ball keeps its height, so the direction from its eye to the target stays (6, -3) for
    // both rounds.
    stage.ball.needHover = false;
    for (const float side : {1.0f, -1.0f}) {
        side > 0 ? stage.ball.FaceLeft() : stage.ball.FaceRight();
        const int before = stage.reports;
        stage.ball.GazeAt(true, stage.Find("Rockfall"), 1, stage.Report());
        stage.Wait(0.9f);
        CHECK(stage.reports == before);
        stage.Wait(0.3f);
        CHECK(stage.reports == before + 1);
        const Transform& eye = stage.model.eye->GetTransform();
        // When the ball faces right it is mirrored: the eye's own right side then points away from
        // the target, and the sign makes up for it. ToWorld goes through the mirroring, so the
        // next check needs no sign.
        CHECK(Angle(eye.Right() * side, Vector3(6, -3)) < 1);
        CHECK(Angle(eye.ToWorld({1, 0}) - eye.Position(), Vector3(6, -3)) < 1); // as it is drawn
    }
}

TEST_CASE("ball: after a gaze over its back its eye looks ahead again when it flies") {
    BallStage stage;
    stage.ball.FaceLeft();
    stage.ball.GazeAt(true, stage.Find("Rockfall"), 0, stage.Report()); // which lies on its right
    stage.Wait(0.2f);
    // This ends the gaze but leaves the eye where it points, to the right. The flight to the left
    // has to turn it back: below -0.7 it is within 45 degrees of straight ahead.
    stage.ball.eyeIsGaze = false;
    stage.ball.FlyTo({-9, 3}, 3, 0, 0.01f, 0, false, true, 0, {});
    stage.Wait(1.2f);
    Transform& eye = stage.model.eye->GetTransform();
    CHECK(eye.Right().x < -0.7f);
    stage.Wait({"it is there", [&] { return stage.ball.m_StateManager->IsIn(StateType::Idle); }}, 5);

    eye.SetLocalEulerAngles({0, 0, 180}); // the next flight leaves it as it is
    stage.ball.FlyTo({-3, 3}, 3, 0, 0.01f, 0, false, true, 0, {});
    stage.Wait(1.2f);
    CHECK(eye.LocalEulerAngles().z == Approx(180));
}

TEST_CASE("ball: sent away and told to fly, it is seen again when it is put back at once") {
    BallStage stage;
    stage.ball.GazeAt(true, stage.Find("Rockfall"), 0, stage.Report());
    stage.ball.Disappear(false, {});
    stage.Wait(0.3f);
    stage.ball.FlyTo({-2, 3}, 3, 0, 0.01f, 0, false, true, 0, {});
    stage.Wait(0.3f);
    stage.PutBack();
    // A dissolving body is gone after about 1.5 s. Anything left of that action would have hidden
    // the ball again by now, 2.6 s after it began.
    stage.Wait(2);
    CHECK(stage.Shows("Body"));
}

TEST_CASE("ball: it dissolves and comes back, dies in flight, blows up, and is whole when put back") {
    BallStage stage;
    // From here on one ball goes through all of it, and each part starts from what the one before
    // has left, so their order matters.
    stage.ball.Disappear(false, stage.Report());
    stage.Wait(1.55f);
    stage.Picture("dissolving");
    // The body goes before the action is over: the report comes only with the next wait.
    CHECK((!stage.Shows("Body") && stage.reports == 0));
    stage.Wait(0.6f);
    stage.ball.Appear(false, stage.Report());
    stage.Wait(1.1f);
    CHECK((stage.Shows("Body") && stage.reports == 2 && stage.ball.m_StateManager->IsIn(StateType::Idle)));

    stage.ball.FlyTo({-2, 3}, 3, 0, 0.01f, 0, false, true, 0, {});
    stage.Wait(0.4f);
    stage.ball.Die();
    stage.Wait(2.1f);
    CHECK((stage.ball.m_StateManager->IsIn(StateType::Die) && !stage.ball.needHover));
    CHECK(stage.ball.m_aiComp->ActionStateId == 10);
    CHECK(stage.model.brokenAppearance->Get<SpriteRenderer>()->SortingOrder() == 100);

    stage.ball.SelfDestruct(stage.Report());
    stage.Wait(2.8f);
    // The wreck glows first. The blast, the end of the wreck and the report all come within the
    // 0.4 s that follow.
    CHECK((stage.Shows("Heat") && stage.reports == 2));
    stage.Wait(0.4f);
    CHECK((stage.Shows("Blast") && !stage.Shows("Broken") && stage.reports == 3));

    stage.PutBack();
    stage.Wait(0.2f);
    CHECK((stage.Shows("Body") && stage.Shows("Outer") && !stage.Shows("Blast")));
}

TEST_CASE("ball: the one in the gallery strikes him in the open, and patrols again when he is back") {
    Player player(400302, 30);
    player.WalkToDeath(kRight);
    // He is back at the checkpoint where he began, so he was struck before he reached another.
    CHECK(player.CheckPoint() == 400302);
    const float x = player.XOf("Ball_AI_4032");
    player.Wait(1);
    CHECK(player.XOf("Ball_AI_4032") != x);
}

TEST_CASE("ball: the one in the gallery goes on patrolling when he dies before he has come there") {
    Player player(400301, 30);
    player.Wait(1);
    player.MayDie();
    player.Robot().Die(DieType::ElectricShock);
    player.AwaitRevival();
    const float x = player.XOf("Ball_AI_4032");
    player.Wait(2);
    CHECK(player.XOf("Ball_AI_4032") != x);
}

TEST_CASE("ball: its tasks take their times, and one without a target takes none") {
    BallStage stage;
    // Nobody has the id 99, so the two tasks that name it must pass without taking time. The
    // others need between 2.6 and 2.9 s together. The last one sets the action state to 4, which
    // marks the moment when all are done.
    const auto tree = FromText<TreeAsset>(R"({ "Root": { "type": "Sequence", "Children": [
        { "type": "BallAiEnableScanLightAction", "isEnbale": false },
        { "type": "BallAiGazeAtCharacterAction", "isGaze": true, "targetId": 99 },
        { "type": "ElectricAttackCharacterAct", "targetId": 99 },
        { "type": "BallAiGazeAtCharacterAction", "isGaze": true, "targetId": 1 },
        { "type": "BallAiActiveArmAction" },
        { "type": "BallAiPlayAnimationAction", "stateId": "InactiveArm", "duration": 0.5 },
        { "type": "SetAiSelfActionState", "actionStateId": 4 } ] } })");
    BehaviourTree& runner = stage.Find<BehaviourTree>("Ball");
    runner.SetTree(*tree);
    runner.SetEnabled(true);
    stage.Wait(2.6f);
    CHECK(stage.ball.m_aiComp->ActionStateId == 0);
    stage.Wait(0.3f);
    CHECK(stage.ball.m_aiComp->ActionStateId == 4);
    CHECK(!stage.model.scanLight->IsActive());
}

TEST_CASE("ball: who falls into the chasm after it has blown up is carried over once more") {
    Player player(400303, 30);
    // The second turn is the real test: after his death the rocks must stand again and the ball
    // must catch him and drop him as before.
    for (int turn = 0; turn < 2; ++turn) {
        const SceneObject& rocks = player.Find("LastRockfall");
        REQUIRE(rocks.IsActive());
        player.Walk(kRight, Until(84));
        player.Steer(0);
        player.Wait({"it drops him",
                     [&] { return player.Robot().m_Animators()->CurStateId() == AnimaStateId::BeDropped; }});
        player.Wait(2.8f);
        CHECK(player.IsIn(StateType::Catched)); // he still lies there
        player.Wait({"the rocks are gone", [&] { return !rocks.IsActive(); }});
        player.WalkToDeath(kLeft);
    }
}

TEST_CASE("ball: its trial attack shocks the walker, if there is one") {
    BallStage stage;
    auto& brain = stage.Find<BallAIBrain>("Ball");
    // With no walker there, this must simply do nothing.
    brain.AttackTest();
    DizeVehicleController::SeatHeroAt({-8, 1});
    AwaitWalker(stage);
    brain.AttackTest();
    CHECK(WalkerIsIn(StateType::BeElectrocuted));
}
