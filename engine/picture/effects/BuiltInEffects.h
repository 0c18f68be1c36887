#pragma once

#include "engine/picture/effects/EffectSettings.h"

// With their defaults these change nothing.
namespace engine {

class ColorAdjustments final : public EffectSettings {
    EFFECT_SETTINGS(ColorAdjustments)
public:
    FloatParameter postExposure{*this, 0}; // stops
    FloatParameter contrast{*this, 0};     // -100 to 100
    ColourParameter colorFilter{*this, Colour::White};
    FloatParameter saturation{*this, 0}; // -100 to 100
};

class Vignette final : public EffectSettings {
    EFFECT_SETTINGS(Vignette)
public:
    ColourParameter color{*this, Colour::Black};
    VectorParameter center{*this, {0.5f, 0.5f}};
    FloatParameter intensity{*this, 0};
    FloatParameter smoothness{*this, 0.2f};
};

class Bloom final : public EffectSettings {
    EFFECT_SETTINGS(Bloom)
public:
    FloatParameter intensity{*this, 0};
};

class WhiteBalance final : public EffectSettings {
    EFFECT_SETTINGS(WhiteBalance)
public:
    FloatParameter temperature{*this, 0}; // -100 to 100
    FloatParameter tint{*this, 0};        // -100 to 100
};

class ChromaticAberration final : public EffectSettings {
    EFFECT_SETTINGS(ChromaticAberration)
public:
    FloatParameter intensity{*this, 0};
};

class LensDistortion final : public EffectSettings {
    EFFECT_SETTINGS(LensDistortion)
public:
    FloatParameter intensity{*this, 0}; // -100 to 100
};

class Blur final : public EffectSettings {
    EFFECT_SETTINGS(Blur)
public:
    FloatParameter amount{*this, 0};
};

class RadialBlur final : public EffectSettings {
    EFFECT_SETTINGS(RadialBlur)
public:
    FloatParameter amount{*this, 0};
};

class ColorSplit final : public EffectSettings {
    EFFECT_SETTINGS(ColorSplit)
public:
    FloatParameter offset{*this, 0}; // hundredths of the width
};

// Lifts or lowers what lies between black and white; these two stay.
class Gamma final : public EffectSettings {
    EFFECT_SETTINGS(Gamma)
public:
    FloatParameter lift{*this, 0}; // 1 takes the root of each value, -1 its square
};

class Material;

// How such an effect is drawn: one pass with a shader. Those that change each pixel by itself share a pass,
// since each one costs as much as a layer of the picture. Gamma is dear, and off for most players.
struct BuiltInEffect {
    static constexpr const char* kColours = "Effects/Colours";

    const TypeInfo* settings;
    const char* shader;
    bool (*prepare)(const EffectSettings& settings, Material& material); // false: off, or no change

    static const std::vector<BuiltInEffect>& All(); // in the order in which they run
};

} // namespace engine
