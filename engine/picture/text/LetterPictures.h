#pragma once

#include "engine/base/Rect.h"
#include "engine/object/Ref.h"
#include "engine/picture/images/Texture.h"

namespace engine {

// Letters that were drawn once, packed into a few textures.
class LetterPictures {
public:
    struct Picture {
        Ref<Texture> texture; // empty for a blank
        Rect area;            // in it, 0..1, with the margin
        float margin = 0; // empty pixels around the letter, in its size: else thin strokes fall between the
                          // screen's pixels
    };
    // "size" is the letter's in pixels of the screen, roughly: it is drawn at the next of a few sizes.
    static const Picture& Of(int face, char32_t letter, float size);
};

} // namespace engine
