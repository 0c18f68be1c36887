/*
 * Keeps a position and a rotation apart from any scene object, with the right and up axes stored
 * alongside. Those axes are worked out in SetRotation alone, so each change of rotation has to
 * pass through it.
 */
#include "game/characters/motor/BodyTransform.h"

#include "engine/base/Maths.h"

namespace game {

void BodyTransform::SetTransform(const Transform& transform) {
    SetTransform(transform.Position(), transform.Rotation());
}

void BodyTransform::SetTransform(Vector3 position, Quaternion rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

void BodyTransform::SetRotation(Quaternion rotation) {
    m_Rotation = rotation;
    m_Right = Vector2(rotation * Vector3::Right);
    m_Up = Vector2(rotation * Vector3::Up);
}

void BodyTransform::Translate(Vector2 way, Space space) {
    // On a body turned by 90 degrees, a way of (2, 0) in its own space leads 2 up.
    m_Position += space == Space::Own ? m_Right * way.x + m_Up * way.y : way;
}

void BodyTransform::RotateAround(Vector2 point, float degrees) {
    m_Position = Vector3(point + Rotate(Vector2(m_Position) - point, degrees), m_Position.z);
    // Normalised, or the rounding of many small turns would add up and distort the axes.
    SetRotation((m_Rotation * Quaternion::AngleAxis(degrees, Vector3::Forward)).Normalised());
}

} // namespace game
