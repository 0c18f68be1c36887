#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Vector.h"
#include "engine/object/Component.h"

namespace engine {

class Material;
class Painter;
class Sprite;

// A picture that fills its rectangle. Without a sprite: a plain one. A sprite's border keeps its thickness,
// and what lies between is stretched, or repeated with "Tiled". It catches the pointer, whatever its colour.
class UiImage final : public Component {
    COMPONENT(UiImage, Component)
public:
    enum class FillWay { FromLeft, FromBelow, Clockwise }; // clockwise from the top

    Ref<Sprite> GetSprite() const { return m_Sprite; }
    void SetSprite(Ref<Sprite> sprite);
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }
    void SetTint(Colour tint) { m_Tint = tint; } // times the colour: how a control shows its state
    float Fill() const { return m_Fill; }        // 0 to 1: how much of it shows
    void SetFill(float fill);
    void SetFillWay(FillWay way) { m_FillWay = way; }
    bool CatchesPointer() const { return m_CatchesPointer; }
    void SetCatchesPointer(bool catches) { m_CatchesPointer = catches; }

    Vector2 NativeSize() const; // of the sprite's picture; without a sprite the present size
    void SetNativeSize();       // gives it to the rectangle

    Ref<Material> GetMaterial() const { return m_Material; }
    void SetMaterial(Ref<Material> material) { m_Material = std::move(material); }
    Material& OwnMaterial(); // a copy, made at the first call; it may outlive the image

    void Paint(Painter& painter, float alpha) const;

private:
    void PaintPatches(Painter& painter, Vector2 filled, Colour32 colour) const;
    void PaintSector(Painter& painter, Colour32 colour) const;
    struct Vertex At(Vector2 part, Colour32 colour) const; // 0..1 of the rectangle

    Ref<Sprite> m_Sprite;
    Ref<Material> m_Material, m_Own;
    Colour m_Colour, m_Tint;
    float m_Fill = 1;
    FillWay m_FillWay = FillWay::FromLeft;
    bool m_Tiled = false;
    bool m_CatchesPointer = true;
};

} // namespace engine
