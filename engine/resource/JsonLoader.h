/*
 * Declares the one shared loader for .json files, which ResourceStore puts into its searches by
 * hand.
 */
#pragma once

#include "engine/resource/ResourceLoader.h"

namespace engine {

// Described assets, { "type": "GlobalConfig", ... }, and templates, { "objects": [ ... ] }.
class JsonLoader final : public ResourceLoader {
public:
    static const JsonLoader& Only();

    std::shared_ptr<void> Decode(const ResourceFile& file) const override;
    std::vector<LoadedAsset> Make(const ResourceFile& file, void* data) const override;
    void Complete(const ResourceFile& file, void* data, Asset& first) const override;

private:
    // With no types listed, Makes is false for every type.
    JsonLoader() : ResourceLoader({".json"}, {}) {}
};

} // namespace engine
