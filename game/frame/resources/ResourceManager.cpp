/*
 * Runs background loads and tells their callers when they are done. The cached forms go to a
 * LoadCache for their type, which hands each new load back to Wait; LoadAsset calls Wait directly.
 * All of them therefore share one list, which Update polls.
 */
#include "game/frame/resources/ResourceManager.h"

#include "engine/picture/images/Texture.h"
#include "engine/run/Clock.h"
#include "engine/script/TreeAsset.h"

namespace game {

constexpr double kUpdateInterval = 0.1; // s of game time

// Ties the caches to the manager's list of requests. Each cache receives *this as the place to
// wait.
class LoadCacheManager final : public Util::LoadCacheMgr {
public:
    void Wait(Loading load, std::function<void()> done) override {
        ResourceManager::Instance().Wait(std::move(load), std::move(done));
    }
    void Release() {
        m_LoadObject.Release();
        m_LoadTexture.Release();
        m_LoadBehavior.Release();
    }

    Util::LoadCache<Template> m_LoadObject{*this};
    Util::LoadCache<Texture> m_LoadTexture{*this};
    Util::LoadCache<TreeAsset> m_LoadBehavior{*this};
};

// Defined here because the unique_ptr needs the complete LoadCacheManager to delete it, and the
// header only declares that class.
ResourceManager::ResourceManager() = default;
ResourceManager::~ResourceManager() = default;

void ResourceManager::Init() {
    // A second call keeps the caches and whoever waits in them.
    if (IsInited()) return;
    _cacheManager = std::make_unique<LoadCacheManager>();
    _lastUpdateTime = Clock::GameTime();
}

void ResourceManager::Wait(Loading load, std::function<void()> done) {
    _requests.push_back({std::move(load), std::move(done)});
}

// From the last request to the first. A finished one leaves the list before its callback, which may fail or
// ask for more.
void ResourceManager::Update() {
    if (!IsInited() || Clock::GameTime() - _lastUpdateTime <= kUpdateInterval) return;
    _lastUpdateTime = Clock::GameTime();
    // Going backwards by index keeps the walk valid while the list changes. If request 1 of 0 to 2
    // is done, 2 moves down to 1, but it was already looked at and 0 comes next. Requests added by
    // a callback go to the end and wait for a later poll.
    for (size_t i = _requests.size(); i-- > 0;) {
        if (!_requests[i].resRequest.IsDone()) continue;
        const ResourceAysncLoadRequest request = std::move(_requests[i]);
        _requests.erase(_requests.begin() + std::ptrdiff_t(i));
        debug::tryCatch(request.callback);
    }
}

// This and the other cached loads use _cacheManager unchecked, so Init has to come first.
void ResourceManager::LoadInstantiate(const std::string& path, Callback<void(Ref<SceneObject>)> callback) {
    _cacheManager->m_LoadObject.LoadInstantiate(path, std::move(callback));
}
void ResourceManager::Load(const std::string& path, Callback<void(Ref<Template>)> callback) {
    _cacheManager->m_LoadObject.Load(path, std::move(callback));
}
void ResourceManager::LoadTexture(const std::string& path, Callback<void(Ref<Texture>)> callback) {
    _cacheManager->m_LoadTexture.Load(path, std::move(callback));
}
void ResourceManager::LoadBehavior(const std::string& path, Callback<void(Ref<TreeAsset>)> callback) {
    _cacheManager->m_LoadBehavior.Load(path, std::move(callback));
}
void ResourceManager::Release() {
    if (_cacheManager) _cacheManager->Release();
}

} // namespace game
