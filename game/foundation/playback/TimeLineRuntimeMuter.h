#pragma once

#include <string>

#include "engine/animation/Timeline.h"
#include "game/foundation/Singleton.h"

namespace game {

// Lets one track of a playing timeline drive nothing, and gives its object back later. The timeline goes on.
class TimeLineRuntimeMuter : public Singleton<TimeLineRuntimeMuter> {
public:
    Ref<Timeline> playableDirector; // what all operations act on

    // A track that does not exist: nothing happens. Numbers count from 0; the first track is given back by
    // its name.
    void Mute(const std::string& _trackName);
    void Mute(int _trackIndex);
    void Mute(); // the track that was meant last
    void UnMute(const std::string& _trackName);
    void UnMute(int _trackIndex);
    void UnMute();

private:
    void FindTrack(const std::string& name);
    TimelineTrack* Track() const; // null unless the timeline plays and has it

    int trackIndex = -1;
};

} // namespace game
