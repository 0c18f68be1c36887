/*
 * Bends a picture's triangles with its bones and draws them. FindBones matches the mesh's bone
 * names to bones in the scene, Bent carries each drawn vertex to the world and keeps the result,
 * and Vertices, WorldBounds and Paint work from it. The kept vertices hold until a transform that
 * counts, the mesh or the bone root changes. Bent reads the mesh and its sprite unchecked, so its
 * callers test both first.
 */
#include "engine/animation/SpriteMeshInstance.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(SpriteMeshInstance) {
    type.AddProperty<&Self::GetSpriteMesh, &Self::SetSpriteMesh>("SpriteMesh");
    FIELD(m_Colour, "Colour");
    PROPERTY(BoneRoot);
}

void SpriteMeshInstance::SetSpriteMesh(Ref<SpriteMesh> mesh) {
    m_SpriteMesh = std::move(mesh);
    // Only marks the bones as unknown; the next Bent does the search, so several changes before it
    // cost one search.
    m_Known = false;
}

void SpriteMeshInstance::SetBoneRoot(Ref<Transform> root) {
    m_BoneRoot = std::move(root);
    m_Known = false;
}

void SpriteMeshInstance::FindBones() const {
    m_Known = true;
    // A new mesh on unmoved transforms could have the same version sum, and Bent would then return
    // the old mesh's vertices.
    m_Version.reset();
    m_Flat = m_SpriteMesh->Vertices();
    m_Triangles = m_SpriteMesh->Triangles();
    const SceneObject& root = m_BoneRoot ? m_BoneRoot->Object() : Object();
    const std::vector<Ref<Bone>> all = root.GetAllBelow<Bone>(true);
    m_Bones.clear();
    for (const SpriteMesh::BoneName& wanted : m_SpriteMesh->Bones()) {
        const auto found =
            std::ranges::find(all, wanted.m_Name, [](const Ref<Bone>& bone) { return bone->Name(); });
        // The empty entry keeps this list in step with the mesh's bones, because weights name a
        // bone by its index.
        m_Bones.push_back(found == all.end() ? Ref<Bone>() : *found);
        if (found == all.end()) Log::Error(Object(), "the sprite mesh finds no bone " + wanted.m_Name);
    }
}

const std::vector<Vertex>& SpriteMeshInstance::Bent() const {
    // A bone missing from the start was never set, so it does not bring a new search and a new
    // error at each call.
    const auto isGone = [](const Ref<Bone>& bone) { return bone.WasSet() && !bone; };
    if (!m_Known || std::ranges::any_of(m_Bones, isGone)) FindBones();
    // No version falls, so an equal sum means that nothing moved: 5 for the object and 3 for a
    // bone give 8, and 9 once the bone moves.
    uint64_t version = GetTransform().Version(); // each only grows
    for (const Ref<Bone>& bone : m_Bones)
        if (bone) version += bone->GetTransform().Version();
    if (m_Version == version) return m_Vertices;
    m_Version = version;

    // From the picture as it was drawn to where each bone carries it; without one, it follows its own object.
    const Matrix4& own = GetTransform().LocalToWorld();
    std::vector<Matrix4> moves;
    for (size_t i = 0; i < m_Bones.size(); ++i)
        moves.push_back(m_Bones[i] ? m_Bones[i]->GetTransform().LocalToWorld() *
                                         m_SpriteMesh->Bones()[i].FromPicture()
                                   : own);
    const Sprite& sprite = *m_SpriteMesh->GetSprite();
    const Rect area = sprite.Area(), part = sprite.Part();
    m_Vertices.resize(m_Flat.size());
    for (size_t i = 0; i < m_Flat.size(); ++i) {
        const SpriteMesh::Weights weights = m_SpriteMesh->WeightsOf(i);
        Vector3 place = weights.empty() ? own.Point(m_Flat[i]) : Vector3();
        // Shares of 0.25 and 0.75 with the bones' places at x = 0 and x = 4 give x = 3.
        for (const auto& [bone, share] : weights) place += moves[bone].Point(m_Flat[i]) * share;
        const Vector2 inArea = m_Flat[i] - area.min;
        m_Vertices[i].position = place;
        // The vertex's fraction of the area becomes the same fraction of the texture part: a
        // quarter across a part from 0.5 with size 0.2 gives 0.55.
        m_Vertices[i].place = part.min + part.size * Vector2(inArea.x / area.size.x, inArea.y / area.size.y);
    }
    return m_Vertices;
}

std::vector<Vector3> SpriteMeshInstance::Vertices() const {
    std::vector<Vector3> places;
    if (m_SpriteMesh && m_SpriteMesh->GetSprite())
        for (const Vertex& vertex : Bent()) places.push_back(vertex.position);
    return places;
}

Bounds SpriteMeshInstance::WorldBounds() const {
    // Calling Bent here also refreshes m_Vertices, which the lines below read directly.
    if (!m_SpriteMesh || !m_SpriteMesh->GetSprite() || Bent().empty()) return {GetTransform().Position(), {}};
    Bounds bounds{m_Vertices.front().position, {}};
    for (const Vertex& vertex : m_Vertices) bounds.Include(vertex.position);
    return bounds;
}

void SpriteMeshInstance::Paint(Painter& painter) {
    const Sprite* sprite = m_SpriteMesh ? m_SpriteMesh->GetSprite().Get() : nullptr;
    const Texture* texture = sprite ? sprite->GetTexture().Get() : nullptr;
    if (!texture) return;
    Bent();
    const Colour32 colour = m_Colour;
    // Set at each paint, since a new colour does not change the version that Bent compares.
    for (Vertex& vertex : m_Vertices) vertex.colour = colour;
    painter.Use(Shown(), texture);
    painter.Triangles(m_Vertices, m_Triangles);
}

} // namespace engine
