#pragma once

#include "engine/picture/effects/EffectSettings.h"
#include "game/foundation/Names.h"

namespace game {

// A border of glowing cells; it leaves more of the picture free as the radius grows.
class SuperComputerEffect final : public EffectSettings {
    EFFECT_SETTINGS(SuperComputerEffect)
public:
    FloatParameter AlphaHexa{*this, 1};
    FloatParameter ShapeFormula{*this, 10};
    FloatParameter Shape{*this, 1};
    FloatParameter BorderSize{*this, 1};
    ColourParameter BorderColor{*this, {0, 0.2f, 1, 1}};
    FloatParameter SpotSize{*this, 2.5f};
    VectorParameter center{*this, {0, 0}};
    FloatParameter Radius{*this, 0.77f};
};

} // namespace game
