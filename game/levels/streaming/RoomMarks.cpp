/*
 * Holds marks on a room for level makers; only TrimBox computes something, the room's bounds from
 * its collider.
 */
#include "game/levels/streaming/RoomMarks.h"

#include "engine/physics/BoxCollider.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(SceneObjectRoot) {}
COMPONENT_FIELDS(SubSceneController) { FIELD(parentSceneId, "parentSceneId"); }
COMPONENT_FIELDS(TrimBox) {
    FIELD(sceneName, "sceneName");
    FIELD(box, "box");
    FIELD(miniX, "miniX");
    FIELD(miniY, "miniY");
    FIELD(maxX, "maxX");
    FIELD(maxY, "maxY");
    CALL(init);
}

// The object needs a BoxCollider. With its centre at x 10 and a width of 4, miniX becomes 8 and
// maxX 12.
void TrimBox::init() {
    box = Get<BoxCollider>();
    const Vector3 centre = GetTransform().Position();
    const Vector2 half = box->Size() / 2;
    miniX = centre.x - half.x;
    miniY = centre.y - half.y;
    maxX = centre.x + half.x;
    maxY = centre.y + half.y;
}

} // namespace game
