/*
 * Holds the nodes and the look of the bolt; Play and Stop flip one switch, and while it is off
 * Paint returns before drawing anything.
 */
#pragma once

#include <vector>

#include "engine/picture/Renderer.h"

namespace engine {

// A flickering bolt through a list of transforms, which it follows every frame.
class LightningLine final : public Renderer {
    COMPONENT(LightningLine, Renderer)
public:
    Colour MainColour() const { return m_MainColour; }
    void SetMainColour(Colour colour) { m_MainColour = colour; }
    const std::vector<Ref<Transform>>& Nodes() const { return m_Nodes; }
    void Play() { m_Playing = true; }
    void Stop() { m_Playing = false; }
    bool IsPlaying() const { return m_Playing; }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return WithShader("Glow"); }

private:
    Colour m_MainColour;
    // In the order in which the bolt visits them. Empty references are allowed: they are skipped,
    // and the nodes on either side are joined directly.
    std::vector<Ref<Transform>> m_Nodes;
    float m_Width = 0.08f; // units
    bool m_Playing = false;
};

} // namespace engine
