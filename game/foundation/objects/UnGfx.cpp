/*
 * Finds nodes by name or path, moves and replaces them, changes whole sub-trees, loads resources
 * and turns screen points into rays. The functions keep no state of their own and work on what
 * they are given or on the loaded scenes. Searches and loads report a miss with an empty result,
 * which callers must test. Typed loads all go through Load, which also logs the miss.
 */
#include "game/foundation/objects/UnGfx.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/SpriteMeshInstance.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/Template.h"
#include "engine/resource/TextAsset.h"
#include "engine/type/TypeInfo.h"
#include "game/foundation/text/StringTool.h"

namespace game {

// Search

Ref<Transform> UnGfx::FindNode(const std::vector<Ref<SceneObject>>& go, std::string_view name) {
    const auto found = std::ranges::find(go, name, [](const auto& object) { return object->Name(); });
    return found == go.end() ? Ref<Transform>() : (*found)->GetTransform();
}

static std::string Lower(std::string_view text) {
    std::string lower(text);
    // The cast matters: std::tolower is undefined for negative values, which a plain char can have
    // for bytes above 127.
    for (char& c : lower) c = char(std::tolower(uint8_t(c)));
    return lower;
}

Ref<Transform> UnGfx::FindNodeNoCase(Transform& node, std::string_view name) {
    Ref<Transform> found;
    TraversalNode(node, [&, lower = Lower(name)](Transform& t) {
        // The traversal can't be stopped early, so the test of "found" keeps the first match,
        // parents before their children.
        if (!found && Lower(t.Object().Name()) == lower) found = t;
    });
    return found;
}

void UnGfx::FindNodeList(Transform& node, std::string_view name, std::vector<Ref<Transform>>& list) {
    TraversalNode(node, [&](Transform& t) {
        // The start node itself is left out, and matches are added behind what the list already
        // holds.
        if (&t != &node && t.Object().Name() == name) list.push_back(t);
    });
}

Ref<SceneObject> UnGfx::GetObjectsInScene(std::string_view name) {
    for (const Ref<Transform>& node : SceneObject::FindAll<Transform>(true))
        if (!node->Parent() && node->Object().Name() == name) return node->Object();
    return {};
}

Ref<SceneObject> UnGfx::FindSceneObj(std::string_view path) {
    std::vector<std::string> names = Util::StringTool::toSplit(path, '/');
    // Doubled, leading and trailing slashes leave empty names; without them "/Room//Lift" finds
    // the same as "Room/Lift".
    std::erase(names, "");
    if (names.empty()) return {};
    Ref<SceneObject> found = SceneObject::Find(names.front());
    // The second search also covers inactive objects, but only those without a parent.
    if (!found) found = GetObjectsInScene(names.front());
    // Each further name is looked up below the object found so far; the first miss empties "found"
    // and ends the loop.
    for (size_t i = 1; found && i < names.size(); ++i) {
        const Ref<Transform> child = found->GetTransform().FindChild(names[i]);
        found = child ? Ref(child->Object()) : nullptr;
    }
    return found;
}

std::string UnGfx::GetTransformPath(const Transform& trans) { return trans.Object().Path().substr(1); }

// Places

void UnGfx::Attach(const Ref<Transform>& parent, Transform& child, bool) {
    // Keeping the local values means that the child moves in the world along with its new parent.
    // Without a parent it stays where it was.
    if (parent) child.SetParent(parent, KeepPlace::Local);
}
void UnGfx::Detach(Transform& node) { node.SetParent({}); }

void UnGfx::ReplaceNode(Transform& node, Transform& attach) {
    // The new parent is set first because the values copied below are local to it. The old node
    // goes last, as its name and place are still read until then.
    attach.SetParent(node.Parent());
    attach.Object().SetName(node.Object().Name());
    CopyTransformLocalPRS(attach, node);
    Destroy(node.Object());
}

void UnGfx::CopyTransformLocalPRS(Transform& newTran, const Transform& oldTran) {
    newTran.SetLocalPosition(oldTran.LocalPosition());
    newTran.SetLocalRotation(oldTran.LocalRotation());
    newTran.SetLocalScale(oldTran.LocalScale());
}

// Sub-trees

void UnGfx::SetLayerRecursively(Transform& node, int layer) {
    TraversalNode(node, [=](Transform& t) { t.Object().SetLayer(layer); });
}

void UnGfx::SetObjectCull(const SceneObject& obj, bool hide) {
    // Reaches renderers on the object and the active ones below it; those on inactive objects keep
    // their setting.
    for (const Ref<Renderer>& renderer : obj.GetAllBelow<Renderer>()) renderer->SetEnabled(!hide);
}

Ref<Material> UnGfx::GetMainMaterial(const SceneObject& obj) {
    const Ref<Renderer> renderer = obj.Get<Renderer>();
    return renderer ? renderer->GetMaterial() : nullptr;
}

float UnGfx::GetSkinMeshHeight(const SceneObject& obj) {
    const Ref<SpriteMeshInstance> mesh = obj.GetBelow<SpriteMeshInstance>();
    return mesh ? mesh->WorldBounds().Size().y : 0;
}

// Resources

Ref<Asset> UnGfx::Load(std::string_view path, const TypeInfo& type) {
    // One path can hold several assets, so the first of the wanted type or a type derived from it
    // is taken. The error is therefore also logged when the path exists but holds nothing of that
    // type.
    for (const Ref<Asset>& asset : Resources::LoadAll<Asset>(path))
        if (asset->DynamicType().IsA(type)) return asset;
    Log::Error("Resource load fail, " + std::string(path) + " does not exists!!!!");
    return {};
}

Ref<SceneObject> UnGfx::CreateSceneObj(std::string_view path) {
    const Ref<Template> found = Load<Template>(path);
    return found ? Ref(Instantiate(*found)) : nullptr;
}

std::optional<std::string> UnGfx::LoadTextAsset(std::string_view path) {
    const Ref<TextAsset> found = Load<TextAsset>(path);
    if (!found) return {};
    // Copied before the unload, so the text outlives its asset.
    const std::string text = found->Text();
    Resources::Unload(path);
    return text;
}

std::string UnGfx::loadedLevelName() {
    const std::vector<SceneHandle> loaded = SceneLoader::Loaded();
    return loaded.empty() ? "" : loaded.front().Name();
}
int UnGfx::loadedLevel() {
    const std::vector<std::string> names = SceneLoader::Names();
    const auto found = std::ranges::find(names, loadedLevelName());
    return found == names.end() ? -1 : int(found - names.begin());
}

// Cameras

UnFrustum UnGfx::GetCameraFrustum(const Camera& camera) {
    // Half the height at distance 1 is the tangent of half the view angle: 90 degrees give a top
    // of 1, and with an aspect of 2 a right of 2.
    const float top = std::tan(camera.FieldOfView() * kDegToRad * 0.5f), right = Screen::Aspect() * top;
    return {.left = -right,
            .right = right,
            .top = top,
            .bottom = -top,
            .near = camera.Near(),
            .far = camera.Far(),
            .ortho = camera.GetLens() == Camera::Lens::Orthographic};
}

void UnGfx::MouseToRay(float fX, float fY, const Camera& camera, Vector3& kOrigin, Vector3& kDirection) {
    const UnFrustum frustum = GetCameraFrustum(camera);
    const Vector2 size = Screen::Size();
    // Maps the pixel from 0..width to -right..right: on a width of 800, pixel 600 gives half of
    // "right".
    const float x = (2 * fX / size.x - 1) * frustum.right;
    // Flipped, since pixels count downwards: on a height of 600, 0 gives "top" and 600 gives
    // "bottom".
    const float y = (2 * (size.y - fY) / size.y - 1) * frustum.top;
    const Matrix4& place = camera.GetTransform().LocalToWorld();
    const Vector3 offset = place.Direction({0, y, x}), view = place.Direction(Vector3::Right);
    // In perspective all rays start at the camera and fan out through the offset. In an
    // orthographic view they run parallel, so the offset moves the start instead.
    kOrigin = camera.GetTransform().Position() + (frustum.ortho ? offset : Vector3::Zero);
    kDirection = frustum.ortho ? view : (view + offset).Normalised();
}

} // namespace game
