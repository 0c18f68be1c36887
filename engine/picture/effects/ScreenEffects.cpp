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

struct EffectsState {
    std::map<uint64_t, OfCamera> cameras;
    std::map<std::string, Ref<Material>> materials; // of the built-in effects, by shader

    Material& MaterialOf(const std::string& shader) {
        Ref<Material>& material = materials[shader];
        if (!material) material = Material::Make(shader);
        return *material;
    }

    ~EffectsState() {
        for (auto& [id, camera] : cameras) camera.Release();
    }
};

// Draws from one of two pictures into the other, in turns.
class Passes {
public:
    explicit Passes(gpu::Target& picture) : m_Picture(&picture) {}

    void Draw(Material& material) {
        if (m_Colours) DrawNext(*std::exchange(m_Colours, nullptr));
        DrawNext(material);
    }
    // Waits: when nothing follows, it goes straight to the target.
    void DrawColours(Material& colours, Material& bloom) {
        m_Colours = &colours;
        if (colours.GetFloat("_Bloom") == 0) return;
        gpu::Target& glow = ScratchTarget(kGlowScratch, std::max(m_Picture->Width() / kGlowPixel, 1),
                                          std::max(m_Picture->Height() / kGlowPixel, 1));
        DrawFullScreen(&bloom, m_Picture->Texture(), glow);
        m_Glow = glow.Texture();
    }
    void Finish(gpu::Target& target) {
        DrawFullScreen(m_Colours, m_Picture->Texture(), target, gpu::Blend::Over, m_Glow);
    }
    gpu::Target& Picture() { return *m_Picture; }

private:
    static constexpr int kGlowScratch = 3, kGlowPixel = 4; // glow is soft: each of its pixels is so many wide

    void DrawNext(Material& material) {
        m_Next = m_Next == 1 ? 2 : 1;
        gpu::Target& target = ScratchTarget(m_Next, m_Picture->Width(), m_Picture->Height());
        DrawFullScreen(&material, m_Picture->Texture(), target, gpu::Blend::Replace,
                       std::exchange(m_Glow, 0));
        m_Picture = &target;
    }

    gpu::Target* m_Picture;
    int m_Next = 2;
    Material* m_Colours = nullptr;
    gpu::TextureId m_Glow = 0;
};

void DrawBuiltIn(EffectsState& state, Passes& passes) {
    bool changesColours = false;
    for (const BuiltInEffect& effect : BuiltInEffect::All()) {
        Material& material = state.MaterialOf(effect.shader);
        if (!effect.prepare(Volume::Blended(*effect.settings), material)) continue;
        if (material.ShaderName() == BuiltInEffect::kColours)
            changesColours = true;
        else
            passes.Draw(material);
    }
    if (changesColours)
        passes.DrawColours(state.MaterialOf(BuiltInEffect::kColours), state.MaterialOf("Effects/Bloom"));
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

void ScreenEffects::Apply(const Camera& camera, gpu::Target& picture, gpu::Target& target) {
    EffectsState& state = OfRun<EffectsState>();
    for (auto one = state.cameras.begin(); one != state.cameras.end();) {
        if (!one->second.camera) one->second.Release();
        one = one->second.camera ? std::next(one) : state.cameras.erase(one);
    }
    OfCamera& own = state.cameras[camera.Id()];
    own.camera = const_cast<Camera*>(&camera);
    Passes passes(picture);
    DrawBuiltIn(state, passes);
    DrawRegistered(own, camera, passes);
    passes.Finish(target);
}

} // namespace engine
