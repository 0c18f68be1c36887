/*
 * Keeps a container under the last link of a rope, draws its two slings and drops it when told to.
 * Init ties the suspension point to the rope; Relieve makes the point a child of the container
 * instead and arms a downward ray, which OnFrame casts until it finds something to strike.
 * ResetState takes back the fall and runs Init again. SuspensionPointParent is also the sign that
 * Init has run: until it is set, the cut, the reset and the drawing in each late frame do nothing.
 */
#include "game/mechanisms/environment/HangContainer.h"

#include "engine/message/Messages.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/core/RobotsBody.h"
#include "game/mechanisms/platforms/FragilePlatforms.h"
#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

constexpr float kSlingsLinger = 0.5f;                     // s after the cut
// With the pivot at height 10 the ray runs from 6.9 down to 6.6.
constexpr float kStrikeDepth = 3.1f, kStrikeReach = 0.3f; // of the ray below its pivot
// A last link at height 12 puts the pivot at 10.
constexpr float kHangingDepth = 2;                        // of its pivot below the suspension point

COMPONENT_FIELDS(HangContainer) {
    FIELD(SuspensionPoint, "SuspensionPoint");
    FIELD(R, "R");
    FIELD(L, "L");
    FIELD(rope, "rope");
    FIELD(FragileFloorTrigger, "FragileFloorTrigger");
    FIELD(DieArea, "DieArea");
    CALL(Relieve);
}

void HangContainer::Init() {
    isHang = true;
    SuspensionPointParent = rope->_chainObjects.back()->GetTransform();
    SuspensionPoint->GetTransform().SetParent(SuspensionPointParent, KeepPlace::Reset);
    SuspensionHj = SuspensionPoint->Get<HingeJoint>();
    // So that level makers need not work out where a rope of this length ends.
    GetTransform().SetPosition(SuspensionPointParent->Position() + Vector3::Down * kHangingDepth);
    DrawSlings();
    Messages::Add("HangRelieve", Bind<&HangContainer::Relieve>(*this)); // a second time changes nothing
    Util::UtilEngine::setActive(DieArea, false);
}

void HangContainer::Relieve() {
    // The exchange lets one call through for each hanging, so the timer and the strike are armed
    // once however often the message comes.
    if (!SuspensionPointParent || !std::exchange(isHang, false)) return;
    if (SuspensionHj) SuspensionHj->SetEnabled(false);
    SuspensionPoint->GetTransform().SetParent(GetTransform());
    SuspensionPoint->SetType(BodyType::Dynamic);
    Util::UtilEngine::setActive(DieArea, true);
    m_HideSlings.Start(kSlingsLinger, {*this, [this] { ShowSlings(false); }});
    m_WillStrike = true;
}

void HangContainer::OnStep() {
    if (SuspensionPointParent) IgnoreRobotsBody(*this);
}

void HangContainer::OnFrame() {
    if (!m_WillStrike) return;
    const Vector2 from = Vector2(GetTransform().Position()) + Vector2::Down * kStrikeDepth;
    for (const CastHit& hit :
         Physics::RayCastAll(from, Vector2::Down, kStrikeReach, LayerMgr::SceneObjectMask())) {
        // In a long fall its body is so far ahead of its picture that the ray begins inside it.
        const Ref<IInteractive> struck =
            hit.object.Get() == &Object() ? nullptr : hit.object->Get<IInteractive>();
        // Hits without an interactive are passed over and the strike stays armed; the first one
        // that has it ends the search, so a fall strikes once.
        if (!struck) continue;
        m_WillStrike = false;
        return struck->StartInteract(InteractiveType::Strike, m_Character);
    }
}

void HangContainer::Trigger(IInteractive& inter) {
    const Ref<CharacterController> other = inter.GetCharacterInfo();
    if (other && other->m_Type == CharacterType::FragileGround && !isHang)
        inter.StartInteract(InteractiveType::Strike, m_Character);
}

void HangContainer::ResetState() {
    if (!SuspensionPointParent) return;
    // A hiding still pending from the cut would take away the slings of the new hanging.
    m_HideSlings.Cancel();
    m_WillStrike = false;
    SuspensionPoint->SetType(BodyType::Kinematic);
    SuspensionPoint->SetVelocity({});
    Init();
    ShowSlings(true);
    // The hinge comes back only now that Init has put point and container in their places again.
    if (SuspensionHj) SuspensionHj->SetEnabled(true);
    RigidBody& body = *Get<RigidBody>();
    body.SetVelocity({});
    body.SetAngularVelocity(0);
    GetTransform().SetLocalRotation({});
    if (FragileFloorTrigger) FragileFloorTrigger->ResetState();
    // Init drew them while the container was still turned from its fall; this draws them with the
    // rotation cleared.
    DrawSlings();
}

void HangContainer::RestoreToSavedStatus(int lastStep) {
    if (FragileFloorTrigger) FragileFloorTrigger->RestoreToSavedStatus(lastStep);
}

// The slings

void HangContainer::OnLateFrame() {
    if (!isRelieve && SuspensionPointParent) DrawSlings();
}

void HangContainer::ShowSlings(bool show) {
    // Also stops the redrawing in OnLateFrame while they are hidden.
    isRelieve = !show;
    for (SceneObject* part : {&SuspensionPoint->Object(), &L->Object(), &R->Object()}) part->SetActive(show);
}

void HangContainer::DrawSlings() const {
    for (const Ref<LineRenderer>& sling : {L, R})
        sling->SetPoints({sling->GetTransform().Position(), SuspensionPoint->GetTransform().Position()});
}

} // namespace game
