#pragma once

#include <mutex>

#include "engine/sound/Samples.h"

namespace engine::sound {

// Adds up what is heard. The sound card's thread calls Mix, the frame all else.
class Mixer {
public:
    struct Level {
        float left = 0, right = 0; // 1: as recorded
        float speed = 1;           // 2: an octave higher, in half the time
        bool loop = false;
    };

    // Starts the track at a pair of samples, or changes it while it runs: then "from" does not matter.
    void Play(uint64_t track, const std::shared_ptr<Source>& source, double from, const Level& level);
    void Stop(uint64_t track); // within some milliseconds, without a click
    void Sweep();              // frees the tracks that are over, and all while nobody calls Mix
    void Clear();
    void Pause(bool isPaused); // the same without a click, and all go on from there

    void Mix(std::span<int16_t> pairs);

private:
    struct Track {
        uint64_t id;
        std::shared_ptr<Source> source;
        double position;
        Level wanted;
        float left, right; // on their way to the wanted ones
        bool over = false;
    };
    void Add(Track& track);

    std::mutex m_Lock;
    std::vector<Track> m_Tracks;
    std::vector<float> m_Sum;
    Samples m_Piece;  // what the track that is being added gives
    int m_Sweeps = 0; // since the last Mix
    bool m_IsPaused = false;
    float m_Volume = 1; // on its way to silence, or back
};

} // namespace engine::sound
