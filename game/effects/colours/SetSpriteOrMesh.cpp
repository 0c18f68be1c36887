/*
 * Tints a renderer, and reads or writes the sorting of one thing. Drawn chooses the sprite or the
 * mesh, and when it finds neither, SetLayer and ReUpdata turn to the sorting group. OnStart reads
 * layer and order from what is drawn, so the fields hold those values until they are changed and
 * SetLayer writes them.
 */
#include "game/effects/colours/SetSpriteOrMesh.h"

#include "engine/picture/MeshRenderer.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SetSpriteOrMesh) {
    FIELD(m_SortingLayerID, "m_SortingLayerID");
    FIELD(m_SortingOrder, "m_SortingOrder");
    FIELD(m_Color, "m_Color");
    FIELD(m_Sprite, "_Sprite");
    FIELD(m_Meshes, "_Meshes");
    FIELD(sortingGroup, "sortingGroup");
    CALL(SetColor);
    CALL(SetLayer);
}

void TintRenderer(Renderer& renderer, Colour colour) {
    if (auto* sprite = dynamic_cast<SpriteRenderer*>(&renderer)) return sprite->SetColour(colour);
    renderer.OwnMaterial().SetColour("_Color", colour);
}

void SetSpriteOrMesh::OnStart() { ReUpdata(); }

Ref<Renderer> SetSpriteOrMesh::Drawn() {
    // One named reference is enough to stop the search, so a group named in content is not passed
    // over for a sprite on the same object.
    if (!m_Sprite && !m_Meshes && !sortingGroup) {
        m_Sprite = Get<SpriteRenderer>();
        m_Meshes = Get<MeshRenderer>();
        sortingGroup = Get<SortingGroup>();
    }
    return m_Sprite ? Ref<Renderer>(m_Sprite) : m_Meshes;
}

void SetSpriteOrMesh::SetColor() {
    // With only a sorting group there is nothing to tint, and the call does nothing.
    if (const Ref<Renderer> drawn = Drawn()) TintRenderer(*drawn, m_Color);
}

void SetSpriteOrMesh::SetLayer() {
    const auto write = [this](const auto& sorted) {
        sorted->SetSortingLayer(m_SortingLayerID);
        sorted->SetSortingOrder(m_SortingOrder);
    };
    if (const Ref<Renderer> drawn = Drawn()) return write(drawn);
    if (sortingGroup) write(sortingGroup);
}

void SetSpriteOrMesh::ReUpdata() {
    const auto read = [this](const auto& sorted) {
        m_SortingLayerID = sorted->SortingLayer();
        m_SortingOrder = sorted->SortingOrder();
    };
    if (const Ref<Renderer> drawn = Drawn()) return read(drawn);
    if (sortingGroup) read(sortingGroup);
}

} // namespace game
