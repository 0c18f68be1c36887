/*
 * Makes, copies, switches, runs and destroys scene objects with their components. Objects that
 * come to life are gathered in m_Batch; when the last Batch ends, Activate calls OnCreated on
 * their components and then Enable, which enters them in the hook lists and queues OnStart. Run
 * empties that queue before it walks a list. Destruction has two stages: DestroySoon marks and
 * queues, then EndFrame has Remove call the closing hooks and frees the memory. Hooks can call
 * back into this code at many points, so flags are set and lists taken out before hooks run.
 */
#include "engine/object/World.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/type/TypeInfo.h"

namespace engine {

// Inserting during a walk would shift the members under its index, and one could be called twice.
// Such components wait in m_Joining until the walk ends.
void HookList::Add(Component& component) {
    if (m_Walking)
        m_Joining.push_back(&component);
    else
        Insert(component);
}

void HookList::Remove(const Component& component) {
    // A component that joined during this walk stands only here, not yet among the members.
    std::erase(m_Joining, &component);
    const auto found = std::ranges::find(m_Members, &component);
    if (found == m_Members.end()) return;
    // The slot stays, because erasing it would move the next member to the current index and the
    // walk would skip that one.
    if (m_Walking)
        *found = nullptr;
    else
        m_Members.erase(found);
}

void HookList::Insert(Component& component) {
    // Reads the order of the members, so no slot may be null here. Among equal orders the newcomer
    // goes last.
    const auto place = std::ranges::upper_bound(m_Members, component.HookOrder(), {}, &Component::HookOrder);
    m_Members.insert(place, &component);
}

template <class Call>
void HookList::Walk(const Call& call) {
    m_Walking = true;
    for (size_t i = 0; i < m_Members.size(); ++i)
        if (m_Members[i]) call(*m_Members[i]);
    m_Walking = false;
    // The empty slots must go before the waiting components are inserted, as Insert looks into the
    // members.
    std::erase(m_Members, nullptr);
    for (Component* component : std::exchange(m_Joining, {})) Insert(*component);
}

World& World::Current() {
    static World& world = *new World; // outlives all statics that hold references
    return world;
}

// Returns false when the code ended with a std::exception. What it did before the throw stays
// done.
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
    // The other overload adds the type name of the component to the message.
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
    // Orders only grow, so the new key is the greatest and the end is the right hint. Walking the
    // map therefore gives creation order.
    m_Objects.emplace_hint(m_Objects.end(), object.m_Order, std::move(owned));
    object.m_Transform = static_cast<Transform*>(&Attach(object, std::make_unique<Transform>()));
    // Holds the hooks back until the object stands below its parent and its active state is
    // settled.
    Batch batch;
    if (parent) object.m_Transform->SetParent(*parent->m_Transform, KeepPlace::Local);
    UpdateActive(object, !parent || parent->m_Active);
    return object;
}

// The cast is unchecked: what is passed must be a Component. When a type is allowed once per
// object and is already there, the present one is returned and the new one is freed.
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
    // A component with both hooks counts once.
    if (component.DynamicType().Hooks() & (Bit(Hook::TriggerStay) | Bit(Hook::ContactStay)))
        ++m_StayListeners;
    object.m_Components.push_back(std::move(owned));
    return component;
}

// Only the outermost batch activates. Copy raises the count to 1, Make within it to 2 and
// ActivateSoon to 3; hooks wait until it is back at 0.
void World::EndBatch() {
    if (--m_Batches > 0) return;
    while (!m_Batch.empty()) {
        std::vector<SceneObject*> roots;
        // The list is taken out first, as hooks may make objects, which fill m_Batch again and
        // come back here. References to objects that have ended meanwhile are empty.
        for (const Ref<SceneObject>& object : std::exchange(m_Batch, {}))
            if (object) roots.push_back(object.Get());
        Activate(roots);
    }
}

void World::Batch::Discard(SceneObject& object) {
    // Doom asks for m_Created as well, so OnDoomed is left out too.
    for (Component* component : ComponentsOf({&object}))
        component->m_Created = false; // so OnDestroyed does not come either
    Current().Remove(object);
}

