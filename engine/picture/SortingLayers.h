#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/type/FieldKinds.h"

namespace engine {

// The layers in which things are drawn, from content/Configs/SortingLayers.json. They stand there back to
// front with fixed numbers, so that the file can be reordered: { "Background": 2, "Default": 0, "Foreground":
// 6 }
class SortingLayers {
public:
    static int Number(std::string_view name);   // unknown: logged, 0 ("Default")
    static const std::string& Name(int number); // empty when there is none
    static int Place(int number);               // counted from the back; that of "Default" when there is none
};

// A field of this type is the layer's name in content and its number in code.
struct SortingLayerNumber {
    int number = 0;

    SortingLayerNumber(int number = 0) : number(number) {}
    operator int() const { return number; }
};

template <>
struct FieldKind<SortingLayerNumber> {
    static std::string Name() { return "the name of a sorting layer"; }
    static void Read(SortingLayerNumber& field, const Content& content, ContentReader& reader);
    static void Copy(const SortingLayerNumber& from, SortingLayerNumber& to, const RefMap&) { to = from; }
    static Value Get(const SortingLayerNumber& field) { return field.number; }
    static bool Set(SortingLayerNumber& field, const Value& value); // a number or a name
};

} // namespace engine
