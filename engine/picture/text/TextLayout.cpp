/*
 * Turns a string into letters with places on lines, and paints them as textured quads. The
 * constructor walks the text once: Tags takes out the tags and keeps the size and colour in force,
 * while LineBreaker sets the other characters and wraps lines that get too wide. A line's height
 * is fixed when it ends, as its largest letter is known only then. Alignment comes last, as it may
 * need the widest line. Paint works from the stored letters and changes nothing in the layout.
 */
#include "engine/picture/text/TextLayout.h"

#include <algorithm>
#include <optional>

#include "engine/base/Text.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/text/Font.h"
#include "engine/picture/text/FontFaces.h"
#include "engine/picture/text/LetterPictures.h"

namespace engine {

namespace {

bool StartsWith(std::u32string_view text, std::u32string_view start) {
    return text.substr(0, start.size()) == start;
}

// "#FF8000" gives 255, 128, 0 and full alpha; two more digits set the alpha. All digits are
// checked first, as stoi would throw on a bad one.
std::optional<Colour> ToColour(const std::string& hex) {
    if ((hex.size() != 7 && hex.size() != 9) || hex[0] != '#') return {};
    if (hex.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) return {};
    const auto part = [&](size_t at) { return uint8_t(std::stoi(hex.substr(at, 2), nullptr, 16)); };
    return Colour32(part(1), part(3), part(5), hex.size() == 9 ? part(7) : 255);
}

// Chinese and Japanese are written without blanks: a line may end after any of these.
bool IsWide(char32_t c) {
    return (c >= 0x2e80 && c < 0xa000) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xff61) ||
           (c >= 0x20000 && c < 0x30000);
}
// Marks and small letters that must not begin a line.
bool ClosesWord(char32_t c) {
    return std::u32string_view(
               U"、。，．！？：；）」』】》”’…ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々")
               .find(c) != std::u32string_view::npos;
}

// The size and colour that tags have set, the present one last.
class Tags {
public:
    // The style's own values lie at the bottom of both lists and are never removed, so back()
    // always has something to return.
    Tags(float size, Colour colour) : m_Sizes{size}, m_Colours{colour} {}
    float Size() const { return m_Sizes.back(); }
    Colour GetColour() const { return m_Colours.back(); }

    // How many letters the tag at the beginning of the text has; 0: none stands there.
    size_t Read(std::u32string_view text) {
        // The text must not be empty. For "<color=#FF0000>" the result is 15, both brackets
        // included.
        if (text.front() != U'<') return 0;
        const size_t end = text.find(U'>');
        // With an unknown or malformed tag the "<" is set as an ordinary character, and reading
        // goes on right after it.
        if (end == std::u32string_view::npos || !Apply(text.substr(1, end - 1))) return 0;
        return end + 1;
    }

private:
    bool Apply(std::u32string_view tag) {
        if (tag == U"/color") return Close(m_Colours);
        if (tag == U"/size") return Close(m_Sizes);
        if (StartsWith(tag, U"color=")) {
            const auto colour = ToColour(FromLetters(tag.substr(6)));
            if (colour) m_Colours.push_back(*colour);
            return colour.has_value();
        }
        if (StartsWith(tag, U"size=")) {
            const auto size = ParseFloat(FromLetters(tag.substr(5)));
            if (size) m_Sizes.push_back(*size);
            return size.has_value();
        }
        return false;
    }
    template <class T>
    static bool Close(std::vector<T>& open) {
        // A closing tag without an opening one is refused, and so appears as text.
        if (open.size() < 2) return false;
        open.pop_back();
        return true;
    }

    std::vector<float> m_Sizes;
    std::vector<Colour> m_Colours;
};

} // namespace

// Puts letters on lines.
class LineBreaker {
public:
    LineBreaker(TextLayout& layout, const TextStyle& style, const Font& font)
        : m_Layout(layout), m_Style(style), m_Font(font), m_Line(FontFaces::LineOf(font)) {}

