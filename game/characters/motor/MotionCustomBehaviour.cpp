/*
 * Carries out moves and turns either directly on the transform or through the body, as motionMode
 * chooses at each call.
 */
#include "game/characters/motor/MotionCustomBehaviour.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::UpdateMethod, 0, 2);
ENUM_NAMES(game::MotionMode, 0, 2);

namespace game {

COMPONENT_FIELDS(UpdateCustomBehaviour) { FIELD(updateMethod, "updateMethod"); }
COMPONENT_FIELDS(MotionCustomBehaviour) { FIELD(motionMode, "motionMode"); }

void MotionCustomBehaviour::Interpolation() {
    // Both other modes turn interpolation off; a later change of motionMode needs another call to
    // take effect here.
    Body().SetInterpolation(motionMode == MotionMode::RigidbodyInterpolated);
}

void MotionCustomBehaviour::MoveRigidbody(Vector3 position) {
    // Both rigid body modes pass this line and differ only in interpolation.
    if (motionMode == MotionMode::Transform) return GetTransform().SetPosition(position);
    Body().MoveRigidbody(position);
}

void MotionCustomBehaviour::RotateRigidbody(Quaternion rotation) {
    if (motionMode == MotionMode::Transform) return GetTransform().SetRotation(rotation);
    Body().RotateRigidbody(rotation);
}

} // namespace game
