/*
 * Declares the state for an object within reach, with a cooldown between guarded uses and a flag
 * that StateUpdate sets for EndState to read.
 */
#pragma once

#include "game/states/use/PrepareInteractState.h"

namespace game {

class ZephPrepareInteractState final : public PrepareInteractState {
    COMPONENT(ZephPrepareInteractState, PrepareInteractState)
public:
    void GetModule() override;
    void StartState() override { m_WalksOn = false; }
    void StateUpdate(float dt) override;
    void EndState() override;

private:
    bool OnInteract(); // true when it dealt with this step
    void MoveSound(bool isSound) override;
    void Board() const;
    bool PassesDoorGuard();

    Cooldown tcCabinDoor;
    bool m_WalksOn = false;
};

} // namespace game
