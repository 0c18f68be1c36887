#pragma once

#include <string>

#include "engine/picture/images/Image.h"

namespace engine {

// Drawings as text. Usable on every thread.
class Svg {
public:
    // Throws Error for what the rasteriser would leave out or change without a word, and for cut-off files.
    explicit Svg(std::string text);

    int Width() const { return m_Width; } // of the document, in pixels
    int Height() const { return m_Height; }
    Image Rasterise(float scale) const;

private:
    std::string m_Text;
    int m_Width = 0, m_Height = 0;
};

} // namespace engine
