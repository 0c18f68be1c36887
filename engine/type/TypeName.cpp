/*
 * Turns the names that typeid gives into readable, dotted ones, falling back to the raw name when
 * demangling fails.
 */
#include "engine/type/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string_view>

namespace engine {

std::string TypeName(const std::type_info& type) {
    static constexpr std::string_view kOutermost[] = {"engine.", "game.", "(anonymous namespace)."};
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = readable ? readable : type.name();
    std::free(readable);
    for (size_t at; (at = name.find("::")) != name.npos;) name.replace(at, 2, ".");
    // Each prefix is tried once in this order: "engine.(anonymous namespace).FocusState" loses two
    // and becomes "FocusState".
    for (std::string_view outer : kOutermost)
        if (name.starts_with(outer)) name.erase(0, outer.size());
    return name;
}

} // namespace engine
