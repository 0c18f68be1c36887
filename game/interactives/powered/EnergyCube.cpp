/*
 * Carries power from cubes to targets. A cube changes hands through the carrier's Data->Visitor
 * and the console's Visitors, and each change reaches it as a request that turns its physics on or
 * off. The console then steps through its states frame by frame and signals its targets at the
 * end. EnergyConsoles needs no cube: one activation plays its animation and sends the signal
 * later.
 */
#include "game/interactives/powered/EnergyCube.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kChargingTime = 1.3f;  // s
constexpr float kCarrierMiddle = 0.5f; // above his feet

COMPONENT_FIELDS(EnergyConsoles) {
    FIELD(send, "send");
    FIELD(m_Animator, "_Animator");
}

void EnergyConsoles::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Activate) return;
    Send(true);
    m_isAtc = false;
}

void EnergyConsoles::Send(bool on) {
    m_Animator->Play("EnergyConsonles");
    // The targets hear of it 1.3 s after the animation has started.
    Timer::Adds(kChargingTime, {*this, [this, on] { send.Send_ACTIVATE(on); }});
}

// The cube

COMPONENT_FIELDS(EnergyCubeInteractive) {}

void EnergyCubeInteractive::GetModule() {
    parent = GetTransform().Parent();
    AllCollider = GetAll<Collider>();
}

void EnergyCubeInteractive::StartInteract(InteractiveType request, Sender sender) {
    using enum InteractiveType;
    if (request != Pickup && request != PutIn && request != Take && request != PutDown) return;
    // The order matters: the cube gets its old parent back, is moved out of walls, and
    // ActivatePhysics then starts it from its final place.
    if (request == PutDown) GetTransform().SetParent(parent);
    if (request == PutDown && sender) KeepOutOfWalls(*sender);
    bodyType = request == PutDown ? EnergyBodyType::ground : EnergyBodyType::player;
    ActivatePhysics(request == PutDown);
}

// Hands reach into walls and slopes, and inside the ground nothing would hold it.
void EnergyCubeInteractive::KeepOutOfWalls(const CharacterController& carrier) {
    const std::vector<Ref<Collider>> shapes = GetAllBelow<Collider>();
    // Triggers have no solid extent, so the first collider that is not one gives the size for the
    // cast.
    const auto solid = std::ranges::find(shapes, false, [](const auto& shape) { return shape->Trigger(); });
    if (solid == shapes.end()) return;
    const Vector2 from = Vector2(carrier.Position()) + Vector2(0, kCarrierMiddle);
    const Vector2 way = Vector2(GetTransform().Position()) - from;
    // The cast goes from the carrier to the cube. With him at (0, 0), the cube at (1, 0.5), 0.4
    // wide, and a wall at x = 0.8, its middle stops at 0.6.
    const CastHit wall = Physics::BoxCast(from, (*solid)->Bounds().size, 0, way, way.Length(),
                                          {LayerMgr::Ground2Mask(), false, false});
    if (wall) GetTransform().SetPosition(wall.centroid);
}

void EnergyCubeInteractive::ActivatePhysics(bool on) {
    // While it is carried or sits in a console, it collides with nothing through these.
    for (const Ref<Collider>& collider : AllCollider) collider->SetEnabled(on);
    Character().Lock(Locked::Physics, !on);
    if (Character().m_Motor2D)
        Motor().Teleport(GetTransform().Position()); // it has not seen where the cube was carried
    else if (Character().m_rigidbody)
        Rig().SetType(on ? BodyType::Dynamic : BodyType::Kinematic);
}

// Its console

COMPONENT_FIELDS(PowerConsoleInteractve) {
    FIELD(VisitorsNum, "VisitorsNum");
    FIELD(Pos, "Pos");
    FIELD(send, "send");
    FIELD(restoreCube, "restoreCube");
}

bool PowerConsoleInteractve::CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) {
    std::erase(Visitors, nullptr); // a cube goes with the room that it came from
    // Who carries something may put it in while there is room; who comes with empty hands needs a
    // cube to take.
    return asker && asker->Data().Visitor ? std::ssize(Visitors) < VisitorsNum : !Visitors.empty();
}

void PowerConsoleInteractve::StartInteract(InteractiveType request, Sender sender) {
    m_InteractiveState = InteractiveObjState::InAction;
    if (!sender) return;
    if (request == InteractiveType::PutIn) TakeIn(sender->Data->Visitor);
    if (request == InteractiveType::Take) HandOver(*sender);
}

void PowerConsoleInteractve::TakeIn(const Ref<IInteractive>& cube) {
    if (!cube) return;
    Visitors.push_back(cube);
    // Its physics goes off before it is moved to its seat. A restored cube takes this same path,
    // without anyone who carries it.
    cube->StartInteract(InteractiveType::PutIn, m_Character);
    cube->GetCharacterInfo()->GetTransform().SetPosition(Pos->Position());
    m_state = State::InEnergy;
}

void PowerConsoleInteractve::HandOver(CharacterController& taker) {
    // Cubes that are gone are dropped first, so the front one can be handed over.
    std::erase(Visitors, nullptr);
    if (Visitors.empty()) return;
    taker.Data->Visitor = Visitors.front();
    Visitors.erase(Visitors.begin());
    taker.Data->Visitor->StartInteract(InteractiveType::Take, m_Character);
    m_state = State::InTake;
}

void PowerConsoleInteractve::OnFrame() {
    // Each change passes through one state in between, so the targets are signalled on the second
    // frame. Activate and NoEnergy match no branch here, hence one signal for each change.
    if (m_state == State::InEnergy)
        m_state = State::OverEnergy;
    else if (m_state == State::OverEnergy)
        Finish(State::Activate);
    else if (m_state == State::InTake)
        m_state = State::OverTake;
    else if (m_state == State::OverTake)
        Finish(State::NoEnergy);
}

void PowerConsoleInteractve::Finish(State rest) {
    m_state = rest;
    m_InteractiveState = InteractiveObjState::Finished;
    Send(rest == State::Activate);
}

} // namespace game
