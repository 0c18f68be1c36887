#pragma once

#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/drawing/Painter.h"

namespace engine {

class SpriteRenderer final : public Renderer {
    COMPONENT(SpriteRenderer, Renderer)
public:
    Ref<Sprite> GetSprite() const { return m_Sprite; } // empty: nothing is drawn
    void SetSprite(Ref<Sprite> sprite);
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return Lit(); }

private:
    Ref<Sprite> m_Sprite;
    Colour m_Colour;

    // The corners in the world, as of this version of the transform
    static constexpr uint32_t kUnknown = ~0u;
    const Vertex* Corners() const;
    mutable Vertex m_Corners[4];
    mutable uint32_t m_Version = kUnknown;
};

} // namespace engine
