#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resource/Asset.h"

namespace engine {

// The file that a loader reads. Usable on every thread.
class ResourceFile {
public:
    const std::string& Path() const { return m_Path; }       // "Sprites/Lamp": below content/, without ending
    const std::string& Ending() const { return m_Ending; }   // ".svg"
    std::string OnDisk() const { return m_Stem + m_Ending; } // for libraries that open files themselves
    std::string Read() const;                                // all bytes; throws Error
    std::optional<std::string> ReadBeside(
        std::string_view ending) const; // "Lamp.json" beside "Lamp.svg", if any

private:
    friend class ResourceStore;
    std::string m_Path, m_Ending, m_Stem;
};

// A file gives one asset, or several: then parts have names, and "Sprites/Icons#Star" is the path of one.
struct LoadedAsset {
    std::unique_ptr<Asset> asset;
    std::string part = {};
};

// How one kind of file becomes assets. Described assets (JSON with a "type") and templates need none.
class ResourceLoader {
public:
    virtual ~ResourceLoader() = default;
    const std::vector<std::string>& Endings() const { return m_Endings; }
    bool Makes(const TypeInfo& wanted) const;

    // On the worker thread: no Ref, no asset, no graphics here. Both throw Error when the file is damaged.
    virtual std::shared_ptr<void> Decode(const ResourceFile& file) const = 0;
    virtual std::vector<LoadedAsset> Make(const ResourceFile& file,
                                          void* data) const = 0; // on the main thread

    static const std::vector<const ResourceLoader*>& All(); // in order of their first endings

protected:
    ResourceLoader(std::vector<std::string> endings, std::vector<const TypeInfo*> types);

private:
    std::vector<std::string> m_Endings; // the first that exists wins
    std::vector<const TypeInfo*> m_Types;
};

// Registers a kind of file. Stands once in the .cpp of the area that owns the asset:
//
//     static const FileKind<Pixels> pictures({".svg", ".png"}, {&Texture::StaticType()}, DecodePicture,
//     MakeTexture);
template <class Data>
class FileKind final : public ResourceLoader {
public:
    using Decoder = Data (*)(const ResourceFile& file);                              // on the worker thread
    using Maker = std::vector<LoadedAsset> (*)(const ResourceFile& file, Data data); // on the main thread

    FileKind(std::vector<std::string> endings, std::vector<const TypeInfo*> types, Decoder decode, Maker make)
        : ResourceLoader(std::move(endings), std::move(types)), m_Decode(decode), m_Make(make) {}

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

// For makers of one asset.
template <class T>
std::vector<LoadedAsset> OneAsset(std::unique_ptr<T> asset) {
    std::vector<LoadedAsset> all;
    all.push_back({std::move(asset)});
    return all;
}

} // namespace engine
