#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

// A set of the 32 layers.
struct LayerMask {
    uint32_t bits = 0;

    constexpr bool Has(int layer) const { return bits >> layer & 1; }
    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return {a.bits | b.bits}; }
    friend constexpr bool operator==(LayerMask, LayerMask) = default;
};

// The names of the layers, from content/Configs/Layers.json.
class Layers {
public:
    static constexpr int kIgnoredByQueries = 2;
    static constexpr LayerMask kAll{0xffffffff};
    static constexpr LayerMask kDefaultQuery{0xffffffff & ~(1u << kIgnoredByQueries)};

    static int Number(std::string_view name);  // -1 when unknown
    static const std::string& Name(int layer); // empty when it has none
    static LayerMask Mask(
        std::initializer_list<std::string_view> names); // unknown names are logged and left out
};

} // namespace engine
