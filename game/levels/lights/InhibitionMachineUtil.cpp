/*
 * Reads each machine's flag from the save, where a machine that was never stored counts as off,
 * and asks for all by stopping at the first that is off.
 */
#include "game/levels/lights/InhibitionMachineUtil.h"

#include "game/frame/saves/SaveMgr.h"

namespace game {

using Util::SaveMgr;

bool InhibitionMachineUtil::IsMachineOn(int machine) {
    return SaveMgr::Instance().GetData(SaveMgr::SaveKey::InhibitionMachine, machine, false,
                                       Util::DataDefine::SavePath_MaxProgress);
}

bool InhibitionMachineUtil::IsAllMachineOn() {
    for (int machine = 0; machine < NUM; ++machine)
        if (!IsMachineOn(machine)) return false;
    return true;
}

} // namespace game
