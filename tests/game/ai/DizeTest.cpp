/*
 * Plays one enemy through short behaviour-tree tasks, written as JSON text, and checks its place,
 * the states it passed and what became of the robot. In DizeYard, Put places a character, and Run
 * starts the tasks, samples state and facing until ActionStateId is no longer 0, and returns
 * whether it is 1. Cases that must look into the middle of a task use Start and Wait instead.
 * doctest builds a new yard for each case and subcase, but later steps of a case start from the
 * place, AI state and locks that earlier ones left.
 */
#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/physics/RigidBody.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/script/BehaviourTree.h"
#include "engine/sound/SoundListener.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/enemies/dize/DizeAIBrain.h"
#include "game/characters/CharacterData.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/Ragdoll.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/skills/SkillManager.h"
#include "game/skills/attacks/CounterAttackSkill.h"
#include "game/skills/attacks/Hook.h"
#include "game/skills/attacks/HookSkill.h"
#include "game/skills/attacks/ShootStingerSkill.h"
#include "game/vehicles/dize/DizeBodyParts.h"
#include "tests/engine/script/FromText.h"
#include "tests/game/ai/TaskStage.h"

using namespace game;
using namespace journey;

namespace {

// The robot stands at 0, and the Dize at 6. Its points are 14 on the floor, -14 on a shelf, and above that.
struct DizeYard : TaskStage {
    // The room can be exchanged, so the same helpers also serve a case that plays in another
    // scene.
    explicit DizeYard(const char* room = "dize_yard") : TaskStage(room, "Dize") {}

    // Time passes in here: each call adds 0.06 s to whatever a case is timing.
    void Put(CharacterController& character, Vector3 place) {
        character.m_Motor2D->Teleport(place);
        if (&character != &dize) character.m_Motor2D->ResetGroundedState(); // it would land, and roar
        character.m_Motor2D->ResetHighFalling();
        Wait(0.06f);
    }

    // Runs these tasks one after the other, and notes the states that they lead through.
    bool Run(const std::string& tasks) {
        Start(tasks);
        // The record is emptied for each Run, so WasIn and turns speak of the latest one alone.
        // facesRight is kept, so a turn made between two runs counts in the later one.
        visited.clear();
        turns = 0;
        Do(
            "the tree ends",
            [&] {
                const StateType state = dize.m_StateManager->CurType();
                // Equal neighbours are noted once, so Idle, Idle, Fly becomes Idle, Fly. A state
                // that comes and goes between two polls leaves no trace.
                if (visited.empty() || visited.back() != state) visited.push_back(state);
                const bool isRight = dize.m_Motor2D->IsFacingRight();
                if (std::exchange(facesRight, isRight) != isRight) ++turns;
                // Any id but 0 ends the wait, not just success or failure: an area that ends a
                // chase leaves 9 here, and Run then returns false.
                return ai.ActionStateId != 0;
            },
            20);
        return ai.ActionStateId == 1;
    }
    bool WasIn(StateType state) const { return std::ranges::count(visited, state) > 0; }

    // The references below are set in the order of their declaration and go through dize, so it
    // has to stand first. The brain and the hook are dereferenced at once, so a room given to the
    // yard needs an enemy that has both.
    CharacterAIController& dize = enemy;
    DizeAIBrain& brain = *dize.Get<DizeAIBrain>();
    HookSkill& hook = *dize.GetBelow<HookSkill>();
    Transform& model = dize.m_ModelController->GetTransform();
    std::vector<StateType> visited;
    // The facing at the start is what the first poll of the first Run is compared with.
    bool facesRight = dize.m_Motor2D->IsFacingRight();
    int turns = 0;
};

// Ends in a comma, so it must be joined in front of another task.
const std::string kSpotted = R"({ "type": "SetAIStateAction", "aiState": "Spotted" }, )";

} // namespace

