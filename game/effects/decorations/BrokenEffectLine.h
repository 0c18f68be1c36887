#pragma once

#include "engine/base/Quaternion.h"
#include "game/skills/effects/EffectLine.h"

namespace game {

// Lines that crackle between two points, anew in every frame.
class BrokenEffectLine final : public EffectLine {
    COMPONENT(BrokenEffectLine, EffectLine)
public:
    void ResetTrail() override;
    void SetPos(Vector3 from, Vector3 to) override;

protected:
    void OnFrame() override;

private:
    std::vector<Vector3> Crackle() const;

    float dis = 0.5f;  // the furthest that a point strays to either side
    float density = 1; // pieces for each unit of the squared length
    Vector3 str, end;
    bool isShow = false;
    Quaternion q = Quaternion::Euler(0, 0, 90); // from along the line to across it
};

} // namespace game
