/*
 * Switches, finds, creates, sorts, places and copies scene objects for the templates in the header
 * and for direct callers. The "OrNew" and "OrAdd" functions return what exists before they create
 * anything, so repeating a call gives the same object. Copies are made by the NewFrom overloads,
 * and PutUnder then sets their parent and lifetime.
 */
#include "game/foundation/objects/UtilEngine.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/TypeInfo.h"
#include "game/foundation/time/Timer.h"

namespace game::Util {

void UtilEngine::setActive(const Ref<SceneObject>& obj, bool Active) {
    // Compares the object's own flag, so a call that would change nothing never reaches SetActive.
    if (obj && obj->ActiveSelf() != Active) obj->SetActive(Active);
}

// Finding and creating

Ref<Transform> UtilEngine::FindNode(Transform& node, std::string_view name) {
    if (node.Object().Name() == name) return node;
    // Goes through one child's whole branch before the next child, so a deep match in the first
    // branch wins over a direct child further on.
    for (int i = 0; i < node.ChildCount(); ++i)
        if (Ref<Transform> found = FindNode(node.Child(i), name)) return found;
    return {};
}

Transform& UtilEngine::FindOrNew(Transform& tf, const std::string& Name) {
    if (const Ref<Transform> found = tf.FindChild(Name)) return *found;
    return SceneObject::Create(Name, &tf.Object()).GetTransform();
}
Transform& UtilEngine::FindPathOrNew(Transform& tf, const std::vector<std::string>& Paths) {
    Transform* node = &tf;
    // Each name is found or made below the one before. An empty list returns tf itself.
    for (const std::string& name : Paths) node = &FindOrNew(*node, name);
    return *node;
}

Component& UtilEngine::NewBelow(Transform& tf, const TypeInfo& type) {
    return SceneObject::Create(type.Name(), &tf.Object()).Add(type);
}

Component& UtilEngine::GetOrAddComponent(SceneObject& v, const TypeInfo& type) {
    for (const auto& component : v.Components())
        if (component->DynamicType().IsA(type)) return *component;
    return v.Add(type);
}

// Letters first, as readers sort; "a" stands before "A" where all else is equal.
static bool IsBefore(const std::string& a, const std::string& b) {
    const auto lower = [](unsigned char c) { return std::tolower(c); };
    const auto compared = [&](unsigned char x, unsigned char y) { return lower(x) < lower(y); };
    if (std::ranges::lexicographical_compare(a, b, compared)) return true;
    // Reached when a doesn't come first with case ignored. For "a" and "A" neither does, and "a" >
    // "A" by character code puts the small letter first. Equal names give false both ways, as
    // sorting requires.
    return !std::ranges::lexicographical_compare(b, a, compared) && a > b;
}

void UtilEngine::toSort(Transform& tf) {
    std::vector<Transform*> children;
    // Collected before anything moves, since MoveToLast changes the numbers of the children.
    for (int i = 0; i < tf.ChildCount(); ++i) children.push_back(&tf.Child(i));
    std::ranges::stable_sort(children, IsBefore, [](const Transform* t) { return t->Object().Name(); });
    // Sending each to the end in sorted order leaves all of them sorted.
    for (Transform* child : children) child->MoveToLast();
}

// Places

void UtilEngine::toResetLocal(Transform& tf) {
    tf.SetLocalPosition({});
    tf.SetLocalRotation({});
    tf.SetLocalScale(Vector3::One);
}
void UtilEngine::toResetLocal(Transform& tf, const Ref<Transform>& par) {
    // Must precede the reset: setting the parent afterwards would change the local values again.
    tf.SetParent(par);
    toResetLocal(tf);
}
void UtilEngine::toReset(Transform& tf) {
    tf.SetPosition({});
    tf.SetRotation({});
    tf.SetLocalScale(Vector3::One);
}

void UtilEngine::SetPosition(LineRenderer& line, const std::vector<Vector3>& pos) { line.SetPoints(pos); }

// The member pointer picks the axis; the other two keep their world values.
static void SetAxis(Transform& tf, float Vector3::*axis, float value) {
    Vector3 position = tf.Position();
    position.*axis = value;
    tf.SetPosition(position);
}
void UtilEngine::SetX(Transform& tf, float x) { SetAxis(tf, &Vector3::x, x); }
void UtilEngine::SetY(Transform& tf, float y) { SetAxis(tf, &Vector3::y, y); }
void UtilEngine::SetZ(Transform& tf, float z) { SetAxis(tf, &Vector3::z, z); }

float UtilEngine::RotateZ(float r) {
    const float quarter = r < 0 ? -90.0f : 90.0f;
    // Takes off quarter turns in the direction of r until at most 45 degrees remain: 100 gives 10,
    // -100 gives -10 and 135 gives 45. Beyond 405 either way, four turns aren't enough and r comes
    // back unchanged.
    for (int turns = 0; turns <= 4; ++turns) {
        const float rest = r - quarter * float(turns);
        if (std::abs(rest) <= 45) return rest;
    }
    return r;
}

// Copies

SceneObject& UtilEngine::NewFrom(const SceneObject& t) { return Instantiate(t); }
SceneObject& UtilEngine::NewFrom(const Template& t) { return Instantiate(t); }

Component& UtilEngine::NewComponentFrom(const Component& t) {
    const auto& all = t.Object().Components();
    // The copy's component is found by its place in the list, which stays right even when the
    // object has several of the same class.
    const auto place = std::ranges::find(all, &t, &std::unique_ptr<Component>::get) - all.begin();
    return *Instantiate(t.Object()).Components()[size_t(place)];
}

SceneObject& UtilEngine::LoadInstantiate(std::string_view path) {
    const Ref<Template> found = Resources::Load<Template>(path);
    if (!found) throw Error("there is no template " + std::string(path));
    return Instantiate(*found);
}

void UtilEngine::PutUnder(SceneObject& made, const Ref<Transform>& Par, float time) {
    // The reset also sets the local scale to 1. Without a parent the copy keeps the place and
    // scale it came with.
    if (Par) toResetLocal(made.GetTransform(), Par);
    // Zero or less starts no timer, so the object stays until something else destroys it.
    if (time > 0) Timer::Adds(time, {made, [made = Ref(made)] { Destroy(*made); }});
}

} // namespace game::Util
