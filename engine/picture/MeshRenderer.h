#pragma once

#include "engine/picture/Mesh.h"
#include "engine/picture/Renderer.h"

namespace engine {

// Its texture is the material's "_MainTex", its colour the material's "_Color".
class MeshRenderer : public Renderer {
    COMPONENT(MeshRenderer, Renderer)
public:
    Ref<Mesh> GetMesh() const { return m_Mesh; }
    void SetMesh(Ref<Mesh> mesh) { m_Mesh = std::move(mesh); }

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;
    Material& DefaultMaterial() const override { return Lit(); }

private:
    Ref<Mesh> m_Mesh;
};

} // namespace engine
