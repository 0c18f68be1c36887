/*
 * The constructor and Paint both just report themselves through NotBuilt and use none of their
 * arguments.
 */
#include "engine/picture/TextLayout.h"

#include "engine/base/Log.h"

namespace engine {

TextLayout::TextLayout(std::string_view, const TextStyle&) { NotBuilt("TextLayout::TextLayout"); }

void TextLayout::Paint(Painter&, const Matrix4&, int, float) const { NotBuilt("TextLayout::Paint"); }

} // namespace engine
