/*
 * Declares how the hero uses objects: two variants of existing interaction states, a handle state
 * built directly on State, and a stage state that adds nothing to ZephState.
 */
#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/hero/ZephState.h"
#include "game/states/use/InteractStates.h"

namespace game {

class ZephInteractState final : public InteractState {
    COMPONENT(ZephInteractState, InteractState)
public:
    void StartState() override;
    void EndState() override;

private:
    // The length stays squared, so it must be compared with squared limits: a way of (3, 4)
    // measures 25, not 5.
    float DriftMeasure(Vector2 way) const override { return way.LengthSquared(); }
    bool CanBeCoerced() const override { return true; }
};

class ZephRotateSwitchState final : public RotateSwitchState {
    COMPONENT(ZephRotateSwitchState, RotateSwitchState)
};

// He pushes or pulls a handle that moves with him.
class ZephUseHandleState final : public State {
    COMPONENT(ZephUseHandleState, State)
public:
    ZephUseHandleState() : State(StateType::UseHandle) {}

    bool isMoveSound = true;

    void StartState() override;
    void Reason(float dt) override;
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    void PlayLiftMoveSound(bool isPlay);

    // Remembers what was last posted, so that PlayLiftMoveSound can be called on each update.
    bool isAudioPlay = false;
    ObjectUse m_Use;
};

class ZephStageInteract final : public ZephState {
    COMPONENT(ZephStageInteract, ZephState)
};

} // namespace game
