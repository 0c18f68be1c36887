#pragma once

#include <string>
#include <vector>

#include "engine/type/Asset.h"

namespace engine {

// An ordered list of font families. A character that one lacks comes from the next, last from any font of the
// machine.
class Font final : public Asset {
    ASSET(Font, Asset)
public:
    static Ref<Font> Default();

    const std::vector<std::string>& Families() const { return m_Families; }
    bool HasGlyph(char32_t character) const; // in any of them

private:
    std::vector<std::string> m_Families;
};

} // namespace engine
