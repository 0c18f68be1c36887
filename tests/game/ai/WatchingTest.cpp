/*
 * Tests how an enemy notices the robot, from the bare cone up to the tree tasks for scanning, the
 * search light and patrols. Each case, and each subcase, starts in a fresh room. The cone and the
 * scan skill are called directly; the tasks go through Start or Run as text and are judged by the
 * action state, the light's colour or the enemy's place.
 */
#include <doctest/doctest.h>

#include "engine/picture/lights/Light2D.h"
#include "game/ai/ScanTool.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/scans/ScanSkill.h"
#include "tests/game/ai/TaskStage.h"

using namespace game;

namespace {

// The robot stands at 0. The enemy at 10 looks 6 to the left; its points are 10, 13 and 7.
struct Watchers : TaskStage {
    Watchers() : TaskStage("watchers") {}

    // The wait is two frames at the stage's 50 a second, so the move is done before anything
    // looks.
    void PutRobotAt(float x) { Robot().m_Motor2D->Teleport({x, 0.02f}), Wait(0.04f); }
    void PutScreenAt(Vector3 place) { Find("Screen").GetTransform().SetPosition(place), Wait(0.04f); }
    float X() const { return enemy.Position().x; }

    Light2D& eye = *enemy.GetTransform().FindChild("Eye")->Get<Light2D>();
};

// The settings are spliced in as further members of the JSON object, so they may not be empty: a
// comma stands before them.
std::string Patrol(const char* settings) {
    return fmt::format(R"({{ "type": "PatrolAction", "speed": 3, "distSqr": 0.02, {} }})", settings);
}

} // namespace

TEST_CASE_FIXTURE(Watchers, "watching: a cone sees what is in range, in its angle and behind no obstacle") {
    // The range is 5 in each row. Seen from 4 away in a cone of 4 degrees, the point aimed at lies
    // within 0.14 of the height 0.85. From (3, 3.8) that point is 3 to the left and about 2.95
    // down, 44.5 degrees off the axis: outside half of 86, inside half of 94. A screen at 20 is
    // out of the way.
    const struct {
        const char* what;
        Vector3 eye, axis;
        float angle, screen;
        bool sees;
    } kLooks[] = {
        {"from above it aims at his chest", {4, 0.85f}, Vector3::Left, 4, 20, true},
        {"too far", {7, 0.85f}, Vector3::Left, 360, 20, false},
        {"beside the cone", {3, 3.8f}, Vector3::Left, 86, 20, false},
        {"just in it", {3, 3.8f}, Vector3::Left, 94, 20, true},
        {"behind the screen", {4, 0.85f}, Vector3::Left, 40, 2, false},
        {"before the screen", {4, 0.85f}, Vector3::Left, 40, -1, true},
    };
    for (const auto& look : kLooks) {
        INFO(std::string(look.what));
        PutScreenAt({look.screen, 0});
        CHECK(Util::ScanTool::DoScan(Robot().Object(), look.eye, look.axis, 5, look.angle, Layers::kAll,
                                     Layers::kAll) == look.sees);
    }
}

TEST_CASE_FIXTURE(Watchers, "watching: a scan reports sight or its time's end, and nothing once withdrawn") {
    ScanSkill& skill = Find<ScanSkill>("Plain");
    std::string heard;
    const auto scan = [&](float duration) {
        skill.Scan({}, Robot().Object(), duration, [&](bool seen) { heard += seen ? "seen " : "late "; });
        Wait(0.3f);
    };
    // With -1 the scan sets itself no end and stays silent for these 0.3 s; the next one gives up
    // after 0.1 s and adds "late ".
    scan(-1);
    scan(0.1f);
    scan(-1);
    // Withdrawn before he steps to -6, where the last scan does see him; a scan still at work
    // would report him here.
    skill.Stop();
    PutRobotAt(-6);
    CHECK(heard == "late ");
    // Even with no time to spare it looks once before it gives up, so the answer is "seen " and
    // not "late ".
    scan(0);
    CHECK(heard == "late seen ");
}

