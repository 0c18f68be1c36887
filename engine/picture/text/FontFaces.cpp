/*
 * Finds font files through fontconfig and reads single letters from them through SDL_ttf. A font's
 * family list and a letter lead to a face, a position in one shared list, which callers hand back
 * for metrics, kerning and pictures. Measurements are taken at one fixed size and divided by it,
 * so they fit any letter size, while pictures are drawn at the size asked for. Searches and opened
 * fonts are kept, so the costly steps run on first use.
 */
#include "engine/picture/text/FontFaces.h"

#include <SDL_ttf.h>
#include <fontconfig/fontconfig.h>

#include <algorithm>
#include <map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/picture/text/Font.h"

namespace engine {

namespace {

constexpr int kMeasured = 128; // pixels at which letters are measured

struct Face {
    std::string file;
    int index = 0;
    // Opened on first use at each pixel size, and kept open from then on.
    std::map<int, TTF_Font*> sizes;
};

// What the machine has does not change while the program runs, so it is kept over all runs.
struct FacesState {
    // Only appended to, as the position of a face is the number that callers hold.
    std::vector<Face> faces;
    std::map<std::string, int> families; // -1: not on this machine
    std::map<char32_t, int> fallbacks;   // for letters that the wanted families lack
    std::map<std::pair<std::vector<std::string>, char32_t>, int> chosen;
};

FacesState& TheState() {
    // The state is never deleted, so no destructor runs at exit. If TTF_Init fails, the throw
    // leaves the static unset and the next call tries again.
    static FacesState& state = *[] {
        if (TTF_Init() != 0) throw Error(std::string("No fonts can be read: ") + TTF_GetError());
        FcInit();
        return new FacesState;
    }();
    return state;
}

int AddFace(FcPattern* pattern) {
    FcChar8* file = nullptr;
    int index = 0;
    if (FcPatternGetString(pattern, FC_FILE, 0, &file) != FcResultMatch) return -1;
    FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
    index &= 0xffff; // above stands which variant of a variable font it is
    auto& faces = TheState().faces;
    // The string belongs to the pattern, so it is copied before the caller destroys that pattern.
    const std::string path = reinterpret_cast<const char*>(file);
    // Several families or letters can lead to the same file, which then keeps its first number.
    const auto known =
        std::ranges::find_if(faces, [&](const Face& f) { return f.file == path && f.index == index; });
    if (known != faces.end()) return int(known - faces.begin());
    faces.push_back({path, index, {}});
    return int(faces.size()) - 1;
}

TTF_Font* Open(int face, int pixels) {
    Face& known = TheState().faces.at(face);
    TTF_Font*& font = known.sizes[pixels];
    // A failed opening leaves null in the map, so the next call tries again.
    if (!font) font = TTF_OpenFontIndex(known.file.c_str(), pixels, known.index);
    if (!font) throw Error(known.file + ": " + TTF_GetError());
    return font;
}

bool Has(int face, char32_t letter) { return TTF_GlyphIsProvided32(Open(face, kMeasured), letter); }

// The library always answers with some font, so the answer's own name is compared.
int FindFamily(const std::string& family) {
    const auto known = TheState().families.find(family);
    if (known != TheState().families.end()) return known->second;
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    int face = -1;
    FcChar8* name = nullptr;
    // One font can carry several family names; a match with any of them counts, whatever the case
    // of its letters.
    for (int i = 0; found && FcPatternGetString(found, FC_FAMILY, i, &name) == FcResultMatch; ++i)
        if (FcStrCmpIgnoreCase(name, reinterpret_cast<const FcChar8*>(family.c_str())) == 0)
            face = AddFace(found);
    if (face < 0) Log::Once(LogKind::Note, "No font of this machine is called " + family);
    if (found) FcPatternDestroy(found);
    FcPatternDestroy(wanted);
    // A -1 is kept too, so a missing family is searched for only once.
    return TheState().families[family] = face;
}

int FindAnyWith(char32_t letter) {
    const auto known = TheState().fallbacks.find(letter);
    if (known != TheState().fallbacks.end()) return known->second;
    FcCharSet* letters = FcCharSetCreate();
    FcCharSetAddChar(letters, letter);
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddCharSet(wanted, FC_CHARSET, letters);
    FcPatternAddBool(wanted, FC_SCALABLE, FcTrue);
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    // Sorted by closeness to the wanted pattern. The character set only influences that order, so
    // each font is still asked for the letter, and the first that has it wins.
    FcFontSet* found = FcFontSort(nullptr, wanted, FcFalse, nullptr, &result);
    int face = -1;
    for (int i = 0; found && i < found->nfont && face < 0; ++i) {
        FcCharSet* provided = nullptr;
        FcPatternGetCharSet(found->fonts[i], FC_CHARSET, 0, &provided);
        if (provided && FcCharSetHasChar(provided, letter)) face = AddFace(found->fonts[i]);
    }
    if (found) FcFontSetDestroy(found);
    FcPatternDestroy(wanted);
    FcCharSetDestroy(letters);
    return TheState().fallbacks[letter] = face;
}

// A font without families goes straight to the search over the whole machine.
int Choose(const Font& font, char32_t letter) {
    for (const std::string& family : font.Families())
        if (const int face = FindFamily(family); face >= 0 && Has(face, letter)) return face;
    return FindAnyWith(letter);
}

} // namespace

int FontFaces::FaceFor(const Font& font, char32_t letter) {
    auto& chosen = TheState().chosen;
    const auto key = std::pair(font.Families(), letter);
    const auto known = chosen.find(key);
    // Choose runs before the entry is made, so if it throws, no false answer is kept.
    return known != chosen.end() ? known->second : chosen[key] = Choose(font, letter);
}

FontFaces::Line FontFaces::LineOf(const Font& font) {
    // The face that has an "x" sets the line's measures, even if other letters come from other
    // faces. Without such a face the defaults of Line hold.
    const int face = FaceFor(font, U'x');
    if (face < 0) return {};
    TTF_Font* opened = Open(face, kMeasured);
    return {float(TTF_FontAscent(opened)) / kMeasured, float(TTF_FontLineSkip(opened)) / kMeasured};
}

FontFaces::Metrics FontFaces::MetricsOf(int face, char32_t letter) {
    int left = 0, right = 0, bottom = 0, top = 0, advance = 0;
    TTF_GlyphMetrics32(Open(face, kMeasured), letter, &left, &right, &bottom, &top, &advance);
    // An advance of 64 pixels becomes 0.5, which is 12 for a letter of size 24.
    const auto part = [](int pixels) { return float(pixels) / kMeasured; };
    return {part(left), part(right), part(bottom), part(top), part(advance)};
}

float FontFaces::Kerning(int face, char32_t left, char32_t right) {
    return float(TTF_GetFontKerningSizeGlyphs32(Open(face, kMeasured), left, right)) / kMeasured;
}

Image FontFaces::Draw(int face, char32_t letter, int pixels) {
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(Open(face, pixels), letter, {255, 255, 255, 255});
    if (!drawn) return {}; // a letter without a picture, such as a blank
    const Image whole = Image::Take(drawn);
    // The edges start inside out, so the first visible pixel sets all four. If there is none, left
    // stays at the width and right at 0, and the picture counts as blank.
    int left = whole.Width(), right = 0, bottom = whole.Height(), top = 0;
    for (int y = 0; y < whole.Height(); ++y)
        for (int x = 0; x < whole.Width(); ++x) {
            if (whole.Get(x, y).a == 0) continue;
            left = std::min(left, x);
            // Right and top lie one past the last visible pixel: columns 3 to 7 give 3 and 8, a
            // width of 5.
            right = std::max(right, x + 1);
            bottom = std::min(bottom, y);
            top = std::max(top, y + 1);
        }
    if (left >= right) return {};
    Image letterOnly(right - left, top - bottom, Image::Kind::Single);
    for (int y = bottom; y < top; ++y)
        for (int x = left; x < right; ++x) {
            const float alpha = whole.Get(x, y).a;
            letterOnly.Set(x - left, y - bottom, {alpha, alpha, alpha, alpha});
        }
    return letterOnly;
}

} // namespace engine
