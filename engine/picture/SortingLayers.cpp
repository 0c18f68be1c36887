#include "engine/picture/SortingLayers.h"

#include "engine/base/Log.h"

namespace engine {

int SortingLayers::Number(std::string_view name) {
    if (name != "Default") NotBuilt("SortingLayers::Number");
    return 0;
}
const std::string& SortingLayers::Name(int) {
    static const std::string name = "Default";
    return name;
}
int SortingLayers::Place(int) { return 0; }
const std::vector<int>& SortingLayers::All() {
    static const std::vector<int> all{0};
    return all;
}

void FieldKind<SortingLayerNumber>::Read(SortingLayerNumber& field, const Content& content,
                                         ContentReader& reader) {
    if (content.GetKind() != Content::Kind::Text) return detail::WrongKind(Name(), content, reader);
    field = SortingLayers::Number(content.AsText());
}

bool FieldKind<SortingLayerNumber>::Set(SortingLayerNumber& field, const Value& value) {
    if (const auto number = value.As<int>()) return field = *number, true;
    const auto name = value.As<std::string>();
    if (name) field = SortingLayers::Number(*name);
    return name.has_value();
}

} // namespace engine
