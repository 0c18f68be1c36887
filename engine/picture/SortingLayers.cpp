/*
 * Turns names of sorting layers into numbers and back, and numbers into places in the drawing
 * order. Layers() reads the table at the first call and keeps it, so a later change to the file
 * has no effect on a running program. Lookups by name go through Find.
 */
#include "engine/picture/SortingLayers.h"

#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/base/NameTable.h"

namespace engine {

constexpr int kLimit = 64;

struct Table {
    std::array<std::string, kLimit> names; // by number
    std::array<int, kLimit> places;
};

static const Table& Layers() {
    static const Table table = [] {
        Table made;
        NameTable read = ReadNameTable("Configs/SortingLayers", kLimit);
        const auto isDefault = [](const auto& layer) {
            return layer.first == "Default" && layer.second == 0;
        };
        // A number without a layer gets the place of "Default". With Background 2, Default 0 and
        // Foreground 6 read in that order, usual is 1, so places[2] is 0, places[6] is 2 and
        // places[5] is 1. A missing "Default" is added after the last entry, at the index usual
        // already holds.
        const int usual = int(std::ranges::find_if(read, isDefault) - read.begin());
        if (usual == int(read.size())) read.emplace_back("Default", 0);
        made.places.fill(usual);
        for (int place = 0; place < int(read.size()); ++place) {
            made.names[read[place].second] = read[place].first;
            made.places[read[place].second] = place;
        }
        return made;
    }();
    return table;
}

static std::optional<int> Find(std::string_view name) {
    const auto& names = Layers().names;
    // Unused numbers have empty names here, so an empty name would otherwise match the first of
    // them.
    const auto found = name.empty() ? names.end() : std::ranges::find(names, name);
    return found == names.end() ? std::nullopt : std::optional(int(found - names.begin()));
}

int SortingLayers::Number(std::string_view name) {
    const std::optional<int> found = Find(name);
    if (!found) Log::Error("there is no sorting layer \"" + std::string(name) + "\"");
    return found.value_or(0);
}

const std::string& SortingLayers::Name(int number) {
    static const std::string none;
    return number >= 0 && number < kLimit ? Layers().names[number] : none;
}

int SortingLayers::Place(int number) { return Layers().places[number >= 0 && number < kLimit ? number : 0]; }

void FieldKind<SortingLayerNumber>::Read(SortingLayerNumber& field, const Content& content,
                                         ContentReader& reader) {
    if (content.GetKind() != Content::Kind::Text) return detail::WrongKind(Name(), content, reader);
    const std::optional<int> found = Find(content.AsText());
    // An unknown name leaves the field as it was, whereas Set logs it and stores 0.
    if (!found) return reader.Error("there is no sorting layer \"" + content.AsText() + "\"");
    field = *found;
}

bool FieldKind<SortingLayerNumber>::Set(SortingLayerNumber& field, const Value& value) {
    if (const auto number = value.As<int>()) return field = *number, true;
    const auto name = value.As<std::string>();
    if (name) field = SortingLayers::Number(*name);
    return name.has_value();
}

} // namespace engine
