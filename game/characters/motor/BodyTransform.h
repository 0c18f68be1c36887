#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// Where a character's body is while its motor works; the object follows when the move is done.
class BodyTransform {
public:
    Vector3 Position() const { return m_Position; }
    Quaternion Rotation() const { return m_Rotation; }
    Vector2 Right() const { return m_Right; }
    Vector2 Up() const { return m_Up; }
    Vector3 Forward() const { return m_Rotation * Vector3::Forward; }

    void SetTransform(const Transform& transform);
    void SetTransform(Vector3 position, Quaternion rotation);
    void SetPosition(Vector3 position) { m_Position = position; }
    void SetRotation(Quaternion rotation);

    void Translate(Vector2 way, Space space);
    void RotateAround(Vector2 point, float degrees); // counter-clockwise

private:
    Vector3 m_Position;
    Quaternion m_Rotation;
    Vector2 m_Right = Vector2::Right, m_Up = Vector2::Up;
};

} // namespace game
