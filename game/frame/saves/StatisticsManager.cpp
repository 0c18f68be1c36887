/*
 * Keeps play time and deaths in the save. Play time is a saved base plus what has passed since
 * StartRecordGameTime, which has to run before the first reading.
 */
#include "game/frame/saves/StatisticsManager.h"

#include <cmath>

#include "engine/run/Clock.h"
#include "game/frame/saves/SaveMgr.h"

namespace game::Statistics {

using Util::SaveMgr;
using Key = SaveMgr::SaveKey;

void StatisticsManager::StartRecordGameTime() {
    _savedPlayTime = SaveMgr::Instance().GetInt(Key::PlayTime);
    _startRecordGameTime = Clock::RealTime();
}

int StatisticsManager::GetCurPlayTime() {
    const double minutes = (Clock::RealTime() - _startRecordGameTime) / 60;
    // 90 s are 1.5 minutes, rounded to 2, and add 4; 150 s are 2.5, also rounded to 2, and add 4
    // as well.
    return _savedPlayTime + 2 * int(std::nearbyint(minutes)); // halves to the even number
}

// The base and the start stay as they are, so saving repeatedly does not count the same time
// twice.
int StatisticsManager::UpdatePlayTime() {
    const int time = GetCurPlayTime();
    SaveMgr::Instance().SaveInt(Key::PlayTime, time);
    return time;
}

void StatisticsManager::UploadCheckPointPlayTime(int /*checkPointId*/, bool needSave) {
    if (needSave) UpdatePlayTime();
}

int StatisticsManager::AddDieNum() {
    const int count = GetPlayerDieCount() + 1;
    SaveMgr::Instance().SaveInt(Key::PlayerDieCount, count);
    return count;
}
int StatisticsManager::GetPlayerDieCount() { return SaveMgr::Instance().GetInt(Key::PlayerDieCount); }

} // namespace game::Statistics
