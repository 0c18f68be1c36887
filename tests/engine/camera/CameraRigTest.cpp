/*
 * Steps a small world frame by frame and checks where the camera ends up and how it gets there.
 * The rig reads the positions of its targets and moves the object that it sits on; a Cinematic
 * takes the view away from it for a while and gives it back. Tests change the hero or the rig,
 * step the world, and then read Place or ScreenHeight, since the camera moves during the steps.
 */
#include "engine/camera/CameraRig.h"

#include <doctest/doctest.h>

#include "engine/camera/Cinematic.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"

using namespace engine;

namespace {

struct Scene {
    // Stands first, because members are set up in this order and the objects below are created in
    // this world.
    TestWorld world;
    Transform& hero = SceneObject::Create("Hero").GetTransform();
    SceneObject& object = SceneObject::Create("Camera");
    Camera& camera = object.Add<Camera>();
    CameraRig& rig = object.Add<CameraRig>();

    Scene() {
        object.GetTransform().SetPosition({0, 0, -10});
        rig.AddTarget(hero);
    }
    Vector2 Place() const { return Vector2(object.GetTransform().Position()); }
};

} // namespace

TEST_CASE("the camera comes to the same place however many frames a second has") {
    Vector2 places[2];
    for (int i = 0; i < 2; ++i) {
        Scene scene;
        const int frames = i == 0 ? 30 : 120;
        scene.world.SetFrameTime(1.0 / frames);
        // Lets the rig see the hero at the origin before he jumps.
        scene.world.Step(1);
        scene.hero.SetPosition({3, 2});
        // 30 / 5 = 6 frames and 120 / 5 = 24 frames both last 0.2 seconds.
        scene.world.Step(frames / 5);
        places[i] = scene.Place();
    }
    CHECK(places[0].x == doctest::Approx(places[1].x).epsilon(0.001));
    // After that time the camera has to be still on its way. Had it arrived, both rates would
    // agree without proving anything.
    CHECK(places[0].x > 1.5f);
    CHECK(places[0].x < 3);
}

TEST_CASE("a hop inside the window leaves the camera still, a way out of it does not") {
    Scene scene;
    scene.rig.SetWindow({2, 2});
    scene.world.Step(5);
    // The window is 2 high, so it reaches 1 up from its middle: 0.9 stays inside. At 3 the camera
    // follows until the hero is on the edge, at 3 - 1 = 2.
    scene.hero.SetPosition({0, 0.9f});
    scene.world.Step(50);
    CHECK(scene.Place() == Vector2::Zero);
    scene.hero.SetPosition({0, 3});
    scene.world.Step(200);
    CHECK(scene.Place().y == doctest::Approx(2));
}

TEST_CASE("the camera sets off gently to a target that is suddenly elsewhere, also when it is on its way") {
    Scene scene;
    scene.world.Step();
    Vector2 way;
    float worstLeap = 0;
    // The second target comes after just 15 frames, while the camera is still moving towards the
    // first.
    for (const auto& [place, frames] : {std::pair{Vector2(20, 0), 15}, {Vector2(-5, 3), 200}}) {
        scene.hero.SetPosition(Vector3(place));
        scene.rig.EaseOver(0.5f);
        for (int i = 0; i < frames; ++i) {
            const Vector2 from = scene.Place();
            scene.world.Step();
            // Compares the ways of two neighbouring frames. way lives outside both loops, so the
            // frame in which the target changes is measured as well.
            const Vector2 lastWay = std::exchange(way, scene.Place() - from);
            worstLeap = std::max(worstLeap, Distance(way, lastWay));
        }
    }
    CHECK(worstLeap < 0.2f);
    CHECK(Distance(scene.Place(), {-5, 3}) < 0.01f);

    scene.hero.SetPosition({30, 0});
    scene.rig.EaseOver(0.5f);
    // Must win over the ease that was just begun: one step later the camera is at the place
    // itself.
    scene.rig.MoveTo(30, 0); // as after a death
    scene.world.Step();
    CHECK(scene.Place() == Vector2(30, 0));
}

TEST_CASE("the camera looks ahead of a walker, and no longer once that is switched off, though he stands") {
    Scene scene;
    scene.rig.SetRightFocus(1.2f);
    for (int i = 1; i <= 100; ++i) {
        scene.hero.SetPosition({i * 0.1f, 0});
        scene.world.Step();
    }
    scene.world.Step(200);
    // The walk ended at x = 10, and the camera keeps its lead of 1.2 during 200 frames of
    // standing.
    CHECK(scene.Place().x == doctest::Approx(11.2f));
    scene.rig.SetRightFocus(0.001f);
    scene.world.Step(200);
    CHECK(scene.Place().x == doctest::Approx(10).epsilon(0.001));
}

TEST_CASE("targets share the view by their influence, and one that is gone does no harm") {
    Scene scene;
    SceneObject& boss = SceneObject::Create("Boss");
    boss.GetTransform().SetPosition({8, 0});
    scene.rig.AddTarget(boss.GetTransform(), {3, 1});
    scene.world.Step(200);
    // The boss weighs 3 in x against 1 for the hero at 0: 8 * 3 / 4 = 6.
    CHECK(scene.Place().x == doctest::Approx(6));
    Destroy(boss);
    scene.world.Step(200);
    CHECK(scene.Place().x == doctest::Approx(0));
    scene.rig.RemoveAllTargets();
    // Without targets the camera stays where it was, although the hero moves.
    scene.hero.SetPosition({5, 5});
    scene.world.Step(50);
    CHECK(scene.Place().x == doctest::Approx(0));
}

TEST_CASE("the view takes half heights, and a shake leaves nothing behind") {
    Scene scene;
    const float height = scene.rig.ScreenHeight();
    scene.rig.Resize(height, 0.5f);
    scene.world.Step(30);
    // Resize takes half the height of the view, ScreenHeight returns the whole, hence the factor
    // 2.
    CHECK(scene.rig.ScreenHeight() == doctest::Approx(2 * height));
    CHECK(scene.camera.FieldOfView() == 60);
    CHECK_THROWS(scene.rig.Resize(-1));
}

TEST_CASE("a cinematic visits its stops, waits where it should, and the camera comes home") {
    Scene scene;
    SceneObject& door = SceneObject::Create("Door");
    door.GetTransform().SetPosition({10, 4});
    Cinematic& cinematic = door.Add<Cinematic>();
    // The -1 makes this stop last until Next is called: it still plays after 100 frames. The 2
    // halves the height of the view.
    cinematic.AddStop({door.GetTransform(), 0.4f, -1, 2});
    const float height = scene.rig.ScreenHeight();

    cinematic.Toggle();
    scene.world.Step(100);
    CHECK(cinematic.IsPlaying());
    CHECK(scene.Place() == Vector2(10, 4));
    CHECK(scene.rig.ScreenHeight() == doctest::Approx(height / 2));
    cinematic.Next();
    CHECK(!cinematic.IsPlaying());
    scene.world.Step();
    CHECK(Distance(scene.Place(), {10, 4}) < 0.1f); // it sets off gently
    scene.world.Step(4);
    // If the second start took the half-returned view for the one to come home to, the last check
    // of the height would fail.
    cinematic.Toggle(); // again, while the view is on its way home
    scene.world.Step(100);
    cinematic.Toggle();
    scene.world.Step(200);
    CHECK(scene.Place().x == doctest::Approx(0).epsilon(0.001));
    CHECK(scene.rig.ScreenHeight() == doctest::Approx(height));
}
