/*
 * Keeps the local position, rotation and scale as the source and works out world values only when
 * they are read. The results are cached, with one bit each in m_Known. A setter writes the local
 * value and calls Moved, which clears the bits that depend on it, here and in the whole tree
 * below; the next read climbs the parents as far as their caches are empty. SetParent relinks the
 * tree, restores the place and only then updates the active state and tells the new parent's
 * components.
 */
#include "engine/object/Transform.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/object/World.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Transform) {
    PROPERTY(LocalPosition);
    PROPERTY(LocalRotation);
    PROPERTY(LocalScale);
}

// A mirrored axis turns rotations about the two others round.
static Quaternion Mirror(Quaternion q, Vector3 signs) {
    // With signs (-1, 1, 1) x stays while y and z change sign. Doing it twice gives q back, so
    // Rotation and SetRotation can share it.
    return {q.x * signs.y * signs.z, q.y * signs.x * signs.z, q.z * signs.x * signs.y, q.w};
}

Vector3 Transform::MirrorSigns() const {
    Vector3 signs(1, 1, 1);
    // Starts at the parent: an object's own scale mirrors what is below it, not its own rotation.
    // Two mirrored ancestors on the same axis cancel out, as -1 * -1 = 1.
    for (const Transform* above = m_Parent; above; above = above->m_Parent)
        signs = {signs.x * Sign(above->m_LocalScale.x), signs.y * Sign(above->m_LocalScale.y),
                 signs.z * Sign(above->m_LocalScale.z)};
    return signs;
}

void Transform::AskPlacement() const {
    if (m_Placement) m_Placement->BeforeRead();
}
void Transform::TellPlacement() {
    // Reached from the two position setters only; writing rotation or scale does not tell the
    // placement.
    if (m_Placement) m_Placement->Written();
}
void Transform::TellChildrenChanged() {
    if (m_Placement) m_Placement->ChildrenChanged();
}

Vector3 Transform::LocalPosition() const {
    Settle();
    return m_LocalPosition;
}
Vector3 Transform::LocalScale() const {
    Settle();
    return m_LocalScale;
}
uint32_t Transform::Version() const {
    Settle();
    return m_Version;
}

Vector3 Transform::Position() const {
    Settle();
    if (!(m_Known & kPosition)) {
        m_WorldPosition = m_Parent ? m_Parent->ToWorld(m_LocalPosition) : m_LocalPosition;
        m_Known |= kPosition;
    }
    return m_WorldPosition;
}

void Transform::SetPosition(Vector3 position) {
    Settle();
    m_LocalPosition = m_Parent ? m_Parent->ToLocal(position) : position;
    Moved(kPosition | kMatrix);
    // Stored after Moved, which has just cleared the bit. Position then returns exactly what was
    // written, without the rounding of a way through the parent's inverse matrix and back.
    m_WorldPosition = position;
    m_Known |= kPosition;
    TellPlacement();
}

Quaternion Transform::Rotation() const {
    if (!(m_Known & kRotation)) {
        m_WorldRotation =
            m_Parent ? m_Parent->Rotation() * Mirror(m_LocalRotation, MirrorSigns()) : m_LocalRotation;
        m_Known |= kRotation;
    }
    return m_WorldRotation;
}

void Transform::SetRotation(Quaternion rotation) {
    // Solves the product in Rotation for the local part: the parent's rotation is taken off first,
    // then the mirroring is undone.
    m_LocalRotation = m_Parent ? Mirror(m_Parent->Rotation().Inverse() * rotation, MirrorSigns()) : rotation;
    Moved(kRotation | kMatrix);
    m_WorldRotation = rotation;
    m_Known |= kRotation;
}

Vector3 Transform::EulerAngles() const { return Rotation().EulerAngles(); }
void Transform::SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::Euler(degrees)); }

Vector3 Transform::WorldScale() const {
    Settle();
    Vector3 scale = m_LocalScale;
    // Multiplies axis by axis and ignores rotations: 3 below a parent of 2 gives 6 on that axis,
    // even if the child is turned against the parent.
    for (const Transform* above = m_Parent; above; above = above->m_Parent)
        scale = {scale.x * above->m_LocalScale.x, scale.y * above->m_LocalScale.y,
                 scale.z * above->m_LocalScale.z};
    return scale;
}

void Transform::SetLocalPosition(Vector3 position) {
    Settle();
    m_LocalPosition = position;
    Moved(kPosition | kMatrix);
    TellPlacement();
}

void Transform::SetLocalRotation(Quaternion rotation) {
    m_LocalRotation = rotation;
    Moved(kRotation | kMatrix);
}

