#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Matrix4.h"
#include "engine/base/Rect.h"
#include "engine/object/Ref.h"

namespace engine {

class Font;
class Painter;

enum class TextAlign { Left, Centre, Right };

struct TextStyle {
    Ref<Font> font;  // empty: the default font
    float size = 24; // of a line, in the caller's units (pixels on a canvas)
    Colour colour;
    float lineSpacing = 1; // a factor; 0 or less counts as 1
    TextAlign align = TextAlign::Left;
    float width = 0; // lines are wrapped to it; 0: only at line feeds
};

// A text broken into lines and places. Line feeds count, and the tags <color=#RRGGBB> and <size=n> with their
// ends; Chinese and Japanese texts may wrap between any two characters.
class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style);

    Vector2 Size() const { return m_Size; }
    int CharacterCount() const { return m_CharacterCount; } // without tags
    int LineCount() const { return m_LineCount; }

    // The first "visible" characters, from the upper left corner down; below 0: all. "place" turns a point of
    // the layout into one that the painter takes.
    void Paint(Painter& painter, const Matrix4& place, int visible = -1, float alpha = 1,
               bool isInWorld = false) const;

private:
    friend class LineBreaker;
    struct Letter {
        char32_t code;
        int face; // of FontFaces; below 0: no font of the machine has it
        float size;
        Colour colour;
        Vector2 pen;       // on its line, from the upper left corner; y upwards
        Vector2 low, high; // corners of its picture, from the pen
        float advance;
        int number; // among all characters, also line feeds
    };

    std::vector<Letter> m_Letters; // those with a picture, and blanks
    Vector2 m_Size;
    int m_CharacterCount = 0, m_LineCount = 0;
};

} // namespace engine
