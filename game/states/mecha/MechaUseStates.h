/*
 * Fits the states for using objects to the mech by overriding hooks of the general ones. The base
 * classes keep the course of each use, while these decide what a press picks, when a crank may be
 * swapped and how a huge box is gripped.
 */
#pragma once

#include "game/states/use/InteractStates.h"
#include "game/states/use/PrepareInteractState.h"
#include "game/states/use/PullAndPushState.h"

namespace game {

class MechaPrepareInteractState : public PrepareInteractState {
    COMPONENT(MechaPrepareInteractState, PrepareInteractState)
public:
    void StateUpdate(float dt) override;
    void EndState() override;
    std::optional<InteractiveType> Offers() const override { return InteractiveType::Null; }

protected:
    void MoveSound(bool isSound) override;
    bool Attend(); // false when it has dealt with this step

private:
    bool OnInteract(); // true when it switched
    // Besides answering, it makes the object that it found the current one.
    bool ChoosesAhead(CharacterType type) const;

    bool _isPlayingWalkSound = false;
};

class MechaInteractState final : public InteractState {
    COMPONENT(MechaInteractState, InteractState)
};

class MechaRotateSwitchState final : public RotateSwitchState {
    COMPONENT(MechaRotateSwitchState, RotateSwitchState)
private:
    // The base class asks whether the next crank can turn. Here it need only exist while the
    // button is held, so it may even be the same crank, and letting go ends the state once that no
    // longer turns.
    bool MayChangeTo(const Ref<IInteractive>& next) const override { return next && Actions().Interact; }
};

// At a huge box: towards it pushes, and the button alone lifts it.
class MechaBoxPushState final : public PullAndPushState {
    COMPONENT(MechaBoxPushState, PullAndPushState)
public:
    void StartState() override;
    std::optional<InteractiveType> Offers() const override { return InteractiveType::Null; }

private:
    void BeginToStepUp() override;
    PullAndPushType StateReady() override;
    PullAndPushType StateExecute() override;
    PullAndPushType StandReady();
};

} // namespace game
