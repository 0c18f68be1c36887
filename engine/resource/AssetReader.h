#pragma once

#include "engine/type/ContentReader.h"

namespace engine {

// Reads files that may refer to assets.
class AssetReader : public ContentReader {
public:
    explicit AssetReader(std::string file) : ContentReader(std::move(file)) {}
    Referable* FindAsset(const std::string& path, const TypeInfo& type) override;
};

} // namespace engine
