#include "game/states/mecha/MechaAIStates.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MechaAIAirJetState) {}
COMPONENT_FIELDS(MechaAIHoldAirJetState) {}

void MechaAIAirJetState::Updata(float) { NotBuilt("MechaAIAirJetState::Updata"); }
void MechaAIHoldAirJetState::Updata(float) { NotBuilt("MechaAIHoldAirJetState::Updata"); }

} // namespace game
