/*
 * Owns the loaders of all bundles and moves them between lists. Load finds or makes a loader,
 * which queues itself; Update advances the active ones, fills free places from the waiting list
 * and closes bundles without users. A loader is either in the map by name or, once its last user
 * is gone, in the unload list, from which GetLoader can bring it back. The manifest read in Init
 * decides which bundles a loader holds besides its own.
 */
#include "game/frame/bundles/ZpBundleResManager.h"

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/TextAsset.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "game/foundation/files/FileIO.h"
#include "game/foundation/files/Serializers.h"
#include "game/foundation/text/StringSearch.h"

namespace game {

using LoaderState = ZpBundleAsyncLoader::LoaderState;

constexpr size_t kMaxLoadingCount = 10;
constexpr double kCheckUnloadInterval = 10; // s after Init in which nothing is unloaded

std::string BundleNameUtility::GetBundleName(std::string relativePath) {
    std::ranges::replace(relativePath, '/', '.');
    return relativePath.empty() ? "" : Util::StringTool::ToLower(relativePath + ".ab");
}

std::string& ZpBundleResManager::BundleFolder() {
    struct Folder {
        std::string path = Application::ContentFolder() + "ZpAsset";
    };
    return OfRun<Folder>().path;
}

ZpBundleResManager::~ZpBundleResManager() {
    for (const auto& [name, loader] : _loaderDcit) loader->Unload();
    for (const Loader& loader : _unloadList) loader->Unload();
}

void ZpBundleResManager::Init() {
    try {
        ReadManifest();
    } catch (const std::exception& error) {
        // A manifest that fails a check is dropped as a whole, and bundles then load without
        // dependencies.
        _manifest.clear();
        Log::Error(std::string("the bundles' manifest: ") + error.what());
    }
    _checkUnloadTime = Clock::RealTime();
    _isInited = true;
}

void ZpBundleResManager::ReadManifest() {
    const std::string file = ZpBundleAsyncLoader::GetAssetBundlePath("ZpAsset");
    if (!Util::FileIO::isLoadPath(file)) return;
    // Waits for the read to finish, unlike the loaders, which poll theirs.
    const std::unique_ptr<Bundle> bundle = Bundle::Read(file).get();
    bundle->Open();
    const auto text =
        bundle->AssetNames().empty() ? nullptr : Resources::Load<TextAsset>(bundle->AssetNames().front());
    if (!text) throw Error("its first file is no text");
    _manifest = Util::DataText::Read<decltype(_manifest)>(text->Text(), Util::DataText::Form::Json);
    for (const std::string& name : BundleNames())
        for (const std::string& dependency : GetDepends(name)) {
            // GetDepends follows the chain, so this also finds a circle such as a to b to a, in
            // which each would wait for the other.
            if (dependency == name) throw Error(name + " depends on itself");
            // GetBundleName turns slashes into dots, so a proper bundle name has none.
            if (dependency.find('/') != name.npos)
                throw Error(dependency + " lies outside the bundles' folder");
        }
}

void ZpBundleResManager::Update() {
    if (!_isInited) return;
    const std::vector<Loader> loading = _loadingList; // callbacks may ask for more
    // The newest go first, so a loader that stands behind its dependencies sees what they reach in
    // this pass only in the next Update.
    for (const Loader& loader : loading | std::views::reverse) loader->Advance();
    std::erase_if(_loadingList, [](const Loader& loader) { return loader->state == LoaderState::Done; });
    // Of 12 requests 10 are active and 2 wait; when three are done both move up, and their first
    // step comes in the next Update.
    for (; !_waitingList.empty() && _loadingList.size() < kMaxLoadingCount; _waitingList.pop_front())
        _loadingList.push_back(_waitingList.front());
    // The time is set in Init alone, so once the interval has passed every Update checks.
    if (Clock::RealTime() - _checkUnloadTime >= kCheckUnloadInterval) CheckUnload();
}

void ZpBundleResManager::Load(const std::string& path, bool loadAsset, ZpBundleAsyncLoader::Loaded callback) {
    GetLoader(BundleNameUtility::GetBundleName(path))->Load(loadAsset, std::move(callback));
}

void ZpBundleResManager::Unload(const std::string& path) {
    const auto live = _loaderDcit.find(BundleNameUtility::GetBundleName(path));
    // The copy keeps the loader alive on its own, as Release may erase the map entry that live
    // points to.
    if (live != _loaderDcit.end()) Loader(live->second)->Release();
}

void ZpBundleResManager::CheckUnload() {
    // One that is still loading needs the others until it is done.
    if (std::ranges::any_of(_unloadList,
                            [](const Loader& loader) { return loader->state == LoaderState::Loading; }))
        return;
    for (const Loader& loader : std::exchange(_unloadList, {})) loader->Unload();
}

ZpBundleResManager::Loader ZpBundleResManager::GetLoader(const std::string& bundleName) {
    Loader& loader = _loaderDcit[bundleName];
    if (loader) return loader;
    const auto unused = std::ranges::find(_unloadList, bundleName, &ZpBundleAsyncLoader::bundleName);
    if (unused == _unloadList.end()) return loader = std::make_shared<ZpBundleAsyncLoader>(*this, bundleName);
    // Its bundle may still be open and is used again. It has to leave the unload list, or
    // CheckUnload would close it under its new user.
    loader = *unused;
    _unloadList.erase(unused);
    return loader;
}

std::vector<std::string> ZpBundleResManager::GetDepends(const std::string& bundleName) const {
    std::vector<std::string> all;
    const auto addThoseOf = [&](const std::string& name) {
        // The name may refer to an element of all, so it must not be read once push_back has begun
        // to move the elements.
        const auto listed = _manifest.find(name);
        if (listed == _manifest.end()) return;
        for (const std::string& dependency : listed->second)
            if (std::ranges::count(all, dependency) == 0) all.push_back(dependency);
    };
    addThoseOf(bundleName);
    // The list grows while it is walked, hence the index. If a needs b and b needs c, a gives b,
    // then c; names already listed are skipped, so a circle ends too.
    for (size_t i = 0; i < all.size(); ++i) addThoseOf(all[i]);
    return all;
}

std::vector<std::string> ZpBundleResManager::BundleNames() const {
    const auto names = std::views::keys(_manifest);
    return {names.begin(), names.end()};
}

void ZpBundleResManager::AddToLoadingList(Loader loader) {
    if (std::ranges::count(_loadingList, loader) > 0) return; // asked again from its own callback
    if (_loadingList.size() < kMaxLoadingCount) return _loadingList.push_back(std::move(loader));
    _waitingList.push_back(std::move(loader));
}

void ZpBundleResManager::AddToUnloadList(Loader loader) {
    // From here on GetLoader finds it only through the unload list.
    _loaderDcit.erase(loader->bundleName);
    _unloadList.push_back(std::move(loader));
}

} // namespace game
