/*
 * Finds the player's character, either through the level and character managers or from a collider
 * that something touched.
 */
#include "game/characters/hero/Robot.h"

#include "game/characters/CharacterMgr.h"
#include "game/foundation/objects/ObjectTool.h"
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

Ref<CharacterController> PlayerIn(const Component& collider) {
    return Util::ExtendTool::IsPlayer(collider) ? collider.GetAbove<CharacterController>() : nullptr;
}

// Looks on the collider's own object, where PlayerIn also climbs to those above it. A collider on
// a child of his body yields nothing, so he is noticed once.
Ref<CharacterController> PlayerByBody(const Component& collider) {
    return Util::ExtendTool::IsPlayer(collider) ? collider.Get<CharacterController>() : nullptr;
}

} // namespace game
