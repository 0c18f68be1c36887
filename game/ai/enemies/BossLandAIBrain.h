#pragma once

#include "game/ai/ZephAIBrain.h"

namespace engine {
class SpriteMeshInstance;
}

namespace game {

class BossLandAIController;

// Steers the land boss's walk, and switches its lights between white and black.
class BossLandAIBrain final : public ZephAIBrain {
    COMPONENT(BossLandAIBrain, ZephAIBrain)
public:
    void Init(BossLandAIController& controller);
    void CallOff() override;

    using ZephAIBrain::MoveTo;
    void MoveTo(Vector2 target, float speed, float distSqr, Done callback) override;

    void EnableLight(bool isOn) override;
    void EnableHeadLights(bool isOn);
    void EnbaleBodyLights(bool isOn);
    void SetBodyLightColor(Colour colour); // of the head's too

private:
    std::vector<Ref<SpriteMeshInstance>> spriteMeshLights, headLights, bodyLights;
    Ref<BossLandAIController> _bossAIController;
};

} // namespace game
