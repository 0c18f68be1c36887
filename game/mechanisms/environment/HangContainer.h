#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class HingeJoint;
class LineRenderer;
} // namespace engine

namespace game {

class FragileGroundInteractive;
class RopeScript;

// Hangs from a crane's rope until "HangRelieve" cuts it loose, and strikes what it falls on.
class HangContainer final : public InteractiveItem, public IRestoreBase {
    COMPONENT(HangContainer, InteractiveItem)
public:
    Ref<RigidBody> SuspensionPoint; // kinematic; its hinge holds the container
    bool isHang = true;

    void Init(); // after the rope is built
    void Relieve();
    void Trigger(IInteractive& inter); // strikes it, if it is fragile ground and the container has fallen
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override;

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }

protected:
    void OnStep() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void ShowSlings(bool show);
    void DrawSlings() const;

    Ref<LineRenderer> R, L; // the slings, from their objects to the suspension point
    Ref<RopeScript> rope;
    Ref<FragileGroundInteractive> FragileFloorTrigger; // is reset and restored with it; may be missing
    Ref<Transform> DieArea;                            // switched on by the fall

    Ref<Transform> SuspensionPointParent; // the rope's last link
    Ref<HingeJoint> SuspensionHj;
    bool isRelieve = false; // the slings are gone
    bool m_WillStrike = false;
    PendingCall m_HideSlings;
};

} // namespace game
