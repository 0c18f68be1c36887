#include "engine/picture/lights/LightMaps.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr int kPixel = 8; // light is soft: each pixel of a map is so many wide
constexpr float kWhite = 128,
                kBrightest = 255 / kWhite; // light as it is, and what a map can hold; see Light()

// Which pixels of a map a light reaches, and how strongly.
struct Pool {
    int left = 0, last = -1, low = 0, high = -1;
    std::vector<float> strengths; // row by row; none: it is not in the picture
};

// The light at each pixel of a map is worked out here: a driver that draws without a graphics card would have
// to end its work before each map could be read.
struct State {
    struct Set { // lights that reach the same layers
        std::vector<const Light2D*> lights;
        LayerLight light;
    };
    std::deque<Set> sets; // of this picture
    std::map<int, const LayerLight*> layers;
    std::map<const Light2D*, Pool> pools; // a light mostly is in several sets
    std::vector<gpu::TextureId> maps;     // kept for the next picture; the first ones are in use
    size_t mapsInUse = 0;
    std::map<uint32_t, gpu::TextureId> even; // one pixel each, by its colour
    Matrix4 projection;
    int width = 0, height = 0;

    void FreeMaps() {
        for (const gpu::TextureId texture : std::exchange(maps, {})) gpu::FreeTexture(texture);
    }
    void FreeEven() {
        for (const auto& [colour, texture] : std::exchange(even, {})) gpu::FreeTexture(texture);
    }
    ~State() {
        FreeMaps();
        FreeEven();
    }

    Vector4 Place(Vector3 world) const { return projection * Vector4{world.x, world.y, world.z, 1}; }
    Vector2 Pixel(Vector4 place) const {
        return (Vector2(place.x, place.y) / place.w + Vector2(1, 1)) * 0.5f *
               Vector2(float(width), float(height));
    }
};

Colour Shine(const Light2D& light) {
    const Colour shine = light.GetColour() * light.Intensity();
    return {std::min(shine.r, kBrightest), std::min(shine.g, kBrightest), std::min(shine.b, kBrightest)};
}

// Bright in the middle, dark at the rim; a spot only within its cone.
Pool PoolOf(const State& map, const Light2D& light) {
    const Transform& place = light.GetTransform();
    const Vector4 seen = map.Place(place.Position());
    if (seen.w <= 0 || light.Radius() <= 0) return {};
    // Light lies upright in the world. All of it counts as equally far away.
    const Vector2 middle = map.Pixel(seen),
                  right = map.Pixel(map.Place(place.Position() + Vector3(1, 0))) - middle,
                  up = map.Pixel(map.Place(place.Position() + Vector3(0, 1))) - middle;
    const float area = Cross(right, up);
    if (area == 0) return {};
    const Vector2 toX = Vector2(up.y, -up.x) / area, toY = Vector2(-right.y, right.x) / area;
    const Vector2 reach = Vector2(std::hypot(right.x, up.x), std::hypot(right.y, up.y)) * light.Radius();
    Pool pool;
    pool.left = std::max(int(middle.x - reach.x), 0);
    pool.last = std::min(int(middle.x + reach.x), map.width - 1);
    pool.low = std::max(int(middle.y - reach.y), 0);
    pool.high = std::min(int(middle.y + reach.y), map.height - 1);
    if (pool.left > pool.last || pool.low > pool.high) return {};
    pool.strengths.reserve(size_t(pool.last - pool.left + 1) * size_t(pool.high - pool.low + 1));

    const bool isSpot = light.GetKind() == Light2D::Kind::Spot && light.Angle() < 360;
    const float half = Clamp(light.Angle(), 0, 360) / 2 * kDegToRad, sine = std::sin(half),
                cosine = std::cos(half);
    const Vector2 axis = Vector2(place.Up()).Normalised();
    const float perUnit = std::sqrt(std::abs(area)); // pixels
    for (int y = pool.low; y <= pool.high; ++y)
        for (int x = pool.left; x <= pool.last; ++x) {
            const Vector2 pixel = Vector2(float(x) + 0.5f, float(y) + 0.5f) - middle;
            const Vector2 way{Dot(pixel, toX), Dot(pixel, toY)};
            float strength = std::max(1 - way.Length() / light.Radius(), 0.0f);
            if (isSpot) { // by how much of the pixel lies in the cone
                const float inside = sine * Dot(way, axis) - cosine * std::abs(Cross(way, axis));
                strength *= Clamp01(0.5f + inside * perUnit);
            }
            pool.strengths.push_back(strength);
        }
    return pool;
}

