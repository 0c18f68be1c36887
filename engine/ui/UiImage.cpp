/*
 * Draws a rectangle, plain or with a sprite, wholly or filled in part. Paint picks one of three
 * ways: a sector for a clockwise filling, patches for a sprite, or a single quad. Each cuts the
 * picture along with the shape, so a partial filling hides some of it and does not squeeze it.
 */
#include "engine/ui/UiImage.h"

#include <array>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/picture/Material.h"
#include "engine/picture/Patches.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/type/Fields.h"
#include "engine/ui/Finite.h"
#include "engine/ui/UiRect.h"

ENUM_NAMES(engine::UiImage::FillWay, 0, 2);

namespace engine {

COMPONENT_FIELDS(UiImage) {
    type.AddProperty<&Self::GetSprite, &Self::SetSprite>("Sprite");
    FIELD(m_Material, "Material");
    FIELD(m_Colour, "Colour");
    PROPERTY(Fill);
    FIELD(m_FillWay, "FillWay");
    FIELD(m_Tiled, "Tiled");
    FIELD(m_CatchesPointer, "CatchesPointer");
}

void UiImage::SetSprite(Ref<Sprite> sprite) {
    m_Sprite = std::move(sprite);
    if (Placement* placement = GetTransform().GetPlacement()) placement->ContentChanged();
}

void UiImage::SetFill(float fill) {
    RequireFinite(fill, *this);
    m_Fill = Clamp01(fill);
}

// Without a sprite this is the present size, so SetNativeSize then changes nothing.
Vector2 UiImage::NativeSize() const { return m_Sprite ? m_Sprite->Pixels().size : Get<UiRect>()->Size(); }
void UiImage::SetNativeSize() { Get<UiRect>()->SetSize(NativeSize()); }

Material& UiImage::OwnMaterial() {
    // The copy is made at the first call and again after another material was set. Changes to it
    // therefore do not reach other images that share the original.
    if (!m_Own || m_Material != m_Own)
        m_Own = m_Material = m_Material ? Material::Copy(*m_Material) : Material::Make("Sprite");
    return *m_Own;
}

// Drawing

Vertex UiImage::At(Vector2 part, Colour32 colour) const {
    // One share from 0 to 1 picks both the place in the rectangle and the matching place in the
    // sprite's part of the texture.
    const Rect area = Get<UiRect>()->Area(), picture = m_Sprite ? m_Sprite->Part() : Rect{{}, {1, 1}};
    return {GetTransform().ToWorld(area.min + area.size * part), picture.min + picture.size * part, colour};
}

void UiImage::Paint(Painter& painter, float alpha) const {
    const Texture* texture = m_Sprite ? m_Sprite->GetTexture().Get() : nullptr;
    // An image that never had a sprite is painted as a plain area, while one whose sprite or
    // texture is missing is not painted.
    if (m_Fill <= 0 || (m_Sprite.WasSet() && !texture)) return; // its picture is gone
    const Colour32 colour = m_Colour * m_Tint * Colour::White.WithAlpha(alpha);
    if (colour.a == 0 && !m_Material) return; // there only to catch the pointer
    painter.Use(m_Material.Get(), texture);
    // A full clockwise filling needs no sector and takes the usual way below, patches included.
    if (m_FillWay == FillWay::Clockwise && m_Fill < 1) return PaintSector(painter, colour);
    const float right = m_FillWay == FillWay::FromLeft ? m_Fill : 1;
    const float top = m_FillWay == FillWay::FromBelow ? m_Fill : 1;
    if (texture) return PaintPatches(painter, {right, top}, colour);
    painter.Quad(
        {At({0, 0}, colour), At({right, 0}, colour), At({right, top}, colour), At({0, top}, colour)});
}

void UiImage::PaintPatches(Painter& painter, Vector2 filled, Colour32 colour) const {
    const Rect area = Get<UiRect>()->Area();
    const Vector2 end = area.min + area.size * filled;
    for (const Patch& patch : PatchesOf(*m_Sprite, area, 1, m_Tiled)) {
        // What the filling leaves for this patch. With an area 100 wide and half filled, a patch
        // from 40 to 60 has room for 10 and is drawn to half its width; one that starts at 50 or
        // later is left out.
        const Vector2 room = end - patch.area.min;
        if (room.x <= 0 || room.y <= 0) continue;
        const float right = std::min(room.x / patch.area.size.x, 1.0f);
        const float top = std::min(room.y / patch.area.size.y, 1.0f);
        const auto at = [&](Vector2 part) {
            return Vertex{GetTransform().ToWorld(patch.area.min + patch.area.size * part),
                          patch.part.min + patch.part.size * part, colour};
        };
        painter.Quad({at({0, 0}), at({right, 0}), at({right, top}), at({0, top})});
    }
}

// Where a clock's hand meets the edge, 0..1 of the rectangle.
static Vector2 OnEdge(float turn) {
    const float angle = turn * 2 * kPi;
    const Vector2 hand(std::sin(angle), std::cos(angle));
    // Dividing by the longer side stretches the hand to the edge: turn 0 gives the middle of the
    // top, 0.125 the upper right corner, 0.25 the middle of the right side.
    return Vector2(0.5f, 0.5f) + hand / (2 * std::max(std::abs(hand.x), std::abs(hand.y)));
}

void UiImage::PaintSector(Painter& painter, Colour32 colour) const {
    std::vector<Vertex> vertices = {At({0.5f, 0.5f}, colour), At(OnEdge(0), colour)};
    // The corners that the hand has passed become points of their own, or the straight line
    // between two edge points would cut them off. A filling of 0.3 passes only the first.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f})
        if (corner < m_Fill) vertices.push_back(At(OnEdge(corner), colour));
    vertices.push_back(At(OnEdge(m_Fill), colour));
    std::vector<uint32_t> indices;
    // A fan around the centre, vertex 0: the four vertices of a filling of 0.3 give the triangles
    // 0, 1, 2 and 0, 2, 3.
    for (uint32_t i = 2; i < vertices.size(); ++i) indices.insert(indices.end(), {0, i - 1, i});
    painter.Triangles(vertices, indices);
}

} // namespace engine
