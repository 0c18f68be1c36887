#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/object/Transform.h"
#include "engine/resource/Template.h"
#include "game/foundation/Names.h"

namespace engine {
class LineRenderer;
class Timeline;
} // namespace engine
namespace game {
class TimeLineRuntimeMuter;
}

// Everyday work with scene objects. A node is an object's transform.
namespace game::Util::UtilEngine {

inline SceneObject& ObjectOf(SceneObject& object) { return object; }
inline SceneObject& ObjectOf(const Component& component) { return component.Object(); }

// Activation: by the object, or by any of its components. What is missing is skipped.

void setActive(const Ref<SceneObject>& obj, bool Active);
inline void setActive(const Ref<Component>& obj, bool Active) {
    if (obj) setActive(obj->Object(), Active);
}
template <class T>
void setActive(const std::vector<Ref<T>>& obj, bool Active) {
    for (const Ref<T>& one : obj) setActive(one, Active);
}
template <class T>
void setChildActive(const Ref<Referable>& obj, bool Active, const std::vector<Ref<T>>& coms) {
    if (obj) setActive(coms, Active);
}

// Finding and creating. "v" is an object or one of its components.

Ref<Transform> FindNode(Transform& node, std::string_view name); // itself or below; empty when there is none
Transform& FindOrNew(Transform& tf, const std::string& Name);    // also a path: "Arm/Hand"
Transform& FindPathOrNew(Transform& tf, const std::vector<std::string>& Paths);
Component& NewBelow(Transform& tf, const TypeInfo& type); // on an object with the name of its class
template <class T>
T& FindOrNew(Transform& tf) { // the first one on active objects
    const Ref<T> found = tf.GetBelow<T>();
    return found ? *found : static_cast<T&>(NewBelow(tf, T::StaticType()));
}
template <class T, class V>
T& GetOrAddComponent(V& v) {
    return *ObjectOf(v).template GetOrAdd<T>();
}
Component& GetOrAddComponent(SceneObject& v, const TypeInfo& type);
template <class T, class V>
Ref<T> GetComponent(V& v, Ref<T>& com) {
    return com = ObjectOf(v).template Get<T>();
}
template <class T1, class T2, class V>
V& GetComponent(V& v, Ref<T1>& com1, Ref<T2>& com2) {
    GetComponent(v, com1);
    GetComponent(v, com2);
    return v;
}
void toSort(Transform& tf); // its children, by name

// Places

void toResetLocal(Transform& tf);
void toResetLocal(Transform& tf, const Ref<Transform>& par); // below that parent
void toReset(Transform& tf);                                 // in the world; the scale stays a local one
template <class T>
void toGoSetPos(Vector3 pos, const std::vector<Ref<T>>& coms) {
    for (const Ref<T>& com : coms) com->GetTransform().SetPosition(pos);
}
void SetPosition(LineRenderer& line, const std::vector<Vector3>& pos);
void SetX(Transform& tf, float x); // in the world
void SetY(Transform& tf, float y);
void SetZ(Transform& tf, float z);
float RotateZ(float r); // from the nearest right angle to this one, up to 405 degrees

// Copies

SceneObject& NewFrom(const SceneObject& t);
SceneObject& NewFrom(const Template& t);
Component& NewComponentFrom(const Component& t); // with its object and all below
template <std::derived_from<Component> T>
T& NewFrom(const T& t) {
    return static_cast<T&>(NewComponentFrom(t));
}

SceneObject& LoadInstantiate(std::string_view path); // throws when there is no template
void PutUnder(SceneObject& made, const Ref<Transform>& Par, float time);
// A copy of a template, an object or a component with its object; below the parent with a reset place, and
// gone after so much scaled time unless that is 0.
template <class T>
auto& toInstantiate(const Ref<T>& t, const Ref<Transform>& Par = {}, float time = 0) {
    auto& made = NewFrom(*t);
    PutUnder(ObjectOf(made), Par, time);
    return made;
}
// Puts the object there, or a copy of "bases" when it is missing; empty when both are.
template <class T>
Ref<T> SetPos(Ref<T> tf, Vector3 pos, const Ref<T>& bases = {}) {
    if (!tf && bases) tf = NewFrom(*bases);
    if (tf) ObjectOf(*tf).GetTransform().SetPosition(pos);
    return tf;
}
template <class T>
Ref<T> SetPos(Ref<T> tf, Vector3 pos, const Ref<Template>& bases) {
    if (tf || !bases) return SetPos(tf, pos);
    SceneObject& made = NewFrom(*bases);
    made.GetTransform().SetPosition(pos);
    if constexpr (std::is_same_v<T, SceneObject>)
        return made;
    else
        return made.Get<T>();
}

// A track of a running timeline, by name or number, drives nothing until it is given back. Include the muter.
template <std::same_as<TimeLineRuntimeMuter> Muter = TimeLineRuntimeMuter>
void Mute(Timeline& playable, const auto& track) {
    Muter::Instance().playableDirector = playable;
    Muter::Instance().Mute(track);
}
template <std::same_as<TimeLineRuntimeMuter> Muter = TimeLineRuntimeMuter>
void UnMute(Timeline& playable, const auto& track) {
    Muter::Instance().playableDirector = playable;
    Muter::Instance().UnMute(track);
}

} // namespace game::Util::UtilEngine
