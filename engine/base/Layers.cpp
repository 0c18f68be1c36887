/*
 * Translates between layer names and numbers, and builds masks from names. The lookups share one
 * table, read from the content file at first use and then kept, so later changes to the file are
 * not seen.
 */
#include "engine/base/Layers.h"

#include <array>

#include "engine/base/Log.h"
#include "engine/base/NameTable.h"

namespace engine {

using Names = std::array<std::string, 32>;

static const Names& AllNames() {
    static const Names names = [] {
        Names all;
        for (const auto& [name, number] : ReadNameTable("Configs/Layers", 32)) all[number] = name;
        return all;
    }();
    return names;
}

int Layers::Number(std::string_view name) {
    const Names& names = AllNames();
    // Layers without a name hold an empty string, so an empty name would otherwise match the first
    // of them.
    for (size_t layer = 0; layer < names.size(); ++layer)
        if (!name.empty() && names[layer] == name) return int(layer);
    return -1;
}

const std::string& Layers::Name(int layer) {
    static const std::string none;
    return layer >= 0 && layer < 32 ? AllNames()[layer] : none;
}

LayerMask Layers::Mask(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (std::string_view name : names) {
        const int layer = Number(name);
        // The 1 is unsigned so that layer 31 can be shifted into the top bit.
        if (layer >= 0)
            mask = mask | LayerMask{1u << layer};
        else
            Log::Error("there is no layer \"" + std::string(name) + "\"");
    }
    return mask;
}

} // namespace engine
