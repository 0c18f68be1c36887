#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/resource/ResourceFile.h"
#include "engine/type/Asset.h"

namespace engine {

// A file gives one asset, or several: then parts have names, and "Sprites/Icons#Star" is the path of one.
struct LoadedAsset {
    std::unique_ptr<Asset> asset;
    std::string part = {};
};

// How one kind of file becomes assets. All steps throw Error when the file is damaged.
class ResourceLoader {
public:
    virtual ~ResourceLoader() = default;
    const std::vector<std::string>& Endings() const { return m_Endings; }
    bool Makes(const TypeInfo& wanted) const;

    // On any thread: no Ref, no asset, no graphics here.
    virtual std::shared_ptr<void> Decode(const ResourceFile& file) const = 0;
    // On the main thread.
    virtual std::vector<LoadedAsset> Make(const ResourceFile& file, void* data) const = 0;
    // After the assets can be found by their paths, so that files may refer to each other.
    virtual void Complete(const ResourceFile&, void* /*data*/, Asset& /*first*/) const {}

    static const std::vector<const ResourceLoader*>& All(); // in order of their first endings

protected:
    ResourceLoader(std::vector<std::string> endings, std::vector<const TypeInfo*> types)
        : m_Endings(std::move(endings)), m_Types(std::move(types)) {}
    void Register() const;

private:
    std::vector<std::string> m_Endings; // the first that exists wins
    std::vector<const TypeInfo*> m_Types;
};

// Registers a kind of file. Stands once in the .cpp of the area that owns the asset:
//
//     static const FileKind<Pixels> pictures({".svg", ".png"}, {&Texture::StaticType()}, Decode, Make);
//
// Described assets (JSON with a "type"), templates and texts need none.
template <class Data>
class FileKind final : public ResourceLoader {
public:
    using Decoder = Data (*)(const ResourceFile& file);                              // on any thread
    using Maker = std::vector<LoadedAsset> (*)(const ResourceFile& file, Data data); // on the main thread

    FileKind(std::vector<std::string> endings, std::vector<const TypeInfo*> types, Decoder decode, Maker make)
        : ResourceLoader(std::move(endings), std::move(types)), m_Decode(decode), m_Make(make) {
        Register();
    }

private:
    std::shared_ptr<void> Decode(const ResourceFile& file) const override {
        return std::make_shared<Data>(m_Decode(file));
    }
    std::vector<LoadedAsset> Make(const ResourceFile& file, void* data) const override {
        return m_Make(file, std::move(*static_cast<Data*>(data)));
    }

    Decoder m_Decode;
    Maker m_Make;
};

// For files that hold one asset.
template <class T>
std::vector<LoadedAsset> OneAsset(std::unique_ptr<T> asset) {
    std::vector<LoadedAsset> all;
    all.push_back({std::move(asset)});
    return all;
}

} // namespace engine
