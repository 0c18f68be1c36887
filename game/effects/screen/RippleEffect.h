#pragma once

#include "engine/picture/effects/EffectSettings.h"
#include "game/foundation/Names.h"

namespace game {

// Rings that spread from a point of the screen and bend the picture. They start anew when
// UltrasonicWeaponSkill::InitEffects is cleared.
class RippleEffect final : public EffectSettings {
    DESCRIBED(RippleEffect, EffectSettings)
public:
    FloatParameter range{*this, -1}; // heights of the screen; below 0: no end
    FloatParameter refractionStrength{*this, 0.5f};
    ColourParameter reflectionColor{*this, Colour::White};
    FloatParameter reflectionStrength{*this, 0.7f};
    FloatParameter waveSpeed{*this, 1.25f}; // heights of the screen a second
    VectorParameter position{*this, {0.5f, 0.5f}};
};

} // namespace game
