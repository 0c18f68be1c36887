#pragma once

#include <string>

#include "engine/animation/Timeline.h"
#include "game/foundation/Singleton.h"

namespace game {

// Lets one track of a playing timeline drive nothing, and gives its object back later. The timeline goes on.
class TimeLineRuntimeMuter : public Singleton<TimeLineRuntimeMuter> {
public:
    Ref<Timeline> playableDirector; // what all operations act on
    std::string trackName;          // looked up last
    int trackIndex = -1;            // the selected track; -1 for none

    // A track that does not exist: nothing happens. Numbers count from 0; the first track is given back by
    // its name.
    void Mute(const std::string& _trackName);
    void Mute(int _trackIndex);
    void Mute(); // the track that was meant last
    void UnMute(const std::string& _trackName);
    void UnMute(int _trackIndex);
    void UnMute();

    void FindTrack();   // selects the track of trackName, or none
    void IdFindTrack(); // selects none unless trackIndex is 1 or a later track

private:
    TimelineTrack* Track() const; // null unless the timeline plays and has it
};

} // namespace game
