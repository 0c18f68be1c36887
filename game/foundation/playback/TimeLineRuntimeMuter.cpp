/*
 * Mutes a track by taking its target away and unmutes it by setting the target to the bound object
 * again. The forms with a name or number store the track in trackIndex; the plain forms act on it
 * through Track.
 */
#include "game/foundation/playback/TimeLineRuntimeMuter.h"

#include "game/foundation/debugging/debug.h"

namespace game {

void TimeLineRuntimeMuter::FindTrack(const std::string& name) {
    if (!playableDirector) return;
    // Cleared first, so that an unknown name does not leave the previous track selected; the loop
    // also runs only while it is negative.
    trackIndex = -1;
    const std::vector<TimelineTrack>& tracks = playableDirector->Tracks();
    for (size_t i = 0; i < tracks.size() && trackIndex < 0; ++i)
        if (tracks[i].Name() == name) trackIndex = int(i);
    if (trackIndex < 0) debug::log("Binding 名字:", name, "不存在 !!!");
}

TimelineTrack* TimeLineRuntimeMuter::Track() const {
    if (!playableDirector || !playableDirector->IsBuilt()) return nullptr;
    std::vector<TimelineTrack>& tracks = playableDirector->Tracks();
    // Tested at each use, since the number may come unchecked from the caller and the timeline may
    // have been exchanged.
    return trackIndex >= 0 && trackIndex < int(tracks.size()) ? &tracks[size_t(trackIndex)] : nullptr;
}

void TimeLineRuntimeMuter::Mute(const std::string& _trackName) {
    FindTrack(_trackName);
    Mute();
}

void TimeLineRuntimeMuter::Mute(int _trackIndex) {
    trackIndex = _trackIndex;
    Mute();
}

void TimeLineRuntimeMuter::Mute() {
    if (TimelineTrack* track = Track()) track->SetTarget(nullptr);
}

void TimeLineRuntimeMuter::UnMute(const std::string& _trackName) {
    FindTrack(_trackName);
    UnMute();
}

void TimeLineRuntimeMuter::UnMute(int _trackIndex) {
    trackIndex = _trackIndex;
    if (_trackIndex >= 1) return UnMute();
    debug::log("TrackIndex :", _trackIndex, " 错误!!! 下标从1开始");
}

void TimeLineRuntimeMuter::UnMute() {
    if (TimelineTrack* track = Track()) track->SetTarget(track->Bound());
}

} // namespace game
