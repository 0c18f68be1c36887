#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Quaternion.h"
#include "engine/object/Component.h"

namespace engine {

// A thing in a scene: a name, a place and components. It belongs to a scene, or survives scene loads.
class SceneObject final : public Referable {
public:
    // Below a parent it starts with a local transform of zero.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }
    std::string Path() const; // "/Room/Lift"
    const std::string& Tag() const { return m_Tag; }
    void SetTag(std::string tag) { m_Tag = std::move(tag); }
    int Layer() const { return m_Layer; } // 0 to 31
    void SetLayer(int layer);

    bool ActiveSelf() const { return m_ActiveSelf; }
    bool IsActive() const { return m_Active; }       // itself and everything above it
    void SetActive(bool active);                     // hooks run inside the call
    bool IsDestroyed() const { return m_Destroyed; } // also while it waits for the frame's end

    Transform& GetTransform() const { return *m_Transform; }
    SceneObject* Parent() const;

    // Components are found by class, base class or interface, in the order in which they were added, also on
    // inactive objects. Nothing found: empty.
    template <class T>
    Ref<T> Get() const;
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    template <class T>
    Ref<T> GetOrAdd();
    // Self first, then depth first, children in order. The state of this object itself does not matter.
    template <class T>
    Ref<T> GetBelow(bool inactiveToo = false) const;
    template <class T>
    std::vector<Ref<T>> GetAllBelow(bool inactiveToo = false) const;
    // Self first, inactive ones too.
    template <class T>
    Ref<T> GetAbove() const;
    template <class T>
    std::vector<Ref<T>> GetAllAbove() const;
    template <class T>
    Ref<T> GetOnParent() const;

    // On an active object OnCreated and OnEnabled run inside the call. "prepare" sets fields before them.
    template <class T>
    T& Add(const std::function<void(T&)>& prepare = {});
    Component& Add(const TypeInfo& type, const std::function<void(Component&)>& prepare = {});
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_Components; }
    HookMask Hooks() const { return m_Hooks; } // what none of its components ever overrode is missing

    // In the loaded scenes, in creation order.
    static Ref<SceneObject> Find(std::string_view name); // the first active one
    template <class T>
    static Ref<T> FindFirst(bool inactiveToo = false);
    template <class T>
    static std::vector<Ref<T>> FindAll(bool inactiveToo = false);

    ~SceneObject() override = default; // the world owns all objects: call Destroy

private:
    friend class Component;
    friend class Transform;
    friend class World;

    explicit SceneObject(std::string name) : m_Name(std::move(name)) {}
    bool Visit(bool inactiveToo, const std::function<bool(SceneObject&)>& stop) const;
    static void VisitAll(bool inactiveToo, const std::function<bool(SceneObject&)>& stop);

    std::string m_Name;
    std::string m_Tag;
    int m_Layer = 0;
    bool m_ActiveSelf = true;
    bool m_Active = false;
    bool m_Destroyed = false;
    int m_Scene = 0;      // counts for roots only; see World
    uint64_t m_Order = 0; // of creation, within the run
    Transform* m_Transform = nullptr;
    HookMask m_Hooks = 0;
    std::vector<std::unique_ptr<Component>> m_Components; // the transform first
};

// Copies a living object with all below it: the name gets "(Clone)", references inside the tree point into
// the copy, the active flag stays. Templates are instantiated by Resources.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
// Position and rotation are in the world, also below a parent; OnCreated already finds them.
SceneObject& Instantiate(const SceneObject& original, Vector3 position, Quaternion rotation = {},
                         SceneObject* parent = nullptr);
SceneObject& MakeAt(Vector3 position, Quaternion rotation, const std::function<SceneObject&()>& make);

// Takes effect at the frame's end, once; until then the object works and references to it are set.
void Destroy(SceneObject& object);
void Destroy(Component& component);
// For the few who cannot wait. References are empty when it returns.
void DestroyNow(SceneObject& object);
void DestroyNow(Component& component);

// For an object without parent: it survives scene loads until it gets a parent.
void KeepAcrossScenes(SceneObject& object);

template <class T>
Ref<T> SceneObject::Get() const {
    for (const auto& component : m_Components)
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : m_Components)
        if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    return all;
}

template <class T>
Ref<T> SceneObject::GetOrAdd() {
    if (Ref<T> found = Get<T>()) return found;
    return Add<T>();
}

template <class T>
Ref<T> SceneObject::GetBelow(bool inactiveToo) const {
    Ref<T> found;
    Visit(inactiveToo, [&](SceneObject& object) { return bool(found = object.Get<T>()); });
    return found;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllBelow(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    Visit(inactiveToo, [&](SceneObject& object) {
        for (Ref<T>& found : object.GetAll<T>()) all.push_back(std::move(found));
        return false;
    });
    return all;
}

template <class T>
Ref<T> SceneObject::GetAbove() const {
    for (const SceneObject* object = this; object; object = object->Parent())
        if (Ref<T> found = object->Get<T>()) return found;
    return {};
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllAbove() const {
    std::vector<Ref<T>> all;
    for (const SceneObject* object = this; object; object = object->Parent())
        for (Ref<T>& found : object->GetAll<T>()) all.push_back(std::move(found));
    return all;
}

template <class T>
Ref<T> SceneObject::GetOnParent() const {
    return Parent() ? Parent()->Get<T>() : Ref<T>();
}

template <class T>
T& SceneObject::Add(const std::function<void(T&)>& prepare) {
    return static_cast<T&>(Add(T::StaticType(), [&](Component& component) {
        if (prepare) prepare(static_cast<T&>(component));
    }));
}

template <class T>
Ref<T> SceneObject::FindFirst(bool inactiveToo) {
    Ref<T> found;
    VisitAll(inactiveToo, [&](SceneObject& object) { return bool(found = object.Get<T>()); });
    return found;
}

template <class T>
std::vector<Ref<T>> SceneObject::FindAll(bool inactiveToo) {
    std::vector<Ref<T>> all;
    VisitAll(inactiveToo, [&](SceneObject& object) {
        for (Ref<T>& found : object.GetAll<T>()) all.push_back(std::move(found));
        return false;
    });
    return all;
}

template <class T>
Ref<T> Component::Get() const {
    return Object().Get<T>();
}
template <class T>
std::vector<Ref<T>> Component::GetAll() const {
    return Object().GetAll<T>();
}
template <class T>
Ref<T> Component::GetBelow(bool inactiveToo) const {
    return Object().GetBelow<T>(inactiveToo);
}
template <class T>
std::vector<Ref<T>> Component::GetAllBelow(bool inactiveToo) const {
    return Object().GetAllBelow<T>(inactiveToo);
}
template <class T>
Ref<T> Component::GetAbove() const {
    return Object().GetAbove<T>();
}

} // namespace engine
