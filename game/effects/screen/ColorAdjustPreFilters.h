#pragma once

#include "engine/picture/effects/EffectSettings.h"
#include "game/foundation/Names.h"

namespace game {

// Mixes the colours anew, by one of 32 presets.
class ColorAdjustPreFilters final : public EffectSettings {
    EFFECT_SETTINGS(ColorAdjustPreFilters)
public:
    FloatParameter FadeFX{*this, 1};
    IntParameter filterchoice{*this, 0}; // a row of the table in the .cpp
};

} // namespace game
