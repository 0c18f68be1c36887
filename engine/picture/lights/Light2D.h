#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "engine/object/Listed.h"
#include "engine/picture/SortingLayers.h"

namespace engine {

// A lit sprite is its picture × (the global lights, or white when none reaches its layer, + the others).
class Light2D final : public Component {
    COMPONENT(Light2D, Component)
public:
    enum class Kind { Global, Point, Spot }; // Spot: a cone around the object's up axis

    Kind GetKind() const { return m_Kind; }
    void SetKind(Kind kind) { m_Kind = kind; }
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }
    float Intensity() const { return m_Intensity; }
    void SetIntensity(float intensity) { m_Intensity = intensity; }
    float Radius() const { return m_Radius; }
    void SetRadius(float units) { m_Radius = units; }
    float Angle() const { return m_Angle; } // of the whole cone, in degrees
    void SetAngle(float degrees) { m_Angle = degrees; }
    bool Lights(int sortingLayer) const; // true for all layers when none is named

private:
    Kind m_Kind = Kind::Point;
    Colour m_Colour;
    float m_Intensity = 1, m_Radius = 3, m_Angle = 60;
    std::vector<SortingLayerNumber> m_Layers;

    Listed<Light2D> m_Listed{*this};
};

} // namespace engine
