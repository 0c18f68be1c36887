#pragma once

#include "game/ai/AIUtil.h"
#include "game/ai/ZephAIBrain.h"

namespace game {

class BallAIController;

// Flies the ball along straight lines; the rest its controller does.
class BallAIBrain final : public ZephAIBrain {
    COMPONENT(BallAIBrain, ZephAIBrain)
public:
    void FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
               bool isSuspension, bool isAutoRotate, float rotateAngle, Done callback) override;
    void CallOff() override;

    void ActiveArm();
    void CatchPlayer(Callback<void()> callback);
    void DropPlayer();
    using ZephAIBrain::SetLightColor;
    void SetLightColor(AIUtil::AiLight lightState);

    // For trying out: shocks the walker, if there is one.
    void ElectrocuteAttack();
    void AttackTest() { ElectrocuteAttack(); }

private:
    BallAIController& Ball() const;
};

} // namespace game
