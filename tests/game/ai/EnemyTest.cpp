/*
 * Moves a plain enemy about a yard by tree tasks and by direct calls, and compares the result, its
 * place and what it told others. In the tables, PutAt sets the enemy up anew for a row and Run
 * returns the result of its tree; direct calls are judged by the callback that reports their end.
 * Yard first adds two small states, through which the enemy's jumps and landings get back to its
 * brain. AIBlackBoard is static and outlives a yard, so the cases that set its hiding by hand
 * clear it at their end.
 */
#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/BehaviourTree.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AIScenePoints.h"
#include "game/ai/AISupport.h"
#include "game/ai/AiMgr.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/navigation/AirNavActions.h"
#include "game/ai/navigation/GroundNavActions.h"
#include "game/ai/navigation/JumpCurve.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "tests/game/ai/TaskStage.h"

using namespace game;
using namespace journey;

namespace {

// The least of what the states of a real enemy do for its brain.
class PlainLanding final : public State {
    COMPONENT(PlainLanding, State)
    void StartState() override { GetAbove<ZephAIBrain>()->LandFinish(); }
    // The brain has been told of the landing in StartState, before the first Reason leaves for
    // Idle.
    void Reason(float) override { SwitchState(StateType::Idle); }
};
COMPONENT_FIELDS(PlainLanding) {}

// Lasts as long as the brain moves the enemy and physics stays locked, and then waits for the
// ground. The brain's move must be under way when the state begins, or the first Reason already
// ends it.
class PlainJump final : public State {
    COMPONENT(PlainJump, State)
    void StartState() override { Lock(Locked::Physics), Motor().ResetGroundedState(); }
    void Reason(float) override {
        if (!GetAbove<ZephAIBrain>()->IsNav() || !IsLock(Locked::Physics))
            SwitchState(StateType::WaitGrounding);
    }
};
COMPONENT_FIELDS(PlainJump) {}

// The robot stands at 0, and the enemy at 10. Its points are 14 and -8 on the floor, and 16 on a shelf.
struct Yard : TaskStage {
    Yard() : TaskStage("enemy_yard") {
        // Both are added before the first task, so that a jump or a landing finds a state to
        // switch to.
        enemy.m_StateManager->FinOrAddState<PlainLanding>(StateType::Grounding);
        enemy.m_StateManager->FinOrAddState<PlainJump>(StateType::DizeJump);
    }
};

} // namespace

TEST_CASE_FIXTURE(Yard, "enemy: each task of movement ends where and how it should") {
    // The robot is at 0 and each row starts at 10. A move with willAbort fails where he is
    // noticed, so the walk to -8 ends near 2. Tracking for 0.5 s covers about 3.5 units, and the
    // walk from the shelf stops at its edge near 14.4, while the path search finds a way down.
    const struct {
        const char* tasks;
        Result result;
        Vector2 end;
        float slack = 0.5f;
    } cases[] = {
        {R"({ "type": "MoveToPointAction", "target": [12, 0], "distSqr": 0.05 })", kSucceeds, {12, 0}},
        {R"({ "type": "OneDirMoveToAction", "aiPointIndex": 1, "speed": 4, "distSqr": 0.05 })",
         kSucceeds,
         {14, 0}},
        {R"({ "type": "MoveToByCustomSpeedAction", "targetPointId": 702 })", kSucceeds, {-8, 0}, 0.8f},
        {R"({ "type": "MoveToPointByIdAction", "aiPointIndex": 2, "distSqr": 0.1, "willAbort": true })",
         kFails,
         {2, 0}},
        {R"({ "type": "MoveToPlayerAction" })", kSucceeds, {0.8f, 0}},
        {R"({ "type": "MoveToPlayerAction", "willAbort": true })", kFails, {10, 0}},
        {R"({ "type": "MoveToPlayerEnenmyAct", "targetId": 1, "trackingTime": 0.5 })", kFails, {6.5f, 0}, 1},
        {R"({ "type": "MoveToPlayerEnenmyAct", "targetId": 99 })", kFails, {10, 0}},
        {R"({ "type": "MoveToCloseRangeAction" })", kSucceeds, {1.7f, 0}},
        {R"({ "type": "TeleportToAction", "aiPointIndex": 3 }, { "type": "MoveToPlayerAction" })",
         kFails,
         {14.4f, 3}},
        {R"({ "type": "FlyToPointAction", "targetPoint": [7, 5], "speed": 40 })", kSucceeds, {7, 5}, 0.001f},
        {R"({ "type": "FlyAction", "duration": 1, "curvePoints": [[10, 0], [10, 4], [8, 4], [6, 4]] },
            { "type": "LandAction" })",
         kSucceeds,
         {6, 0}},
        {R"({ "type": "FlyToPointByIdAction", "aiPointIndex": 3, "speed": 9, "autoRotate": false, "distSqr": 9 },
            { "type": "LandOnTargetAction", "pointId": 701, "landAdjustSpeed": 8 })",
         kSucceeds,
         {14, 0},
         0.7f},
        {R"({ "type": "JumpToPointAction", "aiPointIndex": 3, "duration": 0.6 })", kSucceeds, {16, 3}},
        {R"({ "type": "TeleportToAction", "aiPointIndex": 3 },
            { "type": "NavToPlayerByAStarAction", "speed": 6, "dist": 1 })",
         kSucceeds,
         {0, 0.3f},
         1.1f},
    };
    for (const auto& [tasks, result, end, slack] : cases) {
        INFO(std::string(tasks));
        // Makes the rows independent: none starts from where the one before has ended.
        PutAt({10, 0});
        CHECK(Run(tasks) == result);
        INFO(enemy.Position().x, ", ", enemy.Position().y);
        CHECK(DistanceTo(end) <= slack);
        // A task that fails must also leave no move running.
        CHECK(!brain.IsNav());
    }
}

