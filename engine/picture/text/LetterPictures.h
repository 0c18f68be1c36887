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
        Rect area;            // in it, 0..1
    };
    // "size" is the letter's in pixels of the screen, roughly: it is drawn at the next of a few sizes.
    static const Picture& Of(int face, char32_t letter, float size);
};

} // namespace engine