TEST_CASE_FIXTURE(DizeYard, "dize: it jumps, flies and lands by the height of its drop") {
    // At 20 the robot is 6 units from the nearer landing place. A landing 2 units from him would
    // knock him down, as a later case shows.
    Put(Robot(), {20, 0});
    CHECK(Run(R"({ "type": "JumpToPointAction", "aiPointIndex": 2, "duration": 1 })"));
    // The whole sequence is compared, so an extra state on the way, such as a walk, fails as well.
    CHECK(visited == std::vector{StateType::Idle, StateType::DizeJump, StateType::JumpGrounding});
    CHECK(Distance(Vector2(dize.Position()), {-14, 3}) < 0.3f);

    // Both flights end at x 10 and then land on the point at 14. A drop of 4 gives the low landing
    // and one of 8 the full one, so the limit lies somewhere between.
    for (const auto& [height, landing] : {std::pair{4, StateType::LowGrounding}, {8, StateType::Grounding}}) {
        // fmt turns the doubled braces into single ones; just the bare pair takes the height.
        CHECK(Run(fmt::format(
            R"({{ "type": "FlyToPointAction", "targetPoint": [10, {}], "speed": 20, "distSqr": 0.1 }},
            {{ "type": "LandOnTargetAction", "pointId": 701, "landAdjustSpeed": 12 }})",
            height)));
        CHECK(WasIn(landing));
        CHECK(Distance(Vector2(dize.Position()), {14, 0}) < 1);
    }
}

TEST_CASE_FIXTURE(DizeYard, "dize: it jumps, flies and lands once an attack that its tree has left is over") {
    // The order matters: the landing comes last, so that it begins in the air at (10, 4), where
    // the flight before it has ended.
    for (const char* task :
         {R"({ "type": "JumpToPointAction", "aiPointIndex": 2, "duration": 1 })",
          R"({ "type": "FlyToPointAction", "targetPoint": [10, 4], "speed": 8, "distSqr": 0.1 })",
          R"({ "type": "LandAction" })"}) {
        INFO(std::string(task));
        // The state lock stands for an attack that is still going on. It is set before the task
        // starts, so the task meets it at its first step.
        dize.Lock(Locked::State, true);
        Start(task);
        Wait(0.5f);
        // Still running after half a second means that the task waits for the lock; giving up
        // would show as a failure here.
        CHECK(ai.ActionStateId == kRuns);
        dize.Lock(Locked::State, false);
        Wait({"it has done that", [&] { return ai.ActionStateId == kSucceeds; }}, 5);
    }
}

TEST_CASE_FIXTURE(DizeYard, "dize: in a flight it reaches out after its delay, and grips a second later") {
    // The way up is 4 units, so speeds of 4 and 2 make flights of 1 and 2 s. Reaching out begins
    // at 0.5 s and the grip at 1.5 s: the first flight ends between the two, the second after
    // both.
    for (const auto& [seconds, shown] :
         {std::pair(1.0, AnimaStateId::Fly_Grasp), {2.0, AnimaStateId::Fly_Grasp2}}) {
        // Back to the floor before each flight, or the second would start at its goal and last no
        // time.
        ai.SetAIState({6, 0}, StateType::Idle, 0, false);
        CHECK(Run(fmt::format(R"({{ "type": "FlyToPointAction", "targetPoint": [6, 4], "speed": {},
            "distSqr": 0.01, "DelayGraspAnimation": 0.5 }})",
                              4 / seconds)));
        CHECK(dize.m_Animators()->CurStateId() == shown);
    }
}

TEST_CASE_FIXTURE(DizeYard,
                  "dize: its look-out raises the hook at the robot, and lowers it when he has gone") {
    bool hasFoundHim = false;
    dize.PatrolScan(Robot().Object(), 2, 0, [&] { hasFoundHim = true; });
    Wait(1);
    CHECK(hook.IsRaised());
    // By the check that he was not found, 1 + 0.06 + 1.5 = 2.56 s have gone by since the scan
    // began. That is longer than the 2.2 s allowed below, so the time without him must not count.
    Put(Robot(), {-8, 0.02f});
    Wait(1.5f);
    CHECK(!hook.IsRaised());
    CHECK(!hasFoundHim);
    Put(Robot(), {0, 0.02f});
    Wait({"it has found him", [&] { return hasFoundHim; }}, 2.2f);
}

