#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/frame/audio/AudioNames.h"

namespace game::Util {

// Pieces of music in turn, with silence between them.
class CyclePlayMusic final : public Component {
    COMPONENT(CyclePlayMusic, Component)
public:
    struct Music {
        RECORD(Music)
        MusicType Id{};
        bool TimeControl = false; // else it plays until somebody asks for the next one
        float MinPlayTime = 0, MaxPlayTime = 0, MinWaitTime = 0, MaxWaitTime = 0; // s
    };

    void DoCyclePlay(); // the present one, from its start
    void PlayNext();

protected:
    void OnStart() override;

private:
    Routine Cycle();

    std::vector<Music> Musics;
    bool AutoStart = false;
    size_t _curPlayIndex = 0;
};

} // namespace game::Util
