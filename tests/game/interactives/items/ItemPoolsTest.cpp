/*
 * Tests the sources that put things into a level: a pool that produces and recycles, one driven by
 * a message, and a loader. The cases run in the world "pools" and judge mostly by counting rigid
 * bodies, which works because that world holds none at the start. A produced thing falls, is
 * switched off when recycled, and can then be handed out again.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/interactives/items/ItemMgr.h"
#include "game/interactives/items/ItemPools.h"
#include "tests/engine/physics/Things.h"

namespace game {

namespace {

struct Pools {
    static std::vector<Ref<RigidBody>> Things() { return SceneObject::FindAll<RigidBody>(true); }
    // Produces a thing and runs the world until it has been switched off again, so on return it
    // lies idle in the pool.
    Ref<SceneObject> DropOne() {
        const Ref<SceneObject> thing = managed.Produce();
        world.RunUntil([&] { return !thing->IsActive(); });
        return thing;
    }

    // Must stay above managed, which is looked up in this world while the fixture is being built.
    TestWorld world{"pools"};
    ManagedRecyclingSys& managed = world.Find<ManagedRecyclingSys>("Managed");
};

} // namespace

TEST_CASE_FIXTURE(Pools, "pools: a managed one hands out the oldest, at rest, but never the last") {
    // When the second is asked for, only the first lies idle, and still a new one is made. With
    // two idle, the next call returns the older.
    const Ref<SceneObject> first = DropOne(), second = DropOne();
    CHECK(first != second);
    CHECK(managed.Produce() == first);
    CHECK(first->GetTransform().Position().y == 5);
    CHECK(first->Get<RigidBody>()->Velocity() == Vector2());

    managed.RecycleAll();
    CHECK_FALSE(first->IsActive());
    // The second is now the oldest idle thing, but dead. Passing over it leaves only the first,
    // which as the last one is not handed out.
    DestroyNow(*second);
    CHECK(managed.Produce() != first); // the dead one's turn

    Destroy(managed.Object());
    world.Step(2);
    CHECK(Things().empty());
    // The manager must forget the pool's id as well, not just its things.
    CHECK_FALSE(ManagedRecyclingSysMgr::Instance().Get(1));
}

TEST_CASE_FIXTURE(Pools, "pools: the log names two with the same id") {
    std::string warning;
    const uint64_t listener = Log::Subscribe([&](const LogEntry& entry) { warning = entry.text; });
    Instantiate(*Resources::Load<Template>("Blueprints/Dispenser"));
    // The listener writes to a local variable, so it has to go before the case ends.
    Log::Unsubscribe(listener);
    CHECK(warning == "/Dispenser(Clone): /Managed has the same id, 1");
}

TEST_CASE_FIXTURE(Pools, "pools: a running line needs only a few things, and lets others pass") {
    managed.produceInterval = 0.5f;
    RigidBody& stranger = AddBody({0, 2});
    stranger.Object().SetLayer(Layers::Number("Pipe"));
    world.Step(500);
    CHECK(stranger.IsActive());
    // The stranger is counted too, so the pool itself accounts for two to five.
    CHECK(Things().size() >= 3);
    CHECK(Things().size() <= 6);
}

TEST_CASE_FIXTURE(Pools, "pools: one produces when it is switched off, and skips what was destroyed") {
    const auto tell = [&](bool isOn) {
        Messages::SendTo(world.Find("ByEvent"), "MSG_ACTIVATE", isOn);
        world.Step(60);
    };
    tell(true);
    CHECK(Things().empty());
    tell(false);
    tell(false);
    // Two signals to switch off leave one thing, not two; once it is destroyed, another signal
    // makes a replacement.
    REQUIRE(Things().size() == 1);
    DestroyNow(Things()[0]->Object());
    tell(false);
    CHECK(Things().size() == 1);
}

TEST_CASE_FIXTURE(Pools, "pools: a loader makes one thing only") {
    for (int i = 0; i < 2; ++i) world.Find<ItemLoader>("Loader").LoadItem();
    REQUIRE(Things().size() == 1);
    CHECK(PlaceOf(*Things()[0]) == Vector2(21, 0));
}

} // namespace game
