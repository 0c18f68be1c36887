#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/mechanisms/platforms/FragilePlatforms.h"

namespace engine {
class HingeJoint;
}

namespace game {

// A fragile platform whose suspension sags from the first step on it until it drops. The sag is never undone.
class RopeSuspendedFragilePlatform final : public FragilePlatformInteractive, public IRestoreBase {
    COMPONENT(RopeSuspendedFragilePlatform, FragilePlatformInteractive)
public:
    void StartTrigger(InteractiveType contact, Sender sender) override;
    void Drop() override;
    void ResetState() override;
    void RestoreToSavedStatus(int) override { Object().SetActive(false); }

protected:
    void OnStep() override;

private:
    Ref<HingeJoint> root;         // its connected anchor sinks
    Ref<HingeJoint> HingeJoint2D; // lets go at the drop
    Vector2 enpos;                // where that anchor ends
    float speed = 4;
    bool m_IsSagging = false;
};

} // namespace game
