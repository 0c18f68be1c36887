/*
 * Puts a boss through its laser, scan, landing, gaze and lights, and breaks these off at awkward
 * moments to see what is left behind. Every case builds its own arena, which sets the boss on its
 * point and the robot at a distance chosen for the case. Orders reach the boss by direct calls or
 * as tasks in JSON: after Start the test lets the time pass itself and can step in, while Run
 * gives a result that can be compared with kSucceeds. Callbacks count into local variables, which
 * shows whether an answer came, and how often.
 */
#include <doctest/doctest.h>

#include "engine/animation/BoneIk.h"
#include "engine/animation/SpriteMeshInstance.h"
#include "engine/message/Messages.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/lines/LineRenderer.h"
#include "game/ai/enemies/BossLandAIController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "tests/game/ai/TaskStage.h"

using namespace game;
using namespace journey;

namespace land_boss_tests {

// The boss stands on its point, at 4, and faces left. A stele stands at -10, a pillar at 16.
struct Arena : TaskStage {
    // The boss is reset before the robot is moved, and the robot is set down slightly above the
    // ground; half a second lets both come to rest before a test begins.
    explicit Arena(float robotAt) : TaskStage("boss_yard") {
        MayDie();
        PutBack();
        Robot().m_Motor2D->Teleport(Vector3(robotAt, 0.05f));
        Wait(0.5f);
    }

    // Serves both to prepare the boss and to interrupt it: several tests call it in the middle of
    // an attack and look at what remains.
    void PutBack(Vector3 place = {4, 0}) { ai.SetAIState(place, StateType::Idle, 0, false); }
    // Time passes in steps of 0.1, with a look at the robot before each and once more after the
    // last, so it returns soon after a death. With zero seconds it just reads the state.
    bool DiesWithin(float seconds) {
        for (; seconds > 0 && !Robot().IsDie(); seconds -= 0.1f) Wait(0.1f);
        return Robot().IsDie();
    }
    bool ShowsBeam() const { return boss.GetBelow<LineRenderer>()->Enabled(); }

