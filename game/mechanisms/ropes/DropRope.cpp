/*
 * Keeps a rope rolled up at its origin until someone interacts with it, then lets it fall, catches
 * it once with a jerk and lays it out at full length. Init piles up the links without active
 * colliders. StartDrop frees them, and OnFrame follows the fall through m_Fall: Free, Caught,
 * FreeAgain, then None. The joint str is what holds and releases, while end measures how far the
 * rope has come.
 */
#include "game/mechanisms/ropes/DropRope.h"

#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kUnrollMargin = 0.2f; // the fall ends so far above its full length

static void HoldAt(const Ref<HingeJoint>& joint, Vector2 connectedAnchor) {
    if (!joint) return;
    joint->SetAutoConnectedAnchor(false);
    joint->SetConnectedAnchor(connectedAnchor);
    joint->SetEnabled(true);
}

COMPONENT_FIELDS(DropRope) {
    FIELD(str, "str");
    FIELD(end, "end");
    FIELD(shakeHeight, "shakeHeight");
    FIELD(pauseTimer, "pauseTimer");
    FIELD(DropSpeeds, "DropSpeeds");
    FIELD(SendDrop, "SendDrop");
}

void DropRope::Init() {
    if (GetAllBelow<ChainObject>().size() < 2) SetRope(); // level makers only hang the lamp on it
    RopeScript::Init();
    height = Length;
    // Joint and end are looked up only where content names none.
    if (!str) str = _chainObjects.front()->_joint2D;
    if (!end) end = _chainObjects.back()->GetTransform();
    for (const Ref<ChainObject>& link : _chainObjects) {
        link->rig->SetType(BodyType::Kinematic);
        link->GetTransform().SetLocalPosition({});
        link->GetTransform().SetLocalRotation({});
        link->Activate(false);
        HoldAt(link->_joint2D, {});
    }
}

void DropRope::ResetStates() {
    Init();
    isDrop = false;
    m_Fall = Fall::None;
}

void DropRope::BearingInteract(InteractiveType type, IInteractive::Sender sender) {
    RopeScript::BearingInteract(type, sender);
    if (isDrop || !isInit) return;
    StartDrop();
    Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::fanCableDrop);
    SendDrop.Send_Fsm();
}

void DropRope::StartDrop() {
    str->SetEnabled(false);
    // Link 0 stays kinematic and so remains as the anchor.
    for (int i = 1; i < LinkCount(); ++i) {
        _chainObjects[i]->rig->SetType(BodyType::Dynamic);
        _chainObjects[i]->rig->SetGravityScale(DropSpeeds);
    }
    curpauseTimer = 0;
    m_Fall = Fall::Free;
}

void DropRope::OnFrame() {
    RopeScript::OnFrame();
    if (m_Fall == Fall::None) return;
    const float fall = GetTransform().Position().y - end->Position().y;
    Jerk(fall);
    // This is tested in every state of the fall. With height 5 the rope unrolls past 4.8, even
    // without a jerk if shakeHeight lies deeper.
    if (fall > height - kUnrollMargin) Unroll();
}

void DropRope::Jerk(float fall) {
    if (m_Fall == Fall::Free && fall > shakeHeight) {
        m_Fall = Fall::Caught;
        HoldAt(str, {0, str->ConnectedAnchor().y});
    }
    // The timer runs only while Caught, and the frame of the catch counts. With pauseTimer 0.1 and
    // frames of 0.04 s, the third one lets go.
    if (m_Fall != Fall::Caught || (curpauseTimer += Clock::FrameTime()) <= pauseTimer) return;
    str->SetEnabled(false);
    m_Fall = Fall::FreeAgain;
}

void DropRope::Unroll() {
    const Vector3 dir = (end->Position() - GetTransform().Position()).Normalised();
    for (int i = 0; i < LinkCount(); ++i) {
        ChainObject& link = *_chainObjects[i];
        // HoldAt also switches the joints on again, including one that Jerk or StartDrop released.
        // At a Density of 0.5, link 3 is put 1.5 along the line to the end.
        HoldAt(link._joint2D, {0, i == LinkCount() - 1 ? 0 : Density});
        link.GetTransform().SetLocalPosition(dir * (float(i) * Density));
        link.rig->SetGravityScale(gravityScale);
    }
    m_Fall = Fall::None;
    isDrop = true;
}

} // namespace game
