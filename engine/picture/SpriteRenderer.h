#pragma once

#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

class SpriteRenderer final : public Renderer {
    COMPONENT(SpriteRenderer, Renderer)
public:
    Ref<Sprite> GetSprite() const { return m_Sprite; } // empty: nothing is drawn
    void SetSprite(Ref<Sprite> sprite) { m_Sprite = std::move(sprite); }
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Ref<Material> DefaultMaterial() const override { return Lit(); }

private:
    Ref<Sprite> m_Sprite;
    Colour m_Colour;
};

} // namespace engine
