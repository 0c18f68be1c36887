#pragma once

#include <vector>

#include "engine/picture/Renderer.h"

namespace engine {

// A line through points, turned towards the viewer.
class LineRenderer final : public Renderer {
    COMPONENT(LineRenderer, Renderer)
public:
    int PointCount() const { return int(m_Points.size()); }
    void SetPointCount(int count); // 0 clears; new points repeat the last one
    const std::vector<Vector3>& Points() const { return m_Points; }
    void SetPoints(std::vector<Vector3> points) { m_Points = std::move(points); }
    void SetPoint(int index, Vector3 point); // beyond the count: logged once, nothing changes

    float StartWidth() const { return m_StartWidth; }
    float EndWidth() const { return m_EndWidth; }
    void SetStartWidth(float units) { m_StartWidth = units; }
    void SetEndWidth(float units) { m_EndWidth = units; }
    Colour StartColour() const { return m_StartColour; }
    Colour EndColour() const { return m_EndColour; }
    void SetStartColour(Colour colour) { m_StartColour = colour; }
    void SetEndColour(Colour colour) { m_EndColour = colour; }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;

private:
    std::vector<Vector3> m_Points;
    float m_StartWidth = 0.1f, m_EndWidth = 0.1f; // units
    Colour m_StartColour, m_EndColour;
    bool m_InWorld = true; // points are places in the world, not below the object
};

} // namespace engine
