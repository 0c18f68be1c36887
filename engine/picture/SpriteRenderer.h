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
    // In units, around the pivot; 0 is the sprite's own width or height. The sprite's border keeps its
    // thickness, and what lies between is stretched or tiled.
    Vector2 Size() const { return m_Size; }
    void SetSize(Vector2 size); // throws Error for negative ones
    bool Tiled() const { return m_Tiled; }
    void SetTiled(bool tiled) { m_Tiled = tiled; }

    Rect Area() const; // what its sprite covers, in the object's coordinates; it has to have one
    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return Lit(); }

private:
    void PaintPatches(Painter& painter) const;

    Ref<Sprite> m_Sprite;
    Colour m_Colour;
    Vector2 m_Size;
    bool m_Tiled = false;

    // The corners in the world and what is around them, as of this version of the transform
    static constexpr uint32_t kUnknown = ~0u;
    void FindCorners() const;
    mutable uint32_t m_Version = kUnknown;
    mutable Bounds m_Bounds;
    mutable Vertex m_Corners[4];
};

} // namespace engine
