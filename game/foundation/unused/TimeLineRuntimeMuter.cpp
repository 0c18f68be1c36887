/*
 * Mutes a track by clearing its target and gives it back by setting the target to the bound
 * object. The selection by name or number stays stored, so the forms without an argument act on
 * the last one. Each use checks the stored index against the current timeline.
 */
#include "game/foundation/unused/TimeLineRuntimeMuter.h"

#include "game/foundation/debugging/debug.h"

namespace game {

void TimeLineRuntimeMuter::FindTrack() {
    // Without a timeline the old selection stays as it is.
    if (!playableDirector) return;
    // The loop runs while this is negative, so it must be reset first; of equal names the first
    // track wins.
    trackIndex = -1;
    const std::vector<TimelineTrack>& tracks = playableDirector->Tracks();
    for (size_t i = 0; i < tracks.size() && trackIndex < 0; ++i)
        if (tracks[i].Name() == trackName) trackIndex = int(i);
    if (trackIndex < 0) debug::log("Binding 名字:", trackName, "不存在 !!!");
}

void TimeLineRuntimeMuter::IdFindTrack() {
    // Of three tracks, 1 and 2 pass; 0 and 3 are logged and become -1, so the UnMute that follows
    // does nothing.
    if (!playableDirector || (trackIndex >= 1 && trackIndex < int(playableDirector->Tracks().size()))) return;
    debug::log("TrackIndex :", trackIndex, " 错误!!! 下标从1开始");
    trackIndex = -1;
}

TimelineTrack* TimeLineRuntimeMuter::Track() const {
    if (!playableDirector || !playableDirector->IsBuilt()) return nullptr;
    std::vector<TimelineTrack>& tracks = playableDirector->Tracks();
    // Points into the timeline's own list, so use it at once and do not store it.
    return trackIndex >= 0 && trackIndex < int(tracks.size()) ? &tracks[size_t(trackIndex)] : nullptr;
}

void TimeLineRuntimeMuter::Mute(const std::string& _trackName) {
    trackName = _trackName;
    FindTrack();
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
    trackName = _trackName;
    FindTrack();
    UnMute();
}

void TimeLineRuntimeMuter::UnMute(int _trackIndex) {
    trackIndex = _trackIndex;
    IdFindTrack();
    UnMute();
}

void TimeLineRuntimeMuter::UnMute() {
    if (TimelineTrack* track = Track()) track->SetTarget(track->Bound());
}

} // namespace game
