#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/object/SceneObject.h"

namespace engine {

// Stands for one load of a scene. Empty after a failure.
class SceneHandle {
public:
    explicit operator bool() const { return m_Scene != 0; }
    bool IsLoaded() const; // false from the unload on
    std::string Name() const;
    std::vector<Ref<SceneObject>> Roots() const;
    friend bool operator==(SceneHandle, SceneHandle) = default;

private:
    friend class SceneLoader;
    int m_Scene = 0;
};

// Scenes are the rooms of content/rooms/, by their path there: "first". "rooms/first" means the same.
class SceneLoader {
public:
    using Done = Callback<void(SceneHandle)>;

    // Replaces all scenes at the frame's end; only what KeepAcrossScenes marked stays. After a failure the
    // old ones stay.
    static void Load(std::string_view name);
    // Both act in a later frame and call back exactly once, with an empty handle after a failure.
    static void LoadAdditive(std::string_view name, Done done = {});
    static void Unload(SceneHandle scene, Done done = {});
    static void Unload(std::string_view name, Done done = {}); // the newest of this name

    static std::vector<SceneHandle> Loaded(); // the oldest first
    static std::vector<std::string> Names();  // of all that could be loaded, in order
};

} // namespace engine
