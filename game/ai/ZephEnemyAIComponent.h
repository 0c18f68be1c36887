#pragma once

#include "game/ai/AIComponent.h"

namespace game {

// Drives the robot's hostile copy, which is never alerted and keeps its action state when it is put back.
class ZephEnemyAIComponent final : public AIComponent {
    COMPONENT(ZephEnemyAIComponent, AIComponent)
public:
    using AIComponent::SetAIState;
    void SetAIState(Vector3 position, StateType sType, int aiIndex, bool isStart) override;

private:
    void Place(Vector3 position) override;
};

} // namespace game
