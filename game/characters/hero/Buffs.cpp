#include "game/characters/hero/Buffs.h"

#include "engine/base/Log.h"
#include "game/characters/hero/ZephrinCharacterData.h"

namespace game {

void SpeedBuff::Apply(ZephrinCharacterData&) const { NotBuilt("SpeedBuff::Apply"); }

void JumpForceBuff::Apply(ZephrinCharacterData& data) const {
    data.externalJumpFroce = _exForce;
    data.unfollowDynamicPlatformYSpeed = true;
}

} // namespace game