// Without an outer batch, the local one brings the count back to 0 at the end of this function and
// the object is activated at once.
void World::ActivateSoon(SceneObject& object) {
    Batch batch;
    m_Batch.push_back(object);
}

std::vector<Component*> World::ComponentsOf(const std::vector<SceneObject*>& roots) {
    std::vector<Component*> components;
    const auto collect = [&](auto& self, const SceneObject& object) -> void {
        for (const auto& component : object.m_Components) components.push_back(component.get());
        for (const Transform* child : object.m_Transform->m_Children) self(self, child->Object());
    };
    for (const SceneObject* root : roots) collect(collect, *root);
    std::ranges::sort(components, {}, &Component::HookOrder);
    // Roots may lie below each other: a copied parent and its child are both in the batch, so the
    // child's components are collected twice. Only neighbours are compared, hence the sort before.
    const auto doubles = std::ranges::unique(components);
    components.erase(doubles.begin(), doubles.end());
    return components;
}

void World::Activate(const std::vector<SceneObject*>& roots) {
    const std::vector<Component*> components = ComponentsOf(roots);
    for (Component* component : components) {
        // Checked for each component anew, as an earlier OnCreated may have switched its object
        // off. It then keeps m_Created false and gets OnCreated when the object is next activated.
        if (component->m_Created || component->m_Destroyed || !component->Object().m_Active) continue;
        component->m_Created = true;
        Call(*component, Hook::Created, &Component::OnCreated);
    }
    // A second pass, so that OnEnabled finds the OnCreated calls of the whole group done.
    for (Component* component : components) Enable(*component);
}

