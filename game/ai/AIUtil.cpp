#include "game/ai/AIUtil.h"

#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/frame/DataDefine.h"

namespace game::AIUtil {

Ref<ZephrinCharacterController> FindHero() {
    return CharacterMgr::Instance().Find(Util::DataDefine::Player).As<ZephrinCharacterController>();
}

} // namespace game::AIUtil
