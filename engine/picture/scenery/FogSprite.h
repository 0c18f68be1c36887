#pragma once

#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

// Fog that scrolls by itself.
class FogSprite final : public Renderer {
    COMPONENT(FogSprite, Renderer)
public:
    float HorizontalSpeed() const { return m_HorizontalSpeed; } // positive drifts to the left
    void SetHorizontalSpeed(float speed) { m_HorizontalSpeed = speed; }
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }

    Bounds WorldBounds() const override;

protected:
    void OnFrame() override;
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return WithShader("Fog"); }

private:
    Vector2 m_Size{10, 5}; // units
    float m_HorizontalSpeed = 0.5f;
    float m_Density = 1; // 0 to 1
    Colour m_Colour;
    float m_Offset = 0; // units that it has drifted
};

} // namespace engine
