#pragma once

#include "engine/picture/effects/EffectSettings.h"
#include "game/foundation/Names.h"

// Effects over the whole picture that are one shader each. The table in ShaderEffects.cpp draws them.
namespace game {

// Columns of blocks that rain down and shift the picture.
class FX_DigitalMatrixDistortion final : public EffectSettings {
    EFFECT_SETTINGS(FX_DigitalMatrixDistortion)
public:
    FloatParameter Size{*this, 1.4f};
    FloatParameter Speed{*this, 0.5f};
    FloatParameter Distortion{*this, 2.3f};
};

// A swaying double picture.
class FX_DrunkEffect final : public EffectSettings {
    EFFECT_SETTINGS(FX_DrunkEffect)
public:
    FloatParameter Value{*this, 6};
    FloatParameter Speed{*this, 1};
    FloatParameter Wavy{*this, 1};
    FloatParameter Distortion{*this, 0};
    FloatParameter DistortionWave{*this, 0};
    FloatParameter Fade{*this, 1};
    FloatParameter ColoredSaturate{*this, 1};
    FloatParameter ColoredChange{*this, 0};
    FloatParameter ChangeRed{*this, 0};
    FloatParameter ChangeGreen{*this, 0};
    FloatParameter ChangeBlue{*this, 0};
};

// Torn rows with coloured fringes.
class FX_Glitch1Effect final : public EffectSettings {
    EFFECT_SETTINGS(FX_Glitch1Effect)
public:
    FloatParameter Glitch{*this, 1};
};

// A wall of small screens, some of which light up.
class FX_ScreensEffect final : public EffectSettings {
    EFFECT_SETTINGS(FX_ScreensEffect)
public:
    FloatParameter Tiles{*this, 8};
    FloatParameter Speed{*this, 0.25f};
    ColourParameter color{*this, {0, 1, 1, 1}};
    FloatParameter PosX{*this, 0.25f};
    FloatParameter PosY{*this, 0};
};

// Blocks that jump out of place.
class NewGlitch4Effect final : public EffectSettings {
    EFFECT_SETTINGS(NewGlitch4Effect)
public:
    FloatParameter Speed{*this, 1};
    FloatParameter Fade{*this, 1};
};

// Grey.
class ColoGrayScaleEffect final : public EffectSettings {
    EFFECT_SETTINGS(ColoGrayScaleEffect)
public:
    FloatParameter Fade{*this, 1};
};

// The picture is sucked towards a point.
class DistortionAspirationEffect final : public EffectSettings {
    EFFECT_SETTINGS(DistortionAspirationEffect)
public:
    FloatParameter Value{*this, 0.8f};
    FloatParameter PosX{*this, 0.5f};
    FloatParameter PosY{*this, 0.5f};
    FloatParameter Value4{*this, 1};
};

// A soft, swimming picture.
class DistortionDream2Effect final : public EffectSettings {
    EFFECT_SETTINGS(DistortionDream2Effect)
public:
    FloatParameter Distortion{*this, 6};
    FloatParameter Speed{*this, 5};
};

// The view through a scope.
class Vision_SniperScoreEffect final : public EffectSettings {
    EFFECT_SETTINGS(Vision_SniperScoreEffect)
public:
    FloatParameter Fade{*this, 1};
    FloatParameter Size{*this, 0.45f};
    FloatParameter Smooth{*this, 0.045f};
    FloatParameter Cible{*this, 0.5f};
    FloatParameter Distortion{*this, 0.5f};
    FloatParameter ExtraColor{*this, 0.5f};
    FloatParameter ExtraLight{*this, 1};
    // Nothing reads these two.
    FloatParameter StretchX{*this, 1};
    FloatParameter StretchY{*this, 1};
    FloatParameter PosX{*this, 0};
    FloatParameter PosY{*this, 0};
    ColourParameter Tint{*this, {0, 0.6f, 0, 0.25f}};
};

// The blocks of a bad transmission.
class TV_CompressionFXEffect final : public EffectSettings {
    EFFECT_SETTINGS(TV_CompressionFXEffect)
public:
    FloatParameter Parasite{*this, 1};
};

// Grain and scratches.
class TV_MovieNoiseEffect final : public EffectSettings {
    EFFECT_SETTINGS(TV_MovieNoiseEffect)
public:
    FloatParameter Fade{*this, 0.01f};
};

// Dark, dirty corners.
class TV_VignettingEffect final : public EffectSettings {
    EFFECT_SETTINGS(TV_VignettingEffect)
public:
    FloatParameter Vignetting{*this, 1};
    FloatParameter VignettingFull{*this, 0};
    FloatParameter VignettingDirt{*this, 0};
    ColourParameter VignettingColor{*this, {0, 0, 0, 1}};
};

} // namespace game
