/*
 * Keeps one record for each opened pair of path and loader, and takes it from Waiting through
 * InWork to Ready or Damaged. Prepare can start the decoding on the worker; Find makes the assets
 * when they are first asked for. While a file loads, m_Asking notes which others it asks for, and
 * these count it as a user. A file goes when it has no users and is not kept. Releases wait in
 * m_Leaving, of which DropOne handles one at a time.
 */
#include "engine/resource/ResourceStore.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/JsonLoader.h"
#include "engine/resource/Later.h"
#include "engine/resource/ReadAhead.h"
#include "engine/resource/Worker.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"

namespace engine {

namespace {

// "Sprites/Icons#Star" is the part Star of the file Sprites/Icons.
std::string_view WithoutPart(std::string_view path) { return path.substr(0, path.rfind('#')); }

std::vector<const ResourceLoader*> LoadersOf(const TypeInfo& type) {
    std::vector<const ResourceLoader*> fitting;
    for (const ResourceLoader* loader : ResourceLoader::All())
        if (loader->Makes(type)) fitting.push_back(loader);
    // Loaders fit by their types, and JsonLoader lists none. So it is added where no other fits,
    // and comes first when any Asset will do.
    if (fitting.empty() || &type == &Asset::StaticType())
        fitting.insert(fitting.begin(), &JsonLoader::Only());
    return fitting;
}

} // namespace

ResourceStore& ResourceStore::Current() { return OfRun<ResourceStore>(); }

ResourceStore::~ResourceStore() {
    for (const auto& [key, file] : m_Files) file->uses.clear(); // files may refer to each other
}

// Loads nest: when A asks for B and B for C, C is noted as a use of B, and afterwards A is the
// asking one again.
ResourceStore::Asking::Asking(FilePtr file)
    : m_Before(std::exchange(Current().m_Asking, {true, std::move(file)})) {}
ResourceStore::Asking::~Asking() { Current().m_Asking = std::move(m_Before); }

std::vector<Ref<Asset>> ResourceStore::Get(std::string_view path, const TypeInfo& type) {
    const auto [found, assets] = Find(path, type);
    const auto& [instead, asking] = m_Asking;
    // A file that asks for itself is not counted, or it would be its own user and never go.
    if (!found || found == asking) return assets;
    // Asked for outside any Asking, a file stays until Unload. Inside one, it is counted once for
    // the asking file, however often that asks.
    if (!instead) found->kept = true;
    if (asking && std::ranges::find(asking->uses, found) == asking->uses.end()) {
        asking->uses.push_back(found);
        ++found->users;
    }
    return assets;
}

Ref<Asset> ResourceStore::Borrow(std::string_view path, const TypeInfo& type) {
    const auto [file, assets] = Find(path, type);
    if (!file) return {};
    // Counted and queued for release at once: the file stays only while something refers to its
    // assets, which DropOne checks.
    ++file->users;
    m_Leaving.push_back(file);
    return assets.front();
}

ResourceStore::Found ResourceStore::Find(std::string_view path, const TypeInfo& type) {
    for (const ResourceLoader* loader : LoadersOf(type)) {
        const FilePtr file = Open(WithoutPart(path), *loader);
        if (!file) continue;
        Finish(file);
        // A damaged file ends the search; a file without a fitting asset lets the next loader try.
        if (file->state == File::State::Damaged) return {};
        std::vector<Ref<Asset>> assets;
        const bool wantsPart = path.find('#') != path.npos;
        for (const auto& asset : file->assets)
            if (asset->DynamicType().IsA(type) && (!wantsPart || asset->Path() == path))
                assets.push_back(*asset);
        if (!assets.empty()) return {file, std::move(assets)};
    }
    return {};
}

ResourceStore::FilePtr ResourceStore::Prepare(std::string_view path, const TypeInfo& type) {
    for (const ResourceLoader* loader : LoadersOf(type)) {
        const FilePtr file = Open(WithoutPart(path), *loader);
        if (!file) continue;
        if (file->state == File::State::Waiting && !file->data.valid())
            file->data = Worker::Run([loader, file = file->file, isExact = AreLoadsExact()] {
                if (!isExact) ReadAhead(file.Path());
                return loader->Decode(file);
            });
        return file;
    }
    return nullptr;
}

ResourceStore::FilePtr ResourceStore::Open(std::string_view path, const ResourceLoader& loader) {
    // The loader is part of the key, as one path may stand for a picture and for a .json file
    // beside it.
    const std::pair key(std::string(path), &loader);
    if (const auto known = m_Files.find(key); known != m_Files.end()) return known->second;
    const std::optional<ResourceFile> file = ResourceFile::Find(path, loader.Endings());
    // A missing file leaves no record, so the next request looks on the disk again.
    if (!file) return nullptr;
    const FilePtr opened = std::make_shared<File>();
    opened->file = *file;
    opened->loader = &loader;
    return m_Files[key] = opened;
}

void ResourceStore::Finish(const FilePtr& file) {
    // A file in work returns too: files that refer to each other then find the assets made so far
    // instead of loading forever.
    if (file->state != File::State::Waiting) return;
    file->state = File::State::InWork;
    try {
        Asking asking(file);
        Make(*file);
        file->state = File::State::Ready;
    } catch (const std::exception& error) {
        // The damaged record stays in the map, so later requests fail without another try or
        // message until it is unloaded.
        file->assets.clear();
        file->state = File::State::Damaged;
        Log::Error(error.what());
    }
}

void ResourceStore::Make(File& file) {
    const std::shared_ptr<void> data = file.data.valid() ? file.data.get() : file.loader->Decode(file.file);
    for (auto& [asset, part] : file.loader->Make(file.file, data.get())) {
        asset->m_Path = file.file.Path() + (part.empty() ? "" : "#" + part);
        // Stored before Complete runs, which may lead back to this file.
        file.assets.push_back(std::move(asset));
    }
    if (file.assets.empty()) return;
    file.loader->Complete(file.file, data.get(), *file.assets.front());
    for (const auto& asset : file.assets) asset->OnLoaded();
}

void ResourceStore::Release(const FilePtr& file) {
    --file->users;
    DropUnused(file);
}

void ResourceStore::DropUnused(const FilePtr& file) {
    if (file->users > 0 || file->kept || file->state == File::State::InWork) return;
    const auto known = m_Files.find({file->file.Path(), file->loader});
    // The record under this key may be gone or be a newer one, which must not be erased in its
    // place.
    if (known == m_Files.end() || known->second != file) return;
    m_Files.erase(known);
    file->assets.clear();
    ReleaseUses(file);
}

void ResourceStore::ReleaseUses(const FilePtr& file) {
    const std::vector<FilePtr> uses = std::exchange(file->uses, {});
    // Queued, not released here, so that a long chain of files does not go in one frame.
    m_Leaving.insert(m_Leaving.end(), uses.begin(), uses.end());
}

static bool IsReferredTo(const ResourceStore::File& file) {
    // Each refers to itself, and a picture's sprites refer to its texture, which comes first.
    size_t own = file.assets.size();
    return std::ranges::any_of(file.assets, [&](const std::unique_ptr<Asset>& asset) {
        // A texture with three sprites makes four assets: the texture may have 4 references, its
        // own and one of each sprite, then "own" falls to 1 for the sprites. A fifth on the
        // texture comes from elsewhere.
        return detail::LifeOf(asset.get())->references > std::exchange(own, 1);
    });
}

void ResourceStore::DropOne() {
    if (m_Leaving.empty()) return;
    const FilePtr file = m_Leaving.front();
    m_Leaving.pop_front();
    // Only the last release can free the file. While its assets are referred to, it goes to the
    // back of the queue and is tried again later.
    const bool isLast = file->users == 1 && !file->kept;
    if (isLast && IsReferredTo(*file))
        m_Leaving.push_back(file);
    else
        Release(file);
}

void ResourceStore::Unload(std::string_view path) {
    std::vector<FilePtr> files;
    for (const auto& [key, file] : m_Files)
        if (key.first == path) files.push_back(file);
    // A second loop, because DropUnused erases from the map that the first one walks through.
    for (const FilePtr& file : files) {
        file->kept = false;
        DropUnused(file);
    }
}

} // namespace engine
