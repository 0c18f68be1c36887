/*
 * Lets a Seeker ask for ways and an area find them round colliders. A request is only noted at
 * first; the next Frame::Run answers it through the callback, with an error if no usable area
 * covers the start.
 */
#include "engine/navigation/Seeker.h"

#include "engine/loop/Frame.h"
#include "engine/navigation/NavArea.h"
#include "engine/physics/BoxCollider.h"
#include "tests/engine/script/FromText.h"

using namespace engine;

TEST_CASE("a seeker answers in the next frame, unless its request was cancelled") {
    SceneObject& room = SceneObject::Create("Room");
    AddFromText<NavArea>(room, R"({ "Size": [20, 10] })");
    Seeker& seeker = SceneObject::Create("Ball").Add<Seeker>();
    std::string answers;
    const auto request = [&](Vector3 from) {
        // The start is captured by copy, because the answer comes after this call has returned.
        seeker.Request(from, {3, 0}, [&answers, from](const PathResult& path) {
            answers += path.HasError() ? "error " : std::to_string(path.Corners().size()) + " ";
            CHECK(path.StartPoint() == from);
        });
    };
    request({-3, 0, 1});
    CHECK(!seeker.IsIdle());
    CHECK(answers == "");
    Frame::Run(0.02);
    CHECK(answers == "2 ");
    CHECK(seeker.IsIdle());
    request({-3, 0});
    seeker.Cancel();
    Frame::Run(0.02);
    request({-30, 0}); // outside every area
    Frame::Run(0.02);
    // Wide enough to hold the start, but with a cell size of 0, so the answer must still be an
    // error.
    AddFromText<NavArea>(SceneObject::Create("Bad"), R"({ "Size": [200, 10], "CellSize": 0 })");
    request({-30, 0});
    Frame::Run(0.02);
    CHECK(answers == "2 error error ");
    EndRun();
}

TEST_CASE("solid walls stand in a flyer's way, triggers do not") {
    SceneObject& room = SceneObject::Create("Room");
    NavArea& area = AddFromText<NavArea>(room, R"({ "Size": [20, 10] })");
    BoxCollider& wall = SceneObject::Create("Wall").Add<BoxCollider>();
    wall.SetSize({0.5f, 6});
    const std::vector<Vector2> around = area.FindWay({-4, 0}, {4, 0});
    REQUIRE(around.size() > 2);
    // Corners stay half a unit off the wall: more than 0.25 + 0.5 to the side, or 3 + 0.5 above or
    // below.
    for (const Vector2 corner : around) CHECK((std::abs(corner.x) > 0.75f || std::abs(corner.y) > 3.5f));
    wall.SetTrigger(true);
    area.Rescan();
    CHECK(area.FindWay({-4, 0}, {4, 0}).size() == 2);
    EndRun();
}
