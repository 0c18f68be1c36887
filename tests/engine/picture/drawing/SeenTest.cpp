#include <random>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/PolygonRenderer.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/drawing/SeenCells.h"
#include "engine/picture/images/Image.h"

using namespace engine;

// Blocks of 8 x 8 pixels: mostly solid ones to the left, clear ones to the right, some half clear.
static Image Patches(std::mt19937& random) {
    Image image(64, 48);
    for (int y = 0; y < 48; y += 8)
        for (int x = 0; x < 64; x += 8) {
            const float alphas[] = {x < 40 ? 1.0f : 0.0f, x < 40 ? 1.0f : 0.0f, 0.5f};
            const Colour colour(float(random() % 4) / 3, float(random() % 4) / 3, 1, alphas[random() % 3]);
            for (int i = 0; i < 64; ++i) image.Set(x + i % 8, y + i / 8, colour);
        }
    return image;
}

// A belt that stands still draws the same, but nobody knows that of its shader: so all it draws is painted.
TEST_CASE("leaving out what is hidden or clear changes no pixel") {
    Screen::Open(DrawingMode::Memory);
    Screen::SetAntiAliasing(0); // else a pixel that an edge cuts takes colour from beyond the edge
    TestWorld world;
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({0, 0, -5});
    std::mt19937 random(1);
    const auto chance = [&](float from, float to) {
        return from + (to - from) * float(random() % 1000) / 999;
    };
    std::vector<Ref<Sprite>> pictures;
    for (int i = 0; i < 5; ++i) pictures.push_back(Sprite::Make(Texture::Make(Patches(random))));
    std::vector<Ref<SpriteRenderer>> sprites;
    for (int i = 0; i < 60; ++i) {
        SpriteRenderer& sprite = SceneObject::Create("Sprite").Add<SpriteRenderer>();
        sprite.SetSprite(pictures[size_t(i) / 6 % 5]);
        sprite.SetColour(Colour::White.WithAlpha(i % 4 == 0 ? 0.5f : i % 7 == 0 ? 0 : 1));
        Transform& place = sprite.GetTransform();
        place.SetPosition({chance(-4, 4), chance(-3, 3), float(i % 3)});
        place.SetLocalScale({chance(-6, 6), chance(1, 6), 1});
        if (i % 5 == 0) place.Rotate({0, float(i % 2) * 20, chance(0, 360)});
        sprites.push_back(sprite);
    }
    SceneObject& ground = SceneObject::Create("Ground");
    ground.Add<PolygonCollider>().SetPaths({{{-4, -3}, {3, -3}, {4, 1}, {0, -1}, {-3, 2}}});
    PolygonRenderer& filled = ground.Add<PolygonRenderer>();
    ground.GetTransform().SetPosition({0, 0, 1});
    const auto seenWith = [&](const char* shader) { // every other one stays, as outlines show a picture twice
        filled.SetMaterial(Material::Make(shader));
        for (size_t i = 0; i < sprites.size(); ++i)
            sprites[i]->SetMaterial(Material::Make(i % 2 ? shader : "Belt"));
        return camera.Capture(333, 211).Bytes();
    };
    camera.Capture(8, 8); // brings the pictures to a page that they share
    const std::vector<uint8_t> some = seenWith("Sprite"), all = seenWith("Belt");
    int largest = 0;
    for (size_t i = 0; i < all.size(); ++i) largest = std::max(largest, std::abs(some[i] - all[i]));
    CHECK(largest <= 3); // each layer is rounded
}

TEST_CASE("what lies behind solid cells is not seen, nor where a picture is clear") {
    Image image(64, 64);
    for (int i = 0; i < 32 * 64; ++i) image.Set(i % 32, i / 32, Colour::Red); // the left half
    const Opacity half(image), solid(Image(1, 1, Image::Kind::Rgb));
    SeenCells cells;
    cells.Begin({160, 80});
    const Rect lower{{0, 0}, {160, 32}}, whole{{0, 0}, {160, 80}};
    const auto add = [&](const Rect& area, const Opacity& opacity, bool hides) {
        const auto parts = cells.Add({area, {0, 0}, {1, 1}, &opacity, hides});
        return std::vector<Rect>(parts.begin(), parts.end());
    };
    CHECK(add(lower, half, true) ==
          std::vector<Rect>{{{0, 0}, {96, 32}}}); // with the cell that the edge is in
    CHECK(!cells.IsSeen({{10, 10}, {50, 20}}));
    CHECK(cells.IsSeen({{10, 10}, {90, 20}}));
    CHECK(cells.IsSeen({{10, 10}, {50, 30}}));
    CHECK(!cells.IsSeen({{170, 10}, {50, 30}})); // outside
    CHECK(add(whole, solid, false) == std::vector<Rect>{{{64, 0}, {96, 32}}, {{0, 32}, {160, 48}}});
    CHECK(cells.IsSeen(whole)); // the last one hides nothing
    cells.Cover({{64, 80}, {64, -16}, {160, 80}});
    CHECK(!cells.IsSeen({{64, 32}, {48, 48}})); // the cells that lie wholly in the triangle
    CHECK(cells.IsSeen({{112, 32}, {16, 16}}));
    cells.Cover({{120, 40}, {120, 40}, {120, 40}}); // of no size
    CHECK(cells.IsSeen({{112, 32}, {16, 16}}));
}
