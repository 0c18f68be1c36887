/*
 * Turns effect settings into shader values and lists the effects in the order in which they run.
 * Each entry pairs a settings type with a shader and a function that fills the material and tells
 * whether the effect changes anything. The four colour effects write to one shared material, each
 * under property names of its own, so that a single pass can draw them all.
 */
#include "engine/picture/effects/BuiltInEffects.h"

#include <cmath>

#include "engine/picture/Material.h"
#include "engine/type/Fields.h"

namespace engine {

EFFECT_SETTINGS_FIELDS(ColorAdjustments) {
    FIELD(postExposure, "postExposure");
    FIELD(contrast, "contrast");
    FIELD(colorFilter, "colorFilter");
    FIELD(saturation, "saturation");
}
EFFECT_SETTINGS_FIELDS(Vignette) {
    FIELD(color, "color");
    FIELD(center, "center");
    FIELD(intensity, "intensity");
    FIELD(smoothness, "smoothness");
}
EFFECT_SETTINGS_FIELDS(Bloom) { FIELD(intensity, "intensity"); }
EFFECT_SETTINGS_FIELDS(WhiteBalance) {
    FIELD(temperature, "temperature");
    FIELD(tint, "tint");
}
EFFECT_SETTINGS_FIELDS(ChromaticAberration) { FIELD(intensity, "intensity"); }
EFFECT_SETTINGS_FIELDS(LensDistortion) { FIELD(intensity, "intensity"); }
EFFECT_SETTINGS_FIELDS(Blur) { FIELD(amount, "amount"); }
EFFECT_SETTINGS_FIELDS(RadialBlur) { FIELD(amount, "amount"); }
EFFECT_SETTINGS_FIELDS(ColorSplit) { FIELD(offset, "offset"); }
EFFECT_SETTINGS_FIELDS(Gamma) { FIELD(lift, "lift"); }

namespace {

template <class Settings, bool (*Prepare)(const Settings& settings, Material& material)>
BuiltInEffect Effect(const char* shader) {
    return {&Settings::StaticType(), shader, [](const EffectSettings& settings, Material& material) {
                // The defaults overwrite what the last call left in the material: without them, a
                // Bloom switched off at intensity 2 would keep "_Bloom" at 2 while Vignette still
                // draws the shared pass.
                if (!settings.enabled) return Prepare(Settings(), material); // a shared pass may still run
                return Prepare(static_cast<const Settings&>(settings), material);
            }};
}

// For effects with one number, which is 0 when nothing changes.
template <class Settings, FloatParameter Settings::*Number>
bool SetAmount(const Settings& settings, Material& material) {
    material.SetFloat("_Amount", settings.*Number);
    return settings.*Number != 0;
}

bool Glow(const Bloom& settings, Material& material) {
    // The passes read this value back, along with "_Vignette", to decide whether the soft picture
    // is needed.
    material.SetFloat("_Bloom", settings.intensity);
    return settings.intensity != 0;
}

bool Grade(const ColorAdjustments& settings, Material& material) {
    // From -100 to 100 this runs from 0 to 2: 50 gives 1.5, and the default 0 gives 1.
    material.SetFloat("_Contrast", 1 + settings.contrast / 100);
    material.SetFloat("_Saturation", 1 + settings.saturation / 100);
    // Each stop doubles the filter: an exposure of 2 multiplies it by 4, -1 by 0.5, and 0 leaves
    // it as it is.
    material.SetColour("_Filter", settings.colorFilter.value * std::exp2(settings.postExposure.value));
    return settings.postExposure != 0 || settings.contrast != 0 || settings.saturation != 0 ||
           !(settings.colorFilter.value == Colour::White);
}

bool Darken(const Vignette& settings, Material& material) {
    material.SetColour("_EdgeColour", settings.color);
    material.SetVector("_Center", {settings.center.value.x, settings.center.value.y});
    material.SetFloat("_Vignette", settings.intensity);
    material.SetFloat("_Smoothness", settings.smoothness);
    return settings.intensity != 0;
}

bool Balance(const WhiteBalance& settings, Material& material) {
    const float warm = settings.temperature / 500, purple = settings.tint / 1000;
    // The three factors add up to 3 whatever the settings: temperature 100 gives 1.2, 1, 0.8 and
    // tint 100 gives 1.1, 0.8, 1.1.
    material.SetColour("_Balance", {1 + warm + purple, 1 - 2 * purple, 1 - warm + purple});
    return settings.temperature != 0 || settings.tint != 0;
}

} // namespace

const std::vector<BuiltInEffect>& BuiltInEffect::All() {
    // The entries with kColours stand together: another shader that is on between them would split
    // their shared pass in two.
    static const std::vector<BuiltInEffect> all = {
        Effect<LensDistortion, SetAmount<LensDistortion, &LensDistortion::intensity>>(
            "Effects/LensDistortion"),
        Effect<ChromaticAberration, SetAmount<ChromaticAberration, &ChromaticAberration::intensity>>(
            "Effects/ChromaticAberration"),
        Effect<Blur, SetAmount<Blur, &Blur::amount>>("Effects/Blur"),
        Effect<RadialBlur, SetAmount<RadialBlur, &RadialBlur::amount>>("Effects/RadialBlur"),
        Effect<ColorSplit, SetAmount<ColorSplit, &ColorSplit::offset>>("Effects/ColorSplit"),
        Effect<Bloom, Glow>(kColours),
        Effect<WhiteBalance, Balance>(kColours),
        Effect<ColorAdjustments, Grade>(kColours),
        Effect<Vignette, Darken>(kColours),
        Effect<Gamma, SetAmount<Gamma, &Gamma::lift>>("Effects/Gamma"),
    };
    return all;
}

} // namespace engine