const Pool& KnownPool(State& state, const Light2D* light) {
    const auto known = state.pools.find(light);
    return known != state.pools.end() ? known->second
                                      : state.pools.emplace(light, PoolOf(state, *light)).first->second;
}

void AddPool(std::vector<Vector3>& map, int width, const Pool& pool, Colour shine) {
    const Vector3 bright(shine.r, shine.g, shine.b);
    const float* strength = pool.strengths.data();
    for (int y = pool.low; y <= pool.high; ++y)
        for (int x = pool.left; x <= pool.last; ++x) map[size_t(y) * width + x] += bright * *strength++;
}

uint8_t Byte(float light) { return uint8_t(std::min(light * kWhite + 0.5f, 255.0f)); }

std::vector<uint8_t> Bytes(const std::vector<Vector3>& map) {
    std::vector<uint8_t> bytes(map.size() * 4, 255);
    for (size_t i = 0; i < map.size(); ++i) {
        bytes[i * 4] = Byte(map[i].x);
        bytes[i * 4 + 1] = Byte(map[i].y);
        bytes[i * 4 + 2] = Byte(map[i].z);
    }
    return bytes;
}

LayerLight EvenLight(State& state, Colour light) {
    const uint8_t bytes[] = {Byte(light.r), Byte(light.g), Byte(light.b), 255};
    gpu::TextureId& map = state.even[uint32_t(bytes[0]) << 16 | uint32_t(bytes[1]) << 8 | bytes[2]];
    if (!map) map = gpu::MakeTexture(1, 1, bytes, true);
    return {map, true, {float(bytes[0]) / kWhite, float(bytes[1]) / kWhite, float(bytes[2]) / kWhite, 1}};
}

LayerLight LightOf(State& state, const std::vector<const Light2D*>& lights) {
    const auto isGlobal = [](const Light2D* light) { return light->GetKind() == Light2D::Kind::Global; };
    Colour global = std::ranges::any_of(lights, isGlobal) ? Colour::Black : Colour::White;
    std::vector<std::pair<const Pool*, Colour>> pools;
    for (const Light2D* light : lights) {
        if (isGlobal(light))
            global = global + Shine(*light);
        else if (const Pool& pool = KnownPool(state, light); !pool.strengths.empty())
            pools.emplace_back(&pool, Shine(*light));
    }
    if (pools.empty()) return EvenLight(state, global);
    std::vector<Vector3> map(size_t(state.width) * state.height, Vector3(global.r, global.g, global.b));
    for (const auto& [pool, shine] : pools) AddPool(map, state.width, *pool, shine);
    if (state.mapsInUse == state.maps.size())
        state.maps.push_back(gpu::MakeTexture(state.width, state.height, nullptr, true));
    const gpu::TextureId texture = state.maps[state.mapsInUse++];
    gpu::WriteTexture(texture, 0, 0, state.width, state.height, Bytes(map).data());
    return {texture, false};
}

} // namespace

gpu::TextureId LightMaps::None() {
    constexpr uint8_t kLight = uint8_t(kWhite), kPixels[] = {kLight, kLight, kLight, 255};
    static const gpu::TextureId none = gpu::MakeTexture(1, 1, kPixels, true);
    return none;
}

void LightMaps::Begin(const Matrix4& projection, int width, int height) {
    constexpr size_t kMostEven = 64; // a light that fades has another colour in each picture
    State& state = OfRun<State>();
    state.sets.clear();
    state.layers.clear();
    state.pools.clear();
    state.mapsInUse = 0;
    if (state.even.size() > kMostEven) state.FreeEven();
    state.projection = projection;
    const int mapWidth = (width + kPixel - 1) / kPixel, mapHeight = (height + kPixel - 1) / kPixel;
    if (mapWidth != state.width || mapHeight != state.height) state.FreeMaps();
    state.width = mapWidth;
    state.height = mapHeight;
}

const LayerLight& LightMaps::Of(int sortingLayer) {
    State& state = OfRun<State>();
    const LayerLight*& known = state.layers[sortingLayer];
    if (known) return *known;
    std::vector<const Light2D*> lights;
    for (const Light2D* light : Listed<Light2D>::All())
        if (light->IsActive() && light->Lights(sortingLayer)) lights.push_back(light);
    const auto same = std::ranges::find(state.sets, lights, &State::Set::lights);
    if (same != state.sets.end()) return *(known = &same->light);
    const LayerLight light = LightOf(state, lights);
    state.sets.push_back({std::move(lights), light});
    return *(known = &state.sets.back().light);
}

} // namespace engine
