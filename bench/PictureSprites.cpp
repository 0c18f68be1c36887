#include <memory>
#include <random>

#include "bench/Bench.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/drawing/Drawing.h"
#include "engine/picture/images/Image.h"

using namespace engine;

// Sprites of 64 small pictures in 4 layers; every tenth moves in each frame.
namespace {

class Crowd {
public:
    explicit Crowd(int count) {
        for (int i = 0; i < 64; ++i) {
            const int side = 16 + i % 5 * 8;
            m_Pictures.push_back(Sprite::Make(Texture::Make(Image(side, side))));
        }
        m_Camera = SceneObject::Create("Camera").Add<Camera>();
        m_Camera->GetTransform().SetPosition({0, 0, -10});
        std::mt19937 random(1);
        const auto place = [&] { return float(random() % 2000) / 100 - 10; };
        for (int i = 0; i < count; ++i) {
            SpriteRenderer& sprite = SceneObject::Create("Sprite").Add<SpriteRenderer>();
            sprite.SetSprite(m_Pictures[random() % 64]);
            sprite.SetSortingLayer(int(random() % 4));
            sprite.GetTransform().SetPosition({place(), place(), float(random() % 8)});
            if (i % 10 == 0) m_Moving.push_back(sprite.GetTransform());
        }
    }
    ~Crowd() { EndRun(); }

    void Move() {
        m_Way = -m_Way;
        for (const Ref<Transform>& moving : m_Moving) moving->Translate({m_Way, 0});
    }
    void Build() {
        m_Batches.Clear();
        Drawing::Paint(*m_Camera, m_Camera->Aspect(), m_Batches);
    }
    int CallCount() const { return m_Batches.CallCount(); }

private:
    std::vector<Ref<Sprite>> m_Pictures;
    Ref<Camera> m_Camera;
    std::vector<Ref<Transform>> m_Moving;
    float m_Way = 0.1f;
    Batches m_Batches;
};

// The least that has to be done: plain values from one array, written as vertices and indices.
double MeasureFlat(int count) {
    struct Flat {
        Vector2 place, size;
        Rect part;
        Colour32 colour;
    };
    const std::vector<Flat> sprites(count, {{1, 2}, {3, 4}, {{0, 0}, {1, 1}}, {}});
    std::vector<Vertex> vertices(count * 4);
    std::vector<uint32_t> indices(count * 6);
    return bench::Measure("the same vertices from a flat array", [&] {
        Vertex* to = vertices.data();
        uint32_t* index = indices.data();
        for (const Flat& sprite : sprites) {
            const uint32_t first = uint32_t(to - vertices.data());
            for (const Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1)})
                *to++ = {sprite.place + sprite.size * corner, sprite.part.min + sprite.part.size * corner,
                         sprite.colour};
            for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
        }
    });
}

double MeasureBuilding(int count) {
    Crowd crowd(count);
    const std::string name = std::to_string(count) + " sprites: ";
    crowd.Build();
    const double moving = bench::Measure(name + "moving a tenth", [&] { crowd.Move(); });
    const double both = bench::Measure(name + "moving and building the draw data", [&] {
        crowd.Move();
        crowd.Build();
    });
    bench::Limit(name + "draw calls a sprite", double(crowd.CallCount()) / count, 0.01);
    return both - moving;
}

} // namespace

BENCHMARK("picture_sprites") {
    Screen::Open(DrawingMode::Memory);
    const double few = MeasureBuilding(2000), many = MeasureBuilding(20'000);
    // Each sprite is an object of its own. Whether it lives, is active and shown to the camera, where it
    // stands in the order and where in the world is asked anew for each picture, while the array knows all
    // that: this takes 13 to 16 times as long. One allocation or look-up by name for each sprite would take
    // it past 20.
    bench::Limit("2000 sprites: draw data / flat array", few / MeasureFlat(2000), 20);
    bench::Limit("time a sprite at 20000 / at 2000", many / 10 / few, 2.5);
}
