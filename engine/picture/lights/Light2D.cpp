/*
 * Registers a light's fields under their names and decides whether it reaches a sorting layer: an
 * empty list reaches all, otherwise the number must be in it.
 */
#include "engine/picture/lights/Light2D.h"

#include <algorithm>

#include "engine/type/Fields.h"

ENUM_NAMES(engine::Light2D::Kind, 0, 2);

namespace engine {

COMPONENT_FIELDS(Light2D) {
    FIELD(m_Kind, "Kind");
    FIELD(m_Colour, "Colour");
    PROPERTY(Intensity);
    PROPERTY(Radius);
    PROPERTY(Angle);
    FIELD(m_Layers, "Layers");
}

bool Light2D::Lights(int sortingLayer) const {
    const auto named = [&](int layer) { return layer == sortingLayer; };
    return m_Layers.empty() || std::ranges::any_of(m_Layers, named);
}

} // namespace engine
