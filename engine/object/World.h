#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/object/Transform.h"

namespace engine {

// The components that override one repeated hook, in the order in which it runs. What joins during a walk is
// called from the next one on; what leaves is not called any more.
class HookList {
public:
    void Add(Component& component);
    void Remove(const Component& component);
    template <class Call>
    void Walk(const Call& call);

private:
    void Insert(Component& component);

    std::vector<Component*> m_Members; // null: left during the walk
    std::vector<Component*> m_Joining;
    bool m_Walking = false;
};

// Owns all scene objects and runs their hooks. Used by the frame, the loader and the engine's areas; game
// code finds its way with SceneObject.
class World {
public:
    static World& Current();

    // Objects made while a Batch lives get their hooks together, when the last one ends: OnCreated of all,
    // then OnEnabled. Fields are read from content in between.
    class Batch {
    public:
        Batch() { ++Current().m_Batches; }
        ~Batch() { Current().EndBatch(); }
        Batch(const Batch&) = delete;
        void Discard(SceneObject& object); // a load failed: it goes without any hook
    };

    SceneObject& Copy(const SceneObject& original, SceneObject* parent);

    // Repeated hooks: Step, Frame, LateFrame. Outstanding OnStart calls come first.
    void Run(Hook hook);
    // Calls one hook of one component if it overrides it and is switched on; OnStart comes first. Errors are
    // logged. "last": also after it was switched off, as long as it was not destroyed.
    void Deliver(Component& component, Hook hook, const std::function<void(Component&)>& call,
                 bool last = false);
    void DestroySoon(SceneObject& object);
    void DestroySoon(Component& component);
    void Remove(SceneObject& object); // at once
    void Remove(Component& component);
    void EndFrame(); // carries out destructions

    // Scenes are numbers. Objects made in code belong to kNoScene and end with the next SceneLoader::Load.
    static constexpr int kNoScene = 0, kKept = -1;
    int SceneOf(const SceneObject& object) const;
    void SetScene(SceneObject& root, int scene) { root.m_Scene = scene; }
    std::vector<Ref<SceneObject>> Roots(int scene) const; // in creation order

    // For physics: its transforms that moved, changed parent or layer since the last call, in the order of
    // the changes. They replace what the list held.
    void TakeMoved(std::vector<Transform*>& moved);
    bool HasMoved() const { return !m_Moved.empty(); }
    // Grows with every component made that wants to hear what goes on between colliders.
    uint32_t StayListeners() const { return m_StayListeners; }
    uint32_t ParentChanges() const { return m_ParentChanges; } // grows whenever an object gets another parent

    // Ends the run: everything is destroyed, with all hooks.
    void Clear();

    // Runs code that the engine does not own: what escapes is logged with the path of the object, if there is
    // one.
    static bool Guard(const Component& component, const char* where, const std::function<void()>& code);
    static bool Guard(const Ref<Referable>& owner, const char* where, const std::function<void()>& code);

private:
    friend class Component;
    friend class SceneObject;
    friend class Transform;

    SceneObject& Make(std::string name, SceneObject* parent);
    Component& Attach(SceneObject& object, std::unique_ptr<Referable> made);
    void EndBatch();
    void Activate(const std::vector<SceneObject*>& roots);
    void ActivateSoon(SceneObject& object); // now, or with the batch
    void SetActive(SceneObject& object, bool active);
    void UpdateActive(SceneObject& object, bool aboveActive);
    static void Mark(SceneObject& object, bool aboveActive);
    void Enable(Component& component);
    void Disable(Component& component);
    void RunStarts();
    void Start(Component& component);
    void Doom(SceneObject& object);
    void Doom(Component& component);
    void Finish(const std::vector<Component*>& components);
    void Bury(SceneObject& object);
    // Of these objects and all below them, in the order in which their hooks run.
    static std::vector<Component*> ComponentsOf(const std::vector<SceneObject*>& roots);
    static void Call(Component& component, Hook hook, void (Component::*function)()); // if it overrides it
    static const char* NameOf(Hook hook);
    HookList* ListOf(Hook hook);

    std::map<uint64_t, std::unique_ptr<SceneObject>> m_Objects; // by order of creation
    uint64_t m_LastOrder = 0;
    int m_Batches = 0;
    std::vector<Ref<SceneObject>> m_Batch;
    std::vector<Ref<Component>> m_Starting;
    HookList m_Steps, m_Frames, m_LateFrames;
    std::vector<Ref<Referable>> m_Doomed;
    // Destroyed, but perhaps still running a hook: freed at the frame's end.
    std::vector<std::unique_ptr<Referable>> m_Graveyard;
    std::vector<Transform*> m_Moved;
    uint32_t m_ParentChanges = 0;
    uint32_t m_StayListeners = 0;
};

} // namespace engine
