#pragma once

#include "engine/base/Rect.h"
#include "engine/object/Component.h"
#include "engine/picture/Material.h"
#include "engine/picture/SortingLayers.h"

namespace engine {

class Painter;

// The base of all that is drawn in the world. Back to front by sorting layer, order in layer, distance from
// the camera (far first) and age (old first).
class Renderer : public Component {
    COMPONENT(Renderer, Component)
public:
    Renderer();
    ~Renderer() override;

    int SortingLayer() const { return m_SortingLayer; }
    void SetSortingLayer(int number) { m_SortingLayer = number; }
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

    virtual Bounds WorldBounds() const = 0; // no size, at the object's place, when it shows nothing

    Ref<Material> GetMaterial() const { return m_Material; } // shared; empty: the class's own default
    void SetMaterial(Ref<Material> material) { m_Material = std::move(material); }
    Material& OwnMaterial(); // a copy, made at the first call; it may outlive the renderer

protected:
    virtual void Paint(Painter& painter) = 0; // called when it is seen: once a camera and frame
    virtual Material& DefaultMaterial() const { return Plain(); }
    const Material* Shown() const { // the material in use, for Painter::Use
        const Material* set = m_Material.Get();
        return set ? set : &DefaultMaterial();
    }

    Bounds InWorld(const Rect& area) const; // around a part of the object's own coordinates

    static Material& Plain();                      // sprites as they are
    static Material& Lit();                        // in the light of their sorting layer
    static Material& WithShader(const char* name); // shared by all that ask for it

private:
    friend class Drawing;
    friend class DrawOrder;
    friend class SpriteHighlight;

    SortingLayerNumber m_SortingLayer;
    int m_SortingOrder = 0;
    Ref<Material> m_Material;
    Ref<Material> m_Own;  // the copy that OwnMaterial made
    uint32_t m_Entry = 0; // where DrawOrder had it last
};

} // namespace engine
