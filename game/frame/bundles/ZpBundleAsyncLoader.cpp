/*
 * Takes one bundle from request to open file and, if wanted, to its first asset. Load counts a
 * user and queues the loader with the manager, whose Update then calls Advance until the state is
 * Done and the callbacks run. The first user also takes hold of the dependencies, and the last
 * Release lets them go. Closing is left to the manager, so a released bundle can still be taken up
 * again.
 */
#include "game/frame/bundles/ZpBundleAsyncLoader.h"

#include "engine/base/Log.h"
#include "engine/resource/Worker.h"
#include "game/frame/bundles/ZpBundleResManager.h"

namespace game {

std::string ZpBundleAsyncLoader::GetAssetBundlePath(const std::string& name) {
    return ZpBundleResManager::BundleFolder() + "/" + name;
}

void ZpBundleAsyncLoader::Load(bool loadAsset, Loaded callback) {
    if (_refCount++ == 0) HoldDependents(); // first, so that none of them waits for a place behind this one
    // A bundle loaded without its asset is Done, yet the first request for the asset must send it
    // through the queue again.
    const bool lacksAsset = loadAsset && !_needLoadAsset;
    _needLoadAsset |= loadAsset;
    if (state == LoaderState::Done && !lacksAsset) return callback(obj);
    _callbacks.Add(std::move(callback));
    if (std::exchange(state, LoaderState::Loading) != LoaderState::Loading)
        _manager.AddToLoadingList(shared_from_this());
}

void ZpBundleAsyncLoader::HoldDependents() {
    m_Dependents.clear();
    for (const std::string& name : _manager.GetDepends(bundleName)) {
        m_Dependents.push_back(_manager.GetLoader(name));
        m_Dependents.back()->Load(false, {});
    }
}

void ZpBundleAsyncLoader::Release() {
    // Surplus calls at zero do nothing; otherwise the dependencies would be released twice.
    if (_refCount == 0 || --_refCount > 0) return;
    _manager.AddToUnloadList(shared_from_this());
    for (const auto& dependent : m_Dependents) dependent->Release();
}

void ZpBundleAsyncLoader::Unload() {
    m_AssetRequest.Release();
    _assetBundle.reset();
}

void ZpBundleAsyncLoader::Advance() {
    switch (_innerState) {
        case InnerSatate::WaitingDependents:
            // One that is open will do: it may be waiting for a place to load its asset.
            if (std::ranges::any_of(m_Dependents, [](const auto& one) {
                    // A dependency that failed is Done as well, so it does not hold this one up
                    // for good.
                    return one->state != LoaderState::Done && !one->_assetBundle;
                }))
                return;
            // Already open from an earlier round: only the asset is still to be loaded.
            if (_assetBundle) return LoadAssetOrEnd();
            m_BundleRequest = Bundle::Read(GetAssetBundlePath(bundleName));
            _innerState = InnerSatate::WaitingLoadAssetBundle;
            return;
        case InnerSatate::WaitingLoadAssetBundle:
            if (!IsReady(m_BundleRequest)) return;
            TakeBundle();
            return LoadAssetOrEnd();
        case InnerSatate::WaitingLoadAsset:
            if (!m_AssetRequest.IsDone()) return;
            obj = m_AssetRequest.Get();
            if (!obj) Log::Error("the first file of the bundle " + bundleName + " is no asset");
            return DoCallback();
    }
}

void ZpBundleAsyncLoader::TakeBundle() try {
    // A failed read throws here and leaves _assetBundle empty, so the loader ends as Done without
    // an asset.
    _assetBundle = m_BundleRequest.get();
    _assetBundle->Open();
} catch (const std::exception& error) {
    Log::Error(error.what());
}

void ZpBundleAsyncLoader::LoadAssetOrEnd() {
    if (!_needLoadAsset || !_assetBundle || _assetBundle->AssetNames().empty()) return DoCallback();
    m_AssetRequest = Resources::LoadAsync<Asset>(_assetBundle->AssetNames().front());
    _innerState = InnerSatate::WaitingLoadAsset;
}

void ZpBundleAsyncLoader::DoCallback() {
    // The state must be set before the callbacks run: one of them may call Load, which sets it
    // back to Loading.
    state = LoaderState::Done;
    _innerState = InnerSatate::WaitingDependents; // where it begins when its asset is asked for later
    // The list is emptied first, so a callback that asks again is added to a new list and waits
    // for the next round.
    std::exchange(_callbacks, {}).Call(obj);
}

} // namespace game
