#include "game/mechanisms/ropes/RopeComponents.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(RopeClawHook) { FIELD(offset, "offset"); }

void RopeClawHook::OnInit() { NotBuilt("RopeClawHook::OnInit"); }
void RopeClawHook::OnResetStates() { NotBuilt("RopeClawHook::OnResetStates"); }
void RopeClawHook::Hang(const Ref<ChainObject>&, const Ref<CharacterController>&, bool) {
    NotBuilt("RopeClawHook::Hang");
}

COMPONENT_FIELDS(RopeWind) {}

void RopeWind::OnStep() { NotBuilt("RopeWind::OnStep"); }

} // namespace game
