/*
 * Moves a cable's end between the mech's hand, the ground and a socket. StartInteract turns a
 * request into a new parent for the plug, and OnStep then works by sate. In the hand or a socket
 * the plug leads and the cable's node is driven after it; dropped or thrown, the node leads and
 * the plug hangs on it as a child. Plug and socket refer to each other, and FreeNode undoes both
 * sides through Release.
 */
#include "game/interactives/powered/Plug.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/senses/Detection.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/cables/RopeAgile.h"
#include "game/vehicles/mecha/MechaController.h"
#include "game/vehicles/mecha/MechaModelController.h"

namespace game {

constexpr float kStrainTime = 0.3f, kPlugSettleTime = 0.2f, kPlugInTime = 0.15f; // s
// A factor on a squared distance: with errorm 1 the plug tears at a squared lag above 1.3, which
// is about 1.14 units.
constexpr float kTearingLag = 1.3f;                                              // of errorm
constexpr int kPlugThrowSteps = 6;                                               // the first to pass 0.1 s
constexpr float kCarriedMass = 1, kLyingMass = 5, kThrownMass = 14;
constexpr float kMechDistance = 2; // from the plug that it picks up

COMPONENT_FIELDS(PlugInteract) {
    FIELD(plug, "plug");
    FIELD(dir, "dir");
    FIELD(speed, "speed");
    FIELD(errorRole, "errorRole");
    FIELD(errorm, "errorm");
}

bool PlugInteract::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    return IsInit && !isPutIn && asker && asker->Character().m_Type == CharacterType::Mecha &&
           Senses().IsGround();
}

Vector3 PlugInteract::InteractPos(const Ref<Interact>&, Sender sender) {
    const Vector3 own = GetTransform().Position();
    if (!sender) return own;
    const Vector3 away = own.x > sender->Position().x ? Vector3::Left : Vector3::Right;
    for (const CastHit& ground :
         Physics::RayCastAll(Vector2(own + away * kMechDistance), Vector2::Down, 2, LayerMgr::Ground2Mask()))
        if (ground.object.Get() != &Object()) return ground.centroid;
    return sender->Position() + away * 0.2f;
}

// Requests

void PlugInteract::StartInteract(InteractiveType request, Sender sender) {
    if (!plug) return;
    if (request == InteractiveType::PutDown) return PutDown();
    if (!sender) return;
    if (request == InteractiveType::Pickup) Pickup(sender);
    if (request == InteractiveType::Take) Take(sender);
    if (request == InteractiveType::Toss) Toss(sender);
    // Here the sender is the character of the socket, not the mech, as SocketInteract passes its
    // own.
    if (request == InteractiveType::PutIn) PutIn(sender);
}

void PlugInteract::Pickup(Sender holder) {
    GoToHand(holder);
    plug->rig->SetMass(kCarriedMass);
    plug->rope->EndRestrain();
}

void PlugInteract::Take(Sender holder) {
    FreeNode();
    GoToHand(holder);
}

void PlugInteract::FreeNode() {
    // The flag is cleared as it is read, so a plug that sits in no socket passes through
    // unchanged, and Release is called once for each stay.
    if (!std::exchange(isPutIn, false)) return;
    m_GoesIn.Kill();
    if (socket) socket->Release();
    plug->rig->SetType(BodyType::Dynamic);
    plug->rig->SetFreeze(BodyFreeze::None);
    plug->rig->SetVelocity({});
}

void PlugInteract::GoToHand(Sender holder) {
    mecha = holder.As<MechaController>();
    GetTransform().SetParent(holder->m_ModelController.As<MechaModelController>()->HoldPos, KeepPlace::Reset);
    plug->GetTransform().SetPosition(GetTransform().Position()); // or a long reach would tear it away again
    // Also drops a pending settle, which would otherwise switch the colliders back on in the hand
    // up to 0.2 s after a drop.
    SetColliders(false);
    plug->rope->IsPull = true;
    tcd.Start(kStrainTime);
    sate = Sate::Sync;
}

void PlugInteract::PutDown() {
    GoToCable();
    // In hand and socket the colliders are off, and they stay off for 0.2 s after the drop; the
    // node keeps its old mass as long.
    m_Settle.Start(kPlugSettleTime, {*this, [this] {
                                         plug->rig->SetMass(kLyingMass);
                                         SetColliders(true);
                                     }});
}

void PlugInteract::Toss(Sender thrower) {
    GoToCable();
    mecha = thrower.As<MechaController>();
    // Takes the magnitude first, so a second throw does not flip the sign: a dir of (1, 1) becomes
    // (-1, 1) for a thrower who faces left.
    dir.x = std::abs(dir.x) * (thrower->Dir().x > 0 ? 1 : -1);
    plug->rig->SetMass(kThrownMass);
    m_ThrowSteps = kPlugThrowSteps;
    m_LeavesMech = true;
}

void PlugInteract::GoToCable() {
    FreeNode();
    plug->rope->IsPull = false;
    GetTransform().SetParent(plug->GetTransform(), KeepPlace::Reset);
    sate = Sate::Throw;
}

