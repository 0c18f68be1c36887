/*
 * Adds the running tracks up into 16-bit stereo pairs. Play adds a track or sets the level it is
 * to reach, and Stop sends it to silence; Add, called from Mix, reads the source, interpolates for
 * the speed and moves the level by small steps. One lock guards the tracks, as Mix runs on another
 * thread. Mix just marks a track as over; Sweep or Clear frees it.
 */
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

namespace engine::sound {

constexpr float kRamp = 1 / 441.0f; // a sample: from silent to full in 10 ms

void Mixer::Play(uint64_t id, const std::shared_ptr<Source>& source, double from, const Level& level) {
    std::lock_guard lock(m_Lock);
    const auto running = std::ranges::find(m_Tracks, id, &Track::id);
    if (running != m_Tracks.end()) return void(running->wanted = level);
    const bool whole = from == 0; // a sound that comes in on its way would click
    m_Tracks.push_back({id, source, from, level, whole ? level.left : 0, whole ? level.right : 0});
}

void Mixer::Stop(uint64_t id) {
    std::lock_guard lock(m_Lock);
    const auto track = std::ranges::find(m_Tracks, id, &Track::id);
    if (track == m_Tracks.end()) return;
    track->wanted.left = track->wanted.right = 0;
    // Add takes an id of 0 with silence on both sides as the end of the track.
    track->id = 0; // it may start again while it fades
}

void Mixer::Sweep() {
    constexpr int kNobodyListens = 1000; // frames
    std::lock_guard lock(m_Lock);
    const bool all = ++m_Sweeps > kNobodyListens; // those that go on are played again in each frame
    std::erase_if(m_Tracks, [all](const Track& track) { return all || track.over; });
}

void Mixer::Clear() {
    std::lock_guard lock(m_Lock);
    m_Tracks.clear();
}

void Mixer::Pause(bool isPaused) {
    std::lock_guard lock(m_Lock);
    m_IsPaused = isPaused;
}

static void Approach(float& value, float wanted) {
    value = value < wanted ? std::min(value + kRamp, wanted) : std::max(value - kRamp, wanted);
}

void Mixer::Mix(std::span<int16_t> pairs) {
    std::lock_guard lock(m_Lock);
    m_Sweeps = 0;
    m_Sum.assign(pairs.size(), 0);
    const float volume = m_IsPaused ? 0 : 1;
    // Once a pause has faded out, the tracks are not read, so their positions stand still.
    if (m_Volume > 0 || volume > 0)
        for (Track& track : m_Tracks)
            if (!track.over) Add(track);
    for (size_t i = 0; i < pairs.size(); ++i) {
        if (i % 2 == 0) Approach(m_Volume, volume);
        pairs[i] = int16_t(std::clamp(std::round(m_Sum[i] * m_Volume), -32768.0f, 32767.0f));
    }
}

// Compression leaves a step between the ends of a loop, which would click: its last samples are bent to meet
// the first. "pairs" begins at a place in it.
static void BendSeam(Source& loop, size_t from, std::span<int16_t> pairs) {
    constexpr size_t kSeam = 128; // pairs: 3 ms
    const size_t count = loop.Count();
    if (from + pairs.size() / 2 + kSeam <= count || count < 8 * kSeam) return;
    int16_t last[2], first[4];
    loop.Read(count - 1, last);
    loop.Read(0, first);
    for (size_t at = std::max(from, count - kSeam); at < from + pairs.size() / 2; ++at)
        for (const size_t side : {0, 1}) {
            // The last sample is to lie on the line through the first two: with first 100, second
            // 110 and last 60 the step is 200 - 110 - 60 = 30, so it becomes 90. At count - 64 the
            // share is 65/128, which adds 15.
            const int step = 2 * first[side] - first[side + 2] - last[side];
            int16_t& sample = pairs[2 * (at - from) + side];
            sample =
                int16_t(std::clamp(sample + step * int(kSeam + at + 1 - count) / int(kSeam), -32768, 32767));
        }
}

// Behind the end there is silence, or a loop's beginning.
static void Read(Source& source, size_t from, bool isLoop, std::span<int16_t> pairs) {
    const size_t count = source.Count();
    while (!pairs.empty() && from < count) {
        // A loop of 100 pairs, read from 90 for 30 pairs, gives 10 and then 20 from its beginning.
        const std::span<int16_t> part = pairs.first(std::min(pairs.size(), 2 * (count - from)));
        source.Read(from, part);
        if (isLoop) BendSeam(source, from, part);
        pairs = pairs.subspan(part.size());
        from = isLoop ? 0 : count;
    }
    std::ranges::fill(pairs, int16_t(0));
}

void Mixer::Add(Track& track) {
    const size_t count = track.source->Count();
    // An empty loop would make fmod divide by zero, so it is treated as a sound at its end.
    const bool isLoop = track.wanted.loop && count > 0;
    if (isLoop) track.position = std::fmod(track.position, double(count));
    const size_t first = size_t(track.position);
    // The way at this speed, and three more for the fraction of the position and the neighbour
    // pair: 4 pairs at speed 1.5 need room for 9.
    m_Piece.resize(2 * (size_t(double(m_Sum.size() / 2) * track.wanted.speed) + 3));
    Read(*track.source, first, isLoop, m_Piece);
    for (size_t i = 0; i + 1 < m_Sum.size(); i += 2) {
        const size_t at = size_t(track.position);
        track.over = (!isLoop && at >= count) || (track.id == 0 && track.left == 0 && track.right == 0);
        if (track.over) return;
        const int16_t* const pair = &m_Piece[2 * (at - first)];
        // Position 10.25 gives three quarters of pair 10 and one quarter of pair 11.
        const float part = float(track.position - double(at));
        m_Sum[i] += (pair[0] + float(pair[2] - pair[0]) * part) * track.left;
        m_Sum[i + 1] += (pair[1] + float(pair[3] - pair[1]) * part) * track.right;
        Approach(track.left, track.wanted.left);
        Approach(track.right, track.wanted.right);
        // Not wrapped at a loop's end here, as m_Piece runs on past it; the next Add wraps it.
        track.position += track.wanted.speed;
    }
}

} // namespace engine::sound