TEST_CASE_FIXTURE(Yard, "enemy: conditions judge range, side and hiding by what it thinks") {
    using enum AIState;
    // Each text starts with the type's name and goes on with its fields, as it is put straight
    // behind "type" below.
    const char *kNear = R"("PlayerInRangeXy", "xRangeSqr": 16, "yRangeSqr": 1)",
               *kAhead = R"("IsPlayeInFront", "xRangeSqr": 99, "yRangeSqr": 1)",
               *kBehind = R"("IsPlayeBehind", "xRangeSqr": 99, "yRangeSqr": 1)";
    // The robot is at 0, so x is also the distance. With xRangeSqr 16 the range is 4: 4 is within
    // it, 4.1 is not. As the enemy faces right, he is ahead of it at -4 and behind it at 4. Hiding
    // counts until it has spotted him; merely alerted, it still finds him ahead but not near.
    const struct {
        const char* condition;
        float x; // it faces right
        AIState state;
        bool isHidden;
        Result result;
    } cases[] = {
        {kNear, 4, Idle, false, kSucceeds},
        {kNear, 4.1f, Idle, false, kFails},
        {kNear, 4, Alerted, true, kFails},
        {kNear, 4, Spotted, true, kSucceeds},
        {kAhead, -4, Alerted, true, kSucceeds},
        {kAhead, -4, Idle, true, kFails},
        {kAhead, 4, Idle, false, kFails},
        {kBehind, 4, Idle, false, kSucceeds},
        {R"("PlayerInCloseRangeXy")", 3, Idle, false, kFails},
        {R"("PlayerInCloseRangeX", "yRangeSqr": 1)", 1.5f, Idle, false, kSucceeds},
        {R"("PlayerInShootRangeXy")", 6, Idle, false, kFails},
        {R"("PlayerInScanRangeXy")", 6, Idle, false, kSucceeds},
        {R"("CloseCheckPlayerInXyAction")", 1.5f, Idle, false, kRuns},
        {R"("CheckPlayerInXyAction", "xRangeSqr": 9, "yRangeSqr": 1, "checkTime": 0.1)", 2, Idle, false,
         kSucceeds},
        {R"("IsAiAlerted")", 9, Spotted, false, kFails},
        {R"("IsPlayerSpotted")", 9, Spotted, false, kSucceeds},
        {R"("CompareAIStateCond", "aiState": "LostTarget")", 9, LostTarget, false, kSucceeds},
        {R"("IsPlayerHiddenCond")", 9, Idle, true, kSucceeds},
        {R"("PlayerInScanZone")", 1, Idle, false, kFails}, // it has no such skill
        {R"("CanLaunchHookCond")", 9, Idle, false, kFails},
        {R"("BoolAnyCompare", "boolens": [{ "Variable": "yes" }, { "Variable": "no" }])", 9, Idle, false,
         kSucceeds},
        {R"("BoolAnyCompare", "boolens": [{ "Variable": "yes" }])", 9, Idle, false, kFails},
    };
    for (const auto& [condition, x, state, isHidden, result] : cases) {
        INFO(std::string(condition), " at ", x);
        PutAt({x, 0});
        // Set again in each row, so that neither the state nor the hiding of the last row decides
        // this one.
        enemy.SetAIState(state);
        AIBlackBoard::IsPlayerHidden = isHidden;
        // A condition without an answer after 0.2 s counts as running. The check with a checkTime
        // of 0.1 answers before that; the close check does not.
        CHECK(Run(fmt::format(R"({{ "type": {} }})", condition), 0.2f) == result);
    }
    // The board is static, so hiding left on it would reach the cases that follow.
    AIBlackBoard::Clear();
}

