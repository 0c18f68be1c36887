#pragma once

#include "game/characters/senses/Detection.h"

namespace engine {
class BoxCollider;
}

namespace game {

// The senses of a box, whose place is its middle. Its casts follow its roll, whichever side it lies on.
class BoxDetection : public Detection {
    COMPONENT(BoxDetection, Detection)
public:
    Ref<BoxCollider> boxCollider;
    float sy = 0.7f; // the share of its size that is cast
    float width = 0, widthhalf = 0;
    bool isWall = false; // the last answer of IsWall
    // By the last IsGround: it stands on other boxes only, and these.
    bool IsBoxGround = false;
    std::vector<Ref<Transform>> boxGround;

    void GetModule() override;
    bool IsWall(Vector3 dir) override;
    bool IsGround() override;
    bool IsGroundCentre();
    bool AdsorptionGround() override;
    float rz() const { return GetTransform().EulerAngles().z; } // 0 to 360

protected:
    float m_StackReach = 0.15f; // down to another box

private:
    Vector2 Turned(Vector3 direction) const { return Vector2(rotateZq() * direction); }
};

} // namespace game
