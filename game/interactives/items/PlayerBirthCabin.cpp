#include "game/interactives/items/PlayerBirthCabin.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

Ref<PlayerBirthCabin> PlayerBirthCabin::_instance;

COMPONENT_FIELDS(PlayerBirthCabin) {}

void PlayerBirthCabin::PutPlayerIn(float) { NotBuilt("PlayerBirthCabin::PutPlayerIn"); }
void PlayerBirthCabin::PutPlayerOut() { NotBuilt("PlayerBirthCabin::PutPlayerOut"); }
void PlayerBirthCabin::MuteSound() { NotBuilt("PlayerBirthCabin::MuteSound"); }

} // namespace game
