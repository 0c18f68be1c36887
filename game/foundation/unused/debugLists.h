/*
 * Turns a value of nearly any type into text for logs, choosing the branch at compile time and
 * calling itself for the elements of lists and maps. The order of the branches matters: text is
 * also a range of characters, so it has to be caught before the last branch, which walks through
 * whatever is left.
 */
#pragma once

#include "engine/physics/Physics.h"
#include "game/foundation/containers/UtilSysLists.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/text/StringTool.h"

namespace game {

// A list as "{ 1.5 2 }", a map as "{ <1,lamp><2,door>}", objects by their names, long ones on lines of their
// own.
template <class T>
std::string debug::vlistvdic(const T& obj) {
    const auto framed = [](const std::string& inner, size_t count) {
        const std::string text = "{ " + inner + (isBracket ? "}" : "");
        // Six entries stay on the line, seven get line breaks around them.
        return count < 7 ? text : "\n" + text + "\n";
    };
    std::string inner;
    if constexpr (std::is_convertible_v<T, std::string_view>) {
        return std::string(obj);
    } else if constexpr (std::is_floating_point_v<T>) {
        return ToText(Util::MathTool::toRound(float(obj), 4));
    } else if constexpr (std::is_integral_v<T>) {
        // Characters and bools count as integers here: 'A' gives 65 and true gives 1.
        return std::to_string(obj);
    } else if constexpr (std::is_enum_v<T>) {
        return std::to_string(int(obj));
    } else if constexpr (requires { Util::StringTool::toString(obj, ','); } &&
                         std::is_class_v<T>) { // vectors, colours
        return "(" + Util::StringTool::toString(obj, ',') + ")";
    } else if constexpr (std::is_same_v<T, CastHit>) {
        return vlistvdic(obj.object);
    } else if constexpr (std::is_same_v<T, Ref<SceneObject>>) {
        return obj ? obj->Name() : "";
    } else if constexpr (requires { obj->Object(); }) {
        // An empty reference gives an empty text, so it shows in a list as a gap.
        return obj ? obj->Object().Name() : "";
    } else if constexpr (requires { Util::UtilSys::EntriesOf(obj); }) {
        const auto entries = Util::UtilSys::EntriesOf(obj);
        for (const auto& [key, value] : entries) inner += "<" + vlistvdic(key) + "," + vlistvdic(value) + ">";
        return framed(inner, entries.size());
    } else {
        for (const auto& element : obj) inner += vlistvdic(element) + " ";
        return framed(inner, std::size(obj));
    }
}

} // namespace game
