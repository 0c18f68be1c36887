#include "game/skills/exchange/ExchangeSkill.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ExchangeSkill) {}

void ExchangeSkill::Updata(float) { NotBuilt("ExchangeSkill::Updata"); }

} // namespace game
