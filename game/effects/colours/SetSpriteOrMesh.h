#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Component.h"
#include "engine/picture/SortingLayers.h"
#include "game/foundation/Names.h"

namespace engine {
class MeshRenderer;
class Renderer;
class SortingGroup;
class SpriteRenderer;
} // namespace engine

namespace game {

// A sprite by its colour, all others by a material of their own.
void TintRenderer(Renderer& renderer, Colour colour);

// Colour and sorting of one thing: its sprite, else its mesh, else its sorting group. When content does
// not name any, they are taken from the own object.
class SetSpriteOrMesh final : public Component {
    COMPONENT(SetSpriteOrMesh, Component)
public:
    SortingLayerNumber m_SortingLayerID;
    int m_SortingOrder = 0;
    Colour m_Color;

    void SetColor();
    void SetLayer();
    void ReUpdata(); // reads layer and order back

protected:
    void OnStart() override;

private:
    Ref<Renderer> Drawn(); // empty: the group counts

    Ref<SpriteRenderer> m_Sprite;
    Ref<MeshRenderer> m_Meshes;
    Ref<SortingGroup> sortingGroup;
};

} // namespace game