void PlugInteract::PutIn(Sender socketCharacter) {
    socket = socketCharacter->Get<SocketInteract>();
    if (!socket) return;
    // sate is left as it was in the hand, so OnStep goes on with DrawCable, and a cable that is
    // too short can tear the plug out of the socket too.
    isPutIn = true;
    plug->rope->IsPull = false;
    GetTransform().SetParent(socket->pos);
    GetTransform().SetLocalRotation({});
    m_GoesIn = Tween::MoveLocal(GetTransform(), {}, kPlugInTime).InStep();
    plug->GetTransform().SetPosition(GetTransform().Position());
    plug->rig->SetType(BodyType::Kinematic);
    plug->rig->SetFreeze(BodyFreeze::Rotation);
    plug->rig->SetVelocity({});
    SetColliders(false);
}

// What an earlier drop or throw still had to do ends here too.
void PlugInteract::SetColliders(bool enabled) {
    m_Settle.Cancel();
    m_LeavesMech = false;
    // Switching on keeps the steps that are left, since a thrown plug may clear the mech before
    // its sixth step and still needs its full push.
    if (!enabled) m_ThrowSteps = 0;
    for (const Ref<Collider>& collider : GetAllBelow<Collider>(true)) collider->SetEnabled(enabled);
}

// Each step

void PlugInteract::OnStep() {
    if (sate == Sate::Standby) return;
    if (!plug) { // its cable's room has gone while it was carried
        TearOut();
        return Destroy(Object());
    }
    if (sate == Sate::Throw) return Fly();
    if (isPutIn) plug->rig->SetType(BodyType::Kinematic); // a cable that pays out frees its last node
    if (sate == Sate::Crumble || plug->rope->isCrumble) return TearOut();
    DrawCable();
}

void PlugInteract::Fly() {
    if (m_ThrowSteps > 0) {
        --m_ThrowSteps;
        plug->rig->SetVelocity(dir.Normalised() * speed);
    }
    if (m_LeavesMech && !Physics::BoxCast(Vector2(GetTransform().Position()), Get<BoxCollider>()->Size(),
                                          GetTransform().EulerAngles().z, {}, 0.1f, LayerMgr::VehiclesMask()))
        SetColliders(true);
}

void PlugInteract::DrawCable() {
    const Vector2 lag = Vector2(GetTransform().Position()) - plug->Position();
    // The speed that closes the whole gap in one step: a lag of 0.1 at a step of 0.02 s gives 5
    // units a second.
    plug->rig->SetVelocity(lag / Clock::StepTime());
    const bool isStrained =
        plug->rope->CurLength + errorRole < plug->rope->RealityLen || lag.LengthSquared() > errorm;
    // The first strained step just starts the clock. With errorm 1, a steady squared lag of 1.2 is
    // then borne for 0.3 s, while one of 1.4 tears the plug out on the next step.
    if (sate == Sate::Sync) {
        if (!isStrained) return;
        tcd.Start(kStrainTime);
        sate = Sate::Swing;
    } else if (lag.LengthSquared() > kTearingLag * errorm) {
        TearOut();
    } else if (tcd.IsOver()) {
        // The time is tested before the strain, so a cable that eases on this very step is lost
        // all the same; OnStep tears it out on the next.
        sate = Sate::Crumble;
    } else if (!isStrained) {
        sate = Sate::Sync;
    }
}

void PlugInteract::TearOut() {
    sate = Sate::Standby;
    // mecha is kept after a drop, so what it holds now has to be compared as well.
    const bool isInHand = mecha && mecha->Data->iHoldObject.As<PlugInteract>().Get() == this;
    if (isInHand) return mecha->InRopeAstrict();
    if (plug) PutDown(); // out of its socket
}

// The socket

COMPONENT_FIELDS(SocketInteract) {
    FIELD(pos, "pos");
    FIELD(sendPutIn, "sendPutIn");
    FIELD(sendTake, "sendTake");
}

// Empty it is nothing to an empty-handed mech, whose pilot could not get out before it.
bool SocketInteract::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    return plug || (asker && asker->Character().Data->iHoldObject.As<PlugInteract>());
}

bool SocketInteract::CanInteract(InteractiveType question, Sender sender) {
    if (plug) return question == InteractiveType::Take;
    return question == InteractiveType::PutIn && sender && sender->Data->iHoldObject.As<PlugInteract>();
}

void SocketInteract::StartInteract(InteractiveType request, Sender sender) {
    if (!sender.As<MechaController>() || !CanInteract(request, sender)) return;
    // plug stays set here; Release clears it when the plug frees its node.
    if (request == InteractiveType::Take) return sender->Data->AddHoldObj(*plug, request);
    plug = sender->Data->iHoldObject.As<PlugInteract>();
    if (!plug) return;
    sender->Data->RemoveHoldObj(InteractiveType::Null); // or the mech could never lift anything else
    plug->StartInteract(request, m_Character);
    sendPutIn.Send_Fsm();
}

void SocketInteract::Release() {
    if (std::exchange(plug, nullptr)) sendTake.Send_Fsm();
}

} // namespace game
