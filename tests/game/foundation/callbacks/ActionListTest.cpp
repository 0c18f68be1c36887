/*
 * Checks in what order callback lists call their entries, which keys and slots they give out, and
 * when removed or failing entries leave. The callbacks write to the shared text heard, and Taken
 * hands it over and empties it, so each check sees only what is new. The lists differ: Util's list
 * and the game's ActionList<> walk from the newest, while ActionList<int> walks in the order of
 * adding and removes later.
 */
#include "game/foundation/callbacks/ActionList.h"

#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/callbacks/ActionDic.h"
#include "game/foundation/time/Timer.h"
#include "tests/Heard.h"

using namespace game;

namespace {

Callback<void(int)> SayWith(std::string text) {
    return [text](int number) { heard += text + std::to_string(number); };
}

} // namespace

TEST_CASE("entries keep their slots, and new ones take the slot that was freed last") {
    SlotMap<int, char> map;
    for (int i = 0; i < 5; ++i) map.Set(i, char('a' + i));
    const auto order = [&] {
        std::string all;
        for (const auto& [key, value] : map.Entries()) all += value;
        return all;
    };
    map.Remove(1);
    map.Remove(3);
    // Slot 3 was freed last, so x goes there. After it y gets slot 1, and z, with no slot free,
    // goes to the end.
    map.Set(7, 'x');
    CHECK(order() == "acxe");
    map.Set(8, 'y');
    map.Set(9, 'z');
    // Key 0 is still in the map, so its value changes in place.
    map.Set(0, 'A');
    CHECK(order() == "Aycxez");
    CHECK(!map.Remove(1));
    CHECK(*map.Find(8) == 'y');
    map.Clear();
    map.Set(1, 'q');
    CHECK(order() == "q");
}

TEST_CASE("Util's list calls the newest first and walks what it began with") {
    TestWorld world;
    Util::ActionList<> list;
    const Callback<void()> b = Say("b");
    CHECK(list.Add(Say("a")) == 0);
    CHECK(list.Add(b) == 1);
    CHECK(list.Add(Say("c")) == 2);
    list.Invoke();
    CHECK(Taken() == "cba");
    CHECK(list.GetVkey(b) == 1);
    CHECK(list.Remove(b));
    CHECK(!list.Remove(b));
    // The key is new, but the slot is the one that b left, so the walk back through the slots
    // gives c, d, a.
    CHECK(list.Add(Say("d")) == 3);
    list.Invoke();
    CHECK(Taken() == "cda");

    // This entry is called first, being the newest. The error ends only its own call: c, d and
    // even the removed a are still heard in this walk.
    list.Add([&] { // after this walk "a" is gone and "e" is there
        list.Remove(0);
        list.Add(10, Say("e"));
        throw Error("it fails");
    });
    world.ExpectError("it fails");
    list.Invoke();
    CHECK(Taken() == "cda");
    list.Remove(4);
    list.Invoke();
    CHECK(Taken() == "cde"); // "e" has the slot of "a"

    // Calling the result gives the first d. The plain Next after it gives the second, and the two
    // that follow find nothing and stay silent.
    list.Next(3)();
    list.Next();
    list.Next(); // there is no 4 and no 5
    list.Next();
    list.Invoke(2);
    CHECK(Taken() == "ddc");
    list.Clear();
    // Clear starts the keys at 0 again, whereas ActionList<int> below goes on counting.
    CHECK(list.Add(Say("a")) == 0);
}

TEST_CASE("callbacks of an object leave with it, or when they fail") {
    TestWorld world;
    Util::ActionObjList list;
    SceneObject& first = SceneObject::Create("A");
    SceneObject& second = SceneObject::Create("B");
    const auto name = [](Referable& object) { heard += static_cast<SceneObject&>(object).Name(); };
    list.Add(first, name);
    list.Add(second, name);
    list.Add(second, [](Referable&) { throw Error("it fails"); });
    world.ExpectError("it fails");
    // The failing entry is called first, reported and taken out, which is why Remove(2) finds
    // nothing afterwards.
    list.Invoke();
    CHECK(Taken() == "BA");
    CHECK(!list.Remove(2));
    DestroyNow(first);
    list.Invoke(0);
    list.Invoke();
    CHECK(Taken() == "B");
    CHECK(!list.Remove(0));
}

