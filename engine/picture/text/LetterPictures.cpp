/*
 * Draws a letter when it is first asked for, at one of a few sizes, and packs it into a shared
 * sheet. Later requests for the same face, letter and drawn size get the stored place.
 */
#include "engine/picture/text/LetterPictures.h"

#include <map>
#include <tuple>

#include "engine/picture/text/FontFaces.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr int kSheetSize = 1024; // pixels
constexpr int kMargin = 1;       // around each letter
constexpr int kSizes[] = {8, 9, 10, 11, 12, 13, 14, 16, 18, 20, 24, 32, 48, 64, 96, 128};

struct LettersState {
    std::map<std::tuple<int, char32_t, int>, LetterPictures::Picture> letters;
    Ref<Texture> sheet;
    int x = 0, y = 0, rowHeight = 0; // where the next letter goes
};

// Size 15 is drawn at 16; anything above 128 uses the picture of 128.
int DrawnSize(float size) {
    for (int drawn : kSizes)
        if (size <= float(drawn)) return drawn;
    return kSizes[std::size(kSizes) - 1];
}

// Rows fill from left to right, each as high as its highest letter. A full sheet is merely let go
// here: the pictures on it hold their own references.
void MakeRoom(LettersState& state, int width, int height) {
    if (state.x + width > kSheetSize) {
        state.x = 0;
        state.y += state.rowHeight;
        state.rowHeight = 0;
    }
    if (state.sheet && state.y + height <= kSheetSize) return;
    state.sheet = Texture::Make(Image(kSheetSize, kSheetSize, Image::Kind::Single));
    state.x = state.y = state.rowHeight = 0;
}

LetterPictures::Picture Add(LettersState& state, const Image& picture, int drawn) {
    if (picture.Width() == 0) return {};
    const int width = picture.Width() + 2 * kMargin, height = picture.Height() + 2 * kMargin;
    MakeRoom(state, width, height);
    state.sheet->Write(state.x + kMargin, state.y + kMargin, picture);
    const Rect area{Vector2(float(state.x), float(state.y)) / kSheetSize,
                    Vector2(float(width), float(height)) / kSheetSize};
    state.x += width;
    state.rowHeight = std::max(state.rowHeight, height);
    // One pixel at drawn size 16 is 1/16 of the letter, at whatever size it is shown.
    return {state.sheet, area, float(kMargin) / float(drawn)};
}

} // namespace

const LetterPictures::Picture& LetterPictures::Of(int face, char32_t letter, float size) {
    LettersState& state = OfRun<LettersState>();
    const int drawn = DrawnSize(size);
    // Entries of a std::map do not move, so the returned reference survives later additions.
    const auto [place, isNew] = state.letters.try_emplace({face, letter, drawn});
    if (isNew) place->second = Add(state, FontFaces::Draw(face, letter, drawn), drawn);
    return place->second;
}

} // namespace engine
