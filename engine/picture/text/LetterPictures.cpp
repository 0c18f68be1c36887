#include "engine/picture/text/LetterPictures.h"

#include <map>
#include <tuple>

#include "engine/picture/text/FontFaces.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr int kSheetSize = 1024; // pixels
constexpr int kGap = 1;          // so that neighbours do not shine through
constexpr int kSizes[] = {8, 10, 12, 16, 24, 32, 48, 64, 96, 128};

struct LettersState {
    std::map<std::tuple<int, char32_t, int>, LetterPictures::Picture> letters;
    Ref<Texture> sheet;
    int x = 0, y = 0, rowHeight = 0; // where the next letter goes
};

int DrawnSize(float size) {
    for (int drawn : kSizes)
        if (size <= float(drawn)) return drawn;
    return kSizes[std::size(kSizes) - 1];
}

void MakeRoom(LettersState& state, const Image& picture) {
    if (state.x + picture.Width() > kSheetSize) {
        state.x = 0;
        state.y += state.rowHeight + kGap;
        state.rowHeight = 0;
    }
    if (state.sheet && state.y + picture.Height() <= kSheetSize) return;
    state.sheet = Texture::Make(Image(kSheetSize, kSheetSize, Image::Kind::Single));
    state.x = state.y = state.rowHeight = 0;
}

LetterPictures::Picture Add(LettersState& state, const Image& picture) {
    if (picture.Width() == 0) return {};
    MakeRoom(state, picture);
    state.sheet->Write(state.x, state.y, picture);
    const Rect area{Vector2(float(state.x), float(state.y)) / kSheetSize,
                    Vector2(float(picture.Width()), float(picture.Height())) / kSheetSize};
    state.x += picture.Width() + kGap;
    state.rowHeight = std::max(state.rowHeight, picture.Height());
    return {state.sheet, area};
}

} // namespace

const LetterPictures::Picture& LetterPictures::Of(int face, char32_t letter, float size) {
    LettersState& state = OfRun<LettersState>();
    const int drawn = DrawnSize(size);
    const auto [place, isNew] = state.letters.try_emplace({face, letter, drawn});
    if (isNew) place->second = Add(state, FontFaces::Draw(face, letter, drawn));
    return place->second;
}

} // namespace engine