TEST_CASE_FIXTURE(Yard, "enemy: a tree tells itself, the robot and the level, and at last destroys it") {
    // The activating task needs a state of this type to switch to; a plain idle one will do.
    enemy.m_StateManager->FinOrAddState<IdleState>(StateType::Activated);
    int alarms = 0, calls = 0;
    Messages::Add("MSG_AI_BECOME_ALERT", Callback<void()>(enemy, [&] { ++alarms; }));
    Messages::Add("MSG_CALL", Callback<void()>(enemy, [&] { ++calls; }));
    // The tasks form one sequence, so a single failure would stop the rest. The one for character
    // 99 has to fail and therefore stands inside an Invert. The conditions in between check the
    // tasks before them: spotted at first, and alerted once the spotting is taken back.
    CHECK(
        Run(R"({ "type": "SetAiAlertState", "AiId": 7, "Alerted": true }, { "type": "SetAIStateAction", "aiState": "Alerted" },
        { "type": "SetPlayerSpottedStateAction" }, { "type": "IsPlayerSpotted" },
        { "type": "SetPlayerSpottedStateAction", "Self": false, "AiId": 7, "Spotted": false }, { "type": "IsAiAlerted" },
        { "type": "SetPlayerAlertStateAction", "alertState": "Alert" }, { "type": "SetPlayerShockStateAct", "isShock": true },
        { "type": "Invert", "Children": [{ "type": "SetCharacterAlertStateAction", "characterId": 99 }] },
        { "type": "SetFearStateAction", "isFear": true }, { "type": "SendGlobalBusEventAction", "eventName": "MSG_CALL" },
        { "type": "AIScenarioAction", "animationTime": 0.2, "toIdleOnEnd": true, "soundEvent": "Play_event_dizeFly", "stopSoundAfterTime": true },
        { "type": "SetSortingLayerAction", "layerName": " Close " }, { "type": "SetModelVisibleAction" },
        { "type": "SetPolitExpression" }, { "type": "ShakeCameraAction" }, { "type": "AudioToolAction" },
        { "type": "SetDefaultListenerAction", "SetAsDefaultListener": true }, { "type": "SetDefaultListenerAction" },
        { "type": "ShowUIButtonAction" }, { "type": "UiCommonAct", "HideGameUI": true },
        { "type": "SetCheckColorAction", "lightColor": "Alerted" }, { "type": "ActivateAction", "duration": 0.1 },
        { "type": "StopMoveAction" }, { "type": "StopPatrolAction" }, { "type": "ActivatePlayerAIAction" })") ==
        kSucceeds);
    CHECK(alarms == 3);
    CHECK(calls == 1);
    CHECK(enemy.GetMoveSpeed() == 6);
    CHECK(brain.isFear);
    CHECK(enemy.m_StateManager->IsIn(StateType::Activated));
    CHECK(enemy.GetBelow<LightBeam>()->GetColour() == Colour{1, 0.52f, 0, 1});
    // The tree's text has spaces around the name, so this holds only if the task trims them.
    CHECK(enemy.sortingGroup->SortingLayer() == SortingLayers::Number("Close"));
    CHECK(!enemy.m_ModelController->model->IsActive());
    CHECK(Robot().isShock);
    CHECK(Robot().m_Input->IsAI());
    CHECK(Robot().m_Input.As<CharacterPlayerBrain>()->AlertState == PlayerAlertState::Alert);

    // A Ref turns empty when its component is destroyed, so it can still be asked once the enemy
    // is gone. Start is used because Run would go on reading the destroyed AI.
    const Ref<AIComponent> alive = ai;
    Start(R"({ "type": "StopAiAction" })");
    Wait(0.1f);
    CHECK(!alive);
}