TEST_CASE("dize: areas let a chase jump, fly or end") {
    for (const auto& [area, state] :
         {std::pair{"Jump", StateType::DizeJump}, {"Fly", StateType::Fly}, {"End", StateType::Move}}) {
        INFO(std::string(area));
        // Built inside the loop, because the area switched on and the enemy's new place would
        // otherwise carry over into the next round.
        DizeYard yard;
        // He stands on a height of 3, so walking alone does not bring the enemy to him.
        yard.Put(yard.Robot(), {-23, 3.05f});
        yard.Find(area).SetActive(true);
        const bool arrived = yard.Run(R"({ "type": "MoveToPlayerAction", "isForceMove": true })");
        CHECK(yard.WasIn(state));
        // It starts with its back to him, so one turn is needed; more would mean that it wavered
        // on the way.
        CHECK(yard.turns == 1);
        // The row with Move is the one whose area ends the chase: the enemy stays on the floor,
        // Run is false and the id is 9.
        CHECK(arrived == (state != StateType::Move));
        // doctest splits a check at its comparison, so one that serves as a value needs its own
        // parentheses.
        CHECK((yard.dize.Position().y > 2.9f) == arrived);
        CHECK(yard.ai.ActionStateId == (arrived ? 1 : 9));
    }
}

TEST_CASE_FIXTURE(DizeYard, "dize: it hops back, but not into a wall, and has spotted him either way") {
    // From 6 the hop carries it 2.5 units away from the robot at 0. At 22.5 the wall is behind it,
    // so it has to stay where it is.
    for (const auto& [from, to] : {std::pair{6.0f, 8.5f}, {22.5f, 22.5f}}) {
        Put(dize, {from, 0.01f});
        // Forgets the spotting of the round before, so the last check shows that this hop has
        // brought it about.
        dize.SetAIState(AIState::Idle);
        CHECK(Run(R"({ "type": "JumpBackAction" })"));
        CHECK(std::abs(dize.Position().x - to) < 0.15f);
        CHECK_FALSE(dize.m_Motor2D->IsFacingRight());
        CHECK(ai.GetPlayerSpottedStatus());
    }
}

TEST_CASE_FIXTURE(DizeYard, "dize: it spots who stays in its cone, and forgets who leaves it in time") {
    // The eye's colour shows how far the spotting has come: white at rest, and less green the
    // longer he is seen.
    const Light2D& eye = *model.FindChild("Bones/Hip/Eye")->Get<Light2D>();
    brain.DetectEnemy(true);
    Wait(2);
    CHECK(eye.GetColour() == Colour::White); // he is behind it
    dize.m_Motor2D->LookToTheLeft();
    Wait(0.7f);
    // doctest multiplies epsilon by 1 plus the larger value, so 0.1 allows about 0.145 to either
    // side of 0.45.
    CHECK(eye.GetColour().g == doctest::Approx(0.45).epsilon(0.1));
    Put(Robot(), {-8, 0});
    CHECK(eye.GetColour() == Colour::White);
    Put(Robot(), {0, 0});
    // Counting begins anew when he comes back: after 0.06 + 0.9 s he is not yet spotted, after 0.5
    // s more he is. Had the first 0.7 s been kept, they would make 1.66 s by now, more than the
    // 1.46 s that suffice below.
    Wait(0.9f);
    CHECK_FALSE(ai.GetPlayerSpottedStatus());
    Wait(0.5f);
    CHECK(ai.GetPlayerSpottedStatus());

    // He is 6 units away in both runs, within the range of 7. What differs is the AI state, so
    // being near is not enough to find him.
    CHECK(Run(R"({ "type": "FindPlayerAction", "findRange": 7 })"));
    dize.SetAIState(AIState::Idle);
    CHECK_FALSE(Run(R"({ "type": "FindPlayerAction", "findRange": 7 })"));
    CHECK(Run(R"({ "type": "LookAroundAction" })"));
    CHECK_FALSE(Run(R"({ "type": "LookAroundAction", "willAbort": true })")); // he is in range of a shot
    CHECK(ai.GetPlayerSpottedStatus());
    // Ending early must not leave the skill lock behind.
    CHECK_FALSE(dize.IsLock(Locked::Skill));
}

