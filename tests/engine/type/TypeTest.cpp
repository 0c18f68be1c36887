/*
 * Checks the names of enumerators, calls to component operations by their text name, and lists of
 * callbacks. Counter supplies the operations: CALL makes Add and Pick reachable for CallByName,
 * which converts the arguments and returns how many components it reached.
 */
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Fields.h"

using namespace engine;

// The gaps and the letter outside ASCII are deliberate test data: 3 is Pear, 7 is Ωmega, and 4 and
// 5 have no name.
enum class Fruit { Apple = 2, Pear, Plum = 6, Ωmega };
ENUM_NAMES(Fruit, 0, 10);

namespace {

class Counter : public Component {
    COMPONENT(Counter, Component)
public:
    void Add(float amount) { m_Sum += amount; }
    void Pick(Fruit fruit) { m_Fruit = fruit; }
    float m_Sum = 0;
    Fruit m_Fruit = Fruit::Apple;
    CallList m_Calls;
};
COMPONENT_FIELDS(Counter) {
    FIELD(m_Sum, "Sum");
    FIELD(m_Calls, "Calls");
    CALL(Add);
    CALL(Pick);
}

} // namespace

TEST_CASE("enumerators are known by the names in their declaration") {
    CHECK(NameOf(Fruit::Pear) == "Pear");
    CHECK(NameOf(Fruit(4)) == "4");
    CHECK(ValueOf<Fruit>("Plum") == Fruit::Plum);
    CHECK(!ValueOf<Fruit>("plum"));
    CHECK(AllOf<Fruit>() == std::vector{Fruit::Apple, Fruit::Pear, Fruit::Plum, Fruit::Ωmega});
}

TEST_CASE("a call by name reaches each component that has it, and nothing when it does not fit") {
    SceneObject& object = SceneObject::Create("Object");
    Counter& first = object.Add<Counter>();
    Counter& second = object.Add<Counter>();
    CHECK(CallByName(object, "Add", 2) == 2); // a whole number fits a fraction
    CHECK(first.m_Sum == 2);
    CHECK(second.m_Sum == 2);
    CHECK(CallByName(object, "Pick", "Plum") == 2);
    CHECK(first.m_Fruit == Fruit::Plum);

    std::string errors;
    const uint64_t log = Log::Subscribe([&](const LogEntry& entry) { errors += entry.text + "\n"; });
    CHECK(CallByName(object, "Add", "much") == 0);
    CHECK(CallByName(object, "Add") == 0);
    CHECK(CallByName(object, "Subtract", 1) == 0);
    // Two calls had unfitting arguments, on two components each, yet the same text arrives once.
    CHECK(errors ==
          "/Object: the arguments do not fit the operation Add\n"
          "/Object: no component has the operation Subtract\n");
    Log::Unsubscribe(log);
    EndRun();
}

TEST_CASE("a list of calls runs in order and heeds what is removed during it") {
    SceneObject& object = SceneObject::Create("Object");
    Counter& counter = object.Add<Counter>();
    std::string order;
    // Named, because Remove needs the same callback that was added.
    const Callback<void()> last = [&] { order += "last "; }, late = [&] { order += "late "; };
    counter.m_Calls.Add([&] {
        order += "first ";
        counter.m_Calls.Remove(last);
        counter.m_Calls.Add(late);
    });
    counter.m_Calls.Add(last);
    counter.m_Calls.Invoke();
    // "last" was removed before its turn, and "late" was added during the run, so it waits for the
    // next Invoke. That leaves two entries, the first and "late".
    CHECK(order == "first ");
    CHECK(counter.m_Calls.Count() == 2);
    EndRun();
}
