#pragma once

#include "game/frame/areas/SimpleTriggerBase.h"

namespace game {

// An area between two rooms: acts by the side through which the player leaves. Who goes back the way he came
// changes nothing, unless CanSameSide is set.
class ComplexTriggerBase : public SimpleTriggerBase {
    COMPONENT(ComplexTriggerBase, SimpleTriggerBase)
protected:
    virtual void EnterAct() {}
    virtual void LeftExitAct() { CommonExitAct(); }
    virtual void RightExitAct() { CommonExitAct(); }
    virtual void CommonExitAct() {}

    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

    bool CanSameSide = false;
    bool IsUpOrDown = false; // left then means below, and right above
    bool enterLeft = false, exitLeft = false;

private:
    bool IsLeft(const Collider& other) const;
};

} // namespace game
