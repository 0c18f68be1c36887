#pragma once

#include <optional>
#include <vector>

#include "engine/animation/Bone.h"
#include "engine/animation/SpriteMesh.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/drawing/Painter.h"

namespace engine {

// Shows a sprite mesh, bent by the bones that it finds by name below the bone root. The mesh may be swapped
// at any time.
class SpriteMeshInstance final : public MeshRenderer {
    COMPONENT(SpriteMeshInstance, MeshRenderer)
public:
    Ref<SpriteMesh> GetSpriteMesh() const { return m_SpriteMesh; } // empty: nothing is drawn
    void SetSpriteMesh(Ref<SpriteMesh> mesh);
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour) { m_Colour = colour; }
    Ref<Transform> BoneRoot() const { return m_BoneRoot; } // empty: the own object
    void SetBoneRoot(Ref<Transform> root);

    std::vector<Vector3> Vertices() const; // in the world, as the bones stand now
    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;

private:
    void FindBones() const;
    const std::vector<Vertex>& Bent() const;

    Ref<SpriteMesh> m_SpriteMesh;
    Colour m_Colour;
    Ref<Transform> m_BoneRoot;

    // What follows is known of the mesh and its bones, until one of them changes.
    mutable bool m_Known = false;
    mutable std::vector<Ref<Bone>> m_Bones; // as the mesh names them; empty where one is missing
    mutable std::vector<Vector2> m_Flat;    // the vertices as they were drawn
    mutable std::vector<uint32_t> m_Triangles;
    mutable std::vector<Vertex> m_Vertices;
    mutable std::optional<uint64_t> m_Version; // of all places that count
};

} // namespace engine
