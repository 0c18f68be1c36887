#pragma once

#include <memory>
#include <string>

#include "engine/resource/Resources.h"
#include "game/foundation/Singleton.h"
#include "game/frame/resources/LoadCache.h"

namespace engine {
class Texture;
class TreeAsset;
} // namespace engine

namespace game {

class LoadCacheManager;

// Loads by path in the background. Callbacks come with a poll every 0.1 s of game time, so none comes in a
// pause.
class ResourceManager : public Singleton<ResourceManager> {
public:
    ResourceManager();
    ~ResourceManager();

    void Init(); // once, before the cached forms
    bool IsInited() const { return _cacheManager != nullptr; }
    void Update(); // in each frame

    // Any kind of asset; empty when there is none at this path.
    template <class T>
    void LoadAsset(const std::string& path, Callback<void(std::string, Ref<T>)> callback) {
        const LoadHandle<T> load = Resources::LoadAsync<T>(path);
        Wait(load, [=] { callback(path, load.Get()); });
    }
    void Wait(Loading load, std::function<void()> done);

    // Each path is loaded once; what is there comes inside the call.
    void LoadInstantiate(const std::string& path, Callback<void(Ref<SceneObject>)> callback);
    void Load(const std::string& path, Callback<void(Ref<Template>)> callback);
    void LoadTexture(const std::string& path, Callback<void(Ref<Texture>)> callback);
    void LoadBehavior(const std::string& path, Callback<void(Ref<TreeAsset>)> callback);
    void Release(); // a level is unloaded: the caches forget all; what they handed out stays whole

private:
    struct ResourceAysncLoadRequest {
        Loading resRequest;
        std::function<void()> callback;
    };

    std::unique_ptr<LoadCacheManager> _cacheManager;
    std::vector<ResourceAysncLoadRequest> _requests; // in the order of their starts
    double _lastUpdateTime = 0;                      // game time, s
};

} // namespace game
