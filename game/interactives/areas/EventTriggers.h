#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/areas/SimpleTriggerBase.h"
#include "game/interactives/core/InteractiveComponent.h"

// Where a room's wiring begins: switches and areas that send "MSG_ACTIVATE" to their targets.
namespace game {

// A switch: each use flips it and sends the new state.
class InteractiveOjbEventTrigger : public InteractiveComponent, public IResetable, public IRestoreBase {
    COMPONENT(InteractiveOjbEventTrigger, InteractiveComponent)
public:
    Util::SendEvent send;

    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override {
        return m_Rest.IsOver() && !(isOneTime && triggerState);
    }
    InteractiveType GetInteractiveType() override { return InteractiveType::Activate; }
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    bool PlayDefaultAnima() override { return true; }
    void StartInteract(InteractiveType request, Sender sender) override;
    void StartInteract() { Flip("Button Interact send: "); } // by a puzzle or a script

    bool GetTriggerState() const { return triggerState; }
    void SetTriggerState(bool state) { triggerState = state; } // sends nothing
    void Spend() { isOneTime = triggerState = true; }          // it can no longer be used
    void Rest(float seconds) { m_Rest.Start(seconds); }        // nobody is offered it meanwhile
    void SendText() { send.Send_ACTIVATE(triggerState); }

    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    bool Flip(const char* logText); // false while it cools down

    bool isOneTime = false;
    bool triggerState = false;
    bool SendEventWhenRestore = true;
    bool lockJump = false; // of its user; something else has to give it back
    bool hasCd = false;
    float cd = 0; // s between two uses, and before the first
    Timer::ClockHandle _cd;
    Cooldown m_Rest;
    InteractiveObjState _state = InteractiveObjState::Null;
};

// A switch that can only be chosen while "MSG_ACTIVATE" has turned it on.
class ManualInteractiveTrigger final : public InteractiveOjbEventTrigger {
    COMPONENT(ManualInteractiveTrigger, InteractiveOjbEventTrigger)
public:
    using InteractiveOjbEventTrigger::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override {
        return _isActive && InteractiveOjbEventTrigger::CanInteract(asker, action);
    }
    void ActiveHandle(bool isActive) { _isActive = isActive; }

protected:
    void OnCreated() override;

private:
    bool _isActive = false;
};

// Sends its state some time after the player has come in, and the opposite at a reset.
class ObjEventTrigger final : public SimpleTriggerBase, public IRestoreBase {
    COMPONENT(ObjEventTrigger, SimpleTriggerBase)
public:
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

protected:
    void EnterTriggerAct(Collider&) override;

private:
    Util::SendEvent send;
    bool triggerState = false;
    float startDelay = 0; // s; without one nothing is sent
    std::vector<Timer::ProcHandle> m_Pending;
};

// Sends when the first of player, vehicle and energy cube comes in, and the opposite when the last one
// leaves.
class EnterObjEventTrigger final : public Component, public IResetable {
    COMPONENT(EnterObjEventTrigger, Component)
public:
    void ResetState() override;

protected:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool IsOccupied();
    void Trigger(bool value);

    Util::SendEvent send;
    bool sendInactiveMsg = true;
    bool enterMgs = true; // what is sent on entry
    bool TriggerOnce = false;
    bool _hasTriggered = false;
    std::vector<Ref<Collider>> _colliders;
};

// Switches objects on or off while the player is inside.
class ActivateObjTrigger final : public SimpleTriggerBase {
    COMPONENT(ActivateObjTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider&) override;
    void ExitTriggerAct(Collider&) override;

private:
    std::vector<Ref<SceneObject>> Objs;
    bool EnterActive = false;
};

// Switches objects on when something with its tag comes in.
class ObjectActivator final : public Component {
    COMPONENT(ObjectActivator, Component)
protected:
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool initInactivate = false;
    std::string activatorTag;
    bool deactivateOnExit = false;
    std::vector<Ref<SceneObject>> objects;
};

} // namespace game
