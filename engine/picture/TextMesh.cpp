/*
 * Holds a text with its style and lays it out lazily. The setters end in Changed, which drops the
 * layout and tells the object's placement, if it has one; the next Layout call builds it from the
 * current values.
 */
#include "engine/picture/TextMesh.h"

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

ENUM_NAMES(TextAlign, 0, 2);

COMPONENT_FIELDS(TextMesh) {
    PROPERTY(Text);
    type.AddProperty<&Self::GetFont, &Self::SetFont>("Font");
    PROPERTY(Size);
    type.AddProperty<&Self::GetColour, &Self::SetColour>("Colour");
    PROPERTY(LineSpacing);
    PROPERTY(Align);
    PROPERTY(VisibleCharacters);
}

void TextMesh::Changed() {
    // No layout has this width, so the next call of Layout builds one. A caller must therefore not
    // ask for a width of -1.
    m_LayoutWidth = -1;
    if (Placement* placement = GetTransform().GetPlacement()) placement->ContentChanged();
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

// One layout is kept, for the width asked for last. A call with another width replaces what an
// earlier returned reference shows.
const TextLayout& TextMesh::Layout(float width) const {
    if (m_LayoutWidth != width) {
        m_LayoutWidth = width;
        m_Layout = TextLayout(m_Text, {m_Font, m_Size, m_Colour, m_LineSpacing, m_Align, width});
    }
    return m_Layout;
}

Bounds TextMesh::WorldBounds() const {
    NotBuilt("TextMesh::WorldBounds");
    return {GetTransform().Position(), {}};
}

void TextMesh::Paint(Painter&) { NotBuilt("TextMesh::Paint"); }

} // namespace engine
