#pragma once

#include <string>

#include "engine/base/Rect.h"
#include "engine/picture/Texture.h"

namespace engine {

// A part of a texture with its pivot; 100 picture pixels are one unit. A "name.json" beside a picture may set
// scale, pivot and named rectangles:
//     { "Scale": 1, "Pivot": [0.5, 0.5], "Sprites": [ { "Name": "12", "Rect": [0, 0, 64, 64] } ] }
class Sprite final : public Asset {
    ASSET(Sprite, Asset)
public:
    static constexpr float kPixelsPerUnit = 100;

    static Sprite& Make(Texture& texture); // all of it, the pivot in the centre
    static Sprite& Make(Texture& texture, Rect pixels, Vector2 pivot, std::string name = "");

    const std::string& SpriteName() const { return m_SpriteName; } // of the rectangle, or the picture's name
    Ref<Texture> GetTexture() const { return m_Texture; }          // empty after the texture's end
    const Rect& Pixels() const { return m_Pixels; }                // from the texture's lower left corner
    Vector2 Pivot() const { return m_Pivot; }                      // 0..1 of the rectangle
    Rect Area() const;                                             // in units, around the pivot

private:
    friend class SpriteFiles;
    Ref<Texture> m_Texture;
    Rect m_Pixels;
    Vector2 m_Pivot{0.5f, 0.5f};
    float m_Scale = 1;
    std::string m_SpriteName;
};

} // namespace engine
