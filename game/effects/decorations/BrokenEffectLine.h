#pragma once

#include "game/effects/decorations/EffectLine.h"

namespace game {

// Lines that crackle between two points, anew in every frame.
class BrokenEffectLine final : public EffectLine, public Crackle {
    COMPONENT(BrokenEffectLine, EffectLine)
public:
    void ResetTrail() override;
    void SetPos(Vector3 from, Vector3 to) override;

protected:
    void OnFrame() override;

private:
    Vector3 str, end;
    bool isShow = false;
};

} // namespace game
