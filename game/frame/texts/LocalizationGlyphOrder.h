#pragma once

#include <vector>

#include "game/frame/texts/LocalizationGlyph.h"

namespace game {

// Shows one text after the other.
class LocalizationGlyphOrder final : public LocalizationGlyph {
    COMPONENT(LocalizationGlyphOrder, LocalizationGlyph)
protected:
    void OnStart() override;

private:
    Routine ShowInOrder();

    std::vector<int> RestID; // those that follow ID
    float ShowTime = 0;      // s before each of them
};

} // namespace game