TEST_CASE_FIXTURE(DizeYard, "dize: it carries the robot off and puts him down, and a reset frees him") {
    // The wait after the catch gives the lift time to end before his place is checked.
    const std::string grab = R"({ "type": "ScenarioCatchAction" }, { "type": "Wait", "Seconds": 3 })";
    Put(dize, {2.1f, 0.01f});
    CHECK(Run(R"({ "type": "FaceToAction", "isFaceToLeft": true }, )" + grab));
    CHECK(IsIn(StateType::Catched));
    CHECK(Place().y > 1);
    // doctest runs the case once for each subcase, each time from a new yard and a new grab. The
    // checks at the end therefore hold for all four ways in which the grip can end.
    SUBCASE("put down") {
        // No task asks for the release; the 1.5 s after the walk give it time to happen. He ends
        // beyond 15, in front of the enemy that has walked to 14.
        CHECK(Run(R"({ "type": "MoveToPointByIdAction", "aiPointIndex": 1, "distSqr": 0.1 })"));
        Wait(1.5f);
        CHECK(Place().x > 15);
    }
    SUBCASE("reset") { ai.SetAIState({6, 0, 0}, StateType::Idle, 0, false); }
    SUBCASE("dead") { dize.Die(DieType::Press); }
    SUBCASE("gone") { ai.Stop(); }
    Wait(1);
    CHECK_FALSE(Robot().GetTransform().Parent());
    // His scale is checked along with his parent, because one taken over from the carrier would
    // stay with him after he is let go.
    CHECK(Robot().GetTransform().LocalScale() == Vector3::One);
    CHECK(Robot().Locks() == Locked::Null);
    CHECK(IsOnGround());
}

