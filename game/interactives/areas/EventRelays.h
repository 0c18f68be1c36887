#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"

namespace engine {
class RigidBody;
}

// Where a room's wiring ends: what turns "MSG_ACTIVATE" into effects without code of its own.
namespace game {

void SetEachActive(const std::vector<Ref<SceneObject>>& objects, bool active); // missing ones are skipped

// Listens from its creation on: a room's restore may come before its first frame.
class ActivationReceiver : public Component {
    COMPONENT(ActivationReceiver, Component)
public:
    virtual void EventHandler(bool isActive) = 0;

protected:
    void OnCreated() override;
};

class RelayEvent final : public ActivationReceiver {
    COMPONENT(RelayEvent, ActivationReceiver)
public:
    void OnACTIVATE(bool value) { send.Send_ACTIVATE(value != isReverse); }
    void EventHandler(bool isActive) override { OnACTIVATE(isActive); }

private:
    Util::SendEvent send;
    bool isReverse = false;
};

class EnabledComponents final : public ActivationReceiver {
    COMPONENT(EnabledComponents, ActivationReceiver)
public:
    void EventHandler(bool isActive) override;

private:
    std::vector<Ref<Component>> components;
    bool isReverse = false;
};

class EnabledTransform final : public ActivationReceiver {
    COMPONENT(EnabledTransform, ActivationReceiver)
public:
    void EventHandler(bool isActive) override { SetEachActive(components, isActive != isReverse); }
    void FinAllChid(); // its children become its list

private:
    std::vector<Ref<SceneObject>> components;
    bool isReverse = false;
};

// Hands "MSG_ACTIVATE" and " MSG_RESTORE" to a script machine of its object, as events.
class TriggerFsmEventDispatcher final : public ActivationReceiver {
    COMPONENT(TriggerFsmEventDispatcher, ActivationReceiver)
public:
    void EventHandler(bool isActive) override;
    void RestoreHandler();
    void ActiveTest() { Dispatch(ActiveEventStr); }
    void InactiveTest() { Dispatch(InactiveEventStr); }

protected:
    void OnCreated() override;

private:
    void Dispatch(const std::string& event) const;

    std::string FsmName = "FSM";
    std::string ActiveEventStr = "TriggerActive", InactiveEventStr = "TriggerInactive";
    std::string RestoreEventStr = "Restore";
    bool isdebug = false;
};

// The machine "main" of its object hears a reset as "TriggerActive", and a restore as "TriggerInactive".
class FsmSaveRestore final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(FsmSaveRestore, Component)
public:
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;
    void ResetTest() { ResetState(); }
};

// How an object stood when this was made.
class RestoreChildInfo {
public:
    explicit RestoreChildInfo(Transform& transform);
    void Restore() const; // a body comes back upright and at rest

private:
    Ref<Transform> tf;
    bool Activ;
    Vector3 pos, eulerAngles; // in the world
    Ref<RigidBody> rig;
    bool isKinematic;
};

} // namespace game
