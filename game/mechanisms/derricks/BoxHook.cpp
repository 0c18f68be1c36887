/*
 * Carries a box between two claws, drops it on activation and takes it back on ResetState.
 * Dropping is immediate, while taking back waits on the timer m_HangIn until the claws have closed
 * and the player is off the box. Without a box only the claws move.
 */
#include "game/mechanisms/derricks/BoxHook.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/movables/BoxInteractive.h"

namespace game {

constexpr float kClawTime = 0.2f; // s
constexpr float kClawsOpen = 30;  // degrees

COMPONENT_FIELDS(BoxHook) {
    FIELD(hook1, "hook1");
    FIELD(hook2, "hook2");
    FIELD(ResetPos, "ResetPos");
    CALL(ReleaseHook);
    CALL(ResetState);
}

void BoxHook::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&BoxHook::OnActivate>(*this));
    // Looked up once while the box is still a child; after a drop this reference is the only way
    // to it.
    box = GetBelow<BoxInteractive>();
}

void BoxHook::OnDestroyed() {
    if (box && !box->GetTransform().Parent()) Destroy(box->Object()); // dropped, it is no child any more
}

void BoxHook::OnActivate(bool on) {
    if (on) ReleaseHook();
}

void BoxHook::ReleaseHook() {
    // A reset may still be pending. Its HangIn would freeze the box again up to 0.2 s after the
    // drop.
    m_HangIn.Cancel();
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::hookDetach);
    TurnClaws(kClawsOpen);
    if (!box) return;
    box->GetTransform().SetParent(nullptr);
    SetBoxFree(true);
}

void BoxHook::ResetState() {
    TurnClaws(0);
    if (!box) return;
    // As long as the claws take to close, so the box returns to a shut hook.
    m_HangIn.Start(kClawTime, Bind<&BoxHook::HangIn>(*this));
}

// It would take along who stands on it.
void BoxHook::HangIn() {
    const auto& riders = box->Character().PressLvCharacter;
    // Tried again every 0.2 s until the player has left the box.
    if (std::ranges::find(riders, Player()) != riders.end())
        return m_HangIn.Start(kClawTime, Bind<&BoxHook::HangIn>(*this));
    box->ResetState();
    SetBoxFree(false);
}

void BoxHook::RestoreToSavedStatus(int) {
    if (box && ResetPos) box->GetTransform().SetPosition(ResetPos->Position());
}

void BoxHook::TurnClaws(float degrees) {
    // Claws still turning are stopped first, or the old and new tween would both set the angle.
    // The two turn as mirror images: open is -30 for hook1 and 30 for hook2.
    m_Turn1.Kill();
    m_Turn2.Kill();
    m_Turn1 = Tween::Rotate(*hook1, Quaternion::Euler({0, 0, -degrees}), kClawTime);
    m_Turn2 = Tween::Rotate(*hook2, Quaternion::Euler({0, 0, degrees}), kClawTime);
}

void BoxHook::SetBoxFree(bool isFree) const {
    box->Rig().SetType(isFree ? BodyType::Dynamic : BodyType::Kinematic);
    box->Rig().SetSimulated(isFree);
}

} // namespace game
