/*
 * Ties the component's two references to their field names; it adds no behaviour.
 */
#include "game/frame/camera/SceneCamera.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SceneCamera) {
    FIELD(DestroyObj, "DestroyObj");
    FIELD(MainCamera, "MainCamera");
}

} // namespace game
