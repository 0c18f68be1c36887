#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider final : public Collider {
    COMPONENT(BoxCollider, Collider)
public:
    Vector2 Size() const { return m_Size; } // full width and height, in the object's coordinates
    void SetSize(Vector2 size);
    Vector2 Offset() const { return m_Offset; } // of the centre
    void SetOffset(Vector2 offset);
    Vector2 Bevel() const { return m_Bevel; } // width and height cut from each upper corner
    void SetBevel(Vector2 bevel);

private:
    physics::Outline Trace(const physics::Mapping& mapping) const override;

    Vector2 m_Size{1, 1};
    Vector2 m_Offset;
    Vector2 m_Bevel;
};

} // namespace engine
