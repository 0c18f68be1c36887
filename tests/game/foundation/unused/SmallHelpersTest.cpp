/*
 * Exercises a set of small independent helpers: geometry, node search, an object pool, plans and
 * state machines, an arc movement, bit masks, log texts and function lists. Most tests build their
 * own little scene or list and compare the outcome with a value worked out by hand. Where calls
 * are made in a certain order, they are collected in one text.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/base/Maths.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/unused/Const.h"
#include "game/foundation/unused/DecisionAction.h"
#include "game/foundation/unused/DropdownList.h"
#include "game/foundation/unused/FuncList.h"
#include "game/foundation/unused/GameObjPool.h"
#include "game/foundation/unused/ParabolicMove.h"
#include "game/foundation/unused/TBag.h"
#include "game/foundation/unused/TaskPlan.h"
#include "game/foundation/unused/UnGfxMaths.h"
#include "game/foundation/unused/Utilitys.h"
#include "game/foundation/unused/debugLists.h"
#include "game/foundation/unused/uFsm.h"
#include "tests/Heard.h"

namespace game::Util {

TEST_CASE("the older geometry agrees with the engine's and divides by no zero") {
    const TestWorld world;
    const Quaternion turn = Quaternion::Euler(20, -130, 75);
    CHECK(Angle(UnGfx::Convert(UnGfx::Convert(turn)), turn) < 0.1f);
    CHECK(Distance(UnGfx::GetAxisX(turn), turn * Vector3(1, 0, 0)) < 1e-5f);
    CHECK(Distance(UnGfx::GetAxisY(turn), turn * Vector3(0, 1, 0)) < 1e-5f);
    CHECK(Distance(UnGfx::GetAxisZ(turn), turn * Vector3(0, 0, 1)) < 1e-5f);
    // A quaternion of length zero can't be normalised; it has to give a usable matrix instead of a
    // division by zero.
    CHECK(UnGfx::Convert(Quaternion{0, 0, 0, 0}).At(0, 0) == 1);
    CHECK(UnGfx::TranslateOnPlane({}, {0, 1, 0}, {0, 2, 0}, {1, 0, 0}) == Vector3(0, 2, 0));
    // The lines end at their given points: crossings at -1 and 6 are pulled back to the ends 0 and
    // 4 of the first one.
    for (const auto& [crossing, nearest] : {std::pair{-1.0f, 0.0f}, {1, 1}, {6, 4}})
        CHECK(UnGfx::ClosePointOfTwoLines({}, {4, 0, 0}, {crossing, 1, 1}, {crossing, 2, 1}).x == nearest);
    for (int i = 0; i < 50; ++i)
        CHECK(Angle(UnGfx::RandomVectorInsideCone({1, 1, 0}, 10), Vector3(1, 1, 0)) < 10.1f);

    float angle = 0;
    // On level ground the sine of twice the angle is gravity times distance over speed squared: 10
    // * 5 / 100 = 0.5, so 15 degrees. A distance of 11 would need 1.1 and is out of reach.
    CHECK(UnGfx::CalculateGravityAngle(5, 0, 10, 10, angle));
    CHECK(angle == doctest::Approx(15));
    CHECK(!UnGfx::CalculateGravityAngle(11, 0, 10, 10, angle));
    // Empty pieces are skipped and do not count as zero.
    CHECK(UnGfx::Str2Vector3("1,,2,3") == Vector3(1, 2, 3));
    // Three mip levels of 4 bytes a pixel: 64 + 16 + 4.
    CHECK(UnGfx::GetTextureSizeBytes(4, 4, 4, 3) == 84);
    Application::SetSize(2345, 1080, false);
    UnGfx::SetResolution(720, true);
    // 2345 * 720 / 1080 is about 1563.3, which comes out as the even number below it.
    CHECK(Application::Width() == 1562);
}

// The function's name is read from the call stack, so it needs a frame of its own. Inlining would
// remove that, and so could a tail call, which the appended dot prevents.
[[gnu::noinline]] std::string AskWhereWeAre() { return Utilitys::GetErrorLocation(0, true) + "."; }

TEST_CASE("nodes are found by name up and down, and a function knows its own") {
    const TestWorld world;
    SceneObject& root = SceneObject::Create("Room");
    SceneObject& hand = SceneObject::Create("Left Hand", &SceneObject::Create("Arm", &root));
    hand.SetActive(false);
    // The hand is inactive and its name only contains the text, in another case, so one flag
    // without the other finds nothing.
    CHECK(!Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", false, true));
    CHECK(!Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", true, false));
    CHECK(Utilitys::GetTransformByNameInChildren(root.GetTransform(), "HAND", true, true) ==
          &hand.GetTransform());
    CHECK(Utilitys::GetTransformByNameInAncestors(hand.GetTransform(), "room") == &root.GetTransform());
    CHECK(!Utilitys::IsDescendant(root.GetTransform(), root.GetTransform()));
    // The coordinates weigh 10000, 1000 and 100.
    CHECK(Utilitys::PositionToID({1, 2, 3}) == 12300);
    CHECK(AskWhereWeAre() == "game::Util:AskWhereWeAre.");

    std::vector shuffled{1, 2, 3, 4, 5, 6, 7, 8};
    Utilitys::RandomizeList(shuffled);
    // An even shuffle would leave eight values in order once in 40320 times.
    CHECK(!std::ranges::is_sorted(shuffled));
    CHECK(std::ranges::is_permutation(shuffled, std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
}

TEST_CASE("the pool hands out what was parked first, and nothing that was destroyed there") {
    const TestWorld world;
    GameObjPool& pool = GameObjPool::Instance();
    const Ref<SceneObject> a = pool.Create(), b = pool.Create(), c = pool.Create();
    for (const auto& object : {a, b, c}) pool.Destroy(*object);
    // b is destroyed while it is parked, so the pool has to pass over it and hand out c after a.
    DestroyNow(*b);
    CHECK(a == &pool.Create());
    CHECK(c == &pool.Create());
    CHECK(!pool.Create().Parent());
}

TEST_CASE("plans, decisions and the least state machine call in their order") {
    TestWorld world;
    std::string calls;
    TaskPlan plan([&] { calls += "done "; });
    // The same task added twice is finished by a single Finish.
    for (const char* task : {"a", "b", "b"}) plan.Add(task);
    for (const char* task : {"a", "b"}) calls += task, plan.Finish(task);
    CHECK(std::exchange(calls, "") == "abdone ");

    DecisionAction decisions;
    world.ExpectError("undecided");
    // A condition that throws is logged and counts as not met, and so does the empty one below.
    decisions.Add([]() -> bool { throw Error("undecided"); }, [&] { calls += "0"; });
    decisions.Remove(decisions.Add([] { return true; }, [&] { calls += "1"; }));
    decisions.Add({}, [&] { calls += "2"; });
    // Numbers are not used again after a removal: this is the fourth decision and gets 3.
    CHECK(decisions.Add([] { return true; }, [&] { calls += "3"; }) == 3);
    decisions.Execute();
    CHECK(std::exchange(calls, "") == "3");

    // Writes down the machine's CurId at each start, to show when it changes. The states only
    // refer to the text and the machine, so both have to outlive them.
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
    // An unknown id throws before the current state is ended, so no extra -A is written.
    CHECK_THROWS_AS(machine.Switch('C'), Error);
    machine.Switch('B');
    // At the first start CurId is already A, but during a switch the new state starts while CurId
    // still names the old one.
    CHECK(calls == "+AA-A+BA");
}

TEST_CASE("a thing flies to its place in an arc, tells it once and flies no more") {
    TestWorld world;
    SceneObject& object = SceneObject::Create("Object");
    int arrivals = 0;
    object.Add<ParabolicMove>().InitSet(
        {10, 0}, [&] { ++arrivals; }, 10);
    world.Step();
    // One step covers 10 * 0.02 = 0.2, and the flight begins at 42 degrees.
    CHECK(object.GetTransform().Position().y == doctest::Approx(0.2f * std::sin(42 * kDegToRad)));
    world.RunUntil([&] { return arrivals > 0; });
    CHECK(Distance(object.GetTransform().Position(), {10, 0}) < 0.01f);
    world.Step(2);
    CHECK(arrivals == 1);
    // The movement removes itself on arrival, so a new flight needs a new component.
    CHECK(!object.Get<ParabolicMove>());

    object.Add<ParabolicMove>().InitSet(
        object.GetTransform().Position(), [&] { ++arrivals; }, 10);
    world.Step();
    CHECK(arrivals == 2); // it was there already
}

TEST_CASE("a mask of bits goes only as a whole") {
    CHECK(Const::toTagInI(5, 0));
    CHECK(!Const::toTagInI(4, 5));
    // 5 holds only one of the two bits of 3 and stays as it is; 7 holds both and loses both.
    CHECK(Const::toTagRemoveI(5, 3) == 5);
    CHECK(Const::toTagRemoveI(7, 3) == 4);
    CHECK(Const::toTagSetI(8, 8, false) == 0);
    // Bit numbers wrap at 64, so 109 is the same as 45.
    CHECK(Const::l64 == Const::l0);
    CHECK(Const::l109 == 35184372088832);
    CHECK(Const::i31 < 0);
    // Bit 40 needs the 64-bit underlying type.
    enum class Wide : int64_t { Both = Const::l40 | Const::l3 };
    CHECK(Const::toTagInL(Wide::Both, Const::l40));
    CHECK(!Const::toTagInL(Wide::Both, Const::l41));
}

TEST_CASE("collections as texts for the log") {
    TestWorld world;
    CHECK(debug::vlistvdic(std::vector{1.5f, 2.0f}) == "{ 1.5 2 }");
    CHECK(debug::vlistvdic(std::vector<int>()) == "{ }");
    CHECK(debug::vlistvdic(std::vector<Vector2>{{1, 2}}) == "{ (1,2) }");
    CHECK(debug::vlistvdic(std::vector<std::vector<int>>{{1}, {2, 3}}) == "{ { 1 } { 2 3 } }");
    CHECK(debug::vlistvdic(std::map<int, Ref<SceneObject>>{{1, SceneObject::Create("Lamp")}}) ==
          "{ <1,Lamp>}");
    // Seven values get line breaks around them, while the short lists above stay in the line.
    CHECK(debug::vlistvdic(std::vector<int>(7, 0)) == "\n{ 0 0 0 0 0 0 0 }\n");
}

TEST_CASE("a bag of values and a list of choices keep their types") {
    auto bag = TBag<>::New(1, std::string("door"), 0.5f);
    bag.Set(2, "lift", 1.5f);
    CHECK(bag.t2 == "lift");
    DropdownList<int> choices;
    choices.Add("Low", 1);
    // The conversion wraps each value without changing its type; any_cast would throw otherwise.
    CHECK(std::any_cast<int>(DropdownList<std::any>(choices)[0].second) == 1);
}

TEST_CASE("functions give their values, and removed ones until the next update ends") {
    TestWorld world;
    Util::FuncList<int> list;
    for (int i = 0; i < 3; ++i) list.Add([i] { return i * 10; });
    const auto hear = [](int place, int value) {
        heard += std::to_string(place) + ":" + std::to_string(value) + " ";
    };
    CHECK(list.Remove(1));
    // A removed function gives the default value when asked for by its place, but keeps that place
    // until the update ends, so 2 still means the third one.
    CHECK(list.Invoke(1) == 0);
    CHECK(list.Invoke(2) == 20);
    list.Invoke(hear);
    // The call for all goes from the last place to the first and still includes the removed
    // function.
    CHECK(Taken() == "2:20 1:10 0:0 ");
    world.Step();
    list.Invoke(hear);
    // After the update the gap is closed, and the third function has moved to place 1. A place is
    // therefore no lasting key.
    CHECK(Taken() == "1:20 0:0 ");
}

} // namespace game::Util
