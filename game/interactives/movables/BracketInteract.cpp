/*
 * Adds up the time of an unbroken push in Move and, once it exceeds PullTimer, plays the timeline
 * from its start and has CanInteract refuse further holds. A failed IsMove or the end of the hold
 * sets the count back to zero. ResetState allows holds again and rewinds the timeline by letting
 * it run briefly.
 */
#include "game/interactives/movables/BracketInteract.h"

#include "engine/animation/Timeline.h"
#include "engine/type/Fields.h"

namespace game {

constexpr float kRewindTime = 0.1f; // s for which a reset lets the timeline run

COMPONENT_FIELDS(BracketInteract) {
    FIELD(playable, "playable");
    FIELD(PullTimer, "PullTimer");
    FIELD(interactPos, "interactPos");
}

bool BracketInteract::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) {
    return IsInit && isInteract && PullAndPushObj::CanInteract(asker, action);
}

void BracketInteract::StartInteract(InteractiveType request, Sender sender) {
    PullAndPushObj::StartInteract(request, sender);
    if (request == InteractiveType::ExecuteEnd) curPullTimer = 0; // a jump lets go without IsMove
}

bool BracketInteract::IsMove() {
    if (PullAndPushObj::IsMove()) return true;
    curPullTimer = 0;
    return false;
}

void BracketInteract::Move() {
    curPullTimer += UpdateDeltaTime_Character();
    if (curPullTimer <= PullTimer) return;
    isInteract = false;
    curPullTimer = 0;
    PlayFromStart();
}

void BracketInteract::ResetState() {
    PullAndPushObj::ResetState();
    isInteract = true;
    playable->Resume();
    PlayFromStart();
    m_Rewound.Start(kRewindTime, {playable, [timeline = playable] { timeline->Stop(); }});
}

void BracketInteract::PlayFromStart() {
    // Otherwise the stop still pending from a reset would halt a timeline that a push starts
    // within that time.
    m_Rewound.Cancel();
    playable->SetTime(0);
    playable->Play();
}

} // namespace game
