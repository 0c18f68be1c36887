/*
 * Lays coloured squares over one another and reads the middle pixel of a small capture, so that
 * the colour found there tells which square lies in front. The first test goes through a table of
 * pairs that differ in layer, order, depth or age. The second puts squares into sorting groups and
 * changes the groups between captures. The squares are scaled up so that they overlap in the pixel
 * that is read.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/images/Image.h"

using namespace engine;

namespace {

constexpr int kBackground = 2, kFront = 5; // sorting layers

// The cases fill this by position, as {layer, order, depth}; what is left out stays 0.
struct Place {
    int layer = 0, order = 0;
    float depth = 0;
};

SpriteRenderer& AddSquare(Colour colour, Place place, SceneObject* parent = nullptr) {
    static Ref<Sprite> white;
    // The sprite is made by the first call and shared by later ones. Its single pixel is white, so
    // the renderer's colour shows unchanged.
    if (!white) {
        Image image(1, 1);
        image.Set(0, 0, Colour::White);
        white = Sprite::Make(Texture::Make(image));
    }
    SceneObject& object = SceneObject::Create("Square", parent);
    object.GetTransform().SetPosition({0, 0, place.depth});
    object.GetTransform().SetLocalScale({500, 500, 1});
    SpriteRenderer& square = object.Add<SpriteRenderer>();
    square.SetSprite(white);
    square.SetColour(colour);
    square.SetSortingLayer(place.layer);
    square.SetSortingOrder(place.order);
    return square;
}

SortingGroup& AddGroup(Place place, SceneObject* parent = nullptr) {
    SortingGroup& group = SceneObject::Create("Group", parent).Add<SortingGroup>();
    group.GetTransform().SetPosition({0, 0, place.depth});
    group.SetSortingLayer(place.layer);
    group.SetSortingOrder(place.order);
    return group;
}

Camera& AddWideCamera() {
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    // Looks from z = -10, so a smaller depth is nearer: depth 1 is 11 away, depth 2 is 12 away.
    camera.GetTransform().SetPosition({0, 0, -10});
    return camera;
}

Colour Seen(Camera& camera) { return camera.Capture(16, 16).Get(8, 8); }

} // namespace

TEST_CASE("what is in front covers what is behind") {
    Screen::Open(DrawingMode::Memory);
    struct Case {
        const char* name;
        Place red, green; // green is younger
        Colour seen;
    };
    // Red is made first, so a full tie goes to green. In every row after the first red has to win,
    // which age alone would never give.
    const Case cases[] = {
        {"the younger", {}, {}, Colour::Green},
        {"the nearer", {0, 0, 1}, {0, 0, 2}, Colour::Red},
        {"the higher order, though it is farther", {0, 1, 5}, {0, 0, 0}, Colour::Red},
        {"a negative order lies behind", {0, 0, 0}, {0, -1, 0}, Colour::Red},
        {"the layer in front, whatever its order", {kFront, -5, 5}, {0, 9, 0}, Colour::Red},
        {"layers sort by their place, not by their number", {0, 0, 0}, {kBackground, 0, 0}, Colour::Red},
    };
    for (const Case& c : cases) {
        CAPTURE(c.name);
        // Each case has a world of its own, else squares of the case before could cover the pixel.
        TestWorld world;
        AddSquare(Colour::Red, c.red);
        AddSquare(Colour::Green, c.green);
        CHECK(Seen(AddWideCamera()) == c.seen);
    }
}

TEST_CASE("a sorting group takes one place for all below it") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddWideCamera();
    SortingGroup& group = AddGroup({0, 1});
    // By its own layer and order red would lie behind green; only the group's order 1 against 0
    // brings it forward. Without the group its own place counts again.
    SpriteRenderer& inGroup = AddSquare(Colour::Red, {kBackground, -9}, &group.Object());
    SpriteRenderer& outside = AddSquare(Colour::Green, {0, 0});
    CHECK(Seen(camera) == Colour::Red);
    group.SetEnabled(false);
    CHECK(Seen(camera) == Colour::Green);
    group.SetEnabled(true);

    SortingGroup& nested = AddGroup({0, -1}, &group.Object());
    AddSquare(Colour::Blue, {kFront, 9}, &nested.Object());
    // Inside the group red now stands at order 0 and the nested group at -1. Blue's front layer
    // counts only within the nested group, so it can't rise above red.
    inGroup.SetSortingLayer(0);
    inGroup.SetSortingOrder(0);
    CHECK(Seen(camera) == Colour::Red);
    outside.SetSortingOrder(1); // the group is older, but both stand at the same depth
    CHECK(Seen(camera) == Colour::Green);
}