TEST_CASE_FIXTURE(Watchers,
                  "watching: an examination finds only who stays, and a reset ends it in any phase") {
    PutRobotAt(6);
    Start(R"({ "type": "ScanAction", "duration": -1 })");
    Wait(0.5f);
    // Fits the Alerted colour, whose green is 0.52 in the search light test: he has been noticed
    // and the examination is under way.
    CHECK(eye.GetColour().g == doctest::Approx(0.5).epsilon(0.1));
    // Stays kRuns in both reset subcases, as a task that is cut off writes neither action state.
    Result result = kRuns;
    SUBCASE("he stays") { result = kSucceeds; }
    SUBCASE("he leaves") { PutRobotAt(0), result = kFails; }
    SUBCASE("reset while it examines") { PutAt({10, 0}); }
    SUBCASE("reset while it shows the end") {
        Wait(0.8f);
        // The examination is over by now and the enemy is locked while it shows the outcome. The
        // reset has to give that lock back, which the last check asks for.
        CHECK(enemy.IsLock(Locked::State));
        PutAt({10, 0});
    }
    Wait(1.8f);
    CHECK(ai.ActionStateId == result);
    CHECK(ai.GetPlayerSpottedStatus() == (result == kSucceeds));
    CHECK(!enemy.IsLock(Locked::State));
}

TEST_CASE_FIXTURE(Watchers, "watching: the tasks of the search light") {
    // An opening time of 0 does not end the task: the light is white at once, but the task goes on
    // running.
    CHECK(Run(R"({ "type": "OpenScanLightAction", "openingTime": 0 })", 0.3f) == kRuns);
    CHECK(eye.GetColour() == Colour::White);
    CHECK(Run(R"({ "type": "OpenScanLightAction", "openingTime": 0.2 },
                 { "type": "SetScanLight2DEnableAct", "lightIndex": 1 })") == kSucceeds);
    CHECK(eye.GetColour() == Colour::Red);
    CHECK(
        Run(R"({ "type": "SetScanLightColorAction", "light": "Alerted" }, { "type": "CloseScanLightAction" })") ==
        kSucceeds);
    CHECK(eye.GetColour() == Colour{1, 0.52f, 0, 1});
    CHECK(!eye.Object().IsActive());
}

TEST_CASE_FIXTURE(Watchers, "watching: a patrol goes round its points, and stops for the robot") {
    SUBCASE("once round, with one wait") {
        // At speed 3 it goes from 10 to 13 in 1 s and rests there for 1 s, so 1.8 s falls into the
        // rest. The 6 units to the last point take until about 4 s, and the way back to 10 one
        // second more.
        Start(Patrol(R"("movePointsId": [701, 702, 703], "waitDurations": [0, 1])"));
        Wait(1.8f);
        CHECK(DistanceTo({13, 0}) < 0.4f);
        Wait({"it is at the last point", [&] { return X() < 7.3f; }}, 3);
        Wait({"it ends", [&] { return ai.ActionStateId == kSucceeds; }}, 1.8f);
        CHECK(DistanceTo({10, 0}) < 0.4f);
    }
    SUBCASE("he is close") {
        PutRobotAt(6);
        // A looping patrol does not end by itself, so kFails within the time means that it broke
        // off because of him.
        CHECK(
            Run(Patrol(R"("useIndex": true, "aiPointsIndex": [1, 3], "isLoop": true, "willAbort": true)")) ==
            kFails);
        CHECK(ai.GetAlertedStatus());
    }
    SUBCASE("one point") {
        // Announced before the run, since the patrol complains in the log as it fails.
        ExpectInLog("Patrol move Points' count");
        CHECK(Run(Patrol(R"("movePointsId": [701])")) == kFails);
    }
    SUBCASE("its look-out sees him") {
        PutRobotAt(5);
        const std::string tasks = fmt::format(
            R"({{ "type": "Race", "Children": [{}, {{ "type": "PatrolScanAction", "checkTime": 0.5 }}] }})",
            Patrol(R"("movePointsId": [701, 703], "isLoop": true)"));
        // The patrol loops, so the Race can only be won by the look-out. It sees him early: 9.4 is
        // 0.6 from the start, about 0.2 s of walking at speed 3.
        CHECK(Run(tasks) == kSucceeds);
        CHECK(X() == doctest::Approx(9.4).epsilon(0.05));
    }
}
