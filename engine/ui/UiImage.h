#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Component.h"

namespace engine {

class Material;
class Sprite;

// A picture that fills its rectangle. Without a sprite: a plain one. It catches the pointer, whatever its
// colour.
class UiImage final : public Component {
    COMPONENT(UiImage, Component)
public:
    enum class FillWay { FromLeft, FromBelow, Clockwise }; // clockwise from the top

    Ref<Sprite> GetSprite() const { return m_Sprite; }
    void SetSprite(Ref<Sprite> sprite);
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour);
    float Fill() const { return m_Fill; } // 0 to 1: how much of it shows
    void SetFill(float fill);
    FillWay GetFillWay() const { return m_FillWay; }
    void SetFillWay(FillWay way);
    bool CatchesPointer() const { return m_CatchesPointer; }
    void SetCatchesPointer(bool catches) { m_CatchesPointer = catches; }

    void SetNativeSize(); // the rectangle gets the size of the sprite's picture
    Ref<Material> GetMaterial() const { return m_Material; }
    void SetMaterial(Ref<Material> material);
    Material& OwnMaterial(); // a copy, made at the first call

private:
    Ref<Sprite> m_Sprite;
    Ref<Material> m_Material;
    Colour m_Colour;
    float m_Fill = 1;
    FillWay m_FillWay = FillWay::FromLeft;
    bool m_CatchesPointer = true;
};

} // namespace engine