// Each subcase breaks off something different, and the checks at the end are the same for all.
TEST_CASE_FIXTURE(Yard, "enemy: put back in the middle of anything, it stands at its place and stays") {
    SUBCASE("a flight that outlasts its task") {
        Start(R"({ "type": "FlyAction", "duration": 2, "curvePoints": [[10, 0], [10, 4], [8, 4], [6, 4]] })");
    }
    SUBCASE("a patrol's wait") { enemy.Patrol({{5, 0}, {10.5f, 0}}, {0, 0.8f}, 3, 0.05f, true); }
    SUBCASE("a landing's attack") {
        PutAt({2, 0});
        brain.LandFinish2();
    }
    Wait(0.5f);
    // Spotting and lock are set directly before the reset, which has to undo both.
    enemy.SetAIState(AIState::Spotted);
    enemy.Lock(Locked::State, true); // as an attack does
    Find<AIStatePoint>("Home").ResetState();
    // Longer than the 1.5 s that the broken-off flight had left, so a move that outlived the reset
    // would show in its place.
    Wait(2);
    // Exactly 0: the reset sets the place itself, and no later step may shift it.
    CHECK(DistanceTo({10, 0}) == 0);
    CHECK(enemy.m_StateManager->IsIn(StateType::Idle));
    CHECK(enemy.GetAIState() == AIState::Idle);
    // The physics lock belongs to standing still here; the state lock set above must be gone.
    CHECK(enemy.Locks() == (Locked::Null | Locked::Physics));
    CHECK(!brain.IsNav());
    CHECK(IsIn(StateType::Idle));
}

TEST_CASE_FIXTURE(Yard,
                  "enemy: a patrol visits its points and ends at the first, and a replaced move is silent") {
    bool hasReported = false;
    // Replaced by the patrol before it can arrive, so its callback must never be called.
    enemy.MoveTo({11, 0}, 3, 0.05f, [&](bool) { hasReported = true; });
    enemy.Patrol({{10, 0}, {12, 0}, {8, 0}}, {0, 0.5f}, 4, 0.05f, false);
    // Waited for in this order, as the first point is where it already stands: out to 12, across
    // to 8 and back to 10.
    for (const float x : {12.0f, 8.0f, 10.0f})
        Wait({"it is there", [&] { return DistanceTo({x, 0}) < 0.25f; }}, 3);
    // A further second shows that it stays at the first point and does not begin another round.
    Wait(1);
    CHECK(DistanceTo({10, 0}) < 0.5f);
    CHECK(!brain.IsNav());
    CHECK(!hasReported);
}

TEST_CASE_FIXTURE(Yard, "enemy: a chase flies and jumps where it is told to, and ends with its target") {
    // High up at 3, out of reach for an enemy that walks on the floor. The chase gets there only
    // by the command that a subcase gives it on the way.
    SceneObject& quarry = SceneObject::Create("Quarry");
    quarry.GetTransform().SetPosition({17.5f, 3});
    // A list, so that a second report would be noticed as well as a wrong one.
    std::vector<bool> reports;
    const auto note = [&](bool arrived) { reports.push_back(arrived); };
    // What the report has to say; the subcases in which the chase is ended set it to false.
    bool arrives = true;
    // Under way before a subcase acts, since the commands are meant for a running chase.
    enemy.MoveToObjectByPathPoint(quarry, 5, {0.1f, 0.1f}, true, false, note);
    SUBCASE("a flight") { brain.flyCommand = FlyCommand{{15, 4}, 30, 0, 0.1f}; }
    SUBCASE("a jump") { brain.jumpCommand = JumpCommand{1, JumpCurve({10, 0}, {15, 3.05f}, kEnemyHop), 0}; }
    SUBCASE("a jump that leads away, then an end") {
        brain.jumpCommand = JumpCommand{1, JumpCurve({10, 0}, {5, 0}, kEnemyHop), 0};
        Wait(0.2f);
        // The command has been taken and is used up, so the enemy does not jump again when it
        // comes down.
        CHECK(!brain.jumpCommand);
        brain.navEnd = true;
        arrives = false;
    }
    SUBCASE("a flight by path whose target goes") {
        // Replaces the chase begun above with the same callback. As a single report is allowed,
        // the replaced one must end silently.
        enemy.MoveToObjectByAStar(quarry, 3, 0.5f, note);
        Wait(1);
        Destroy(quarry);
        arrives = false;
    }
    Wait({"it reports", [&] { return !reports.empty(); }}, 5);
    // Leaves time for a second report, which must not come.
    Wait(0.1f);
    CHECK(reports == std::vector{arrives});
    // Checked both ways: it is at the place when it reports success, and away from it when it
    // reports failure.
    CHECK((DistanceTo({17.5f, 3}) < 0.5f) == arrives);
}