    void Add(char32_t code, float size, Colour colour) {
        const int face = FontFaces::FaceFor(m_Font, code);
        // A letter that no font has gets zero measures: it stays in the list but takes no room.
        const FontFaces::Metrics metrics = face < 0 ? FontFaces::Metrics() : FontFaces::MetricsOf(face, code);
        const float advance = metrics.advance * size;
        // Blanks never cause a wrap. They may hang over the edge, and PlaceLine leaves them out of
        // the width.
        if (m_Style.width > 0 && code != U' ' && m_X + advance > m_Style.width) Wrap(code);
        // This follows the wrapping, so that a letter that now begins a line is not shifted
        // towards the one before it. Kerning exists only within one face.
        if (!Letters().empty() && m_X > 0 && face >= 0 && Letters().back().face == face)
            m_X += FontFaces::Kerning(face, Letters().back().code, code) * size;
        Letters().push_back({code,
                             face,
                             size,
                             colour,
                             {m_X, 0},
                             Vector2(metrics.left, metrics.bottom) * size,
                             Vector2(metrics.right, metrics.top) * size,
                             advance,
                             m_Layout.m_CharacterCount - 1});
        m_X += advance;
        m_Highest = std::max(m_Highest, size);
    }

    void EndLine() {
        PlaceLine(Letters().size());
        m_LineStart = Letters().size();
        m_X = m_Highest = 0;
    }

private:
    std::vector<TextLayout::Letter>& Letters() { return m_Layout.m_Letters; }

    // Takes what has begun since the last place for a break down to the next line, where "next" will follow.
    void Wrap(char32_t next) {
        // Walks back to the last place for a break. With "ab cd" on the line and "e" to come, it
        // stops behind the blank, so "cd" goes down and "e" joins it.
        size_t begin = Letters().size();
        for (; begin > m_LineStart && !MayBreak(Letters()[begin - 1].code, next); --begin)
            next = Letters()[begin - 1].code;
        if (begin == m_LineStart) begin = Letters().size(); // one long word: it is cut
        // The line is still empty, so a single letter is wider than the width. It is set here
        // anyway, without an empty line before it.
        if (begin == m_LineStart) return;
        PlaceLine(begin);
        m_LineStart = begin;
        // The letters keep their distances: if the first stood at 30 and the pen at 50, they are
        // now at 0 and 20.
        const float moved = begin < Letters().size() ? Letters()[begin].pen.x : m_X;
        // PlaceLine has used the old value; the new line counts only the letters that moved.
        m_Highest = 0;
        for (size_t i = begin; i < Letters().size(); ++i) {
            Letters()[i].pen.x -= moved;
            m_Highest = std::max(m_Highest, Letters()[i].size);
        }
        m_X -= moved;
    }
    static bool MayBreak(char32_t before, char32_t next) {
        // If "。" does not fit after "日本", no break is allowed before it, so "本" goes down with it.
        return before == U' ' || ((IsWide(before) || IsWide(next)) && !ClosesWord(next));
    }

