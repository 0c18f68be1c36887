#pragma once

#include "engine/base/Rect.h"
#include "engine/picture/images/Texture.h"

namespace engine {

// A part of a texture with its pivot; 100 picture pixels are one unit. A "name.json" beside a picture may set
// scale, pivot and named rectangles. These count from the upper left corner, as in the SVG:
//     { "Scale": 1, "Pivot": [0.5, 0.5], "Sprites": [ { "Name": "12", "Rect": [0, 0, 64, 64] } ] }
// "Sprites/Icons#12" is the path of one; LoadAll gives all in the file's order. "Border": [left, bottom,
// right, top], of the file or of one sprite, is the frame that keeps its thickness at any size.
class Sprite final : public Asset {
    ASSET(Sprite, Asset)
public:
    static constexpr float kPixelsPerUnit = 100;

    Sprite() = default;
    Sprite(Ref<Texture> texture, Rect pixels, Vector2 pivot, float scale, Vector4 border = {})
        : m_Texture(std::move(texture)), m_Pixels(pixels), m_Pivot(pivot), m_Scale(scale), m_Border(border) {}
    static Sprite& Make(Texture& texture); // all of it, the pivot in the centre
    static Sprite& Make(Texture& texture, Rect pixels, Vector2 pivot, float scale = 1);

    const Ref<Texture>& GetTexture() const { return m_Texture; } // empty after the texture's end
    const Rect& Pixels() const { return m_Pixels; }              // from the texture's lower left corner
    Vector2 Pivot() const { return m_Pivot; }                    // 0..1 of the rectangle
    Rect Area() const;                                           // in units, around the pivot
    Rect Part() const;                                           // of the texture, 0..1
    Vector4 Border() const { return m_Border; }                  // pixels: left, bottom, right, top
    float PixelSize() const { return m_Scale / kPixelsPerUnit; } // units

private:
    Ref<Texture> m_Texture;
    Rect m_Pixels;
    Vector2 m_Pivot{0.5f, 0.5f};
    float m_Scale = 1;
    Vector4 m_Border;
};

} // namespace engine
