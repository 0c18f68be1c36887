/*
 * Checks the helpers that walk lists and maps and those that look up, cut and thin out their
 * contents. The walks share one string, so the order of the digits in it shows which element was
 * visited when. A TestWorld stands behind each case because errors are announced to it before they
 * are thrown and scene objects live in it.
 */
#include "game/foundation/containers/UtilSysLists.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "game/foundation/containers/Mdic.h"
#include "game/foundation/containers/Mlist.h"

using namespace game;
using namespace game::Util;

TEST_CASE("an element that fails does not stop the walk") {
    TestWorld world;
    world.ExpectError("no luck");
    std::string seen;
    // The walk runs from the last element to the first: 3 is noted, 2 fails, 1 is still noted,
    // which gives "31".
    UtilSys::byInvokeAll(std::vector{1, 2, 3}, [&](int i) {
        if (i == 2) throw Error("no luck");
        seen += std::to_string(i);
    });
    CHECK(seen == "31");
    Mdic<int, int> map;
    for (int i = 1; i <= 3; ++i) map.Set(i, 10 * i);
    world.ExpectError("bad value");
    // ForValue goes forward, so 10 fails first and 20 and 30 still follow.
    map.ForValue([&](int value) {
        if (value == 10) throw Error("bad value");
        seen += std::to_string(value);
    });
    map.For({});
    // Each key is removed during its own visit, which the walk must bear; it runs backwards and
    // adds "321".
    UtilSys::byKeyInvokeAll(map, [&](int key) { map.Remove(key), seen += std::to_string(key); });
    CHECK(seen == "312030321");
    CHECK(map.KeyArray().empty());
    std::vector<int> list{1, 2, 3};
    // The first call empties the list. A further call would overwrite "3", so the walk has to
    // notice the new size.
    UtilSys::byInvokeAll(list, [&](int i) { list.clear(), seen = std::to_string(i); });
    CHECK(seen == "3");
}

TEST_CASE("lists and maps: once only, defaults, parts, names") {
    TestWorld world;
    Mlist<Vector2> points = std::vector<Vector2>{{1, 2}};
    points.AddOrSet({1, 2});
    CHECK(points.size() == 1);
    std::map<int, int> map;
    CHECK(UtilSys::GetOrAdd(map, 1, 5) == 5);
    CHECK(UtilSys::GetOrAdd(map, 1, 7) == 5);
    // The increment reaches the map itself, since GetOrAdd gives a reference: the stored 5 becomes
    // 6.
    ++UtilSys::GetOrAdd(map, 1, 7);
    CHECK(map[1] == 6);
    Mdic<int, int> ordered;
    UtilSys::SetOrAdd(ordered, 4, 1);
    CHECK(UtilSys::GetOrAdd(ordered, 4, 7) == 1);
    CHECK(UtilSys::SubArray<int>({1, 2, 3, 4}, 1, 2) == std::vector{2, 3});
    // Start 1 and length 2 need three elements, and there are two.
    CHECK_THROWS_AS(UtilSys::SubArray<int>({1, 2}, 1, 2), Error);

    const Ref<SceneObject> first = SceneObject::Create("Lamp"), second = SceneObject::Create("Lamp");
    // Both objects are called "Lamp"; the later one takes the name.
    CHECK(UtilSys::toNameDic<SceneObject>(std::vector{first, second})["Lamp"] == second);
    const auto hit = [](const Ref<SceneObject>& object, float distance) {
        CastHit found;
        found.object = object;
        found.distance = distance;
        return found;
    };
    const std::vector<CastHit> hits =
        UtilSys::RemoveDuplicates({hit(first, 1), hit(second, 2), hit(first, 3)});
    CHECK(hits.size() == 2);
    CHECK(hits[1].distance == 2);
    DestroyNow(*first);
    CHECK(UtilSys::isNull(first));
    // The list holds a dead reference but is not empty, and that is enough for isTrue.
    CHECK(UtilSys::isTrue(std::vector{first}));
}
