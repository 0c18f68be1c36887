#include "engine/picture/text/Font.h"

#include "engine/picture/text/FontFaces.h"
#include "engine/resource/MadeAssets.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Font) { FIELD(m_Families, "Families"); }

Ref<Font> Font::Default() {
    static Ref<Font> font; // kept by this reference, and made anew after a run's end
    if (!font) font = MadeAssets::Keep(std::make_unique<Font>());
    return font;
}

bool Font::HasGlyph(char32_t character) const { return FontFaces::FaceFor(*this, character) >= 0; }

} // namespace engine