TEST_CASE_FIXTURE(Yard, "enemy: the moves of skills, of scripts, of the ball and of the land boss arrive") {
    bool hasArrived = false;
    // A report of failure leaves this false, so the wait below then runs out.
    const auto note = [&](bool arrived) { hasArrived = arrived; };
    Vector2 goal{13, 0};
    SUBCASE("on ground that moves") {
        Transform& deck = SceneObject::Create("Deck").GetTransform();
        // The goal is meant relative to the deck: 12 on a deck that moves on by 1 is 13 in the
        // yard, which is the goal checked at the end.
        brain.MoveToByX({12, 0}, 4, 0.05f, deck, note);
        deck.SetPosition({1, 0});
    }
    SUBCASE("a script's") { enemy.Get<CharacterBehaviourComp>()->MoveTo(goal, 4, 0.05f, note); }
    SUBCASE("to an object") {
        SceneObject& thing = SceneObject::Create("Thing");
        thing.GetTransform().SetPosition(goal);
        enemy.MoveToObject(thing, 4, 0.05f, note);
    }
    SUBCASE("the ball's") {
        // The ball moves through the air, so physics is locked before its flight to a height of 2
        // begins.
        ai.LockPhysics(true);
        brain.StartNavAction(
            std::make_shared<SimpleFlyNavAction>(goal = {13, 2}, 9, 0, 0.1f, false, brain, note));
    }
    SUBCASE("the boss's, with a radius that no step meets") {
        brain.SetMaxMoveSpeed(3);
        // With a radius of 0 no step lands exactly on the goal, so the move has to notice its
        // arrival in another way. The final check allows 0.4.
        brain.StartNavAction(
            std::make_shared<BossRootMotionNavAction>(goal, 3, 0, enemy.GetTransform(), brain, note));
    }
    Wait({"it arrives", [&] { return hasArrived; }}, 3);
    CHECK(DistanceTo(goal) < 0.4f);
}

TEST_CASE_FIXTURE(Yard,
                  "enemy: a landing beside the robot knocks him down, and without a weapon lets him up") {
    // The limit lies between 2.9 and 3.1 units from the robot. At 2 he would be within it, but he
    // is hidden, so there is no attack.
    for (const auto& [x, isHidden, attacks] :
         {std::tuple(2.9f, false, true), {3.1f, false, false}, {2, true, false}}) {
        CAPTURE(x);
        PutAt({x, 0});
        AIBlackBoard::IsPlayerHidden = isHidden;
        // Both callbacks add to one text, which shows their order as well as their number.
        std::string calls;
        brain.SetJumpCallBack([&](bool) { calls += "jump"; });
        enemy.Land([&] { calls += "land "; });
        Wait(0.2f);
        CHECK(IsIn(StateType::FallDown) == attacks);
        // After 0.2 s a landing without an attack has called both back, while an attack still
        // holds them up.
        CHECK(calls.empty() == attacks);
        Wait(1);
        // With or without an attack, the landing is reported before the jump, and each once.
        CHECK(calls == "land jump");
        CHECK(IsIn(StateType::Idle));
    }
    AIBlackBoard::Clear();
}

TEST_CASE_FIXTURE(Yard, "enemy: alerts by boxes add up, and a reset forgets them") {
    const auto alert = [&](float x) { AiMgr::Instance().AlertAiByBoxInRange({x, 0}, 3, 1); };
    // From 6 the enemy at 10 is 4 units away, beyond the range of 3. From 8 it is 2 away, so the
    // alerts below reach it.
    alert(6);
    CHECK(!ai.BoxAlerted);
    // The second round starts after PutAt has put the enemy back, and shows that two alerts work
    // again just as the first time.
    for (int life = 0; life < 2; ++life) {
        alert(8);
        Wait(0.4f);
        alert(8);
        Wait(1.5f);
        CHECK(Run(R"({ "type": "IsAiAlertedByBox" })") == kSucceeds);
        Wait(0.2f);
        CHECK(!ai.BoxAlerted);
        PutAt({10, 0});
    }
}

