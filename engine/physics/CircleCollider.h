#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// Stays round: of the object's two scales the larger one counts.
class CircleCollider final : public Collider {
    COMPONENT(CircleCollider, Collider)
public:
    float Radius() const { return m_Radius; }
    void SetRadius(float radius);
    Vector2 Offset() const { return m_Offset; } // of the centre
    void SetOffset(Vector2 offset);

private:
    physics::Outline Trace(const physics::Mapping& mapping) const override;

    float m_Radius = 0.5f;
    Vector2 m_Offset;
};

} // namespace engine
