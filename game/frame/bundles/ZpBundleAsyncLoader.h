#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/message/Listeners.h"
#include "engine/resource/Bundle.h"
#include "engine/resource/Resources.h"
#include "game/foundation/Names.h"

namespace game {

class ZpBundleResManager;

// Loads one bundle after those that it depends on, and counts who needs it. While anybody does, it counts as
// one user of each of them.
class ZpBundleAsyncLoader : public std::enable_shared_from_this<ZpBundleAsyncLoader> {
public:
    enum class LoaderState { None, Loading, Done };
    using Loaded = Callback<void(Ref<Asset>)>; // empty when nobody asked for the asset, and after a failure

    ZpBundleAsyncLoader(ZpBundleResManager& manager, std::string name)
        : bundleName(std::move(name)), _manager(manager) {}

    void Load(bool loadAsset, Loaded callback);
    void Release();
    void Unload();
    void Advance(); // one step
    static std::string GetAssetBundlePath(const std::string& name);

    const std::string bundleName;
    LoaderState state = LoaderState::None;
    Ref<Asset> obj; // its first asset

private:
    enum class InnerSatate { WaitingDependents, WaitingLoadAssetBundle, WaitingLoadAsset };

    void HoldDependents();
    void TakeBundle();
    void LoadAssetOrEnd();
    void DoCallback();

    ZpBundleResManager& _manager;
    std::vector<std::shared_ptr<ZpBundleAsyncLoader>> m_Dependents;
    InnerSatate _innerState = InnerSatate::WaitingDependents;
    int _refCount = 0;
    bool _needLoadAsset = false;
    Listeners<Ref<Asset>> _callbacks;
    std::future<std::unique_ptr<Bundle>> m_BundleRequest;
    std::unique_ptr<Bundle> _assetBundle;
    LoadHandle<Asset> m_AssetRequest;
};

} // namespace game
