/*
 * Holds a character's size and the transform on which its movement is worked out, and passes
 * results to a kinematic rigid body. bodyTransform is read from the object on creation and on
 * enabling. The way back is MoveRigidbody and RotateRigidbody.
 */
#include "game/characters/motor/CharacterBody.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"

namespace game {

namespace {
constexpr float kLongestTravel = 2; // in one move; a body that is sent further was put there
}

COMPONENT_FIELDS(CharacterBody) {
    FIELD(width, "width");
    FIELD(height, "height");
    FIELD(skinWidth, "skinWidth");
    FIELD(stepOffset, "stepOffset");
    FIELD(horizontalRays, "horizontalRays");
}

void CharacterBody::OnCreated() {
    bodyTransform.SetTransform(GetTransform());
    m_InitialSize = CharacterSize();
}

// The object may have been moved while this was off, and bodyTransform would still hold the old
// place.
void CharacterBody::OnEnabled() { bodyTransform.SetTransform(GetTransform()); }

void CharacterBody::SetCharacterSize(float newWidth, float newHeight) {
    width = newWidth;
    height = newHeight;
}

Vector2 CharacterBody::Point(float right, float up) const {
    // Measured along the body's own axes: turned by 90 degrees, Point(0, 1) lies 1 to the left of
    // the position.
    return Vector2(bodyTransform.Position()) + bodyTransform.Right() * right + bodyTransform.Up() * up;
}

COMPONENT_FIELDS(CharacterBody2D) {}

void CharacterBody2D::OnCreated() {
    CharacterBody::OnCreated();
    const Ref<BoxCollider> box = Object().GetOrAdd<BoxCollider>();
    box->SetSize(CharacterSize());
    // The position is the middle of the box's lower edge, so a box 2 high has its centre at 1.
    box->SetOffset({0, height / 2});
    m_Rigidbody = Object().GetOrAdd<RigidBody>();
    m_Rigidbody->SetType(BodyType::Kinematic);
}

void CharacterBody2D::SetInterpolation(bool on) { m_Rigidbody->SetInterpolate(on); }

void CharacterBody2D::MoveRigidbody(Vector3 position) {
    const Vector3 from = GetTransform().Position();
    // Depth doesn't count towards the distance, and the z of "position" is not used on either
    // path.
    if (Distance(Vector2(from), Vector2(position)) <= kLongestTravel)
        return m_Rigidbody->MoveTo(Vector2(position));
    // Otherwise it would be seen on its way, and would hurl what it meets.
    GetTransform().SetPosition({position.x, position.y, from.z});
}

void CharacterBody2D::RotateRigidbody(Quaternion rotation) {
    // Only the angle about z is passed on, and nothing is asked of the rigid body while the
    // rotation is unchanged.
    if (rotation != GetTransform().Rotation()) m_Rigidbody->TurnTo(rotation.EulerAngles().z);
}

} // namespace game
