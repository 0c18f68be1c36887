#pragma once

#include <memory>

#include "engine/type/Asset.h"

namespace engine {

class Image;

// A picture that can be drawn. Loaded from SVG, PNG and JPEG files, or made from an image.
class Texture final : public Asset {
    ASSET(Texture, Asset)
public:
    enum class Edge { Clamp, Repeat, RepeatSideways };

    Texture();
    ~Texture() override;
    static Texture& Make(const Image& image, Edge edge = Edge::Clamp, bool smooth = true);

    // In picture pixels: an SVG's size is its document's, however finely it is rasterised.
    int Width() const { return m_Width; }
    int Height() const { return m_Height; }
    Image ToImage() const;
    void Write(int x, int y, const Image& part); // into a texture that was made; must fit in
    void SetEdge(Edge edge);                     // what shows beyond the picture, for all who draw it

private:
    friend class Textures; // for the drawing code
    int m_Width = 0, m_Height = 0;
    std::unique_ptr<struct TextureData> m_Data;
};

} // namespace engine
