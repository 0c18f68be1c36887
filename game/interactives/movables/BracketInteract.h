#pragma once

#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/PullAndPushObj.h"

namespace engine {
class Timeline;
}

namespace game {

// A prop that does not slide: pushed or pulled for a while without a break, it plays its timeline, once.
class BracketInteract final : public PullAndPushObj {
    COMPONENT(BracketInteract, PullAndPushObj)
public:
    bool isInteract = true; // it has not given way yet

    void ResetState() override;
    using PullAndPushObj::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    void StartInteract(InteractiveType request, Sender sender) override;

    bool IsMove() override;
    void Move() override;
    void ZephMove() override {}
    Vector3 GetInteractPos() override { return interactPos->Position(); }

private:
    void PlayFromStart();

    Ref<Timeline> playable;
    float PullTimer = 1; // s
    Ref<Transform> interactPos;

    float curPullTimer = 0;
    PendingCall m_Rewound;
};

} // namespace game
