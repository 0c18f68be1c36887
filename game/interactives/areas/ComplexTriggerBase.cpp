/*
 * Finds the side of the trigger's centre on which a collider comes in and goes out, and calls the
 * exit act for that side.
 */
#include "game/interactives/areas/ComplexTriggerBase.h"

#include "engine/object/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ComplexTriggerBase) {
    FIELD(CanSameSide, "CanSameSide");
    FIELD(IsUpOrDown, "IsUpOrDown");
}

bool ComplexTriggerBase::IsLeft(const Collider& other) const {
    const Vector2 place(other.GetTransform().Position()), centre = _collider->Bounds().Centre();
    // Exactly on the centre counts as right, or above: with the centre at 10, 9.9 is left and 10
    // is not.
    return IsUpOrDown ? place.y < centre.y : place.x < centre.x;
}

void ComplexTriggerBase::EnterTriggerAct(Collider& other) {
    enterLeft = IsLeft(other);
    EnterAct();
}

void ComplexTriggerBase::ExitTriggerAct(Collider& other) {
    exitLeft = IsLeft(other);
    // exitLeft is already written here, so it tells of the last exit even when no act follows.
    if (!CanSameSide && enterLeft == exitLeft) return;
    exitLeft ? LeftExitAct() : RightExitAct();
}

} // namespace game
