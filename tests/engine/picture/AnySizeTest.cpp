/*
 * Draws the room any_size into small pictures and compares single pixels with the expected
 * colours. Sprites of free size and ground that follows its collider are both switched on by their
 * test, then looked at through SeenAt, which turns a place in the room into a pixel.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/PolygonRenderer.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/images/Image.h"

using namespace engine;

// The room's camera shows -4 to 4 in both directions. Its picture is 2 units a side: a red border of 0.5
// around a middle that is green on the left and blue on the right.
static Colour SeenAt(Vector2 place) {
    // 160 pixels for 8 units make 20 per unit: -3.2 becomes pixel 16. Places must lie inside -4 to
    // 4.
    return Camera::Main()->Capture(160, 160).Get(int((place.x + 4) * 20), int((place.y + 4) * 20));
}

TEST_CASE("a sprite of any size keeps its border, and stretches or tiles its middle") {
    Screen::Open(DrawingMode::Stills);
    TestWorld world("rooms/any_size");
    SpriteRenderer& frame = *world.Find("Frame").Get<SpriteRenderer>();
    frame.Object().SetActive(true);
    // At 7 units wide the middle reaches from -3 to 3. Stretched, its left half is green, so -0.3
    // is green; tiled in units, the tile from -1 to 0 turns blue at -0.5, so -0.3 is blue. A
    // height of 0 keeps the picture's own 2 units, which leaves 1.2 outside. At 0.6 wide the two
    // borders leave no room for a middle.
    const struct {
        Vector2 size;
        bool tiled;
        Vector2 place;
        Colour seen;
    } cases[] = {
        {{7, 5}, false, {-3.2f, 0}, Colour::Red},     {{7, 5}, false, {-2.8f, 1.8f}, Colour::Green},
        {{7, 5}, false, {-0.3f, 0}, Colour::Green},   {{7, 5}, false, {0, 2.2f}, Colour::Red},
        {{7, 5}, true, {-0.3f, 0}, Colour::Blue},     {{7, 5}, true, {0.3f, 0}, Colour::Green},
        {{2.5f, 0}, true, {0.6f, 0}, Colour::Green}, // the last tile is cut off, not squeezed
        {{2.5f, 0}, true, {0, 1.2f}, Colour::Black},  {{0.6f, 5}, false, {0, 0}, Colour::Red},
        {{0.6f, 5}, false, {0.4f, 0}, Colour::Black},
    };
    for (const auto& c : cases) {
        CAPTURE(&c - cases);
        frame.SetSize(c.size);
        frame.SetTiled(c.tiled);
        CHECK(SeenAt(c.place) == c.seen);
    }
    CHECK(frame.WorldBounds().Size() == Vector3(0.6f, 5));
}

TEST_CASE("ground shows its collider: tiled, with a rim where it faces up, and nothing outside") {
    Screen::Open(DrawingMode::Stills);
    TestWorld world("rooms/any_size");
    SceneObject& ground = world.Find("Ground");
    ground.SetActive(true);
    // The rim is white at the top and on the cave's floor, which both face up; the cave's ceiling
    // at 0.6 faces down and gets the plain red border.
    const std::pair<Vector2, Colour> cases[] = {
        {{-1.25f, 1}, Colour::Green}, {{1.25f, -1}, Colour::Blue}, {{0, 2.9f}, Colour::White},
        {{0, 3.1f}, Colour::Black},   {{-2.9f, 0}, Colour::Red},   {{0, 0}, Colour::Black}, // the cave
        {{0, -0.6f}, Colour::White},  {{0, 0.6f}, Colour::Red},
    };
    for (const auto& [place, seen] : cases) {
        CAPTURE(place.x);
        CAPTURE(place.y);
        CHECK(SeenAt(place) == seen);
    }
    // The picture follows without a step in between. The new top is at 0.1, which puts the rim
    // where the cave was.
    ground.Get<PolygonCollider>()->SetPaths({{{-1, -1}, {1, -1}, {1, 0.1f}, {-1, 0.1f}}});
    CHECK(SeenAt({0, 0}) == Colour::White);
    CHECK(SeenAt({0, 2.9f}) == Colour::Black);
}
