/*
 * Feeds small helpers with fixed inputs, often from tables of input and result. Cases that need
 * scene objects or expect a reported error set up a TestWorld first. The flow case gathers all
 * calls in one string, so that their order can be compared as text.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/base/Maths.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/flow/DecisionAction.h"
#include "game/foundation/flow/TaskPlan.h"
#include "game/foundation/flow/uFsm.h"
#include "game/foundation/maths/UnGfxMaths.h"
#include "game/foundation/objects/GameObjPool.h"
#include "game/foundation/objects/Utilitys.h"
#include "game/foundation/text/StringSearch.h"

namespace game::Util {

TEST_CASE("times are written, compared and counted as the device's calendar has them") {
    using namespace std::chrono;
    // Hours appear only once there are some, and they do not wrap after a day: 90000 s are 25
    // hours. A negative time carries its sign in the seconds.
    for (const auto& [time, text] :
         {std::pair{5, "00:05"}, {65, "01:05"}, {3725, "01:02:05"}, {90000, "25:00:00"}, {-5, "00:-05"}})
        CHECK(TimeTool::FormatTime(time) == text);
    const DateTime may = local_days(2024y / 5 / 8) + 9h + 3min + 7s;
    // The parts are joined without padding: 2024, 5, 8, 9, 3, 7.
    CHECK(TimesUtil::Stamp(may) == "202458937");
    // First minus second in whole days, cut towards zero: -47 hours give -1.
    CHECK(TimeTool::GetDayDelta(may, may + 47h) == -1);
    CHECK(TimeTool::isNewDay(may, local_days(2025y / 1 / 10)));
    CHECK(!TimeTool::isNewDay(may, may + 24h));

    // The expected stamp holds for one zone only. In May this one is on summer time, two hours
    // ahead of UTC, and tzset makes the C library take it up.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    CHECK(TimeTool::GetNow(may) == 1715151787); // 07:03:07 UTC
    CHECK(TimeTool::GetDate(1715151787) == may);
    // The zone belongs to the whole process, so later tests would otherwise run in it.
    unsetenv("TZ");
    tzset();
}

TEST_CASE("keywords are found without case, and similar texts score high") {
    std::vector<std::string> keywords{"WÖRLD", "zz"}, none;
    // The search writes the lower-case form back into the caller's keywords, also for letters
    // outside ASCII.
    CHECK(StringTool::to_find_Key("hello wÖrld", keywords));
    CHECK(keywords[0] == "wörld");
    CHECK(!StringTool::to_find_MultiKey("hello wörld", keywords));
    // Without keywords, the search for all of them succeeds and the search for one of them fails.
    CHECK(StringTool::to_find_MultiKey("x", none));
    CHECK(!StringTool::to_find_Key("x", none));
    // Entry i is the length of the longest proper prefix of the first i characters that also ends
    // them: "aabaa" begins and ends with "aa", so entry 5 is 2.
    CHECK(StringTool::GetKmpNext("aabaaab") == std::vector{-1, 0, 1, 0, 1, 2, 2});
    // The score is 1 minus the edits over the longer length: flaw to lawn takes 2 edits in 4
    // letters, so 0.5. Letters count, not bytes, so säge has 4.
    for (const auto& [a, b, score] :
         {std::tuple{"flaw", "lawn", 0.5f}, {"abc", "", 0.0f}, {"", "", 1.0f}, {"säge", "sage", 0.75f}})
        CHECK(StringTool::to_similarity(a, b) == score);
}

TEST_CASE("the older geometry agrees with the engine's and divides by no zero") {
    const TestWorld world;
    const Quaternion turn = Quaternion::Euler(20, -130, 75);
    CHECK(Angle(UnGfx::Convert(UnGfx::Convert(turn)), turn) < 0.1f);
    CHECK(Distance(UnGfx::GetAxisX(turn), turn * Vector3(1, 0, 0)) < 1e-5f);
    CHECK(Distance(UnGfx::GetAxisY(turn), turn * Vector3(0, 1, 0)) < 1e-5f);
    CHECK(Distance(UnGfx::GetAxisZ(turn), turn * Vector3(0, 0, 1)) < 1e-5f);
    CHECK(UnGfx::Convert(Quaternion{0, 0, 0, 0}).At(0, 0) == 1);
    CHECK(UnGfx::TranslateOnPlane({}, {0, 1, 0}, {0, 2, 0}, {1, 0, 0}) == Vector3(0, 2, 0));
    // The nearest point stays within the first segment, from x = 0 to 4, so crossings at -1 and 6
    // give its ends.
    for (const auto& [crossing, nearest] : {std::pair{-1.0f, 0.0f}, {1, 1}, {6, 4}})
        CHECK(UnGfx::ClosePointOfTwoLines({}, {4, 0, 0}, {crossing, 1, 1}, {crossing, 2, 1}).x == nearest);
    for (int i = 0; i < 50; ++i)
        CHECK(Angle(UnGfx::RandomVectorInsideCone({1, 1, 0}, 10), Vector3(1, 1, 0)) < 10.1f);

    float angle = 0;
    // The sine of twice the angle is distance times gravity over speed squared: 5 * 10 / 100 =
    // 0.5, so the angle is 15 degrees. At distance 11 it would be 1.1, which no angle has.
    CHECK(UnGfx::CalculateGravityAngle(5, 0, 10, 10, angle));
    CHECK(angle == doctest::Approx(15));
    CHECK(!UnGfx::CalculateGravityAngle(11, 0, 10, 10, angle));
    CHECK(UnGfx::Str2Vector3("1,,2,3") == Vector3(1, 2, 3));
    // Three mip levels of 4 bytes a pixel: 64 + 16 + 4 = 84.
    CHECK(UnGfx::GetTextureSizeBytes(4, 4, 4, 3) == 84);
    Application::SetSize(2345, 1080, false);
    UnGfx::SetResolution(720, true);
    // Keeping the aspect gives 2345 * 720 / 1080 = 1563.3, which ends as the even 1562.
    CHECK(Application::Width() == 1562);
}

// Needs a stack frame of its own to be named: noinline keeps it, and the appended dot leaves work
// after the call, so that it can't become a tail call.
[[gnu::noinline]] std::string AskWhereWeAre() { return Utilitys::GetErrorLocation(0, true) + "."; }

TEST_CASE("nodes are found by name up and down, and a function knows its own") {
    const TestWorld world;
    SceneObject& root = SceneObject::Create("Room");
    SceneObject& hand = SceneObject::Create("Left Hand", &SceneObject::Create("Arm", &root));
    hand.SetActive(false);
    // It takes both flags to find the hand, which is inactive and has the searched text only as
    // part of its name.
    CHECK(!Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", false, true));
    CHECK(!Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", true, false));
    CHECK(Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", true, true) ==
          &hand.GetTransform());
    CHECK(Utilitys::GetTransformByNameInAncestors(hand.GetTransform(), "room") == &root.GetTransform());
    CHECK(!Utilitys::IsDescendant(root.GetTransform(), root.GetTransform()));
    CHECK(Utilitys::PositionToID({1, 2, 3}) == 12300);
    CHECK(AskWhereWeAre() == "game::Util:AskWhereWeAre.");

    std::vector shuffled{1, 2, 3, 4, 5, 6, 7, 8};
    Utilitys::RandomizeList(shuffled);
    CHECK(!std::ranges::is_sorted(shuffled));
    CHECK(std::ranges::is_permutation(shuffled, std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
}

TEST_CASE("the pool hands out what was parked first, and nothing that was destroyed there") {
    const TestWorld world;
    GameObjPool& pool = GameObjPool::Instance();
    const Ref<SceneObject> a = pool.Create(), b = pool.Create(), c = pool.Create();
    for (const auto& object : {a, b, c}) pool.Destroy(*object);
    DestroyNow(*b);
    CHECK(a == &pool.Create());
    CHECK(c == &pool.Create());
    // Both survivors are out again, so nothing is parked and this object is new.
    CHECK(!pool.Create().Parent());
}

TEST_CASE("plans, decisions and the least state machine call in their order") {
    TestWorld world;
    std::string calls;
    TaskPlan plan([&] { calls += "done "; });
    // The second "b" adds nothing: finishing it once is enough for the plan to be done.
    for (const char* task : {"a", "b", "b"}) plan.Add(task);
    for (const char* task : {"a", "b"}) calls += task, plan.Finish(task);
    CHECK(std::exchange(calls, "") == "abdone ");

    DecisionAction decisions;
    world.ExpectError("undecided");
    // The error is reported and this action left out, but the other decisions are still weighed.
    decisions.Add([]() -> bool { throw Error("undecided"); }, [&] { calls += "0"; });
    decisions.Remove(decisions.Add([] { return true; }, [&] { calls += "1"; }));
    // An empty condition does not count as a yes.
    decisions.Add({}, [&] { calls += "2"; });
    CHECK(decisions.Add([] { return true; }, [&] { calls += "3"; }) == 3);
    decisions.Execute();
    CHECK(std::exchange(calls, "") == "3");

    struct Told : uState<char> {
        Told(char id, std::string& calls, const uFsm<char>& machine)
            : uState(id), calls(calls), machine(machine) {}
        void Start() override { calls += {'+', id, machine.CurId}; }
        void End() override { calls += {'-', id}; }
        std::string& calls;
        const uFsm<char>& machine;
    };
    uFsm<char> machine;
    for (const char id : {'A', 'B'}) machine.Add(std::make_shared<Told>(id, calls, machine));
    machine.Start('A');
    CHECK_THROWS_AS(machine.Switch('C'), Error);
    machine.Switch('B');
    // At the start CurId is already A, but within the switch B's Start still sees A, so CurId
    // changes only afterwards. The failed switch to C left no trace: A was not ended by it.
    CHECK(calls == "+AA-A+BA");
}

} // namespace game::Util
