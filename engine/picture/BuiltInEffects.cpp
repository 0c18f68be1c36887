/*
 * Lists the settings of the screen effects, each field with the text that names it. These texts
 * begin with a small letter, unlike those of components such as Camera, and are written apart from
 * the members: renaming a member does not change its text.
 */
#include "engine/picture/BuiltInEffects.h"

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

} // namespace engine
