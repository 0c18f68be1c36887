#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

// A lamp's chain that is rolled up in its holder until somebody takes hold of the lamp.
class DropRope final : public RopeScript {
    COMPONENT(DropRope, RopeScript)
public:
    DropRope() { ropeType = RopeType::DropChainLamp; }

    bool isDrop = false; // it has unrolled

    void Init() override;
    void BearingInteract(InteractiveType type, IInteractive::Sender sender) override;
    void ResetStates() override;

protected:
    void OnFrame() override;

private:
    enum class Fall { None, Free, Caught, FreeAgain };

    void StartDrop();
    void Jerk(float fall);
    void Unroll();

    Ref<HingeJoint> str;      // holds it at its top; unset: the first link's
    Ref<Transform> end;       // its fall is measured; unset: the last link
    float shakeHeight = 0.2f; // after this fall the top is caught,
    float pauseTimer = 0.1f;  // for so many seconds
    float DropSpeeds = 5;     // the gravity scale of the fall
    Util::SendFSmEvent SendDrop;

    Fall m_Fall = Fall::None;
    float height = 3;
    float curpauseTimer = 0;
};

} // namespace game
