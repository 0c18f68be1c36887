#include "engine/object/World.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/run/Moments.h"
#include "engine/type/TypeInfo.h"

namespace engine {

void HookList::Add(Component& component) {
    if (m_Walking)
        m_Joining.push_back(&component);
    else
        Insert(component);
}

void HookList::Remove(const Component& component) {
    std::erase(m_Joining, &component);
    const auto found = std::ranges::find(m_Members, &component);
    if (found == m_Members.end()) return;
    if (m_Walking)
        *found = nullptr;
    else
        m_Members.erase(found);
}

void HookList::Insert(Component& component) {
    const auto key = [](const Component* c) { return std::pair(c->DynamicType().FrameOrder(), c->m_Order); };
    m_Members.insert(std::ranges::upper_bound(m_Members, key(&component), {}, key), &component);
}

template <class Call>
void HookList::Walk(const Call& call) {
    m_Walking = true;
    for (size_t i = 0; i < m_Members.size(); ++i)
        if (m_Members[i]) call(*m_Members[i]);
    m_Walking = false;
    std::erase(m_Members, nullptr);
    for (Component* component : std::exchange(m_Joining, {})) Insert(*component);
}

World& World::Current() {
    static World& world = *new World; // outlives all statics that hold references
    return world;
}

bool World::Guard(const Component& component, const char* where, const std::function<void()>& code) {
    try {
        code();
        return true;
    } catch (const std::exception& error) {
        Log::Error(component.Object(), component.DynamicType().Name() + "::" + where + ": " + error.what());
        return false;
    }
}

bool World::Guard(const Ref<Referable>& owner, const char* where, const std::function<void()>& code) {
    if (const Ref<Component> component = owner.As<Component>()) return Guard(*component, where, code);
    try {
        code();
        return true;
    } catch (const std::exception& error) {
        const std::string text = std::string(where) + ": " + error.what();
        if (const Ref<SceneObject> object = owner.As<SceneObject>())
            Log::Error(*object, text);
        else
            Log::Error(text);
        return false;
    }
}

// Making

SceneObject& World::Make(std::string name, SceneObject* parent) {
    std::unique_ptr<SceneObject> owned(new SceneObject(std::move(name)));
    SceneObject& object = *owned;
    object.m_Order = ++m_LastOrder;
    m_Objects.emplace_hint(m_Objects.end(), object.m_Order, std::move(owned));
    object.m_Transform = static_cast<Transform*>(&Attach(object, std::make_unique<Transform>()));
    Batch batch;
    if (parent) object.m_Transform->SetParent(*parent->m_Transform, KeepPlace::Local);
    UpdateActive(object, !parent || parent->m_Active);
    return object;
}

Component& World::Attach(SceneObject& object, std::unique_ptr<Referable> made) {
    std::unique_ptr<Component> owned(static_cast<Component*>(made.release()));
    const TypeInfo& type = owned->DynamicType();
    if (type.IsOnePerObject())
        for (const auto& present : object.m_Components)
            if (&present->DynamicType() == &type) return *present;
    Component& component = *owned;
    component.m_Object = &object;
    component.m_Order = ++m_LastOrder;
    object.m_Hooks |= component.DynamicType().Hooks();
    if (component.DynamicType().Hooks() & (Bit(Hook::TriggerStay) | Bit(Hook::ContactStay)))
        ++m_StayListeners;
    object.m_Components.push_back(std::move(owned));
    return component;
}

void World::EndBatch() {
    if (--m_Batches > 0) return;
    while (!m_Batch.empty()) {
        std::vector<SceneObject*> roots;
        for (const Ref<SceneObject>& object : std::exchange(m_Batch, {}))
            if (object) roots.push_back(object.Get());
        Activate(roots);
    }
}

void World::Batch::Discard(SceneObject& object) {
    World& world = Current();
    std::vector<Component*> components;
    Collect(object, components);
    for (Component* component : components)
        component->m_Created = false; // so OnDestroyed does not come either
    world.Remove(object);
}

void World::ActivateSoon(SceneObject& object) {
    Batch batch;
    m_Batch.push_back(object);
}

void World::Collect(SceneObject& object, std::vector<Component*>& components) {
    for (const auto& component : object.m_Components) components.push_back(component.get());
    for (Transform* child : object.m_Transform->m_Children) Collect(child->Object(), components);
}

void World::Activate(const std::vector<SceneObject*>& roots) {
    std::vector<Component*> components;
    for (SceneObject* root : roots) Collect(*root, components);
    for (Component* component : components) {
        if (component->m_Created || component->m_Destroyed || !component->Object().m_Active) continue;
        component->m_Created = true;
        if (component->DynamicType().Hooks() & Bit(Hook::Created))
            Guard(*component, "OnCreated", [&] { component->OnCreated(); });
    }
    for (Component* component : components) Enable(*component);
}

namespace {

class CopyMap final : public RefMap {
public:
    Referable* Find(Referable* original) const override {
        const auto found = m_Copies.find(original);
        return found == m_Copies.end() ? original : found->second;
    }
    void Add(const Referable& original, Referable& copy) { m_Copies[&original] = &copy; }

private:
    std::map<const Referable*, Referable*> m_Copies;
};

} // namespace

SceneObject& World::Copy(const SceneObject& original, SceneObject* parent) {
    Batch batch;
    CopyMap map;
    std::vector<std::pair<const Component*, Component*>> components;
    const auto copy = [&](auto& self, const SceneObject& from, std::string name,
                          SceneObject* below) -> SceneObject& {
        std::vector<SceneObject*> children; // listed first, as the copy may stand below the original
        for (Transform* child : from.m_Transform->m_Children) children.push_back(&child->Object());
        SceneObject& to = Make(std::move(name), below);
        map.Add(from, to);
        to.m_Tag = from.m_Tag;
        to.m_Layer = from.m_Layer;
        if (!from.m_ActiveSelf) to.SetActive(false);
        const Transform& place = from.GetTransform();
        to.m_Transform->SetLocalPosition(place.LocalPosition());
        to.m_Transform->SetLocalRotation(place.LocalRotation());
        to.m_Transform->SetLocalScale(place.LocalScale());
        map.Add(place, *to.m_Transform);
        for (const auto& component : from.m_Components) {
            if (component.get() == from.m_Transform) continue;
            Component& made = Attach(to, component->DynamicType().Make());
            made.m_Enabled = component->m_Enabled;
            map.Add(*component, made);
            components.emplace_back(component.get(), &made);
        }
        for (SceneObject* child : children) self(self, *child, child->Name(), &to);
        return to;
    };
    SceneObject& made = copy(copy, original, original.Name() + "(Clone)", parent);
    for (const auto& [from, to] : components)
        from->DynamicType().CopyFields(static_cast<const Referable*>(from), static_cast<Referable*>(to), map);
    return made;
}

// Switching on and off

void World::SetActive(SceneObject& object, bool active) {
    if (object.m_ActiveSelf == active) return;
    object.m_ActiveSelf = active;
    const SceneObject* parent = object.Parent();
    UpdateActive(object, !parent || parent->m_Active);
    if (parent) parent->m_Transform->TellChildrenChanged();
}

void World::UpdateActive(SceneObject& object, bool aboveActive) {
    const bool active = aboveActive && object.m_ActiveSelf;
    if (active == object.m_Active) return;
    const auto mark = [](auto& self, SceneObject& o, bool above) -> void {
        o.m_Active = above && o.m_ActiveSelf;
        for (Transform* child : o.m_Transform->m_Children) self(self, child->Object(), o.m_Active);
    };
    mark(mark, object, aboveActive);
    if (active) return ActivateSoon(object);
    std::vector<Component*> components;
    Collect(object, components);
    for (Component* component : components) component->StopAllRoutines();
    for (Component* component : components)
        if (!component->IsActive()) Disable(*component);
}

void World::Enable(Component& component) {
    if (component.m_Running || !component.m_Created || !component.IsActive()) return;
    component.m_Running = true;
    const HookMask hooks = component.DynamicType().Hooks();
    if (!component.m_Started) m_Starting.push_back(component);
    for (Hook hook : {Hook::Step, Hook::Frame, Hook::LateFrame})
        if (hooks & Bit(hook)) ListOf(hook)->Add(component);
    if (hooks & Bit(Hook::Enabled)) Guard(component, "OnEnabled", [&] { component.OnEnabled(); });
}

void World::Disable(Component& component) {
    if (!component.m_Running) return;
    component.m_Running = false;
    const HookMask hooks = component.DynamicType().Hooks();
    for (Hook hook : {Hook::Step, Hook::Frame, Hook::LateFrame})
        if (hooks & Bit(hook)) ListOf(hook)->Remove(component);
    if (hooks & Bit(Hook::Disabled)) Guard(component, "OnDisabled", [&] { component.OnDisabled(); });
}

// Repeated hooks

HookList* World::ListOf(Hook hook) {
    return hook == Hook::Step ? &m_Steps : hook == Hook::Frame ? &m_Frames : &m_LateFrames;
}

void World::Start(Component& component) {
    if (component.m_Started) return;
    component.m_Started = true;
    if (component.DynamicType().Hooks() & Bit(Hook::Start))
        Guard(component, "OnStart", [&] { component.OnStart(); });
}

void World::RunStarts() {
    while (!m_Starting.empty())
        for (const Ref<Component>& component : std::exchange(m_Starting, {}))
            if (component && component->m_Running) Start(*component);
}

void World::Run(Hook hook) {
    RunStarts();
    ListOf(hook)->Walk([&](Component& component) {
        Start(component); // one that was switched on again while it waited
        if (!component.m_Running) return;
        Guard(component,
              hook == Hook::Step    ? "OnStep"
              : hook == Hook::Frame ? "OnFrame"
                                    : "OnLateFrame",
              [&] {
                  if (hook == Hook::Step) return component.OnStep();
                  if (hook == Hook::Frame) return component.OnFrame();
                  component.OnLateFrame();
              });
    });
}

void World::Deliver(Component& component, Hook hook, const std::function<void(Component&)>& call, bool last) {
    if (!(component.DynamicType().Hooks() & Bit(hook))) return;
    if (component.m_Running) Start(component);
    if (component.m_Running || (last && component.m_Created))
        Guard(component, "hook", [&] { call(component); });
}

// Destroying

void World::Doom(SceneObject& object) {
    object.m_Destroyed = true;
    std::vector<Component*> components;
    Collect(object, components);
    for (Component* component : components) {
        component->Object().m_Destroyed = true;
        Doom(*component);
    }
}

void World::Doom(Component& component) {
    if (std::exchange(component.m_Destroyed, true) || !component.m_Created) return;
    if (component.DynamicType().Hooks() & Bit(Hook::Doomed))
        Guard(component, "OnDoomed", [&] { component.OnDoomed(); });
}

void World::Finish(const std::vector<Component*>& components) {
    for (Component* component : components) EndRoutinesOf(*component);
    for (Component* component : components) Disable(*component);
    for (Component* component : components) {
        if (!std::exchange(component->m_Created, false)) continue;
        if (component->DynamicType().Hooks() & Bit(Hook::Destroyed))
            Guard(*component, "OnDestroyed", [&] { component->OnDestroyed(); });
    }
}

void World::Remove(SceneObject& object) {
    if (!m_Objects.contains(object.m_Order)) return;
    Doom(object);
    std::vector<Component*> components;
    Collect(object, components);
    Finish(components);

    object.m_Transform->Detach();
    const auto bury = [this](auto& self, SceneObject& dead) -> void {
        for (Transform* child : dead.m_Transform->m_Children) self(self, child->Object());
        for (const auto& component : dead.m_Components) {
            std::erase(m_Moved, component.get());
            component->EndLife();
        }
        dead.EndLife();
        const auto found = m_Objects.find(dead.m_Order);
        m_Graveyard.push_back(std::move(found->second));
        m_Objects.erase(found);
    };
    bury(bury, object);
}

void World::Remove(Component& component) {
    SceneObject& object = component.Object();
    if (&component == object.m_Transform)
        throw Error(component.Path() + ": a transform ends with its object only");
    Doom(component);
    Finish({&component});
    const auto found = std::ranges::find(object.m_Components, &component, &std::unique_ptr<Component>::get);
    if (found == object.m_Components.end()) return;
    component.EndLife();
    m_Graveyard.push_back(std::move(*found));
    object.m_Components.erase(found);
}

void World::EndFrame() {
    while (!m_Doomed.empty())
        for (const Ref<Referable>& target : std::exchange(m_Doomed, {})) {
            if (Ref<SceneObject> object = target.As<SceneObject>()) Remove(*object);
            if (Ref<Component> component = target.As<Component>()) Remove(*component);
        }
    m_Graveyard.clear();
}

void World::Clear() {
    while (!m_Objects.empty()) Remove(*m_Objects.begin()->second);
    EndFrame();
    m_Starting.clear();
    m_Batch.clear();
}

void World::DestroySoon(SceneObject& object) {
    if (object.m_Destroyed) return;
    m_Doomed.push_back(Ref<Referable>(object));
    Doom(object);
}

void World::DestroySoon(Component& component) {
    if (component.m_Destroyed) return;
    m_Doomed.push_back(Ref<Referable>(component));
    Doom(component);
}

void Destroy(SceneObject& object) { World::Current().DestroySoon(object); }
void Destroy(Component& component) { World::Current().DestroySoon(component); }
void DestroyNow(SceneObject& object) { World::Current().Remove(object); }
void DestroyNow(Component& component) { World::Current().Remove(component); }

// Scenes

int World::SceneOf(const SceneObject& object) const {
    const SceneObject* root = &object;
    while (root->Parent()) root = root->Parent();
    return root->m_Scene;
}

std::vector<Ref<SceneObject>> World::Roots(int scene) const {
    std::vector<Ref<SceneObject>> roots;
    for (const auto& [order, object] : m_Objects)
        if (!object->Parent() && object->m_Scene == scene) roots.push_back(*object);
    return roots;
}

void KeepAcrossScenes(SceneObject& object) {
    if (object.Parent()) throw Error(object.Path() + ": only an object without parent survives scene loads");
    World::Current().SetScene(object, World::kKept);
}

void World::TakeMoved(std::vector<Transform*>& moved) {
    moved.clear();
    std::swap(moved, m_Moved);
    for (Transform* transform : moved) transform->m_Listed = false;
}

} // namespace engine
