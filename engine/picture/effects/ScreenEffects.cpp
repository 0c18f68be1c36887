#include "engine/picture/effects/ScreenEffects.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/drawing/Shader.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/picture/effects/FullScreen.h"
#include "engine/picture/effects/Volume.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr int kTrialScratch = 4; // number of a ScratchTarget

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
    // Both are made at once: the second one took several ms when an effect began in the middle of a room.
    explicit Passes(gpu::Target& picture) : m_Picture(&picture) {
        for (const int number : {1, 2}) ScratchTarget(number, picture.Width(), picture.Height());
    }

    void Draw(Material& material) {
        DrawWaiting();
        DrawNext(material);
    }
    // Waits: when nothing follows, it goes straight to the target.
    void DrawLater(Material& material) {
        DrawWaiting();
        m_Waiting = &material;
    }
    void DrawColours(Material& colours) {
        DrawWaiting();
        if (colours.GetFloat("_Bloom") != 0 || colours.GetFloat("_Vignette") != 0) {
            gpu::Target& soft = ScratchTarget(kSoftScratch, std::max(m_Picture->Width() / kSoftPixel, 1),
                                              std::max(m_Picture->Height() / kSoftPixel, 1));
            colours.SetShader("Effects/Bloom"); // takes its settings from the same material
            DrawFullScreen(&colours, m_Picture->Texture(), soft);
            colours.SetShader(BuiltInEffect::kColours);
            m_Soft = soft.Texture();
        }
        m_Waiting = &colours;
    }
    void Finish(gpu::Target& target, gpu::Blend blend) {
        DrawFullScreen(m_Waiting, m_Picture->Texture(), target, blend, m_Soft);
    }
    gpu::Target& Picture() { return *m_Picture; }

private:
    // Glow and vignette are soft: each pixel of their picture is so many wide.
    static constexpr int kSoftScratch = 3, kSoftPixel = 4;

    void DrawWaiting() {
        if (m_Waiting) DrawNext(*std::exchange(m_Waiting, nullptr));
    }
    void DrawNext(Material& material) {
        m_Next = m_Next == 1 ? 2 : 1;
        gpu::Target& target = ScratchTarget(m_Next, m_Picture->Width(), m_Picture->Height());
        DrawFullScreen(&material, m_Picture->Texture(), target, gpu::Blend::Replace,
                       std::exchange(m_Soft, 0));
        m_Picture = &target;
    }

    gpu::Target* m_Picture;
    int m_Next = 2;
    Material* m_Waiting = nullptr;
    gpu::TextureId m_Soft = 0;
};

void DrawBuiltIn(EffectsState& state, Passes& passes) {
    Material& colours = state.MaterialOf(BuiltInEffect::kColours);
    bool changesColours = false;
    for (const BuiltInEffect& effect : BuiltInEffect::All()) {
        const bool isColours = std::string_view(effect.shader) == BuiltInEffect::kColours;
        Material& material = isColours ? colours : state.MaterialOf(effect.shader);
        const bool isOn = effect.prepare(Volume::Blended(*effect.settings), material);
        if (isColours) {
            changesColours |= isOn;
        } else if (isOn) {
            if (std::exchange(changesColours, false)) passes.DrawColours(colours);
            passes.DrawLater(material);
        }
    }
    if (changesColours) passes.DrawColours(colours);
}

// A shader is compiled for good when it is drawn first, which can take several frames. So each is used once
// in the program's first frames, one a frame, and not when something begins in the middle of a room.
void TryNextShader(gpu::TextureId picture) {
    static std::vector<std::string> untried = Shader::Names();
    if (untried.empty()) return;
    const std::string name = std::move(untried.back());
    untried.pop_back();
    const bool isOfEffect =
        name.starts_with("Effects/") || name.starts_with("Hidden/"); // the others are of things
    DrawFullScreen(&Material::Make(name), picture, ScratchTarget(kTrialScratch, 1, 1),
                   isOfEffect ? gpu::Blend::Replace : gpu::Blend::Over, picture);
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
    TryNextShader(picture.Texture());
    Passes passes(picture);
    DrawBuiltIn(state, passes);
    DrawRegistered(own, camera, passes);
    passes.Finish(target, camera.Background().a < 1 ? gpu::Blend::Over : gpu::Blend::Replace);
}

} // namespace engine
