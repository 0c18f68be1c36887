#include "game/characters/CharacterMgr.h"

#include "engine/base/Log.h"

namespace game {

Ref<CharacterController> CharacterMgr::Find(int) const {
    NotBuilt("CharacterMgr::Find");
    return {};
}

} // namespace game
