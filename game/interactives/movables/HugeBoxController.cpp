/*
 * Gives a huge box its own ground senses and lets Lock switch its colliders and its physics body
 * separately, according to the flags passed.
 */
#include "game/interactives/movables/HugeBoxController.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(HugeBoxController) {}
COMPONENT_FIELDS(HugeBoxDetection) {}

void HugeBoxController::GetComs() {
    const Ref<Detection> senses = Object().GetOrAdd<HugeBoxDetection>(); // first, or the base adds plain ones
    ItemController::GetComs();
    m_Detection = senses;
}

void HugeBoxController::Lock(Locked locked, bool set) {
    ItemController::Lock(locked, set);
    if (HasFlags(locked, Locked::Collide))
        for (const Ref<Collider>& collider : GetAll<Collider>()) collider->SetEnabled(!set);
    // With Collide alone it ends here and leaves the body's type and simulation as they are.
    if (!HasFlags(locked, Locked::Move) || !m_rigidbody) return;
    m_rigidbody->SetType(set ? BodyType::Kinematic : BodyType::Dynamic);
    m_rigidbody->SetSimulated(!set);
}

} // namespace game
