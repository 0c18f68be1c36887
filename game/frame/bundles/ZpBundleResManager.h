#pragma once

#include <deque>
#include <map>

#include "game/frame/bundles/ZpBundleAsyncLoader.h"

namespace game {

namespace BundleNameUtility {

std::string GetBundleName(std::string relativePath); // "UI/Panels/Start" gives "ui.panels.start.ab"

}

// Loads packed content from the folder "ZpAsset". The bundle of that name holds the manifest as its first
// file:
//     { "ui.start.ab": ["ui.parts.ab"], "ui.parts.ab": [] }
// Without a manifest no bundle depends on another. Its owner calls Init once and Update in each frame.
class ZpBundleResManager {
public:
    using Loader = std::shared_ptr<ZpBundleAsyncLoader>;

    ZpBundleResManager() = default;
    ZpBundleResManager(const ZpBundleResManager&) = delete;
    ~ZpBundleResManager();
    static std::string& BundleFolder(); // in the content, unless it is set otherwise in this run

    void Init();
    void Update();
    void Load(const std::string& path, bool loadAsset, ZpBundleAsyncLoader::Loaded callback);
    void Unload(const std::string& path); // one user less
    void CheckUnload();                   // unloads those that have none

    Loader GetLoader(const std::string& bundleName);
    std::vector<std::string> GetDepends(const std::string& bundleName) const; // theirs too
    std::vector<std::string> BundleNames() const;
    void AddToLoadingList(Loader loader);
    void AddToUnloadList(Loader loader);

private:
    void ReadManifest();

    std::map<std::string, std::vector<std::string>> _manifest;
    std::map<std::string, Loader> _loaderDcit;
    std::vector<Loader> _loadingList, _unloadList;
    std::deque<Loader> _waitingList;
    bool _isInited = false;
    double _checkUnloadTime = 0;
};

} // namespace game