    void PlaceLine(size_t end) {
        // A line without letters takes the style's size, so empty lines keep their height.
        const float size = m_Highest > 0 ? m_Highest : m_Style.size;
        const float spacing = m_Style.lineSpacing > 0 ? m_Style.lineSpacing : 1;
        size_t seen = end; // blanks at the end take no room
        while (seen > m_LineStart && Letters()[seen - 1].code == U' ') --seen;
        float width = 0;
        if (seen > m_LineStart) width = Letters()[seen - 1].pen.x + Letters()[seen - 1].advance;
        // With size 24, ascent 0.8 and height 1.2, the first baseline is at -19.2 and the line is
        // 28.8 high.
        const float baseline = -m_Top - m_Line.ascent * size;
        for (size_t i = m_LineStart; i < end; ++i) Letters()[i].pen.y = baseline;
        m_Lines.push_back({m_LineStart, end, width});
        m_Layout.m_Size.x = std::max(m_Layout.m_Size.x, width);
        // Spacing counts only between lines: two lines of 28.8 with a spacing of 1.5 are 43.2 +
        // 28.8 = 72 high.
        m_Layout.m_Size.y = m_Top + m_Line.height * size;
        m_Top += m_Line.height * size * spacing;
        ++m_Layout.m_LineCount;
    }

public:
    void Align() {
        // All lines must be placed by now, as without a wrapping width the widest one gives the
        // room. In a room of 100, a line of 60 moves by 20 for the centre and by 40 for the right.
        const float room = m_Style.width > 0 ? m_Style.width : m_Layout.m_Size.x;
        const float part = m_Style.align == TextAlign::Left     ? 0
                           : m_Style.align == TextAlign::Centre ? 0.5f
                                                                : 1;
        for (const Placed& line : m_Lines)
            for (size_t i = line.begin; i < line.end; ++i) Letters()[i].pen.x += (room - line.width) * part;
    }

private:
    struct Placed {
        size_t begin, end;
        float width;
    };
    TextLayout& m_Layout;
    const TextStyle& m_Style;
    const Font& m_Font;
    const FontFaces::Line m_Line;
    std::vector<Placed> m_Lines;
    size_t m_LineStart = 0;
    float m_X = 0, m_Top = 0, m_Highest = 0;
};

TextLayout::TextLayout(std::string_view text, const TextStyle& style) {
    const Ref<Font> font = style.font ? style.font : Font::Default();
    const std::u32string letters = ToLetters(text);
    std::u32string_view rest = letters;
    Tags tags(style.size, style.colour);
    LineBreaker lines(*this, style, *font);
    while (!rest.empty()) {
        if (const size_t tag = tags.Read(rest)) {
            rest.remove_prefix(tag);
            continue;
        }
        // Counted before the letter is added, which takes this count less one as its number, from
        // 0.
        ++m_CharacterCount;
        if (rest.front() == U'\n')
            lines.EndLine();
        else
            lines.Add(rest.front(), tags.Size(), tags.GetColour());
        rest.remove_prefix(1);
    }
    // The last line has no line feed to end it. So "a\n" has two lines, and an empty text has
    // none.
    if (!letters.empty()) lines.EndLine();
    lines.Align();
}

void TextLayout::Paint(Painter& painter, const Matrix4& place, int visible, float alpha,
                       bool isInWorld) const {
    // In the world a unit has many pixels, on a canvas one: both come out near the letter's own size.
    const float scale = isInWorld ? 1 : place.Direction(Vector3::Up).Length();
    for (const Letter& letter : m_Letters) {
        // Numbers rise along the list, so the first one too high ends the work. In "a\nb" the "b"
        // has number 2 and shows once visible is 3.
        if (visible >= 0 && letter.number >= visible) return;
        if (letter.face < 0 || letter.size <= 0) continue;
        const auto& picture = LetterPictures::Of(letter.face, letter.code, letter.size * scale);
        if (!picture.texture) continue;
        // The picture's area includes its margin, so the quad must grow by the same part or the
        // letter would come out too small.
        const Vector2 margin = Vector2(1, 1) * (picture.margin * letter.size);
        const Vector2 low = letter.pen + letter.low - margin, high = letter.pen + letter.high + margin;
        const Vector2 from = picture.area.min, to = picture.area.Max();
        const Colour32 colour = letter.colour.WithAlpha(letter.colour.a * alpha);
        // Set for each letter, as neighbours may lie on different sheets.
        painter.Use(nullptr, picture.texture.Get());
        painter.Quad({{place.Point(low), from, colour},
                      {place.Point({high.x, low.y}), {to.x, from.y}, colour},
                      {place.Point(high), to, colour},
                      {place.Point({low.x, high.y}), {from.x, to.y}, colour}});
    }
}

} // namespace engine
