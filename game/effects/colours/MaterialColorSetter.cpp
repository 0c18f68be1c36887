/*
 * Reads the gradient at the given time and writes that colour to each listed material, under the
 * property named by colorName.
 */
#include "game/effects/colours/MaterialColorSetter.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MaterialColorSetter) {
    FIELD(gradient, "gradient");
    FIELD(colorName, "colorName");
    FIELD(materials, "materials");
    CALL(SetColor);
}

void MaterialColorSetter::SetColor(float time) {
    for (const Ref<Material>& material : materials) material->SetColour(colorName, gradient.At(time));
}

} // namespace game
