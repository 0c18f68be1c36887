#include "engine/picture/lights/LightMaps.h"

#include <cmath>
#include <map>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Material.h"
#include "engine/picture/drawing/Batches.h"
#include "engine/picture/effects/FullScreen.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr int kFirstScratch = 16; // numbers of ScratchTarget; one for each set of lights
constexpr int kAround = 32;       // corners of a full circle
// A map holds this part of the light, so that it can be brighter than white. Its alpha tells the shaders.
constexpr float kHeld = 0.5f;

struct State {
    std::vector<std::vector<const Light2D*>> sets; // of lights, as long as this picture is drawn
    std::map<int, gpu::TextureId> maps;            // by sorting layer
    Ref<Material> glow;
    Batches batches;
    Matrix4 projection;
    int width = 0, height = 0;
};

Colour Shine(const Light2D& light) { return (light.GetColour() * light.Intensity()).WithAlpha(1); }

// Bright in the middle, dark at the rim.
void AddPool(Batches& batches, const Light2D& light) {
    const Transform& place = light.GetTransform();
    const bool isSpot = light.GetKind() == Light2D::Kind::Spot;
    const float opening = isSpot ? Clamp(light.Angle(), 0, 360) : 360;
    const Vector3 middle = place.Position();
    const Colour32 bright = (Shine(light) * kHeld).WithAlpha(1), dark = Colour::Black;
    const auto rim = [&](float degrees) {
        return Vertex{middle + Vector3(Rotate(Vector2(place.Up()), degrees) * light.Radius()), {}, dark};
    };
    std::vector<Vertex> vertices{{middle, {}, bright}};
    std::vector<uint32_t> triangles;
    for (int i = 0; i <= kAround; ++i) {
        vertices.push_back(rim(opening * (float(i) / kAround - 0.5f)));
        if (i > 0) triangles.insert(triangles.end(), {0, uint32_t(i), uint32_t(i) + 1});
    }
    batches.Add(vertices, triangles);
}

gpu::TextureId DrawSet(State& state, const std::vector<const Light2D*>& lights, int number) {
    Colour global = Colour::Black;
    bool hasGlobal = false;
    state.batches.Clear();
    if (!state.glow) state.glow = Material::Make("Glow");
    state.batches.Use(state.glow.Get(), nullptr);
    for (const Light2D* light : lights)
        if (light->GetKind() == Light2D::Kind::Global) {
            global = global + Shine(*light);
            hasGlobal = true;
        } else {
            AddPool(state.batches, *light);
        }
    gpu::Target& target = ScratchTarget(kFirstScratch + number, state.width, state.height);
    target.Clear((hasGlobal ? global : Colour::White).WithAlpha(kHeld));
    state.batches.Draw({state.projection, {float(state.width), float(state.height)}});
    return target.Texture();
}

} // namespace

void LightMaps::Begin(const Matrix4& projection, int width, int height) {
    State& state = OfRun<State>();
    state.sets.clear();
    state.maps.clear();
    state.projection = projection;
    state.width = std::max(width / 4, 1); // light is soft
    state.height = std::max(height / 4, 1);
}

gpu::TextureId LightMaps::Of(int sortingLayer) {
    State& state = OfRun<State>();
    const auto known = state.maps.find(sortingLayer);
    if (known != state.maps.end()) return known->second;
    std::vector<const Light2D*> lights;
    for (const Light2D* light : Listed<Light2D>::All())
        if (light->IsActive() && light->Lights(sortingLayer)) lights.push_back(light);
    gpu::TextureId map = Textures::White().id;
    const auto same = std::ranges::find(state.sets, lights);
    if (!lights.empty()) {
        map = same == state.sets.end()
                  ? DrawSet(state, lights, int(state.sets.size()))
                  : ScratchTarget(kFirstScratch + int(same - state.sets.begin()), state.width, state.height)
                        .Texture();
        if (same == state.sets.end()) state.sets.push_back(lights);
    }
    return state.maps[sortingLayer] = map;
}

} // namespace engine
