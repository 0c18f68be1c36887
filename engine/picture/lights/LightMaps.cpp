#include "engine/picture/lights/LightMaps.h"

#include <algorithm>
#include <cmath>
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

// The light at each pixel of a map, worked out here: the graphics device would have to end its work before
// each map could be read.
class Map {
public:
    Map(const Matrix4& projection, int width, int height)
        : m_Projection(projection), m_Width(width), m_Height(height), m_Light(size_t(width) * height) {}

    void Fill(Colour light) { std::ranges::fill(m_Light, Vector3(light.r, light.g, light.b)); }
    void AddPool(const Light2D& light);
    std::vector<uint8_t> Bytes() const;

private:
    Vector4 Place(Vector3 world) const { return m_Projection * Vector4{world.x, world.y, world.z, 1}; }
    Vector2 Pixel(Vector4 place) const {
        return (Vector2(place.x, place.y) / place.w + Vector2(1, 1)) * 0.5f *
               Vector2(float(m_Width), float(m_Height));
    }

    Matrix4 m_Projection;
    int m_Width, m_Height;
    std::vector<Vector3> m_Light;
};

struct State {
    std::vector<std::vector<const Light2D*>> sets; // of lights, as long as this picture is drawn
    std::map<int, gpu::TextureId> maps;            // by sorting layer
    std::vector<gpu::TextureId> textures;          // one for each set, kept for the next picture
    Matrix4 projection;
    int width = 0, height = 0;

    void FreeTextures() {
        for (const gpu::TextureId texture : std::exchange(textures, {})) gpu::FreeTexture(texture);
    }
    ~State() { FreeTextures(); }
};

Colour Shine(const Light2D& light) {
    const Colour shine = light.GetColour() * light.Intensity();
    return {std::min(shine.r, kBrightest), std::min(shine.g, kBrightest), std::min(shine.b, kBrightest)};
}

// Bright in the middle, dark at the rim; a spot only within its cone.
void Map::AddPool(const Light2D& light) {
    const Transform& place = light.GetTransform();
    const Vector4 seen = Place(place.Position());
    if (seen.w <= 0 || light.Radius() <= 0) return;
    // Light lies upright in the world. All of it counts as equally far away.
    const Vector2 middle = Pixel(seen), right = Pixel(Place(place.Position() + Vector3(1, 0))) - middle,
                  up = Pixel(Place(place.Position() + Vector3(0, 1))) - middle;
    const float area = Cross(right, up);
    if (area == 0) return;
    const Vector2 toX = Vector2(up.y, -up.x) / area, toY = Vector2(-right.y, right.x) / area;
    const Vector2 reach = Vector2(std::hypot(right.x, up.x), std::hypot(right.y, up.y)) * light.Radius();
    const int left = std::max(int(middle.x - reach.x), 0),
              last = std::min(int(middle.x + reach.x), m_Width - 1);
    const int low = std::max(int(middle.y - reach.y), 0),
              high = std::min(int(middle.y + reach.y), m_Height - 1);

    const bool isSpot = light.GetKind() == Light2D::Kind::Spot && light.Angle() < 360;
    const float half = Clamp(light.Angle(), 0, 360) / 2 * kDegToRad, sine = std::sin(half),
                cosine = std::cos(half);
    const Vector2 axis = Vector2(place.Up()).Normalised();
    const float perUnit = std::sqrt(std::abs(area)); // pixels
    const Colour shine = Shine(light);
    const Vector3 bright(shine.r, shine.g, shine.b);
    for (int y = low; y <= high; ++y)
        for (int x = left; x <= last; ++x) {
            const Vector2 pixel = Vector2(float(x) + 0.5f, float(y) + 0.5f) - middle;
            const Vector2 way{Dot(pixel, toX), Dot(pixel, toY)};
            float strength = std::max(1 - way.Length() / light.Radius(), 0.0f);
            if (isSpot) { // by how much of the pixel lies in the cone
                const float inside = sine * Dot(way, axis) - cosine * std::abs(Cross(way, axis));
                strength *= Clamp01(0.5f + inside * perUnit);
            }
            m_Light[size_t(y) * m_Width + x] += bright * strength;
        }
}

std::vector<uint8_t> Map::Bytes() const {
    std::vector<uint8_t> bytes(m_Light.size() * 4, 255);
    const auto byte = [](float light) { return uint8_t(std::min(light * kWhite + 0.5f, 255.0f)); };
    for (size_t i = 0; i < m_Light.size(); ++i) {
        bytes[i * 4] = byte(m_Light[i].x);
        bytes[i * 4 + 1] = byte(m_Light[i].y);
        bytes[i * 4 + 2] = byte(m_Light[i].z);
    }
    return bytes;
}

gpu::TextureId MakeMap(State& state, const std::vector<const Light2D*>& lights) {
    Map map(state.projection, state.width, state.height);
    const auto isGlobal = [](const Light2D* light) { return light->GetKind() == Light2D::Kind::Global; };
    Colour global = std::ranges::any_of(lights, isGlobal) ? Colour::Black : Colour::White;
    for (const Light2D* light : lights)
        if (isGlobal(light)) global = global + Shine(*light);
    map.Fill(global);
    for (const Light2D* light : lights)
        if (!isGlobal(light)) map.AddPool(*light);
    const size_t number = state.sets.size();
    if (number == state.textures.size())
        state.textures.push_back(gpu::MakeTexture(state.width, state.height, nullptr, true));
    gpu::WriteTexture(state.textures[number], 0, 0, state.width, state.height, map.Bytes().data());
    return state.textures[number];
}

} // namespace

gpu::TextureId LightMaps::None() {
    constexpr uint8_t kLight = uint8_t(kWhite), kPixels[] = {kLight, kLight, kLight, 255};
    static const gpu::TextureId none = gpu::MakeTexture(1, 1, kPixels, true);
    return none;
}

void LightMaps::Begin(const Matrix4& projection, int width, int height) {
    State& state = OfRun<State>();
    state.sets.clear();
    state.maps.clear();
    state.projection = projection;
    const int mapWidth = (width + kPixel - 1) / kPixel, mapHeight = (height + kPixel - 1) / kPixel;
    if (mapWidth != state.width || mapHeight != state.height) state.FreeTextures();
    state.width = mapWidth;
    state.height = mapHeight;
}

gpu::TextureId LightMaps::Of(int sortingLayer) {
    State& state = OfRun<State>();
    const auto known = state.maps.find(sortingLayer);
    if (known != state.maps.end()) return known->second;
    std::vector<const Light2D*> lights;
    for (const Light2D* light : Listed<Light2D>::All())
        if (light->IsActive() && light->Lights(sortingLayer)) lights.push_back(light);
    gpu::TextureId map = None();
    const auto same = std::ranges::find(state.sets, lights);
    if (same != state.sets.end()) {
        map = state.textures[size_t(same - state.sets.begin())];
    } else if (!lights.empty()) {
        map = MakeMap(state, lights);
        state.sets.push_back(lights);
    }
    return state.maps[sortingLayer] = map;
}

} // namespace engine
