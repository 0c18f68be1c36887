#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/type/Asset.h"

namespace engine {

// A load that goes on in the background. Copies stand for the same load.
class Loading {
public:
    bool IsDone() const;    // also after a failure, and for a handle that was never set
    float Progress() const; // 0 to 1
    // The asset may go. With the last release of its path it does, unless Resources::Load asked for it too.
    void Release();

protected:
    friend class Resources;
    friend class ResourceStore;
    struct State;
    Ref<Asset> Loaded() const;
    std::shared_ptr<State> m_State;
};

template <class T>
class LoadHandle : public Loading {
public:
    Ref<T> Get() const { return Loaded().template As<T>(); } // empty until it is done, and after a failure
};

// The named resources: files below content/, without ending ("Blueprints/Lamp"). Everybody shares one object.
class Resources {
public:
    // Empty when missing or of another type, without a log: callers probe. Damaged files are logged.
    // One path may hold a template and a picture; a part of a file is "Sprites/Icons#Star".
    template <class T>
    static Ref<T> Load(std::string_view path) {
        const std::vector<Ref<Asset>> all = Find(path, T::StaticType());
        return all.empty() ? Ref<T>() : all.front().template As<T>();
    }
    // Stays loaded only as long as somebody refers to it: for large pictures that are seen now and then.
    template <class T>
    static Ref<T> Borrow(std::string_view path) {
        return FindToBorrow(path, T::StaticType()).template As<T>();
    }
    // All that the file holds of this type, in its order: the sprites of a picture.
    template <class T>
    static std::vector<Ref<T>> LoadAll(std::string_view path) {
        std::vector<Ref<T>> all;
        for (const Ref<Asset>& found : Find(path, T::StaticType())) all.push_back(found.template As<T>());
        return all;
    }
    // Done in a later frame, also at time scale 0. The callback gets what the handle then gives.
    template <class T>
    static LoadHandle<T> LoadAsync(std::string_view path, Callback<void(Ref<T>)> done = {}) {
        LoadHandle<T> handle;
        handle.m_State = Start(path, T::StaticType(), [done = std::move(done)](const Ref<Asset>& asset) {
            if (done) done(asset.template As<T>());
        });
        return handle;
    }
    // References to it are empty afterwards, unless a LoadAsync still holds it.
    static void Unload(std::string_view path);

    // Content lies in content/; tests look in tests/content/ too.
    static void AddRoot(std::string folder);
    // For tests: a load is done exactly one frame after its request, however long it takes.
    static void SetExactLoads(bool exact);

private:
    static std::vector<Ref<Asset>> Find(std::string_view path, const TypeInfo& type);
    static Ref<Asset> FindToBorrow(std::string_view path, const TypeInfo& type);
    static std::shared_ptr<Loading::State> Start(std::string_view path, const TypeInfo& type,
                                                 std::function<void(const Ref<Asset>&)> done);
};

} // namespace engine
