/*
 * Walks through a list of pieces in one routine that plays, waits, falls silent, waits again and
 * moves on. DoCyclePlay ends the running routine before it starts another, so two never compete
 * for the music. The index outlives the routine, which lets PlayNext step on and restart.
 */
#include "game/frame/audio/CyclePlayMusic.h"

#include "engine/base/Random.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game::Util {

RECORD_FIELDS(CyclePlayMusic::Music) {
    FIELD(Id, "Id");
    FIELD(TimeControl, "TimeControl");
    FIELD(MinPlayTime, "MinPlayTime");
    FIELD(MaxPlayTime, "MaxPlayTime");
    FIELD(MinWaitTime, "MinWaitTime");
    FIELD(MaxWaitTime, "MaxWaitTime");
}

COMPONENT_FIELDS(CyclePlayMusic) {
    FIELD(Musics, "Musics");
    FIELD(AutoStart, "AutoStart");
    CALL(DoCyclePlay);
    CALL(PlayNext);
}

void CyclePlayMusic::OnStart() {
    if (AutoStart) DoCyclePlay();
}

void CyclePlayMusic::DoCyclePlay() {
    StopAllRoutines();
    if (!Musics.empty()) StartRoutine(Cycle());
}

void CyclePlayMusic::PlayNext() {
    // Of three pieces, 2 is followed by 0; an empty list gives 0 too.
    _curPlayIndex = _curPlayIndex + 1 < Musics.size() ? _curPlayIndex + 1 : 0;
    DoCyclePlay();
}

Routine CyclePlayMusic::Cycle() {
    while (true) {
        const Music music = Musics[_curPlayIndex];
        AudioTool::Instance().PlayMusic(music.Id);
        // The routine ends here but the index stays, so PlayNext continues from this piece.
        if (!music.TimeControl) co_return;
        co_await Seconds(Random::Float(music.MinPlayTime, music.MaxPlayTime));
        AudioTool::Instance().StopMusic();
        co_await Seconds(Random::Float(music.MinWaitTime, music.MaxWaitTime));
        _curPlayIndex = (_curPlayIndex + 1) % Musics.size();
    }
}

} // namespace game::Util
