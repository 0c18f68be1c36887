#pragma once

#include "game/skills/attacks/ChainedHead.h"

namespace game {

// A barb on a chain. It flies through the robot's vehicle, and through all enemies but balls.
class Stinger final : public ChainedHead {
    COMPONENT(Stinger, ChainedHead)
public:
    using StingerHitState = HitState;

    void SetShootSpeed(float speed) { Speed = speed; }

private:
    float StepLength() const override;
    HitState Strike(SceneObject& object) override;
    void Straighten() override { GetTransform().SetLocalRotation({}); }
};

// Keeps the line of its object between two others.
class StingerChain final : public Component {
    COMPONENT(StingerChain, Component)
public:
    static constexpr int FrameOrder = 200; // after the limbs have their pose

protected:
    void OnLateFrame() override;

private:
    Ref<Transform> rootPos, pos;
};

} // namespace game
