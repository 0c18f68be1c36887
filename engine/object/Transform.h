#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Matrix4.h"
#include "engine/object/Component.h"

namespace engine {

namespace physics {
struct Place;
}

enum class Space { Own, World };
enum class KeepPlace { World, Local, Reset }; // what stays when the parent changes

// Decides where some objects are: the layout of the user interface. Told before their places are read and
// after they were written.
class Placement {
public:
    virtual ~Placement() = default;
    virtual void BeforeRead() = 0;
    virtual void Written() = 0;
    virtual void ChildrenChanged() = 0; // one came, left, changed its place among them, went on or off
    virtual void ContentChanged() = 0;  // what the object shows may have another size now
};

// Where an object is. What was written reads back bit for bit, until the object or something above it moves.
class Transform : public Component {
    COMPONENT(Transform, Component)
public:
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Quaternion Rotation() const;
    void SetRotation(Quaternion rotation);
    Vector3 EulerAngles() const; // degrees, 0 to 360
    void SetEulerAngles(Vector3 degrees);
    Vector3 WorldScale() const; // an approximation below turned parents of uneven scale

    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 position);
    Quaternion LocalRotation() const { return m_LocalRotation; }
    void SetLocalRotation(Quaternion rotation);
    Vector3 LocalEulerAngles() const;
    void SetLocalEulerAngles(Vector3 degrees);
    Vector3 LocalScale() const;
    void SetLocalScale(Vector3 scale);

    // The own axes in the world, length 1. Setting turns the object; a zero vector changes nothing.
    Vector3 Right() const;
    void SetRight(Vector3 direction);
    Vector3 Up() const;
    void SetUp(Vector3 direction);
    Vector3 Forward() const;
    void SetForward(Vector3 direction);

    void LookAt(Vector3 point, Vector3 up = Vector3::Up); // turns the forward axis to it
    void Translate(Vector3 way, Space space = Space::Own);
    void Rotate(Vector3 degrees, Space space = Space::Own);
    void RotateAround(Vector3 point, Vector3 axis, float degrees);

    Vector3 ToWorld(Vector3 localPoint) const;
    Vector3 ToLocal(Vector3 worldPoint) const;
    Vector3 DirectionToWorld(Vector3 localDirection) const; // turned, not scaled
    Vector3 DirectionToLocal(Vector3 worldDirection) const;
    const Matrix4& LocalToWorld() const;
    Matrix4 WorldToLocal() const;

    Ref<Transform> Parent() const { return m_Parent; }
    Transform& Root();
    // Throws when the new parent is the object itself or below it. An empty one makes it a root.
    void SetParent(Ref<Transform> parent, KeepPlace keep = KeepPlace::World);
    bool IsBelow(const Transform& other) const; // also true for itself
    int ChildCount() const { return int(m_Children.size()); }
    Transform& Child(int index) const; // throws when there is none
    Ref<Transform> FindChild(
        std::string_view path) const; // "Arm/Hand", inactive ones too; empty when missing
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // bounded to the places there are
    void MoveToFirst() { SetSiblingIndex(0); }
    void MoveToLast();

    // Grows whenever this or anything above it moves: for caches of what depends on the place.
    uint32_t Version() const;

    // Belongs to physics. While it is set, World::TakeMoved lists this transform after it moved, changed its
    // parent or layer.
    physics::Place* PhysicsPlace() const { return m_PhysicsPlace; }
    void SetPhysicsPlace(physics::Place* place) { m_PhysicsPlace = place; }

    Placement* GetPlacement() const { return m_Placement.Get(); } // null for most objects
    void SetPlacement(Ref<Placement> placement) { m_Placement = std::move(placement); }

private:
    friend class SceneObject;
    friend class World;

    // What is known of the place in the world; the rest is worked out when somebody asks.
    enum Known : uint8_t { kPosition = 1, kRotation = 2, kMatrix = 4, kAll = 7 };

    void Settle() const {
        if (m_Placement.WasSet()) AskPlacement();
    }
    void AskPlacement() const;
    void TellPlacement();
    void TellChildrenChanged();
    void Moved(int forgetOwn); // children forget everything
    void NoteChange();
    void Detach();
    void InsertBelow(Transform* parent);
    Vector3 MirrorSigns() const; // of everything above: the product of the scales' signs

    Transform* m_Parent = nullptr;
    std::vector<Transform*> m_Children; // in order
    Ref<Placement> m_Placement;
    Vector3 m_LocalPosition;
    Quaternion m_LocalRotation;
    Vector3 m_LocalScale{1, 1, 1};

    mutable uint8_t m_Known = 0;
    bool m_Listed = false;
    uint32_t m_Version = 0;
    physics::Place* m_PhysicsPlace = nullptr;
    mutable Vector3 m_WorldPosition;
    mutable Quaternion m_WorldRotation;
    mutable Matrix4 m_Matrix;
};

} // namespace engine
