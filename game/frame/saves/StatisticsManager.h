#pragma once

#include "game/foundation/Singleton.h"

namespace game::Statistics {

// Counts the player's deaths and the play time, which are kept in "InGame.sav". The time of a pause does not
// count. That time is in half minutes, too coarse to show; Clock::GameTime() is exact, for the present run.
class StatisticsManager : public Singleton<StatisticsManager> {
public:
    void StartGameStatistics() { StartRecordGameTime(); } // a level begins to load
    void StartRecordGameTime();                           // also after each pause
    int GetCurPlayTime(); // the saved one and twice the whole minutes since the recording started
    int UpdatePlayTime(); // saves it
    void EndGameStatistics() { UpdatePlayTime(); }
    void UploadCheckPointPlayTime(int checkPointId, bool needSave);

    int AddDieNum(); // gives the new count
    void UploadDieCount() { AddDieNum(); }
    int GetPlayerDieCount();

    // For a service that collects such reports; there is none.
    void UploadCheckPointDieCount(int /*checkPointId*/) {}
    void UploadSceneStep(int /*sceneId*/, int /*step*/) {}
    void UploadStartEnergyTubeEvent() {}
    void UploadFinishEnergyCubeEvent() {}

private:
    int _savedPlayTime = 0;          // when the recording started
    double _startRecordGameTime = 0; // real time, s
};

} // namespace game::Statistics
