/*
 * Sends points through the camera to the screen and back, with both lenses, and checks the
 * viewport places and rays on the way. The numbers are chosen so that both lenses show the same at
 * a depth of 0, which lets one table serve for both.
 */
#include "engine/picture/Camera.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/Screen.h"

using namespace engine;

TEST_CASE("a point seen on the screen leads back to the same point") {
    TestWorld world;
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({3, 1, -6});
    // The camera stands 6 in front of z = 0, and half of 90 degrees has a tangent of 1, so the
    // perspective view is 6 high each way there, just like the orthographic one.
    camera.SetFieldOfView(90);
    camera.SetHalfHeight(6);

    struct Case {
        const char* name;
        Vector3 point, viewport; // z: the distance in front
    };
    const float aspect = Screen::Aspect();
    const Case cases[] = {
        {"centre", {3, 1, 0}, {0.5f, 0.5f, 6}},
        {"upper right corner", {3 + 6 * aspect, 7, 0}, {1, 1, 6}},
        {"lower left corner", {3 - 6 * aspect, -5, 0}, {0, 0, 6}},
        {"behind", {4, 2, -8}, {}},
    };
    for (const Camera::Lens lens : {Camera::Lens::Perspective, Camera::Lens::Orthographic}) {
        camera.SetLens(lens);
        for (const Case& c : cases) {
            CAPTURE(c.name);
            const Vector3 screen = camera.WorldToScreen(c.point);
            CHECK((camera.ScreenToWorld(screen) - c.point).Length() < 0.0001f);
            // Points behind still lead back to themselves, but have a negative distance; their
            // viewport entry is empty and not compared.
            if (c.point.z < -6) {
                CHECK(screen.z < 0);
                continue;
            }
            CHECK((camera.WorldToViewport(c.point) - c.viewport).Length() < 0.0001f);
            const Ray ray = camera.ScreenRay(Vector2(screen));
            CHECK((ray.AtDepth(0) - c.point).Length() < 0.001f);
        }
    }
    CHECK_THROWS(camera.SetFieldOfView(180));
    // The refused angle has left the old one in place.
    CHECK(camera.FieldOfView() == 90);
}
