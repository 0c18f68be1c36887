#pragma once

#include "game/characters/model/AnimaStateId.h"
#include "game/foundation/Names.h"

namespace game {

// How hard a landing looks and feels.
struct GroundingConfig {
    float BaseDist = 0; // the drop from which it applies at full gravity
    AnimaStateId AnimationId{};
    float AnimationDuration = 0; // s
    float SpeedFactor = 0;       // the share of the walking speed that is kept meanwhile
    float AdjustFactor = 0;      // how much low gravity raises the drop
    int SoundIndex = 0;
    float VibrationLevel = 0;
    int EffectId = 0;
    float RealDist = 0; // the drop at the present gravity

    void UpdateConfig(float gravityPercent) {
        RealDist = BaseDist + (1 - gravityPercent) * BaseDist * AdjustFactor;
    }
};

} // namespace game
