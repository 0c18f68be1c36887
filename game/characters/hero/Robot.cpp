#include "game/characters/hero/Robot.h"

#include "game/characters/CharacterMgr.h"
#include "game/frame/DataDefine.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

Ref<CharacterController> Player() { return LevelManager::Instance().Player; }

Ref<ZephrinCharacterController> Robot() {
    return CharacterMgr::Instance().Find(Util::DataDefine::Player).As<ZephrinCharacterController>();
}

Ref<ZephrinCharacterController> RobotIn(const Component& collider) {
    return collider.GetAbove<ZephrinCharacterController>();
}

} // namespace game
