/*
 * Creates, searches and copies scene objects. Creating, attaching, activating and copying are
 * handed to the current World, which owns the objects. The look-up templates of the header pass a
 * callback to Visit for one tree, or to VisitAll for the world's objects; the walk ends as soon as
 * the callback returns true.
 */
#include "engine/object/SceneObject.h"

#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/type/Fields.h"

namespace engine {

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    return World::Current().Make(std::move(name), parent);
}

std::string SceneObject::Path() const { return (Parent() ? Parent()->Path() : "") + "/" + m_Name; }

SceneObject* SceneObject::Parent() const {
    return m_Transform && m_Transform->m_Parent ? &m_Transform->m_Parent->Object() : nullptr;
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer > 31) throw Error(Path() + ": there is no layer " + std::to_string(layer));
    m_Layer = layer;
    m_Transform->NoteChange();
}

void SceneObject::SetActive(bool active) { World::Current().SetActive(*this, active); }

Component& SceneObject::Add(const TypeInfo& type, const std::function<void(Component&)>& prepare) {
    Component& component = World::Current().Attach(*this, type.Make());
    if (prepare) prepare(component);
    // Comes after prepare: asked for earlier, OnCreated could run on fields that are not set yet.
    World::Current().ActivateSoon(*this);
    return component;
}

bool SceneObject::Visit(bool inactiveToo, const std::function<bool(SceneObject&)>& stop) const {
    if (stop(const_cast<SceneObject&>(*this))) return true;
    // Children are tested by their own flag and not by m_Active, so a search also works below an
    // inactive object. The callback must not add or remove children, since the loop runs over the
    // live list.
    for (Transform* child : m_Transform->m_Children)
        if ((inactiveToo || child->Object().m_ActiveSelf) && child->Object().Visit(inactiveToo, stop))
            return true;
    return false;
}

void SceneObject::VisitAll(bool inactiveToo, const std::function<bool(SceneObject&)>& stop) {
    for (const auto& [order, object] : World::Current().m_Objects)
        if ((inactiveToo || object->m_Active) && stop(*object)) return;
}

Ref<SceneObject> SceneObject::Find(std::string_view name) {
    Ref<SceneObject> found;
    VisitAll(false, [&](SceneObject& object) {
        if (object.m_Name == name) found = object;
        return bool(found);
    });
    return found;
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent) {
    return World::Current().Copy(original, parent);
}

SceneObject& Instantiate(const SceneObject& original, Vector3 position, Quaternion rotation,
                         SceneObject* parent) {
    return MakeAt(position, rotation, [&]() -> SceneObject& { return Instantiate(original, parent); });
}

SceneObject& MakeAt(Vector3 position, Quaternion rotation, const std::function<SceneObject&()>& make) {
    // Stays open until the return, so that OnCreated waits for the position and rotation written
    // below.
    World::Batch batch;
    SceneObject& made = make();
    made.GetTransform().SetPosition(position);
    made.GetTransform().SetRotation(rotation);
    return made;
}

} // namespace engine