Vector3 Transform::LocalEulerAngles() const { return m_LocalRotation.EulerAngles(); }
void Transform::SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }

void Transform::SetLocalScale(Vector3 scale) {
    m_LocalScale = scale;
    // The own world position and rotation do not depend on the own scale, so only the matrix is
    // forgotten; the children lose everything.
    Moved(kMatrix);
}

Vector3 Transform::Right() const { return Rotation() * Vector3::Right; }
Vector3 Transform::Up() const { return Rotation() * Vector3::Up; }
Vector3 Transform::Forward() const { return Rotation() * Vector3::Forward; }

void Transform::SetRight(Vector3 direction) {
    // A direction that normalises to zero points nowhere, so the rotation stays. Otherwise the
    // turn starts from the world's axis, and the former rotation has no influence.
    if (direction.Normalised() != Vector3::Zero) SetRotation(Quaternion::FromTo(Vector3::Right, direction));
}
void Transform::SetUp(Vector3 direction) {
    if (direction.Normalised() != Vector3::Zero) SetRotation(Quaternion::FromTo(Vector3::Up, direction));
}
void Transform::SetForward(Vector3 direction) {
    if (direction.Normalised() != Vector3::Zero) SetRotation(Quaternion::LookRotation(direction));
}

void Transform::LookAt(Vector3 point, Vector3 up) {
    const Vector3 direction = point - Position();
    if (direction.Normalised() != Vector3::Zero) SetRotation(Quaternion::LookRotation(direction, up));
}

void Transform::Translate(Vector3 way, Space space) {
    // An own way is turned but not scaled: (1, 0, 0) moves by one world unit even below a parent
    // of scale 2.
    SetPosition(Position() + (space == Space::Own ? DirectionToWorld(way) : way));
}

void Transform::Rotate(Vector3 degrees, Space space) {
    const Quaternion turn = Quaternion::Euler(degrees);
    // The side of the product decides: on the right the turn is about the own axes, on the left
    // about those of the world.
    if (space == Space::Own)
        SetLocalRotation(m_LocalRotation * turn);
    else
        SetRotation(turn * Rotation());
}

void Transform::RotateAround(Vector3 point, Vector3 axis, float degrees) {
    const Quaternion turn = Quaternion::AngleAxis(degrees, axis);
    // Turns the offset from the point and adds it back: from (2, 0, 0) around (1, 0, 0) by 180
    // degrees about the y axis, the offset (1, 0, 0) becomes (-1, 0, 0) and the result is (0, 0,
    // 0).
    SetPosition(point + turn * (Position() - point));
    SetRotation(turn * Rotation());
}

Vector3 Transform::ToWorld(Vector3 localPoint) const { return LocalToWorld().Point(localPoint); }
Vector3 Transform::ToLocal(Vector3 worldPoint) const { return WorldToLocal().Point(worldPoint); }
Vector3 Transform::DirectionToWorld(Vector3 localDirection) const { return Rotation() * localDirection; }
Vector3 Transform::DirectionToLocal(Vector3 worldDirection) const {
    return Rotation().Inverse() * worldDirection;
}

const Matrix4& Transform::LocalToWorld() const {
    Settle();
    if (!(m_Known & kMatrix)) {
        const Matrix4 local = Matrix4::Trs(m_LocalPosition, m_LocalRotation, m_LocalScale);
        // The local matrix stands on the right because it applies to a point first. Position,
        // asked below, reads the parent's matrix and not this one, so the two do not call each
        // other in a circle.
        m_Matrix = m_Parent ? m_Parent->LocalToWorld() * local : local;
        m_Known |= kMatrix;
        const Vector3 position = Position(); // what was written counts, not what it is computed back to
        m_Matrix.m[12] = position.x;
        m_Matrix.m[13] = position.y;
        m_Matrix.m[14] = position.z;
    }
    return m_Matrix;
}

// Inverted anew on each call, also through ToLocal; for many points, keep the matrix.
Matrix4 Transform::WorldToLocal() const { return LocalToWorld().Inverse(); }

void Transform::Moved(int forgetOwn) {
    m_Known &= ~forgetOwn;
    ++m_Version;
    NoteChange();
    // Descendants forget all, since their world values are built on this one. Their versions rise
    // too, so a change above shows in Version.
    for (Transform* child : m_Children) child->Moved(kAll);
}

void Transform::NoteChange() {
    // m_Listed keeps a transform from entering the world's list twice, however often it moves
    // while the flag is set.
    if (!m_PhysicsPlace || m_Listed) return;
    m_Listed = true;
    World::Current().m_Moved.push_back(this);
}

// The hierarchy

