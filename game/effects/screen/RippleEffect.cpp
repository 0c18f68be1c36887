/*
 * Draws ripples by giving a shader a waveform, stored as a texture one pixel high, and the place
 * and age of three droplets. Init builds the texture once; Render ages the droplets on each draw
 * and sends them along with the settings. A restart comes in through the static flag
 * UltrasonicWeaponSkill::InitEffects, which Render reads and sets back to true.
 */
#include "game/effects/screen/RippleEffect.h"

#include "engine/base/Curve.h"
#include "engine/picture/Material.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/picture/images/Image.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/skills/attacks/UltrasonicWeaponSkill.h"

namespace game {

DESCRIBED_FIELDS(RippleEffect) {
    FIELD(range, "range");
    FIELD(refractionStrength, "refractionStrength");
    FIELD(reflectionColor, "reflectionColor");
    FIELD(reflectionStrength, "reflectionStrength");
    FIELD(waveSpeed, "waveSpeed");
    FIELD(position, "position");
}

namespace {

constexpr int kWaveColumns = 2048;
constexpr float kSlowestWave = 0.001f; // the speed is a divisor

struct Droplet {
    void Reset(Vector2 pos) { *this = {pos, 0}; }
    // Scales x by the aspect so that both axes count in heights of the screen: at 16:9 the centre
    // (0.5, 0.5) becomes about (0.889, 0.5).
    Vector4 MakeShaderParameter(float aspect) const { return {position.x * aspect, position.y, time, 0}; }

    Vector2 position;
    // Starts high, so a droplet that was never reset counts as one that fell long ago, not as a
    // fresh one.
    float time = 1000; // s since it fell
};

Texture& MakeWaveTexture() {
    const Curve waveform({{0, 0.5f},
                          {0.05f, 1},
                          {0.15f, 0.1f},
                          {0.25f, 0.8f},
                          {0.35f, 0.3f},
                          {0.45f, 0.6f},
                          {0.55f, 0.4f},
                          {0.65f, 0.55f},
                          {0.75f, 0.46f},
                          {0.85f, 0.52f},
                          {0.99f, 0.5f}});
    Image image(kWaveColumns, 1, Image::Kind::Single);
    for (int i = 0; i < kWaveColumns; ++i) {
        // The columns sample the curve from 0 up to 2047/2048, just short of 1. The curve's first
        // and last keys are both 0.5, its level at rest.
        const float v = waveform.At(float(i) / kWaveColumns);
        image.Set(i, 0, {v, v, v, v});
    }
    return Texture::Make(image);
}

class RippleEffectRenderer final : public EffectRendererOf<RippleEffect> {
public:
    void Init() override {
        m_Sheet = Material::Make("Hidden/Custom/RippleEffect");
        m_Sheet->SetTexture("_GradTex", MakeWaveTexture());
    }
    void Render(const RippleEffect& settings, const EffectPass& pass) override {
        const float aspect = float(pass.width) / float(pass.height);
        // Reads the flag and sets it in one step, so clearing it once restarts the droplets in one
        // draw and not in each that follows.
        const bool restarts = !std::exchange(UltrasonicWeaponSkill::InitEffects, true);
        for (int number = 1; Droplet & droplet : droplets) {
            if (restarts) droplet.Reset(settings.position);
            // Ageing comes after the reset, so a new droplet is first drawn one frame old.
            droplet.time += Clock::FrameTime();
            m_Sheet->SetVector("_Drop" + std::to_string(number++), droplet.MakeShaderParameter(aspect));
        }
        m_Sheet->SetFloat("_Range", settings.range);
        m_Sheet->SetColour("_Reflection", settings.reflectionColor);
        // The shader gets the inverse of the speed: 1.25 is sent as 0.8. A speed of 0 or below is
        // raised to 0.001 and sent as 1000, which avoids a division by zero.
        m_Sheet->SetVector("_Params1", {aspect, 1, 1 / std::max(settings.waveSpeed.value, kSlowestWave), 0});
        m_Sheet->SetVector("_Params2",
                           {1, 1 / aspect, settings.refractionStrength, settings.reflectionStrength});
        pass.draw(*m_Sheet);
    }

private:
    Droplet droplets[3];
    Ref<Material> m_Sheet;
};

SCREEN_EFFECT(RippleEffect, RippleEffectRenderer);

} // namespace
} // namespace game
