/*
 * Treats two input buttons alike, so that windows need to ask only one question to learn of a way
 * back.
 */
#include "game/ui/windows/BackInput.h"

#include "game/characters/input/InputMgr.h"

namespace game::Util::ExtendTool {

bool GetBackInput() {
    InputModule::InputMgr& input = InputModule::InputMgr::Instance();
    return input.GetButtonDown(InputModule::InputBtnType::Quit) ||
           input.GetButtonDown(InputModule::InputBtnType::Pause);
}

} // namespace game::Util::ExtendTool