TEST_CASE_FIXTURE(DizeYard, "dize: the robot hears again after his copy was dropped, or has gone") {
    const SoundListener& ears = *Robot().m_ModelController->Get<SoundListener>();
    CHECK(Run(R"({ "type": "CatchZephModelAction" }, { "type": "Wait", "Seconds": 1 })"));
    // Kept as a Ref, since the copy is soon no longer below the model, and one subcase destroys
    // it.
    const Ref<Ragdoll> copy = model.GetBelow<Ragdoll>();
    CHECK_FALSE(ears.Default());
    CHECK(Run(R"({ "type": "MoveToPointByIdAction", "aiPointIndex": 1, "distSqr": 0.1 },
        { "type": "DropZephModelAction" })"));
    CHECK(WasIn(StateType::CatchRagdollWalk));
    // Each body of the copy is checked, not just the middle one: all have to lie about 2 units
    // beyond the point at 14.
    for (const Ref<RigidBody>& piece : copy->AllRig)
        CHECK(Distance(Vector2(piece->GetTransform().Position()), {16, 0}) < 1.5f);
    CHECK_FALSE(copy->GetTransform().IsBelow(model));
    SUBCASE("in time") { Wait(12.3f); }
    // When the copy is destroyed early, he has to hear again at once and not after the 12.3 s of
    // the other subcase.
    SUBCASE("gone") { Destroy(copy->Object()), Wait(0.1f); }
    CHECK(ears.Default());
}

TEST_CASE_FIXTURE(DizeYard, "dize: the hook hands the robot to a scene, and all who wait for it hear") {
    CHECK(Run(kSpotted + R"({ "type": "ActivateHookAction" }, { "type": "ScenarioHookAction" })"));
    CHECK(IsIn(StateType::Catched));
    CHECK(Distance(Place(), Vector2(dize.Position())) < 4.5f);
    hook.DropPlayer();
    Wait(2.2f);
    CHECK_FALSE(Robot().GetTransform().Parent());
    // The scene that takes him over keeps his input locked, so this one lock is meant to remain.
    CHECK(Robot().Locks() == (Locked::Null | Locked::Input));
    CHECK(Run(R"({ "type": "ActivateHookAction" }, { "type": "InactivateHookAction" })"));

    int calls = 0;
    // The second request joins the first and does not replace it. Neither is answered after half a
    // second, and InitSkill then has to answer both, so that no one waits for ever.
    for (int i = 0; i < 2; ++i) hook.ActiveHook([&] { ++calls; }, 0.5f);
    Wait(0.5f);
    CHECK(calls == 0);
    hook.InitSkill();
    CHECK(calls == 2);

    hook.CatchZephrinModel();
    const Ref<Ragdoll> copy = model.GetBelow<Ragdoll>();
    hook.DropZephrinModel(4, -4);
    Wait(4);
    CHECK(copy->body->GetTransform().Position().y < 1);
    CHECK(model.GetBelow<HookChain>()->percent <= 0.02f);
}

TEST_CASE_FIXTURE(DizeYard, "dize: a counter-attack harms no robot, and destroys a ball") {
    const std::string weapon = "Bones/Hip/ArmNear/ForearmNear/";
    // The fields are read inside the callback of Add, so they are set before InitModule. The path
    // of the stinger is looked up from the model.
    auto& counter = dize.Object().Add<CounterAttackSkill>([&](CounterAttackSkill& skill) {
        TextReader(model.Object())
            .Read(skill, CounterAttackSkill::StaticType(),
                  fmt::format(
                      R"({{ "stingerL": "{}Left/Stinger", "startPosTrans": "Body", "shootSpeed": 20 }})",
                      weapon));
    });
    counter.InitModule(dize);
    counter.GetModule();
    dize.m_skill->m_Slots.push_back(counter);
    model.Object().Add<DizeVehicleAnimatorEventHandler>(); // its clip slows time down
    const auto strikeAt = [&](SceneObject& target) {
        // Empty until the callback has come, which tells no answer yet from an answer of false.
        std::optional<bool> answer;
        const double start = Clock::GameTime();
        counter.Shoot(target, [&](bool success) { answer = success; });
        Wait({"the stinger leaves", [&] { return counter.Phase() != StateID::ShootStingerStart; }});
        // The tolerance is 0.01 times 1 + 4, so about 0.05 s.
        CHECK(Clock::GameTime() - start == doctest::Approx(4).epsilon(0.01));
        // The callback writes to a local of this call, so the lambda must not return before the
        // answer is there.
        Wait({"it is answered", [&] { return answer.has_value(); }});
        // Success is reported for the robot too, though he is left standing and only the ball
        // dies.
        CHECK(*answer);
        CHECK(Clock::TimeScale() == 1);
        CHECK(dize.Locks() == Locked::Null);
    };
    strikeAt(Robot().Object());
    CHECK(IsIn(StateType::Idle));

    SceneObject& made = Instantiate(*Resources::Load<Template>("Character/Ball_AI"), {2, 2, 0});
    CharacterAIController& ball = *made.Get<CharacterAIController>();
    ball.Init();
    strikeAt(made);
    CHECK(ball.m_StateManager->IsIn(StateType::Die));
}

TEST_CASE_FIXTURE(DizeYard, "dize: its death ends its attack") {
    // The limit of 1.5 s cuts the attack off when he is down but not yet killed, so the tree is
    // expected to fail.
    CHECK(Run(kSpotted +
              R"({ "type": "TimeLimit", "Seconds": 1.5, "Children": [{ "type": "CloseAttackAction" }] })") ==
          false);
    CHECK(IsIn(StateType::FallDown));
    dize.Die(DieType::Press);
    Wait(3);
    CHECK(dize.m_StateManager->IsIn(StateType::Die));
    CHECK(IsIn(StateType::Idle));
    CHECK(Find("Wreck").IsActive());
}

TEST_CASE_FIXTURE(DizeYard, "dize: it knocks down a robot beside whom it lands, and roars him to death") {
    Put(Robot(), {12, 0});
    MayDie();
    CHECK(Run(R"({ "type": "JumpToPointAction", "aiPointIndex": 1, "duration": 1 })"));
    CHECK(IsIn(StateType::FallDown));
    Wait(0.5f);
    CHECK(Robot().IsDie());
    // The kind of death tells the roar from a stab or from being crushed by the landing.
    CHECK(Robot().Data->dieType == DieType::Ultrasonic);
}

TEST_CASE_FIXTURE(DizeYard, "dize: only a forced roar kills a robot who is down") {
    Put(Robot(), {3, 0});
    Robot().m_StateManager->SwitchState(StateType::FallDown);
    CHECK_FALSE(Run(R"({ "type": "UltrasonicWeaponAction" })"));
    // Called after the first roar, which has to leave him alive.
    MayDie();
    CHECK(Run(R"({ "type": "DizeUltraSonicAttackAct", "targetId": 1 })"));
    CHECK(Robot().IsDie());
}

TEST_CASE_FIXTURE(DizeYard, "dize: a task that drops holds its key for half a second") {
    CHECK(Run(R"({ "type": "DropAction" }, { "type": "Wait", "Seconds": 0.4 })"));
    // The task itself ends at once: 0.4 s later the key is still held, and at 0.6 s it has been
    // let go.
    CHECK(brain.Actions().Hold);
    Wait(0.2f);
    CHECK_FALSE(brain.Actions().Hold);
}

TEST_CASE("dize: the plain one spears a robot beside whom it lands") {
    DizeYard yard("tryout/dize_hook");
    yard.Put(yard.Robot(), {2, 0});
    yard.MayDie();
    CHECK(yard.Run(R"({ "type": "JumpToPointAction", "aiPointIndex": 1, "duration": 1 })"));
    CHECK(yard.WasIn(StateType::Grounding));
    CHECK(yard.Robot().IsDie());
}

TEST_CASE_FIXTURE(DizeYard,
                  "dize: ground stops stinger and hook, and a stinger gives up on who it cannot strike") {
    Put(Robot(), {-15, 3.01f});
    Put(dize, {-9, 0.01f});
    // The robot is on the shelf and the enemy on the floor, then the other way round for the hook,
    // so that the shelf lies between them each time.
    CHECK_FALSE(Run(R"({ "type": "ShootStingerAction" })"));
    Put(dize, {-15, 3.01f});
    Put(Robot(), {-11.7f, 0.01f});
    CHECK_FALSE(Run(kSpotted + R"({ "type": "ActivateHookAction" }, { "type": "LaunchHookAction" })"));
    // No character has the id 99, so the task fails and does not wait for one.
    CHECK_FALSE(Run(R"({ "type": "DizeShootPlayerEnemyAct", "targetId": 99 })"));

    SceneObject& nobody = SceneObject::Create("Nobody");
    nobody.GetTransform().SetPosition({-20, 4, 0});
    // A list, so that a second answer would be noticed: there must be exactly one, and it must be
    // false.
    std::vector<bool> answers;
    dize.SetAIState(AIState::Idle);
    dize.ShootStinger(nobody, [&](bool hasHit) { answers.push_back(hasHit); });
    Wait(2.5f);
    CHECK(answers == std::vector{false});
    CHECK(ai.GetPlayerSpottedStatus());
}

TEST_CASE_FIXTURE(DizeYard, "dize: trees switch its lights and move its pilot") {
    const Light2D& shine = *model.FindChild("Bones/Hip/Shine")->Get<Light2D>();
    const Transform& pilot = *model.FindChild("Bones/Hip/Cockpit/Pilot");
    // The three tasks that enable lights are given no value, and this leaves the body light off,
    // though its new colour stays. Showing the pilot with a duration of 0 leaves him at -1.7; with
    // the default duration he comes to 0.
    CHECK(Run(
        R"({ "type": "DizeSetBodyLightColorAct", "light": "Spotted" }, { "type": "DizeEnableBodyLightAct" },
        { "type": "DizeEnableScanLightAct" }, { "type": "DizeEnablePolitLightAct" },
        { "type": "DizeHidePolitAction" }, { "type": "DizeShowPolitAction", "duration": 0 })"));
    CHECK(shine.GetColour() == Colour::Red);
    CHECK_FALSE(shine.Enabled());
    CHECK(pilot.LocalPosition().x == -1.7f);
    CHECK(Run(R"({ "type": "DizeShowPolitAction" })"));
    CHECK(pilot.LocalPosition().x == 0);
}

TEST_CASE_FIXTURE(DizeYard, "dize: a chase catches up with who stands still") {
    Put(dize, {20, 0.01f});
    // Replaces the enemy's trees by one, which the 0 in the next call picks.
    ai.exBehaviors = {Resources::Load<TreeAsset>("Bts/AI/Dize/Chase")};
    ai.SetAiActiveState(true, 0);
    MayDie();
    Wait(Until("he is dead", [&] { return Robot().IsDie(); }), 8);
}

TEST_CASE_FIXTURE(DizeYard, "dize: a stinger flies through enemies, but sticks in a ball for ten seconds") {
    SceneObject& other = Instantiate(*Resources::Load<Template>("Templates/PlainEnemy"), {2, 0.6f, 0});
    const ShootStingerSkill& stinger = *dize.GetBelow<ShootStingerSkill>();
    // The same body stands in the line of both shots; its type alone decides whether the stinger
    // sticks.
    other.Get<AIComponent>()->aiType = Util::AIType::Ball;
    dize.ShootStinger(Robot().Object(), {});
    Wait(11);
    // The shot, ten seconds of sticking and the way back end between 11 and 11.6 s.
    CHECK(stinger.Phase() == StateID::ShootStingerContinued);
    Wait(0.6f);
    CHECK_FALSE(stinger.IsBusy());

    other.Get<AIComponent>()->aiType = Util::AIType::Alarm;
    MayDie();
    CHECK(Run(R"({ "type": "ShootStingerAction" })"));
}

TEST_CASE_FIXTURE(DizeYard, "dize: from the air its hook needs no sight of him") {
    // Leaves out kSpotted on purpose: from the ground this text fails, and the same text after a
    // flight succeeds.
    const std::string launch = R"({ "type": "ActivateHookAction" }, { "type": "LaunchHookAction" })";
    CHECK_FALSE(Run(launch));
    MayDie();
    CHECK(Run(R"({ "type": "FlyToPointAction", "targetPoint": [4, 2], "speed": 9, "distSqr": 0.1 }, )" +
              launch));
    CHECK(Robot().IsDie());
}

TEST_CASE_FIXTURE(DizeYard, "dize: a scene takes the robot from its grip with his input locked") {
    // Here it stands to his left and already faces him, so no turn is needed before the catch.
    Put(dize, {-2.1f, 0.01f});
    CHECK(Run(R"({ "type": "ScenarioCatchAction" }, { "type": "Wait", "Seconds": 3 },
        { "type": "ScenarioDropPlayerAction" }, { "type": "Wait", "Seconds": 1 })"));
    CHECK(IsOnGround());
    CHECK_FALSE(Robot().GetTransform().Parent());
    CHECK(Robot().Locks() == (Locked::Null | Locked::Input));

    brain.CatchZephrinModel();
    const Ref<Ragdoll> copy = model.GetBelow<Ragdoll>();
    // Without this, the later check that the copy is gone would also pass if there had never been
    // one.
    REQUIRE(copy);
    ai.SetAIState({6, 0, 0}, StateType::RunStop, 0, false);
    Wait(0.5f);
    CHECK_FALSE(copy);
    // The reset asked for RunStop, which has run out into Idle within the half second.
    CHECK(dize.m_StateManager->IsIn(StateType::Idle));
    MayDie();
    CHECK(Run(R"({ "type": "PunctureAttackAction" })"));
}

TEST_CASE("dize: a hunter passes who hides, kills who shows himself, and then begins anew") {
    for (const char* room : {"tryout/dize", "tryout/dize_hook"}) {
        INFO(std::string(room));
        Player player(room);
        const Transform& hunter = SceneObject::FindAll<DizeAIBrain>().back()->GetTransform();
        player.WalkTo("Cover");
        player.Wait(12);
        // Comes after the 12 s in cover, since he is to live through those.
        player.MayDie();
        player.WalkTo(3);
        player.Wait(Until("he is dead", [&] { return player.Robot().IsDie(); }), 30);
        // Being back at its post within 0.1 shows that the hunt is over before he revives.
        player.Wait(Until("it is back", [&] { return std::abs(hunter.Position().x - 8) < 0.1f; }), 4);
        player.AwaitRevival();
        player.MayDie(false);
        player.Wait(8);
    }
}
