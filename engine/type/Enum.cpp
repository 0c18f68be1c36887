/*
 * Finds names by a binary search over the ascending numbers, and numbers by a scan that compares
 * the names exactly.
 */
#include "engine/type/Enum.h"

#include <algorithm>

namespace engine {

const std::string* EnumNames::Find(long long value) const {
    const auto found = std::ranges::lower_bound(values, value, {}, &std::pair<long long, std::string>::first);
    // lower_bound stops at the next higher number when the wanted one is missing, so equality must
    // be checked.
    return found != values.end() && found->first == value ? &found->second : nullptr;
}

const long long* EnumNames::Find(std::string_view name) const {
    for (const auto& [value, known] : values)
        if (known == name) return &value;
    return nullptr;
}

std::string EnumNames::Text(long long value) const {
    const std::string* name = Find(value);
    return name ? *name : std::to_string(value);
}

} // namespace engine
