#pragma once

#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace game {

class ZephHorizontalMove;

// A limp body that the robot drags along the floor by one grip.
class RagdollInteract final : public PullAndPushObj {
    COMPONENT(RagdollInteract, PullAndPushObj)
public:
    void InitModule(CharacterController& character) override;
    void ResetState() override;

    using PullAndPushObj::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo& action) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    void SetUserActionInfo(const CharacterActionInfo& info) override;
    void EndInteract() override { Release(); }
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return GroundAtGrip(0.5f); }
    InteractiveObjState GetInteractiveObjState() override;

    void Move() override;
    void ZephMove() override;

protected:
    void OnStep() override;
    void OnDisabled() override { Release(); }

private:
    Vector3 GroundAtGrip(float reach) const; // from half a unit above it; without ground the grip itself
    void SetHandleSound(bool on) const;
    void Release();
    void Sound(bool on);

    Ref<Transform> pos;      // the grip: where he stands
    Ref<Transform> Pull;     // shown while he drags it, and after a reset
    float VariableSpeed = 1; // of his walk meanwhile
    float Wall = 1;          // a wall so near it stops him

    Vector3 initpos;
    Ref<ZephHorizontalMove> _zephHorizontalMove;
    bool isOper = false; // it scrapes and raises dust
    PendingCall m_HideMarker;
};

} // namespace game
