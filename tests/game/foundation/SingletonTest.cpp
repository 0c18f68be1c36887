/*
 * Checks the lifetimes of plain and component singletons. Instance makes the object on demand;
 * after SelfDispose the next call makes a new one, while a Ref to the old one is still good right
 * afterwards. Both cases close with EndRun, so that no instance stays for later tests.
 */
#include "game/foundation/Singleton.h"

#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/message/Messages.h"
#include "engine/type/Fields.h"

namespace game {
namespace {

struct Counter : Singleton<Counter> {
    int m_Value = 0;
    void Count() { ++m_Value; }
};

class Keeper : public Component, public SingletonScene<Keeper> {
    COMPONENT(Keeper, Component)
};
COMPONENT_FIELDS(Keeper) {}

} // namespace

TEST_CASE("a singleton serves until it is disposed, and lives until the run ends") {
    Counter::Instance().m_Value = 1;
    CHECK(Counter::Instance().m_Value == 1);
    const Ref<Counter> old = Counter::Instance();
    Counter::Instance().SelfDispose();
    CHECK(Counter::Instance().m_Value == 0);
    CHECK(old->m_Value == 1);
    Messages::Add("COUNT", Bind<&Counter::Count>(Counter::Instance()));
    Messages::Send("COUNT");
    CHECK(Counter::Instance().m_Value == 1);
    EndRun();
    CHECK(Counter::Instance().m_Value == 0);
    // The check above has made another instance, so the run is ended once more.
    EndRun();
}

TEST_CASE("a component singleton is made anew after its object's end, also in the same frame") {
    Ref<Keeper> first = Keeper::Instance();
    CHECK(first == Ref(Keeper::Instance()));
    CHECK(first->Object().Name() == "Keeper");
    first->SelfDispose();
    Ref<Keeper> second = Keeper::Instance();
    // The disposed component is still alive at this point, so old and new exist side by side.
    CHECK(first);
    CHECK(first != second);
    DestroyNow(second->Object());
    CHECK(Keeper::Instance().Object().Name() == "Keeper");
    EndRun();
}

} // namespace game
