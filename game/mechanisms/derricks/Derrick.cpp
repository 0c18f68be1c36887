#include "game/mechanisms/derricks/Derrick.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game {

COMPONENT_FIELDS(Derrick) {
    FIELD(RotateSpeed, "RotateSpeed");
    CALL(ResetState);
}

void Derrick::init() { GetTransform().SetLocalScale({1, 1, 1}); }

void Derrick::Change(float v, int) { debug::logNr("Derrick ", v); }
void Derrick::Change(float x, float y) { debug::logNr("Derrick ", x, y); }
void Derrick::ChangeIKPos(float x, float y) { debug::logNr("Derrick ", x, y); }

} // namespace game
