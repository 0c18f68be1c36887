/*
 * Lists the fields of the motor's settings records under the names that content uses for them.
 */
#include "game/characters/motor/MotorSettings.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::VerticalAlignmentMode, 0, 2);

namespace game {

// The masks are left out because the motor fills them from the profile at its start.
RECORD_FIELDS(LayerMaskSettings) { FIELD(profile, "profile"); }

RECORD_FIELDS(GroundSettings) {
    FIELD(alwaysNotGrounded, "alwaysNotGrounded");
    FIELD(maxSlopeAngle, "maxSlopeAngle");
    FIELD(groundClampingDistance, "groundClampingDistance");
    FIELD(groundAnimaThreshold, "groundAnimaThreshold");
    FIELD(groundAnimaAjustFactor, "groundAnimaAjustFactor");
}

RECORD_FIELDS(VerticalAlignmentSettings) {
    FIELD(mode, "mode");
    FIELD(worldVerticalDirection, "worldVerticalDirection");
    FIELD(verticalReferenceObject, "verticalReferenceObject");
    FIELD(towardsTheReference, "towardsTheReference");
}

RECORD_FIELDS(SlideSettings) {
    FIELD(speed, "speed");
    FIELD(isAffectedBySlope, "isAffectedBySlope");
    // Read at 0 for maxSlopeAngle and at 1 for 90 degrees. With the defaults, a slope of 72.5
    // degrees reads 0.5, which gives 0.75 and a slide at 5.25.
    FIELD(influenceCurve, "influenceCurve");
}

RECORD_FIELDS(GroundAlignmentSettings) {
    FIELD(isEnabled, "isEnabled");
    FIELD(detectionDistance, "detectionDistance");
    FIELD(canAlignWithOneRay, "canAlignWithOneRay");
}

RECORD_FIELDS(DynamicGroundSettings) { FIELD(isEnabled, "isEnabled"); }

// These are consulted after each ground move, once the old and the new footing are known.
RECORD_FIELDS(VelocitySettings) {
    FIELD(groundedToNotGroundedContinuity, "groundedToNotGroundedContinuity");
    FIELD(unstableToStableContinuity, "unstableToStableContinuity");
    FIELD(unstableToNotGroundedContinuity, "unstableToNotGroundedContinuity");
}

RECORD_FIELDS(DepenetrationSettings) { FIELD(isEnabled, "isEnabled"); }

} // namespace game
