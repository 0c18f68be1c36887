#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resource/Resources.h"
#include "game/foundation/objects/UnFrustum.h"
#include "game/foundation/objects/UtilEngine.h"

namespace engine {
class Camera;
class Material;
} // namespace engine

// The older tools for nodes, sub-trees, resources and cameras.
namespace game::UnGfx {

inline constexpr Vector3 hidePos{65536, 65536, 65536}; // far from everything

// Search: empty when there is none

using Util::UtilEngine::FindNode;
inline Ref<Transform> FindNode(const SceneObject& go, std::string_view name) {
    return FindNode(go.GetTransform(), name);
}
Ref<Transform> FindNode(const std::vector<Ref<SceneObject>>& go, std::string_view name); // only these
Ref<Transform> FindNodeNoCase(Transform& node, std::string_view name);
void FindNodeList(Transform& node, std::string_view name, std::vector<Ref<Transform>>& list); // all below
template <class F>
void TraversalNode(Transform& node, const F& call) { // parents before their children
    call(node);
    for (int i = 0; i < node.ChildCount(); ++i) TraversalNode(node.Child(i), call);
}
Ref<SceneObject> GetObjectsInScene(std::string_view name); // without a parent, inactive ones too
Ref<SceneObject> FindSceneObj(std::string_view path);      // "Room/Lift"
std::string GetTransformPath(const Transform& trans);

// Components

template <class T>
Ref<T> GetComponentInChildren(const SceneObject& go, std::string_view name) {
    const Ref<Transform> node = FindNode(go, name);
    return node ? node->Get<T>() : Ref<T>();
}
template <class T>
Ref<T> FindComponentInParent(const Transform& node) {
    return node.GetAbove<T>();
}
template <class T>
Ref<T> GetFirstComponentUpward(const Ref<SceneObject>& go) {
    return go ? go->GetAbove<T>() : Ref<T>();
}
template <class T, class V>
T& GetSafeComponent(V& obj) { // added when it is missing
    return Util::UtilEngine::GetOrAddComponent<T>(obj);
}
inline Component& GetSafeComponent(SceneObject& go, const TypeInfo& t) {
    return Util::UtilEngine::GetOrAddComponent(go, t);
}

// Places

void Attach(const Ref<Transform>& parent, Transform& child, bool keepLocal = true); // keeps the local place
void Detach(Transform& node);                         // keeps the place in the world
void ReplaceNode(Transform& node, Transform& attach); // and destroys the old one
void CopyTransformLocalPRS(Transform& newTran, const Transform& oldTran);
inline void Identity(Transform& trans) { Util::UtilEngine::toResetLocal(trans); }
inline void FastHide(Transform& node) { node.SetPosition(hidePos); }

// Whole sub-trees. The engine has no static objects, shadows of renderers, render queues and mesh colliders:
// what sets those does nothing.

void SetLayerRecursively(Transform& node, int layer);
inline void SetStaticRecursively(Transform&, bool) {}
inline void SetShadowRecursively(Transform&, bool, bool) {}
inline void SetRenderQueue(SceneObject&, std::string_view, int) {}
inline void AddCollider(SceneObject&) {}
void SetObjectCull(const SceneObject& obj, bool hide);
Ref<Material> GetMainMaterial(const SceneObject& obj);
float GetSkinMeshHeight(const SceneObject& obj); // 0 without a sprite mesh

// Resources: empty and an error in the log when missing

Ref<Asset> Load(std::string_view path, const TypeInfo& type = Asset::StaticType());
template <class T>
Ref<T> Load(std::string_view path) {
    return Load(path, T::StaticType()).template As<T>();
}
Ref<SceneObject> CreateSceneObj(std::string_view path);
std::optional<std::string> LoadTextAsset(std::string_view path);

std::string loadedLevelName();
int loadedLevel(); // its place among all scenes; -1 when there is none

// Cameras

UnFrustum GetCameraFrustum(const Camera& camera);
// From a pixel, y counted from the top. The camera's x axis is taken for its view, z for the screen's
// horizontal.
void MouseToRay(float fX, float fY, const Camera& camera, Vector3& kOrigin, Vector3& kDirection);

} // namespace game::UnGfx
