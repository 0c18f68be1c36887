/*
 * Lets a rope carry a hook and a box, pass through chosen things, count swings and feel wind.
 * RopeScript collects the add-ons on its object and calls OnInit a moment after its own Init, Hang
 * when somebody takes hold or lets go, and OnResetStates at the end of a reset. They work directly
 * on the rope's links, so _chainObjects must be filled by then. RopeWind is no such add-on: it
 * puts itself into the rope's wind field, through which the hook tells it whether a box hangs.
 */
#include "game/mechanisms/ropes/RopeComponents.h"

#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/mechanisms/environment/WindArea.h"
#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

constexpr float kHangsStraight = 5; // degrees

COMPONENT_FIELDS(RopeAddOn) { FIELD(rope, "rope"); }

void RopeAddOn::OnCreated() {
    if (!rope) rope = Get<RopeScript>();
}

// The claw

COMPONENT_FIELDS(RopeClawHook) {
    FIELD(box, "box");
    FIELD(BoxOffset, "BoxOffset");
    FIELD(offset, "offset");
}

void RopeClawHook::OnInit() {
    // Has to come first: it sets Hook, which the loop compares with each link.
    OnResetStates();
    for (const Ref<ChainObject>& link : rope->_chainObjects)
        link->rig->SetCentreOfMass(link == Hook ? offset : Vector2());
}

void RopeClawHook::OnResetStates() {
    // Looked up at each reset, since the rope may have built its links anew.
    Hook = rope->_chainObjects.back();
    for (const Ref<ChainObject>& link : rope->_chainObjects) {
        link->isSetting = link == Hook;
        if (const Ref<Collider> collider = link->Get<Collider>()) collider->SetEnabled(link == Hook);
    }
    if (box) HangBox();
    TellWind(bool(box));
}

void RopeClawHook::HangBox() {
    // After an exchange this finds the joint that OnBoxRequest only disabled, which is why it is
    // enabled again below.
    hj = Hook->Object().GetOrAdd<HingeJoint>();
    hj->SetConnectedBody(box->Rig());
    hj->SetAutoConnectedAnchor(false);
    hj->SetAnchor({});
    hj->SetConnectedAnchor(BoxOffset);
    hj->SetEnabled(true);
    box->GetTransform().SetPosition(Hook->Position() + BoxOffset);
    box->OnStartInteract = Bind<&RopeClawHook::OnBoxRequest>(*this);
}

void RopeClawHook::OnBoxRequest(InteractiveType request, IInteractive::Sender sender) {
    if (request != InteractiveType::ExchangeExec) return;
    // Unbound at once, so one hanging box is exchanged once; HangBox binds it again at the next
    // reset.
    box->OnStartInteract = nullptr;
    if (hj) hj->SetEnabled(false);
    if (sender && sender->m_Motor2D) sender->m_Motor2D->ResetVelocity();
    TellWind(false);
}

void RopeClawHook::TellWind(bool hasBox) const {
    if (rope->wind) rope->wind->isBox = hasBox;
}

void RopeClawHook::Hang(const Ref<ChainObject>&, const Ref<CharacterController>&, bool) {
    // RopeScript calls the add-ons last, so on release this 1 replaces the mass that InitChainInfo
    // has just given the link.
    if (rope->curChainObject) rope->curChainObject->rig->SetMass(1);
}

// Passing through things

COMPONENT_FIELDS(RopeNeglect) { FIELD(neglect, "neglect"); }

void RopeNeglect::OnInit() {
    for (const Ref<Transform>& thing : neglect) {
        if (!thing) continue;
        for (const Ref<Collider>& collider : thing->GetAllBelow<Collider>())
            for (const Ref<ChainObject>& link : rope->_chainObjects)
                Physics::Ignore(collider, link->Get<Collider>(), true);
    }
}

void RopeNeglect::Hang(const Ref<ChainObject>&, const Ref<CharacterController>&, bool isHang) {
    // Repeats the pairing of each collider with each link, as a reset may have built links that
    // the first OnInit did not see.
    if (isHang) OnInit();
}

// Counting swings

COMPONENT_FIELDS(RopeShakeRecord) {
    FIELD(ShakeAngle, "ShakeAngle");
    FIELD(InRopeEvent, "InRopeEvent");
    FIELD(DropEvent, "DropEvent");
}

void RopeShakeRecord::OnInit() {
    CurShakeNum = 0;
    isShake = true;
}

void RopeShakeRecord::Hang(const Ref<ChainObject>&, const Ref<CharacterController>&, bool isHang) {
    if (isHang && rope->IsCarried()) InRopeEvent.Send_Fsm();
}

void RopeShakeRecord::OnFrame() {
    if (!rope || !rope->isZephHang) return;
    // Two thresholds keep one swing from counting twice. With ShakeAngle 15, the angles 3, 16, 12,
    // 17 count one swing; the rope must come below 5 degrees before 15 counts again.
    if (!isShake) {
        isShake = rope->curAlge < kHangsStraight;
    } else if (rope->curAlge >= float(ShakeAngle)) {
        isShake = false;
        DropEvent.Send_FsmSetValue(++CurShakeNum);
    }
}

// Wind

COMPONENT_FIELDS(RopeWind) {
    FIELD(wind, "wind");
    FIELD(curve, "curve");
    FIELD(AddSpeed, "AddSpeed");
    FIELD(Rope, "Rope");
    FIELD(InBoxCoefficient, "InBoxCoefficient");
    FIELD(InZephCoefficient, "InZephCoefficient");
    FIELD(NoZephCoefficient, "NoZephCoefficient");
}

void RopeWind::OnCreated() {
    if (!Rope) Rope = Get<RopeScript>();
    if (!Rope) return SetEnabled(false);
    // Set here as well as by the rope's InitCom, so a rope on another object knows its wind too.
    Rope->wind = *this;
    if (wind) wind->WindSpeedAction.Add(Bind<&RopeWind::OnGust>(*this));
}

void RopeWind::OnDestroyed() {
    if (wind) wind->WindSpeedAction.Remove(Bind<&RopeWind::OnGust>(*this));
}

void RopeWind::OnGust(float speed) { Push({float(wind->windDir) * speed, 0}); }

void RopeWind::OnStep() {
    if (!wind.WasSet()) Push(AddSpeed * curve.At(float(Clock::GameTime())));
}

void RopeWind::Push(Vector2 force) const {
    if (!Rope || !Rope->curChainObject) return;
    // His hold goes before a box: with the default factors, a force of 5 becomes 1 while he hangs
    // or a box does, and stays 5 on an empty rope.
    force = force * (Rope->isZephHang ? InZephCoefficient : isBox ? InBoxCoefficient : NoZephCoefficient);
    Rope->curChainObject->AddForces(ChainObject::Dir::All, force, force);
}

// On a child of a rope: shows its pictures at the last link.
class RopeEndPicture final : public Component {
    COMPONENT(RopeEndPicture, Component)
protected:
    void OnLateFrame() override {
        const Ref<RopeScript> rope = GetAbove<RopeScript>();
        if (!rope || rope->_chainObjects.empty() || !rope->_chainObjects.back()) return;
        GetTransform().SetPosition(rope->_chainObjects.back()->GetTransform().Position());
        // Uses the position set just above, so the picture's upper side points from the last link
        // to the rope's top.
        GetTransform().SetUp(rope->GetTransform().Position() - GetTransform().Position());
    }
};
COMPONENT_FIELDS(RopeEndPicture) {}

} // namespace game
