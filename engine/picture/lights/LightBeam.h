#pragma once

#include "engine/base/Layers.h"
#include "engine/picture/Renderer.h"

namespace engine {

// A cone of light along its forward axis, seen as a disc when it points at the viewer.
class LightBeam final : public Renderer {
    COMPONENT(LightBeam, Renderer)
public:
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }
    float Length() const { return m_Length; }
    void SetLength(float units) { m_Length = units; }
    float Angle() const { return m_Angle; } // of the whole cone, in degrees
    void SetAngle(float degrees) { m_Angle = degrees; }
    float Intensity() const { return m_Intensity; }
    void SetIntensity(float intensity) { m_Intensity = intensity; }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return WithShader("Glow"); }

private:
    float MouthRadius() const;
    float Reach(Vector3 from, Vector3 to) const; // the share of the way that the light gets

    LayerMask m_StoppedBy; // solid colliders on these layers end it; none: it shines through all
    Colour m_Colour;
    float m_Length = 3, m_Angle = 35, m_Intensity = 1;
};

} // namespace engine
