/*
 * Writes each buff's effect into the hero's data: speed factors multiply what stands there, while
 * a jump force replaces it.
 */
#include "game/characters/hero/Buffs.h"

#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephrinCharacterData.h"

namespace game {

void SpeedBuff::Apply(ZephrinCharacterData& data) const {
    // Two buffs of 0.5 turn 5 into 1.25.
    data.horizontalMove->maxWalkSpeed *= _speedFactor;
    data.horizontalMove->minWalkSpeed *= _speedFactor;
}

void JumpForceBuff::Apply(ZephrinCharacterData& data) const {
    data.externalJumpFroce = _exForce;
    data.unfollowDynamicPlatformYSpeed = true;
}

} // namespace game
