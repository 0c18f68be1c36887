#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/picture/images/Image.h"

namespace engine {

class Font;

// The font files of the machine, found by family, and what they tell of single letters.
class FontFaces {
public:
    // As parts of the letter size, from the pen's place on the line; y upwards.
    struct Metrics {
        float left = 0, right = 0, bottom = 0, top = 0, advance = 0;
    };
    struct Line {
        float ascent = 0.8f, height = 1.2f; // parts of the letter size
    };

    // The first family of the font that has the letter, else any font of the machine that does; -1: none.
    static int FaceFor(const Font& font, char32_t letter);
    static Line LineOf(const Font& font);
    static Metrics MetricsOf(int face, char32_t letter);
    static float Kerning(int face, char32_t left, char32_t right);
    static Image Draw(int face, char32_t letter, int pixels); // one channel, cut to the letter's edges
};

} // namespace engine
