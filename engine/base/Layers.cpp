#include "engine/base/Layers.h"

#include <array>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/ResourceFile.h"
#include "engine/type/Content.h"

namespace engine {

namespace {

using Names = std::array<std::string, 32>;

// { "Walks": 8, ... }: each name once, each number once.
Names Read() {
    const auto file = ResourceFile::Find("Configs/Layers", {".json"});
    if (!file) throw Error("there is no table of layers, Configs/Layers.json");
    const Content table = Content::Parse(file->Read(), file->OnDisk());
    Names names;
    for (const auto& [name, number] : table.Members()) {
        const int layer = number.GetKind() == Content::Kind::Int ? number.AsInt() : -1;
        if (layer < 0 || layer > 31)
            throw Error(file->OnDisk() + ": " + name + ": wants a number from 0 to 31");
        if (!names[layer].empty())
            throw Error(file->OnDisk() + ": " + name + " and " + names[layer] + " have the same number");
        names[layer] = name;
    }
    return names;
}

const Names& AllNames() {
    static const Names names = [] {
        try {
            return Read();
        } catch (const Error& error) {
            Log::Error(error.what());
            return Names();
        }
    }();
    return names;
}

} // namespace

int Layers::Number(std::string_view name) {
    const Names& names = AllNames();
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
        if (layer >= 0)
            mask = mask | LayerMask{1u << layer};
        else
            Log::Error("there is no layer \"" + std::string(name) + "\"");
    }
    return mask;
}

} // namespace engine
