#pragma once

#include "engine/object/Component.h"
#include "game/foundation/IResetable.h"

namespace game {

// An area that acts when the player, or the vehicle that carries him, comes in or goes out.
class SimpleTriggerBase : public Component, public IResetable {
    COMPONENT(SimpleTriggerBase, Component)
public:
    void ResetState() override { _triggered = false; }
    bool IsTriggered() const { return _triggered; } // has used up its only entry; only with TriggerOnce

protected:
    virtual void GetSpecialComp() {} // the last part of the creation
    virtual void EnterTriggerAct(Collider&) {}
    virtual void ExitTriggerAct(Collider&) {}

    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    bool TriggerOnce = false; // until a reset; leaving always counts
    Ref<Collider> _collider;  // of the area
    bool _triggered = false;
};

} // namespace game
