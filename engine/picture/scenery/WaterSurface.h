#pragma once

#include <string>
#include <vector>

#include "engine/picture/Renderer.h"

namespace engine {

// Water with a surface that moves; its object stands at the surface's middle.
class WaterSurface final : public Renderer {
    COMPONENT(WaterSurface, Renderer)
public:
    // Waves that run out, with the surface's own splash and sound. Beside the surface nothing happens.
    void Ripple(Vector3 worldPoint, float width, float velocity);

    std::vector<float> Heights() const; // from left to right, from the still surface

    Bounds WorldBounds() const override;

protected:
    void OnFrame() override;
    void Paint(Painter& painter) override;

private:
    Vector2 m_Size{10, 3}; // units; the depth reaches down from the surface
    Colour m_Colour;
    std::string m_Splash; // a template's path; empty: none
    std::string m_Sound;  // a sound event; empty: none

    struct Column {
        float height = 0, speed = 0; // units from the still surface, units per second
    };
    void MakeColumns();
    void MoveColumns();

    std::vector<Column> m_Columns; // from left to right
    float m_Rest = 0;              // seconds that wait for the next movement
};

} // namespace engine
