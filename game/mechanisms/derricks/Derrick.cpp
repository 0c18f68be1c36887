/*
 * Gives cranked machines their neutral behaviour, in which commands are only logged, and the
 * helpers that turn a signed command into a drive.
 */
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

Derrick::DerrickState Derrick::Opposite(DerrickState drive) {
    if (drive == DerrickState::Stop) return drive;
    return drive == DerrickState::L ? DerrickState::R : DerrickState::L;
}

// With L as forward, 1 gives L, -1 gives R and 0 gives Stop. A value such as 0.5 gives an empty
// result, and the callers then ignore the command.
std::optional<Derrick::DerrickState> Derrick::DriveOf(float v, DerrickState forward) {
    if (v == 0) return DerrickState::Stop;
    if (std::abs(v) != 1) return {};
    return v > 0 ? forward : Opposite(forward);
}

} // namespace game
