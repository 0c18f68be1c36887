/*
 * Checks an SVG document when it is constructed and rasterises it on request. The constructor
 * walks the elements in order, takes the size from the svg element and hands each element to
 * Check, which throws on what it does not accept. Names and values are views into m_Text that are
 * gone when the constructor ends. Rasterise gives the same text to SDL_image, and Image::Take
 * turns the surface into an Image.
 */
#include "engine/picture/images/Svg.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <map>
#include <set>

#include "engine/base/Error.h"

namespace engine {

namespace {

using std::string_view;

constexpr string_view kBlanks = " \t\r\n";
constexpr std::array<string_view, 8> kIgnored = {"text",   "use",     "clipPath", "mask",
                                                 "filter", "pattern", "image",    "foreignObject"};
constexpr std::array<string_view, 11> kColourNames = {"none",    "red",   "green", "blue", "yellow", "cyan",
                                                      "magenta", "black", "grey",  "gray", "white"};
constexpr std::array<string_view, 3> kColours = {"fill", "stroke", "stop-color"};
constexpr std::array<string_view, 9> kGradientPlaces = {"x1", "y1", "x2", "y2", "cx", "cy", "r", "fx", "fy"};
constexpr float kFarthest = 1e6f; // pixels; the rasteriser crashes on a gradient that overflows

bool Has(const auto& list, string_view text) { return std::ranges::find(list, text) != list.end(); }

string_view Trimmed(string_view text) {
    const size_t first = text.find_first_not_of(kBlanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
}

// Views into the document's text, which has to outlive the element.
struct Element {
    string_view name;
    std::map<string_view, string_view> attributes;
};

// Reads "name a='1' b="2"": what stands between < and >.
Element ReadElement(string_view text) {
    Element element;
    element.name = text.substr(0, text.find_first_of(" \t\r\n/"));
    text.remove_prefix(element.name.size());
    for (size_t equals; (equals = text.find('=')) != text.npos;) {
        const size_t open = text.find_first_of("'\"", equals);
        // A value ends at the same kind of quote that opened it, so the other kind may stand
        // inside.
        const size_t close = open == text.npos ? text.npos : text.find(text[open], open + 1);
        if (close == text.npos) break;
        element.attributes[Trimmed(text.substr(0, equals))] = text.substr(open + 1, close - open - 1);
        text.remove_prefix(close + 1);
    }
    return element;
}

// Calls for each element, in order.
void WalkElements(string_view text, const auto& call) {
    for (size_t at = 0; (at = text.find('<', at)) != text.npos;) {
        const bool comment = text.substr(at).starts_with("<!--");
        const size_t end = text.find(comment ? "-->" : ">", at);
        const string_view inner = text.substr(at + 1, end - at - 1);
        // An opening bracket inside a tag means that the tag before it was never closed; within a
        // comment it is allowed.
        if (end == text.npos || (!comment && inner.find('<') != text.npos))
            throw Error("the file is cut off");
        // Closing tags, comments and declarations begin with a slash, an exclamation mark or a
        // question mark, so a letter picks out the elements.
        if (!inner.empty() && std::isalpha(static_cast<unsigned char>(inner[0]))) call(ReadElement(inner));
        at = end;
    }
}

// Numbers as they come, up to something else; units other than px count as none.
std::vector<float> Numbers(string_view text) {
    std::vector<float> numbers;
    while (true) {
        text.remove_prefix(std::min(text.find_first_not_of(" ,\t\r\n"), text.size()));
        float number;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        // "24px" gives 24 and stops at the p; text that starts with no number gives an empty list.
        if (error != std::errc()) return numbers;
        numbers.push_back(number);
        text.remove_prefix(end - text.data());
    }
}

// Has to be called in document order: it remembers the gradients met so far, and a colour can
// refer only to one of those.
class Check {
public:
    void operator()(const Element& element) {
        const string_view name = element.name;
        if (Has(kIgnored, name)) throw Error("<" + std::string(name) + "> is not drawn");
        for (const auto& [key, value] : element.attributes) {
            if (Has(kColours, key)) CheckColour(name, value);
            if (key == "style") CheckStyle(name, value);
            if (name.ends_with("Gradient") && Has(kGradientPlaces, key)) CheckPlace(name, key, value);
        }
        const auto id = element.attributes.find("id");
        if (name.ends_with("Gradient") && id != element.attributes.end()) m_Gradients.insert(id->second);
    }

private:
    static void CheckPlace(string_view element, string_view key, string_view value) {
        // from_chars takes no leading plus, so it is cut off.
        const std::vector<float> numbers = Numbers(value.starts_with('+') ? value.substr(1) : value);
        // The negated comparison refuses NaN too. A number too large for float never gets into the
        // list and is refused as empty.
        if (numbers.empty() || !(std::abs(numbers[0]) <= kFarthest))
            throw Error("<" + std::string(element) + ">: " + std::string(key) + " cannot be " +
                        std::string(value));
    }
    void CheckStyle(string_view element, string_view style) {
        while (!style.empty()) {
            const string_view part = style.substr(0, style.find(';'));
            const size_t colon = part.find(':');
            if (colon != part.npos && Has(kColours, Trimmed(part.substr(0, colon))))
                CheckColour(element, part.substr(colon + 1));
            // "fill:red;stroke:blue" first loses 9 characters, the part and its semicolon. The
            // last part may have no semicolon, hence the minimum.
            style.remove_prefix(std::min(part.size() + 1, style.size()));
        }
    }
    void CheckColour(string_view element, string_view colour) {
        colour = Trimmed(colour);
        const std::string place = "<" + std::string(element) + ">: " + std::string(colour);
        if (colour.starts_with("url(#")) {
            // In "url(#glow)" the closing bracket is at 9, so 9 - 5 = 4 characters from 5 on make
            // "glow".
            if (!m_Gradients.contains(colour.substr(5, colour.find(')') - 5)))
                throw Error(place + " has to stand before its use");
        } else if (!colour.starts_with('#') && !colour.starts_with("rgb(") && !Has(kColourNames, colour)) {
            throw Error(place + " is no colour that is understood; write #rrggbb, and opacity apart");
        }
    }

    std::set<string_view> m_Gradients;
};

Vector2 SizeOf(const Element& svg) {
    const auto find = [&](string_view name) {
        const auto found = svg.attributes.find(name);
        return found == svg.attributes.end() ? string_view() : found->second;
    };
    const std::vector<float> box = Numbers(find("viewBox"));
    const auto side = [&](string_view name, size_t place) {
        const string_view text = find(name);
        const std::vector<float> numbers = Numbers(text);
        // A side that is absent or a percentage comes from the viewBox: width "100%" with "0 0 24
        // 16" gives 24. With neither it is 0, which the constructor refuses.
        if (!numbers.empty() && !text.ends_with('%')) return numbers[0];
        return box.size() == 4 ? box[place] : 0;
    };
    return {side("width", 2), side("height", 3)};
}

} // namespace

Svg::Svg(std::string text) : m_Text(std::move(text)) {
    // Catches a file cut off between two elements, which the walk would not notice.
    if (!Trimmed(m_Text).ends_with("</svg>")) throw Error("the file is cut off");
    Vector2 size;
    Check check;
    WalkElements(m_Text, [&](const Element& element) {
        // The first svg element with a width counts; those nested inside it do not change the
        // size.
        if (element.name == "svg" && size.x == 0) size = SizeOf(element);
        check(element);
    });
    // NaN fails these comparisons too, and the limits keep the casts below within int.
    if (!(size.x >= 1 && size.y >= 1 && size.x < 100'000 && size.y < 100'000))
        throw Error("<svg> has no width and height in pixels");
    m_Width = int(std::ceil(size.x));
    m_Height = int(std::ceil(size.y));
}

Image Svg::Rasterise(float scale) const {
    SDL_RWops* stream = SDL_RWFromConstMem(m_Text.data(), int(m_Text.size()));
    // With a height of 0 the library keeps the proportions. It leaves the stream open, so that is
    // closed here; a null surface is left to Take, which throws.
    SDL_Surface* surface = IMG_LoadSizedSVG_RW(stream, int(float(m_Width) * scale), 0);
    SDL_RWclose(stream);
    return Image::Take(surface);
}

} // namespace engine
