#pragma once

#include <vector>

#include "engine/picture/Renderer.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/images/Texture.h"

namespace engine {

// Shows the polygon or box collider of its object, also a disabled one, so that ground is written once:
//     { "type": "PolygonRenderer", "Fill": "Sprites/Ground/Concrete", "Rim": "Sprites/Ground/ConcreteRim" }
// "Fill" is tiled over all of it. "Rim" is repeated along the sides that face up, to a slope of "RimSlope"
// degrees, and "Edge" along all others: the picture's top lies on the outline, and nothing sticks out. Each
// may be left out; without a fill the shape is plain "Colour". 100 picture pixels are one unit.
// With "OpenEnds" it goes on in its neighbours: its leftmost and rightmost sides have no edge, and there
// the pictures lie by the world's origin.
class PolygonRenderer final : public Renderer {
    COMPONENT(PolygonRenderer, Renderer)
public:
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }

    Bounds WorldBounds() const override;

protected:
    void OnStart() override;
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return Lit(); }

private:
    using Loop = std::vector<Vector2>;
    struct Layer {
        Ref<Texture> picture;
        std::vector<Vector2> corners, places; // three for each triangle, in the object's coordinates
    };

    std::vector<Loop> Loops() const; // with solid on the left
    void Build();
    void AddStrips(Loop loop, const Loop& within);
    void PaintLayer(Painter& painter, const Layer& layer) const;

    Layer m_Fill, m_Edge, m_Rim;
    float m_RimSlope = 60; // degrees
    bool m_OpenEnds = false;
    Colour m_Colour;
    std::vector<Loop> m_Built; // what the layers were made of

    Ref<Texture> Fill() const { return m_Fill.picture; }
    Ref<Texture> Edge() const { return m_Edge.picture; }
    Ref<Texture> Rim() const { return m_Rim.picture; }
    void SetFill(Ref<Texture> picture) { SetPicture(m_Fill, std::move(picture), Texture::Edge::Repeat); }
    void SetEdge(Ref<Texture> picture) {
        SetPicture(m_Edge, std::move(picture), Texture::Edge::RepeatSideways);
    }
    void SetRim(Ref<Texture> picture) {
        SetPicture(m_Rim, std::move(picture), Texture::Edge::RepeatSideways);
    }
    void SetPicture(Layer& layer, Ref<Texture> picture, Texture::Edge edge);
};

} // namespace engine
