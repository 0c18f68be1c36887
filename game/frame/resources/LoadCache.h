#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/foundation/Names.h"
#include "game/foundation/debugging/debug.h"

namespace game::Util {

class LoadCacheBase {
public:
    virtual ~LoadCacheBase() = default;
    virtual void Release() = 0;
};

// What the caches load through.
class LoadCacheMgr {
public:
    virtual ~LoadCacheMgr() = default;
    virtual void Wait(Loading load, std::function<void()> done) = 0; // until one of its polls finds it done
};

// The loaded assets of one kind by path, and who waits for those on their way.
template <class T>
class LoadCache final : public LoadCacheBase {
public:
    using Receiver = Callback<void(Ref<T>)>;
    explicit LoadCache(LoadCacheMgr& load) : m_load(load) {}

    // At once when it is there. One load serves all who wait; what was destroyed meanwhile is loaded again.
    void Load(const std::string& path, Receiver callback) {
        Entry& entry = m_ObjPool[path];
        if (entry.asset) return callback(entry.asset);
        entry.waiting.push_back(std::move(callback));
        if (std::exchange(entry.isLoading, true)) return;
        const LoadHandle<T> load = Resources::LoadAsync<T>(path);
        m_load.Wait(load, [this, path, load] { Finish(path, load.Get()); });
    }

    // Every caller that still lives gets an object of its own; none when there is no such template.
    void LoadInstantiate(const std::string& path, Callback<void(Ref<SceneObject>)> callback) {
        Load(path, [callback](Ref<T> original) {
            if (callback && !callback.IsAlive()) return;
            callback(original ? Ref<SceneObject>(Instantiate(*original)) : Ref<SceneObject>());
        });
    }

    // Forgets, but unloads nothing: what was handed out may outlive the level. Loads on their way still end
    // here, and call nobody.
    void Release() override {
        for (auto& [path, entry] : m_ObjPool) entry.waiting.clear();
        std::erase_if(m_ObjPool, [](const auto& one) { return !one.second.isLoading; });
    }

private:
    struct Entry {
        Ref<T> asset;
        bool isLoading = false;
        std::vector<Receiver> waiting; // in the order of their requests
    };

    void Finish(const std::string& path, const Ref<T>& asset) {
        if (!asset) Log::Error("There is no " + T::StaticType().Name() + " \"" + path + "\"");
        Entry& entry = m_ObjPool[path];
        const std::vector<Receiver> waiting = std::exchange(entry.waiting, {});
        entry.isLoading = false;
        entry.asset = asset;
        if (!asset) m_ObjPool.erase(path); // so that the next request tries again
        for (const Receiver& receiver : waiting) debug::tryCatch([&] { receiver(asset); });
    }

    LoadCacheMgr& m_load;
    std::map<std::string, Entry> m_ObjPool;
};

} // namespace game::Util