    // Bound after the base has built the stage and before the constructor's own body runs.
    BossLandAIController& boss = *enemy.Get<BossLandAIController>();
};

TEST_CASE("land boss: put back while it winds up, fires or fades, it shows nothing of its laser") {
    Arena arena(-20);
    // The moments are to fall into the wind-up, the firing and the fade of a sweep that lasts 1.
    // If the laser's timing changes they must move along, or one phase is tested twice and another
    // not at all. The arena is shared, so each attack also starts from what the last reset left.
    for (const float moment : {0.5f, 1.5f, 2.6f}) {
        CAPTURE(moment);
        arena.Start(R"({ "type": "BossRotateShootAction", "from": 55, "to": 25, "duration": 1 })");
        arena.Wait(moment);
        arena.PutBack();
        CHECK_FALSE(arena.ShowsBeam());
        CHECK(arena.boss.Shows(AnimaStateId::Idle));
        CHECK_FALSE(arena.boss.headIk->Enabled());
    }
}

TEST_CASE("land boss: a scan is answered once, and a reset takes its bullet out of the air") {
    Arena arena(-8);
    std::vector<bool> answers;
    // Each answer is added to the list, so one given twice would show as an extra entry.
    const auto scan = [&] { arena.boss.StartScan(24, [&](bool hit) { answers.push_back(hit); }); };
    scan();
    arena.Wait(0.2f);
    // The case stops here if no shot is under way, since the reset would then have no bullet to
    // take away.
    REQUIRE(arena.boss.IsInScanShooting());
    arena.PutBack();
    CHECK_FALSE(arena.DiesWithin(1));
    scan();
    CHECK(arena.DiesWithin(1));
    // The first scan was broken off by the reset and answered false; the second struck him and
    // answered true.
    CHECK(answers == std::vector{false, true});
}

TEST_CASE(
    "land boss: its light finds him behind its back only when it turns, and lets go of one who takes cover") {
    // The boss stands at 4 and faces left, so at 12 he is 8 behind its back.
    Arena arena(12);
    arena.boss.StartScan(35, 35, 1, 1, 0, 5, nullptr);
    arena.Wait(0.3f);
    CHECK_FALSE(arena.boss.IsInScanShooting());
    // The scan is paused for the turn. The check after it shows that facing him is not enough
    // while the pause lasts; he is found after the scan resumes.
    arena.boss.PauseScan();
    arena.boss.FaceRight();
    arena.Wait(0.3f);
    CHECK_FALSE(arena.boss.IsInScanShooting());
    arena.boss.ResumeScan();
    arena.Wait(0.3f);
    CHECK(arena.boss.IsInScanShooting());
    // At -11 the stele at -10 stands between him and the boss.
    arena.Robot().m_Motor2D->Teleport(Vector3(-11, 0.05f));
    arena.Wait(0.3f);
    CHECK_FALSE(arena.boss.IsInScanShooting());
}

TEST_CASE("land boss: the laser breaks things only when asked to, and refuses a second sweep at once") {
    Arena arena(-20);
    SceneObject& pillar = arena.Find("Pillar");
    // This shot does not ask for things to be broken, so the pillar must outlast it. The last wait
    // is short, which leaves the laser still fading when the next calls come.
    arena.Run(
        R"({ "type": "BossLandFaceToAction" }, { "type": "BossLandFixShootAction", "localRotation": 18 },
                 { "type": "Wait", "Seconds": 2 }, { "type": "BossLandStopShootAction" }, { "type": "Wait", "Seconds": 0.3 })");
    CHECK(pillar.IsActive());
    int first = 0, second = 0;
    arena.boss.RotateShoot(30, 15, 0.5f, 2, true, [&] { ++first; }); // in the fade of the last
    // The first sweep is accepted although the old laser is fading. The second is refused and its
    // callback runs inside the call, so its count is 1 before any time passes; the first one's
    // count is read after 2.5 + 2.5 seconds.
    arena.boss.RotateShoot(30, 15, 0.5f, 2, true, [&] { ++second; });
    CHECK(second == 1);
    arena.Wait(2.5f);
    CHECK(arena.ShowsBeam());
    CHECK_FALSE(pillar.IsActive());
    arena.Wait(2.5f);
    CHECK(first == 1);
    CHECK_FALSE(arena.ShowsBeam());
    arena.boss.FixShoot(18, false);
    arena.Wait(1.5f);
    arena.ai.Stop(); // destroyed while it fires: nothing may be logged
    arena.Wait(0.5f);
}

TEST_CASE("land boss: another animation in its wind-up only holds the laser up") {
    Arena arena(-20);
    arena.boss.FixShoot(18, false);
    arena.Wait(0.3f);
    // Idle replaces the wind-up after 0.3 seconds. The beam must still appear within the next 3,
    // so the shot is delayed and not dropped.
    arena.boss.Show(AnimaStateId::Idle);
    arena.Wait(3);
    CHECK(arena.ShowsBeam());
}

TEST_CASE("land boss: it lands on its point at any speed, and knocks down only him who stands near") {
    // The boss comes down at 4. From -0.9 the distance is 4.9 and he falls; from -1.1 it is 5.1
    // and he stays up. The two cases thus hold the reach of the blow at about 5.
    for (const auto& [robotAt, falls] : {std::pair{-0.9f, true}, {-1.1f, false}}) {
        Arena arena(robotAt);
        int landings = 0;
        Messages::Add("MSG_BOSS_GROUNDING", Callback<void()>(arena.boss, [&] { ++landings; }));
        // From 41 up at speed 90 the fall takes about 0.46 seconds, well inside the wait of 1. The
        // task's distSqr of 0.01 is a distance of 0.1, less than the boss falls in one usual
        // frame, so it could skip past the point; hence the checks for one landing and a height of
        // 0.
        arena.PutBack({4, 41});
        arena.Start(
            R"({ "type": "BossGrondingOnPointAction", "aiPointIndex": 1, "groundingSpeed": 90, "distSqr": 0.01 })");
        arena.Wait(1);
        CHECK(landings == 1);
        CHECK(arena.boss.Position().y == doctest::Approx(0));
        CHECK(arena.IsIn(StateType::FallDown) == falls);
        arena.Wait(1.6f);
        CHECK(arena.ai.ActionStateId == kSucceeds);
        CHECK(arena.IsIn(StateType::Idle));
    }
}

TEST_CASE("land boss: gaze, lights, layers and the deadly body follow their tasks") {
    Arena arena(-8);
    const auto part = [&](const char* path) { return arena.boss.GetTransform().FindChild(path); };
    arena.Run(R"({ "type": "BossGazeAtPlayerAction", "isGaze": true, "toGazeTime": 0.3 },
                 { "type": "BossSetBodyLightColorAction", "lightColor": "Spotted" }, { "type": "BossSetBodyLightAction" },
                 { "type": "BossLandSetStoringLayerAction", "sortingLayer": "Close" },
                 { "type": "BossLandSetArmSortingLayerAct", "isLeftArm": true },
                 { "type": "BossLandEnableDeadAreaAction", "isEnable": true })");
    CHECK(arena.boss.headIk->Weight() == 0.8f);
    CHECK(part("Hip/Head/Eye")->Get<SpriteMeshInstance>()->GetColour() == Colour{1, 0, 0, 1});
    CHECK(part("Hip/BodyLight")->Get<SpriteMeshInstance>()->GetColour() == Colour{0, 0, 0, 1});
    // One task has put the boss on the layer Close, and the next, which names no layer, has taken
    // the left arm back to Default; the right arm shows that the rest was left alone.
    CHECK(part("Hip/LeftArm")->Get<SortingGroup>()->SortingLayer() == SortingLayers::Number("Default"));
    CHECK(part("Hip/RightArm")->Get<SortingGroup>()->SortingLayer() == SortingLayers::Number("Close"));
    // He is put inside the boss's body, which has been made deadly by the last task.
    arena.Robot().m_Motor2D->Teleport(Vector3(4, 4));
    CHECK(arena.DiesWithin(0.3f));
}

TEST_CASE("land boss: a gaze that the end of a laser's fade cuts short still ends its task") {
    Arena arena(-20);
    // The gaze starts as soon as the sweep has ended, while the laser fades, and would take 2
    // seconds. The end of the fade interrupts it, and the task must still report success instead
    // of waiting on.
    CHECK(arena.Run(R"({ "type": "BossRotateShootAction", "from": 55, "to": 50, "duration": 0.2 },
                       { "type": "BossGazeAtPlayerAction", "isGaze": true, "toGazeTime": 2 })") == kSucceeds);
}

TEST_CASE("land boss: a task stops its light in mid-sweep, and another holds it at a fixed angle") {
    Arena arena(12);
    const Transform& light = *arena.boss.GetTransform().FindChild("Hip/Head/Scan");
    // Measures the angle between the first and the last direction, not the way between them, so a
    // light that swings back in that time counts for less.
    const auto turnIn = [&](float seconds) {
        const Vector3 before = light.Right();
        arena.Wait(seconds);
        return Angle(before, light.Right());
    };
    arena.boss.StartScan(20, 80, 3, 1, 0, 5, nullptr);
    arena.Wait(0.2f);
    CHECK(turnIn(1) > 10);
    CHECK(arena.Run(R"({ "type": "BossStopRotateScanAction" })") == kSucceeds);
    CHECK(turnIn(1) < 3);
    const Vector3 stopped = light.Right();
    CHECK(arena.Run(R"({ "type": "BossFixScanAction" })") == kSucceeds);
    CHECK(turnIn(1) < 3);
    // The light has come to rest more than 20 away from where it was stopped, so the second task
    // really turned it and did not just keep it still.
    CHECK(Angle(stopped, light.Right()) > 20);
}

} // namespace land_boss_tests
