/*
 * Gives a box's character its own senses and adapts its physics body to being locked and to water.
 * GetComs has to run first, since it fetches the body and notes the drags that SetEnvironment puts
 * back; a box without a body gets only the base behaviour.
 */
#include "game/interactives/movables/BoxController.h"

#include "engine/type/Fields.h"
#include "game/characters/senses/BoxDetection.h"

namespace game {

constexpr float kDragInWater = 2, kAngularDragInWater = 1;
constexpr float kGravityInWater = 0.5f, kGravityInAir = 2;

COMPONENT_FIELDS(BoxController) {}

void BoxController::GetComs() {
    const Ref<BoxDetection> senses = Object().GetOrAdd<BoxDetection>(); // first, or the base adds plain ones
    ItemController::GetComs();
    m_Detection = senses;
    if (!m_rigidbody) return;
    basedrag = m_rigidbody->LinearDrag();
    baseangularDrag = m_rigidbody->AngularDrag();
}

// Locks without the Move flag leave the body alone.
void BoxController::Lock(Locked locked, bool set) {
    ItemController::Lock(locked, set);
    if (!HasFlags(locked, Locked::Move) || !m_rigidbody) return;
    m_rigidbody->SetType(set ? BodyType::Kinematic : BodyType::Dynamic);
    m_rigidbody->SetSimulated(!set);
}

// Drag returns to the noted values, but gravity to a fixed 2, whatever the body had before.
// Entering the water also stops the box and sets it upright.
void BoxController::SetEnvironment(Environment environment, bool set) {
    ItemController::SetEnvironment(environment, set);
    if (!HasFlags(environment, Environment::Water) || !m_rigidbody) return;
    m_rigidbody->SetLinearDrag(set ? kDragInWater : basedrag);
    m_rigidbody->SetAngularDrag(set ? kAngularDragInWater : baseangularDrag);
    m_rigidbody->SetGravityScale(set ? kGravityInWater : kGravityInAir);
    if (!set) return;
    m_rigidbody->SetVelocity({});
    m_rigidbody->SetAngularVelocity(0);
    GetTransform().SetRotation({});
}

} // namespace game
