/*
 * Offers scenes two calls on the anchor body: one hands it to the physics, the other slides it
 * with a tween.
 */
#include "game/mechanisms/ropes/cables/SimpleRope.h"

#include "engine/physics/RigidBody.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SimpleRope) {
    FIELD(anchor, "anchor");
    FIELD(anchorMoveOffset, "anchorMoveOffset");
    FIELD(anchorMoveDuration, "anchorMoveDuration");
    FIELD(breakEffect, "breakEffect");
    CALL(ReleaseAnchor);
    CALL(MoveAnchor);
}

void SimpleRope::ReleaseAnchor() {
    anchor->SetType(BodyType::Dynamic);
    if (breakEffect) breakEffect->SetActive(true);
}

void SimpleRope::MoveAnchor() {
    Transform& moved = anchor->GetTransform();
    // The goal is counted from the anchor's present place, so a further call moves it on from
    // wherever it is then.
    Tween::Move(moved, moved.Position() + anchorMoveOffset, anchorMoveDuration);
}

} // namespace game