TEST_CASE("keyed callbacks are called in order and leave in the scheduler's next walk") {
    TestWorld world;
    Timer::SetTimeScale(0); // leaving works all the same
    ActionList<int> list;
    CHECK(list.Add(SayWith("a")) == 0);
    CHECK(list.Add([&](int) { list.Remove(2); }) == 1);
    CHECK(list.Add(SayWith("b")) == 2);
    list.Invoke(1);
    // The removal of b was asked for in the walk before, but b is still heard until the world
    // steps.
    list.Invoke(2);
    CHECK(Taken() == "a1b1a2b2");
    world.Step();
    list.Invoke(3);
    // With two arguments the first is the key, so only a is called, with 4.
    list.Invoke(0, 4);
    CHECK(Taken() == "a3a4");
    list.Add(0, SayWith("c"));
    list.Clear();
    CHECK(list.Add(SayWith("d")) == 3);
    list.Invoke(5);
    CHECK(Taken() == "d5");
    list.Add([](int) { throw Error("it fails"); });
    // Here an error reaches the caller, after the entries before it have been called.
    CHECK_THROWS_AS(list.Invoke(6), Error);
    CHECK(Taken() == "d6");
    { ActionList<int>().Remove(0); } // a list that is gone by then
    // Runs the removal that the list above asked for, though the list itself no longer exists.
    world.Step();
}

TEST_CASE("callbacks under any key leave at the end of the scheduler's update, whatever the key holds") {
    TestWorld world;
    ActionDic<Ref<SceneObject>, int> riders;
    SceneObject& first = SceneObject::Create("A");
    SceneObject& second = SceneObject::Create("B");
    riders.Add(first, SayWith("a"));
    riders.Add(second, SayWith("b"));
    // Replaces the callback in its place, so c is called before b, as a would have been.
    riders.Add(first, SayWith("c"));
    riders.Invoke(1);
    riders.Remove(first);
    // Adding again does not call off the removal: d is heard once and leaves with the step.
    riders.Add(first, SayWith("d"));
    riders.Invoke(2);
    world.Step();
    riders.Invoke(3);
    CHECK(Taken() == "c1b1d2b2b3");
}

TEST_CASE("the game's list is a chain of steps that each call for the next") {
    TestWorld world;
    ActionList<> chain;
    const auto step = [&](std::string name) {
        return [&, name] {
            heard += name;
            Timer::Adds(
                0.02f, [&] { chain.Next(); }, true);
        };
    };
    chain.Add(step("a"));
    chain.Add(step("b"));
    chain.Add(Say("c"));
    chain.Next();
    CHECK(Taken() == "a");
    world.Step();
    CHECK(Taken() == "b");
    world.Step(3);
    CHECK(Taken() == "c");
    // Past its last entry this chain throws, where Util's list stays silent.
    CHECK_THROWS_AS(chain.Next(), Error);

    chain.Clear();
    const Callback<void()> b = Say("b");
    // The lambda holds a reference to the variable it initialises, which is complete by the time
    // it is called.
    const Callback<void()> once = [&] { chain.Remove(once), heard += "once"; };
    chain.Add(Say("a"));
    chain.Add(once);
    CHECK(chain.Add(b) == 2);
    chain.Invoke();
    // The first walk gives b, once, a; by the second, once has removed itself, leaving b, a.
    chain.Invoke();
    CHECK(Taken() == "bonceaba");
    CHECK(chain.Remove(b));
    // The freed key 2 is not given out again.
    CHECK(chain.Add(b) == 3);
    CHECK(chain.Count() == 2);
}
