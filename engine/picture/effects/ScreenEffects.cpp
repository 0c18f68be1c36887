#include "engine/picture/effects/ScreenEffects.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/picture/effects/FullScreen.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

// The renderers of one camera, by their place among the registered ones.
struct OfCamera {
    Ref<Camera> camera;
    std::map<size_t, std::unique_ptr<EffectRenderer>> renderers;

    void Release() {
        for (const auto& [place, renderer] : renderers) renderer->Release();
        renderers.clear();
    }
};

struct State {
    std::map<uint64_t, OfCamera> cameras;
    std::map<const TypeInfo*, Ref<Material>> materials; // of the built-in effects

    ~State() {
        for (auto& [id, camera] : cameras) camera.Release();
    }
};

// Draws from one of two pictures into the other, in turns.
class Passes {
public:
    explicit Passes(gpu::Target& picture) : m_Picture(&picture) {}

    void Draw(Material& material) {
        m_Next = m_Next == 1 ? 2 : 1;
        gpu::Target& target = ScratchTarget(m_Next, m_Picture->Width(), m_Picture->Height());
        DrawFullScreen(&material, m_Picture->Texture(), target);
        m_Picture = &target;
    }
    gpu::Target& Picture() { return *m_Picture; }

private:
    gpu::Target* m_Picture;
    int m_Next = 2;
};

void DrawBuiltIn(State& state, Passes& passes) {
    for (const BuiltInEffect& effect : BuiltInEffect::All()) {
        const EffectSettings& settings = Volume::Blended(*effect.settings);
        if (!settings.enabled) continue;
        Ref<Material>& material = state.materials[effect.settings];
        if (!material) material = Material::Make(effect.shader);
        if (effect.prepare(settings, *material)) passes.Draw(*material);
    }
}

void DrawRegistered(OfCamera& own, const Camera& camera, Passes& passes) {
    const auto& registered = EffectRenderer::Registered();
    for (size_t i = 0; i < registered.size(); ++i) {
        const EffectSettings& settings = Volume::Blended(*registered[i].first);
        if (!settings.enabled) continue;
        std::unique_ptr<EffectRenderer>& renderer = own.renderers[i];
        try {
            if (!renderer) {
                renderer = registered[i].second();
                renderer->Init();
            }
            renderer->Render(settings, {camera, passes.Picture().Width(), passes.Picture().Height(),
                                        [&](Material& material) { passes.Draw(material); }});
        } catch (const std::exception& error) {
            Log::Error(camera.Object(), registered[i].first->Name() + ": " + error.what());
        }
    }
}

} // namespace

bool ScreenEffects::AnyVolume() { return !Listed<Volume>::All().empty(); }

gpu::Target& ScreenEffects::Apply(const Camera& camera, gpu::Target& picture) {
    State& state = OfRun<State>();
    for (auto one = state.cameras.begin(); one != state.cameras.end();) {
        if (!one->second.camera) one->second.Release();
        one = one->second.camera ? std::next(one) : state.cameras.erase(one);
    }
    OfCamera& own = state.cameras[camera.Id()];
    own.camera = const_cast<Camera*>(&camera);
    Passes passes(picture);
    DrawBuiltIn(state, passes);
    DrawRegistered(own, camera, passes);
    return passes.Picture();
}

} // namespace engine