Transform& Transform::Root() { return m_Parent ? m_Parent->Root() : *this; }

bool Transform::IsBelow(const Transform& other) const {
    return this == &other || (m_Parent && m_Parent->IsBelow(other));
}

void Transform::Detach() {
    if (!m_Parent) return;
    std::erase(m_Parent->m_Children, this);
    // m_Parent is already null when the old parent's placement hears of it. The cached world
    // values are untouched here; the caller has to call Moved.
    std::exchange(m_Parent, nullptr)->TellChildrenChanged();
}

// Expects a detached transform: one that still had a parent would stay in that parent's list as
// well.
void Transform::InsertBelow(Transform* parent) {
    if (!parent) return;
    m_Parent = parent;
    parent->m_Children.push_back(this);
    parent->TellChildrenChanged();
}

void Transform::SetParent(Ref<Transform> parent, KeepPlace keep) {
    if (parent == m_Parent) return;
    // IsBelow also counts the transform itself. A circle would leave the walks up the parents
    // without an end.
    if (parent && parent->IsBelow(*this))
        throw Error(Path() + ": cannot become a child of " + parent->Path());
    // Read before the links change; afterwards these would be worked out through the new parent.
    const Vector3 position = Position(), scale = WorldScale();
    const Quaternion rotation = Rotation();
    const int scene = World::Current().SceneOf(Object());

    Detach();
    InsertBelow(parent.Get());
    // The scene number counts for roots only, so a new root has to be given that of the tree it
    // left. One that leaves a kept tree does not become kept itself.
    if (!parent && scene != World::kKept) World::Current().SetScene(Object(), scene);
    if (!parent && scene == World::kKept) World::Current().SetScene(Object(), World::kNoScene);
    ++World::Current().m_ParentChanges;
    Moved(kAll);
    if (keep == KeepPlace::World) {
        const Vector3 above = parent ? parent->WorldScale() : Vector3::One;
        // World scale 6 below a parent of 2 becomes local 3. A parent's scale of 0 cannot be
        // divided out, so the value is taken as it is.
        const auto divide = [](float a, float b) { return b == 0 ? a : a / b; };
        SetPosition(position);
        SetRotation(rotation);
        SetLocalScale({divide(scale.x, above.x), divide(scale.y, above.y), divide(scale.z, above.z)});
    } else if (keep == KeepPlace::Reset) {
        SetLocalPosition({});
        SetLocalRotation({});
        SetLocalScale(Vector3::One);
    }

    World& world = World::Current();
    // Doomed with its old parent: it ends with the frame all the same.
    if (Object().m_Destroyed) world.m_Doomed.push_back(Ref<Referable>(Object()));
    // Done once the place is final. A root has nothing above that could be inactive, hence true.
    world.UpdateActive(Object(), !parent || parent->Object().IsActive());
    if (!parent) return;
    // Loops over a copy made of Refs, because a hook may add or destroy components; one destroyed
    // meanwhile is empty and skipped.
    for (const Ref<Component>& component : parent->Object().GetAll<Component>())
        if (component)
            world.Deliver(*component, Hook::ChildAdded, [&](Component& c) { c.OnChildAdded(Object()); });
}

Transform& Transform::Child(int index) const {
    if (index < 0 || index >= ChildCount())
        throw Error(Path() + ": there is no child " + std::to_string(index) + " of " +
                    std::to_string(ChildCount()));
    return *m_Children[index];
}

Ref<Transform> Transform::FindChild(std::string_view path) const {
    const size_t end = path.find('/');
    for (Transform* child : m_Children) {
        if (child->Object().Name() != path.substr(0, end)) continue;
        if (end == std::string_view::npos) return child;
        // For "Arm/Hand" the child "Arm" is searched for "Hand". If it has none, the loop goes on
        // to the next child named "Arm".
        if (Ref<Transform> found = child->FindChild(path.substr(end + 1))) return found;
    }
    return {};
}

int Transform::SiblingIndex() const {
    return m_Parent ? int(std::ranges::find(m_Parent->m_Children, this) - m_Parent->m_Children.begin()) : 0;
}

void Transform::SetSiblingIndex(int index) {
    if (!m_Parent) return;
    auto& siblings = m_Parent->m_Children;
    std::erase(siblings, this);
    // The index counts without the moved child, which is already out: in A, B, C, moving A to 1
    // gives B, A, C. Values out of range go to the nearest end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    m_Parent->TellChildrenChanged();
}

void Transform::MoveToLast() {
    // ChildCount still includes this child, so the index is one too high and is clamped to the
    // end.
    if (m_Parent) SetSiblingIndex(m_Parent->ChildCount());
}

} // namespace engine
