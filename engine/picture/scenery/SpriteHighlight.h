#pragma once

#include <vector>
#include "engine/base/Colour.h"

#include "engine/picture/Renderer.h"

namespace engine {

// Outlines all sprites and sprite meshes on and below its target.
class SpriteHighlight final : public Renderer {
    COMPONENT(SpriteHighlight, Renderer)
public:
    Ref<Transform> Target() const { return m_Target; }
    void SetTarget(Ref<Transform> target) { m_Target = std::move(target); }
    bool IsOn() const { return m_On; }
    void SwitchOn() { m_On = true; }
    void SwitchOff() { m_On = false; } // keeps the target

    Bounds WorldBounds() const override;

protected:
    void OnLateFrame() override;
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return WithShader("Silhouette"); }

private:
    std::vector<Ref<Renderer>> Outlined() const;

    Ref<Transform> m_Target;
    bool m_On = false;
    Colour m_Colour;
    float m_Width = 0.03f; // units
};

} // namespace engine
