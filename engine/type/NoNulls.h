#pragma once

#include <string>

#include "engine/type/ContentReader.h"

namespace engine {

// For the CheckFields of whoever has a list of own objects and uses each of them.
template <class List>
void ExpectNoNulls(const List& list, const std::string& name, ContentReader& reader) {
    for (size_t i = 0; i < list.size(); ++i)
        if (!list[i]) reader.Error(name + "[" + std::to_string(i) + "] is null");
}

} // namespace engine
