#pragma once

#include "engine/object/Transform.h"
#include "game/characters/interact/InteractiveDefaults.h"

namespace game {

// The base of interactive objects that need no character of their own.
class InteractiveComponent : public Component, public InteractiveDefaults {
    COMPONENT(InteractiveComponent, Component)
public:
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return true; }
    bool CanInteract(InteractiveType, Sender) override { return true; }
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return GetTransform().Position(); }
    InteractiveObjState GetInteractiveObjState() override { return InteractiveObjState::Null; }
    Ref<CharacterController> GetCharacterInfo() override { return {}; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Null; }
    bool PlayDefaultAnima() override { return false; }

protected:
    void OnCreated() override; // overrides call it
};

// Each request flips it, and it tells everybody: "MSG_ACTIVATE" with its id and the new state.
class InteractiveEventTrigger final : public InteractiveComponent {
    COMPONENT(InteractiveEventTrigger, InteractiveComponent)
public:
    int targetId = 0;

    void StartInteract(InteractiveType request, Sender sender) override;
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    bool PlayDefaultAnima() override { return true; }

private:
    InteractiveObjState _state = InteractiveObjState::Null;
    bool triggerState = false;
};

} // namespace game
