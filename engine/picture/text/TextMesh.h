#pragma once

#include <string>

#include "engine/picture/Renderer.h"
#include "engine/picture/text/Font.h"
#include "engine/picture/text/TextLayout.h"

namespace engine {

// A text in the world, or below a canvas, where it is wrapped and aligned in its rectangle (engine/ui).
class TextMesh final : public Renderer {
    COMPONENT(TextMesh, Renderer)
public:
    const std::string& Text() const { return m_Text; }
    void SetText(std::string text);
    Ref<Font> GetFont() const { return m_Font; } // empty: the default font
    void SetFont(Ref<Font> font);
    float Size() const { return m_Size; } // 100 are one unit; 0 or less: nothing is drawn
    void SetSize(float size);
    Colour GetColour() const { return m_Colour; }
    void SetColour(Colour colour);
    float LineSpacing() const { return m_LineSpacing; } // a factor; 0 or less counts as 1
    void SetLineSpacing(float factor);
    TextAlign Align() const { return m_Align; }
    void SetAlign(TextAlign align);
    int VisibleCharacters() const { return m_VisibleCharacters; } // below 0: all
    void SetVisibleCharacters(int count) { m_VisibleCharacters = count; }
    int CharacterCount() const; // without tags, right after the text is set
    // A text that is "OneLine" is not wrapped but made smaller: by this factor, to fit into the width.
    float Shrinking(float width) const;

    const TextLayout& Layout(float width = 0) const; // with this width in the text's size units

    Bounds WorldBounds() const override;

protected:
    void Paint(Painter& painter) override;

private:
    void Changed(); // the text looks different now
    Matrix4 PlaceInWorld() const;

    std::string m_Text;
    Ref<Font> m_Font;
    float m_Size = 24;
    Colour m_Colour;
    float m_LineSpacing = 1;
    TextAlign m_Align = TextAlign::Left;
    int m_VisibleCharacters = -1;
    bool m_OneLine = false;

    mutable TextLayout m_Layout;
    mutable float m_LayoutWidth = -1; // below 0: to be worked out
    mutable float m_WholeWidth = -1;  // without wrapping; likewise
};

} // namespace engine