namespace {

class CopyMap final : public RefMap {
public:
    // A reference into the copied tree leads to the copy, one to something outside stays as it is.
    // Null is never in the map and so remains null.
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
        // The batch is still open, so no hook has seen the copy switched on. Children made below
        // it start inactive.
        if (!from.m_ActiveSelf) to.SetActive(false);
        const Transform& place = from.GetTransform();
        to.m_Transform->SetLocalPosition(place.LocalPosition());
        to.m_Transform->SetLocalRotation(place.LocalRotation());
        to.m_Transform->SetLocalScale(place.LocalScale());
        map.Add(place, *to.m_Transform);
        for (const auto& component : from.m_Components) {
            // Make has already given the copy its transform; only the place and the map entry are
            // carried over.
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
    // Fields come last, when the map is complete. Otherwise a reference to a child copied later
    // would still lead to the original.
    for (const auto& [from, to] : components)
        from->DynamicType().CopyFields(static_cast<const Referable*>(from), static_cast<Referable*>(to), map);
    return made;
}

// Switching on and off

void World::SetActive(SceneObject& object, bool active) {
    if (object.m_ActiveSelf == active) return;
    object.m_ActiveSelf = active;
    const SceneObject* parent = object.Parent();
    // Below an inactive parent only the own switch changes: m_Active stays false and UpdateActive
    // returns early.
    UpdateActive(object, !parent || parent->m_Active);
    if (parent) parent->m_Transform->TellChildrenChanged();
}

void World::Mark(SceneObject& object, bool aboveActive) {
    object.m_Active = aboveActive && object.m_ActiveSelf;
    for (Transform* child : object.m_Transform->m_Children) Mark(child->Object(), object.m_Active);
}

void World::UpdateActive(SceneObject& object, bool aboveActive) {
    const bool active = aboveActive && object.m_ActiveSelf;
    if (active == object.m_Active) return;
    // The whole tree is marked before the first hook runs, so that hooks see the final state
    // everywhere.
    Mark(object, aboveActive);
    if (active) return ActivateSoon(object);
    const std::vector<Component*> components = ComponentsOf({&object});
    for (Component* component : components) component->StopAllRoutines();
    // Asked again for each one, as an OnDisabled may have switched the object on again.
    for (Component* component : components)
        if (!component->IsActive()) Disable(*component);
}

void World::Enable(Component& component) {
    if (component.m_Running || !component.m_Created || !component.IsActive()) return;
    component.m_Running = true;
    const HookMask hooks = component.DynamicType().Hooks();
    // Switched off and on before its start, a component is queued twice; m_Started lets only one
    // call through.
    if (!component.m_Started) m_Starting.push_back(component);
    // Entered before OnEnabled: if that hook switches the component off, Disable finds it in the
    // lists and takes it out.
    for (Hook hook : {Hook::Step, Hook::Frame, Hook::LateFrame})
        if (hooks & Bit(hook)) ListOf(hook)->Add(component);
    Call(component, Hook::Enabled, &Component::OnEnabled);
}

void World::Disable(Component& component) {
    if (!component.m_Running) return;
    component.m_Running = false;
    const HookMask hooks = component.DynamicType().Hooks();
    for (Hook hook : {Hook::Step, Hook::Frame, Hook::LateFrame})
        if (hooks & Bit(hook)) ListOf(hook)->Remove(component);
    Call(component, Hook::Disabled, &Component::OnDisabled);
}

// Repeated hooks

HookList* World::ListOf(Hook hook) {
    return hook == Hook::Step ? &m_Steps : hook == Hook::Frame ? &m_Frames : &m_LateFrames;
}

void World::Start(Component& component) {
    if (!std::exchange(component.m_Started, true)) Call(component, Hook::Start, &Component::OnStart);
}

void World::RunStarts() {
    // An OnStart may enable further components; they start in the next round, still before the
    // repeated hook.
    while (!m_Starting.empty()) {
        std::vector<Ref<Component>> due = std::exchange(m_Starting, {});
        // Empty references must go first, as the sort looks into each one.
        std::erase(due, nullptr);
        std::ranges::sort(due, {}, [](const Ref<Component>& component) { return component->HookOrder(); });
        // An earlier OnStart may have ended or switched off this one. It is dropped here, but
        // Enable queues it again while m_Started is false.
        for (const Ref<Component>& component : due)
            if (component && component->m_Running) Start(*component);
    }
}

void World::Run(Hook hook) {
    const auto function = hook == Hook::Step    ? &Component::OnStep
                          : hook == Hook::Frame ? &Component::OnFrame
                                                : &Component::OnLateFrame;
    RunStarts();
    ListOf(hook)->Walk([&](Component& component) {
        Start(component); // one that was switched on again while it waited
        // OnStart may just have switched it off.
        if (component.m_Running) Call(component, hook, function);
    });
}

void World::Deliver(Component& component, Hook hook, const std::function<void(Component&)>& call, bool last) {
    if (!(component.DynamicType().Hooks() & Bit(hook))) return;
    if (component.m_Running) Start(component);
    // With "last", a component that is switched off gets the call without a preceding OnStart.
    // Finish clears m_Created, which ends this too.
    if (component.m_Running || (last && component.m_Created))
        Guard(component, NameOf(hook), [&] { call(component); });
}

void World::Call(Component& component, Hook hook, void (Component::*function)()) {
    if (component.DynamicType().Hooks() & Bit(hook))
        Guard(component, NameOf(hook), [&] { (component.*function)(); });
}

const char* World::NameOf(Hook hook) {
    // Indexed by the value of the hook, so ENGINE_HOOKS must keep the order of the enum. Start
    // becomes "OnStart".
    static constexpr const char* kNames[] = {
#define HOOK(name, parameters) "On" #name,
        ENGINE_HOOKS(HOOK)
#undef HOOK
    };
    return kNames[int(hook)];
}

// Destroying

void World::Doom(SceneObject& object) {
    object.m_Destroyed = true;
    for (Component* component : ComponentsOf({&object})) {
        component->Object().m_Destroyed = true;
        Doom(*component);
    }
}

void World::Doom(Component& component) {
    // DestroySoon and later Remove both come here; the flag keeps OnDoomed to one call.
    if (!std::exchange(component.m_Destroyed, true) && component.m_Created)
        Call(component, Hook::Doomed, &Component::OnDoomed);
}

// Each pass covers all components before the next begins, so no OnDestroyed runs while another one
// of the group still waits for its OnDisabled.
void World::Finish(const std::vector<Component*>& components) {
    for (Component* component : components) EndRoutinesOf(*component);
    for (Component* component : components) Disable(*component);
    for (Component* component : components)
        if (std::exchange(component->m_Created, false))
            Call(*component, Hook::Destroyed, &Component::OnDestroyed);
}

void World::Remove(SceneObject& object) {
    // An object already removed may still wait in the graveyard; its order is no longer in the
    // map.
    if (!m_Objects.contains(object.m_Order)) return;
    Doom(object);
    Mark(object, false); // what its hooks still add below it never comes to life
    // Collected anew, since OnDoomed may have added components or children.
    Finish(ComponentsOf({&object}));
    if (!m_Objects.contains(object.m_Order)) return; // one of the hooks has removed it
    object.m_Transform->Detach();
    Bury(object);
}

void World::Bury(SceneObject& object) {
    for (const Transform* child : object.m_Transform->m_Children) Bury(child->Object());
    for (const auto& component : object.m_Components) {
        // m_Moved holds plain pointers, which would dangle once the graveyard is emptied.
        std::erase(m_Moved, component.get());
        component->EndLife();
    }
    object.EndLife();
    const auto found = m_Objects.find(object.m_Order);
    m_Graveyard.push_back(std::move(found->second));
    m_Objects.erase(found);
}

void World::Remove(Component& component) {
    SceneObject& object = component.Object();
    Doom(component);
    Finish({&component});
    // Looked up after the hooks, as they may add or remove components and shift the places.
    const auto found = std::ranges::find(object.m_Components, &component, &std::unique_ptr<Component>::get);
    if (found == object.m_Components.end()) return; // one of the hooks has removed it
    component.EndLife();
    m_Graveyard.push_back(std::move(*found));
    object.m_Components.erase(found);
}

void World::EndFrame() {
    // Hooks called by Remove may doom more; the loop carries that out in the same frame.
    while (!m_Doomed.empty())
        for (const Ref<Referable>& target : std::exchange(m_Doomed, {})) {
            if (Ref<SceneObject> object = target.As<SceneObject>()) Remove(*object);
            if (Ref<Component> component = target.As<Component>()) Remove(*component);
        }
    const auto freed = std::exchange(m_Graveyard, {}); // destructors may bury more
}

void World::Clear() {
    while (!m_Objects.empty()) Remove(*m_Objects.begin()->second);
    EndFrame();
    m_Starting.clear();
    m_Batch.clear();
}

void World::DestroySoon(SceneObject& object) {
    if (object.m_Destroyed) return;
    // Queued before Doom, so that what OnDoomed destroys in turn comes after it.
    m_Doomed.push_back(Ref<Referable>(object));
    Doom(object);
}

void World::DestroySoon(Component& component) {
    if (component.m_Destroyed) return;
    m_Doomed.push_back(Ref<Referable>(component));
    Doom(component);
}

// A transform ends with its object only.
static Component& Removable(Component& component) {
    // Other methods follow m_Transform without a check for null.
    if (dynamic_cast<Transform*>(&component)) throw Error(component.Path() + ": cannot be destroyed alone");
    return component;
}

void Destroy(SceneObject& object) { World::Current().DestroySoon(object); }
void Destroy(Component& component) { World::Current().DestroySoon(Removable(component)); }
void DestroyNow(SceneObject& object) { World::Current().Remove(object); }
void DestroyNow(Component& component) { World::Current().Remove(Removable(component)); }

// Scenes

int World::SceneOf(const SceneObject& object) const {
    // Only the number at the root counts; that of an object with a parent is ignored.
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
    // m_Moved gets the caller's emptied vector and reuses its memory. Bury cleans only m_Moved, so
    // the pointers handed out hold no longer than their objects.
    std::swap(moved, m_Moved);
    for (Transform* transform : moved) transform->m_Listed = false;
}

} // namespace engine
