#pragma once

#include "game/characters/interact/IInteractive.h"

namespace game {

// The neutral answers that InteractiveItem and InteractiveComponent have in common.
class InteractiveDefaults : public IInteractive {
public:
    void StartInteract(InteractiveType, Sender) override {}
    void StartTrigger(InteractiveType, Sender) override {}
    void SetUserActionInfo(const CharacterActionInfo&) override {}
    void EndInteract() override {}
    void AddForce(Vector2 force) final { AddForceImp(force); }
    int Priority() override { return 0; }

    virtual void OnEventActivate(bool) {} // "MSG_ACTIVATE" to its object, if isActivateEvent is set

protected:
    virtual void AddForceImp(Vector2) {}

    bool isActivateEvent = false;
};

} // namespace game