TEST_CASE_FIXTURE(Yard, "enemy: one that starts by itself waits for the level, and a missing tree is told") {
    // Must be announced before the call that writes it to the log.
    ExpectInLog("has no tree 0");
    // The list has an entry 0, but it is null, so the index alone does not tell whether there is a
    // tree.
    ai.exBehaviors = {nullptr};
    ai.SetAiActiveState(true, 0);
    CHECK(!ai.behaviorTree->Enabled());

    // Gives the first enemy a tree again, which the second one then borrows.
    Start(R"({ "type": "Wait" })");
    SceneObject& second = Instantiate(*Resources::Load<Template>("Templates/PlainEnemy"), {12, 0});
    second.Get<CharacterController>()->Init();
    AIComponent& late = *second.Get<AIComponent>();
    late.isAutoStart = true;
    late.exBehaviors = ai.exBehaviors;
    Wait(1);
    // A bare Wait ends within 0.1 s of its start, as the last check shows. Running after a whole
    // second thus means that the tree has not begun.
    CHECK(late.ActionStateId == kRuns);
    Messages::Send("MSG_AUTO_AI_ACTIVATE", false);
    Wait(0.1f);
    CHECK(late.ActionStateId == kSucceeds);
}

TEST_CASE_FIXTURE(Yard, "enemy: areas, crashes and falling things tell it what they should") {
    WalkTo("Hiding");
    CHECK(AIBlackBoard::IsPlayerHidden);
    // On this walk he leaves the hiding place, which must undo the hiding, and enters the area
    // that gives the enemy its cue.
    WalkTo("Cue");
    CHECK(!AIBlackBoard::IsPlayerHidden);
    CHECK(ai.ActionStateId == 5);
    CHECK(ai.GetPlayerSpottedStatus());
    // Its upper end points to the left, so it has tipped by more than 64 degrees.
    CHECK(Find("Needle").GetTransform().Up().x < -0.9f);

    // The receiver answers once for each reset. The second round sends the message without one,
    // and nothing may happen.
    for (const bool isArmed : {true, false, true}) {
        if (isArmed) Find<CollideReceiver>("Crash").ResetState();
        // Cleared each time, so that a 9 comes from this message and not from an earlier one.
        ai.ActionStateId = 0;
        Messages::Send("MSG_COLLIDE_GROUND");
        Wait(0.3f);
        CHECK(ai.ActionStateId == (isArmed ? 9 : 0));
    }

    // The plain enemy needs a state to die in before the stone hits it.
    enemy.m_StateManager->FinOrAddState<IdleState>(StateType::Die);
    SceneObject& stone = SceneObject::Create("Stone");
    stone.SetTag("Attackable");
    // Straight above the enemy, which still stands at 10.
    stone.GetTransform().SetPosition({10, 3});
    stone.Add<RigidBody>();
    stone.Add<BoxCollider>();
    Wait({"it is dead", [&] { return enemy.m_StateManager->IsIn(StateType::Die); }}, 2);
}

TEST_CASE("enemy: the robot's copy turns round, and pulls for its time") {
    Player player("tryout/enemies");
    const CharacterController& copy = *CharacterMgr::Instance().Find(902);
    const auto tree = FromText<TreeAsset>(R"({ "Root": { "type": "Sequence", "Children": [
        { "type": "ZephEnemyFaceToAction", "isLeft": true },
        { "type": "ZephEnemyOpenCabinDoorAction", "openTime": 1 } ] } })");
    copy.Get<AIComponent>()->exBehaviors = {*tree};
    copy.Get<AIComponent>()->SetAiActiveState(true, 0);
    // A reference to the live keys: the later checks read through it what is pressed at that
    // moment.
    const CharacterActionInfo& actions = copy.m_Input->Actions();
    player.Wait(1);
    CHECK_FALSE(copy.m_Motor2D->IsFacingRight());
    // The pull begins after the turn, so with an openTime of 1 it is still going on at 1 s and is
    // over by 1.7 s. The inner parentheses are there because doctest cannot split an expression
    // with && or ||.
    CHECK((actions.Interact && actions.up));
    player.Wait(0.7f);
    CHECK_FALSE((actions.Interact || actions.up));
}
