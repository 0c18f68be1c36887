/*
 * Keeps a text with its style and lays it out only when someone asks. The setters here call
 * Changed, which drops the stored layout and tells the placement, if there is one. Bounds and
 * painting share the unwrapped layout and one matrix, so they agree on where the text lies.
 */
#include "engine/picture/text/TextMesh.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::TextAlign, 0, 2);

namespace engine {

COMPONENT_FIELDS(TextMesh) {
    PROPERTY(Text);
    type.AddProperty<&Self::GetFont, &Self::SetFont>("Font");
    PROPERTY(Size);
    type.AddProperty<&Self::GetColour, &Self::SetColour>("Colour");
    PROPERTY(LineSpacing);
    PROPERTY(Align);
    PROPERTY(VisibleCharacters);
    FIELD(m_OneLine, "OneLine");
}

constexpr float kUnitsPerSize = 0.01f;

void TextMesh::Changed() {
    // No real width is below 0, so the next request lays the text out anew.
    m_LayoutWidth = m_WholeWidth = -1;
    if (Placement* placement = GetTransform().GetPlacement()) placement->ContentChanged();
}

float TextMesh::Shrinking(float width) const {
    if (!m_OneLine || width <= 0) return 1;
    // A whole width of 199 is kept as 200; in a width of 150 the factor is then 0.75.
    if (m_WholeWidth < 0) m_WholeWidth = Layout().Size().x + 1; // or rounding would wrap it
    return std::min(1.0f, width / m_WholeWidth);
}

void TextMesh::SetText(std::string text) {
    m_Text = std::move(text);
    Changed();
}
void TextMesh::SetFont(Ref<Font> font) {
    m_Font = std::move(font);
    Changed();
}
void TextMesh::SetSize(float size) {
    m_Size = size;
    Changed();
}
void TextMesh::SetColour(Colour colour) {
    m_Colour = colour;
    Changed();
}
void TextMesh::SetLineSpacing(float factor) {
    m_LineSpacing = factor;
    Changed();
}
void TextMesh::SetAlign(TextAlign align) {
    m_Align = align;
    Changed();
}

int TextMesh::CharacterCount() const { return Layout().CharacterCount(); }

const TextLayout& TextMesh::Layout(float width) const {
    // Only one width is kept: a call with another one replaces the layout that earlier references
    // point to.
    if (m_LayoutWidth != width) {
        m_LayoutWidth = width;
        m_Layout = TextLayout(m_Text, {m_Font, m_Size, m_Colour, m_LineSpacing, m_Align, width});
    }
    return m_Layout;
}

// A text in the world lies around its object's place: at its left, middle or right, in the middle of its
// height.
Matrix4 TextMesh::PlaceInWorld() const {
    // The layout begins at its upper left corner and runs down, hence the shift up by half the
    // height. A centred text of 200 by 30 starts at -1 and 0.15 units.
    const Vector2 size = Layout().Size();
    const float left = m_Align == TextAlign::Left ? 0 : m_Align == TextAlign::Centre ? -size.x / 2 : -size.x;
    return GetTransform().LocalToWorld() *
           Matrix4::Trs(Vector2(left, size.y / 2) * kUnitsPerSize, {}, Vector3(1, 1, 1) * kUnitsPerSize);
}

Bounds TextMesh::WorldBounds() const {
    const Vector2 size = Layout().Size();
    const Matrix4 place = PlaceInWorld();
    Bounds bounds{place.Point({}), {}};
    if (m_Size <= 0) return {GetTransform().Position(), {}};
    // With the first corner above, all four are included, so a turned text is also enclosed.
    for (const Vector2 corner : {Vector2(size.x, 0), Vector2(0, -size.y), Vector2(size.x, -size.y)})
        bounds.Include(place.Point(corner));
    return bounds;
}

void TextMesh::Paint(Painter& painter) {
    if (m_Size > 0) Layout().Paint(painter, PlaceInWorld(), m_VisibleCharacters, 1, true);
}

} // namespace engine
