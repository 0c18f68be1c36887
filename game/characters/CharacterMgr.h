#pragma once

#include "game/characters/CharacterController.h"
#include "game/foundation/Singleton.h"

namespace game {

// The characters of the level, by their sole ids (DataDefine).
class CharacterMgr : public Singleton<CharacterMgr> {
public:
    Ref<CharacterController> Find(int soleId) const; // empty when there is none
};

} // namespace game
