#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/picture/Renderer.h"

namespace engine {

// The way that the object took in the last seconds, as a line.
class TrailRenderer final : public Renderer {
    COMPONENT(TrailRenderer, Renderer)
public:
    float Time() const { return m_Time; } // seconds for which a piece of the way is seen
    void SetTime(float seconds) { m_Time = seconds; }
    float Width() const { return m_Width; }
    void SetWidth(float units) { m_Width = units; }
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }
    void Clear();

    Bounds WorldBounds() const override;

protected:
    void OnLateFrame() override;
    void OnDisabled() override { Clear(); } // no streak to where it is shown again
    void Paint(Painter& painter) override;

private:
    struct Place {
        Vector3 position;
        float age; // seconds
    };
    float m_Time = 1, m_Width = 0.1f;
    Colour m_Colour;
    std::vector<Place> m_Way; // the oldest first
};

} // namespace engine
