#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

namespace engine::sound {

constexpr float kRamp = 1 / 441.0f; // a sample: from silent to full in 10 ms

void Mixer::Play(uint64_t id, const std::shared_ptr<const Samples>& samples, double from,
                 const Level& level) {
    std::lock_guard lock(m_Lock);
    const auto running = std::ranges::find(m_Tracks, id, &Track::id);
    if (running != m_Tracks.end()) return void(running->wanted = level);
    const bool whole = from == 0; // a sound that comes in on its way would click
    m_Tracks.push_back({id, samples, from, level, whole ? level.left : 0, whole ? level.right : 0});
}

void Mixer::Stop(uint64_t id) {
    std::lock_guard lock(m_Lock);
    const auto track = std::ranges::find(m_Tracks, id, &Track::id);
    if (track == m_Tracks.end()) return;
    track->wanted.left = track->wanted.right = 0;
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

void Mixer::Mix(std::span<int16_t> pairs) {
    std::lock_guard lock(m_Lock);
    m_Sweeps = 0;
    m_Sum.assign(pairs.size(), 0);
    for (Track& track : m_Tracks)
        if (!track.over) Add(track);
    std::ranges::transform(m_Sum, pairs.begin(), [](float sum) {
        return int16_t(std::clamp(std::round(sum), -32768.0f, 32767.0f));
    });
}

static void Approach(float& value, float wanted) {
    value = value < wanted ? std::min(value + kRamp, wanted) : std::max(value - kRamp, wanted);
}

// Compression leaves a step between the ends of a loop, which would click: its last samples are bent to meet
// the first.
static float Looped(const Samples& samples, size_t at, int side) {
    constexpr size_t kSeam = 128; // pairs: 3 ms
    const size_t count = samples.size() / 2, rest = count - 1 - at;
    const float sample = samples[at * 2 + side];
    if (rest >= kSeam || count < 8 * kSeam) return sample;
    const int beforeFirst = 2 * samples[side] - samples[2 + side], last = samples[(count - 1) * 2 + side];
    return sample + float(beforeFirst - last) * (1 - float(rest) / kSeam);
}

void Mixer::Add(Track& track) {
    const Samples& samples = *track.samples;
    const size_t count = samples.size() / 2;
    for (size_t i = 0; i + 1 < m_Sum.size(); i += 2) {
        if (track.position >= double(count) && count > 0 && track.wanted.loop)
            track.position = std::fmod(track.position, double(count));
        const size_t at = size_t(track.position);
        track.over = at >= count || (track.id == 0 && track.left == 0 && track.right == 0);
        if (track.over) return;
        const size_t next = at + 1 < count ? at + 1 : track.wanted.loop ? 0 : at;
        const float part = float(track.position - double(at));
        const auto read = [&](size_t pair, int side) {
            return track.wanted.loop ? Looped(samples, pair, side) : float(samples[pair * 2 + side]);
        };
        const auto sample = [&](int side) {
            const float a = read(at, side), b = read(next, side);
            return a + (b - a) * part;
        };
        m_Sum[i] += sample(0) * track.left;
        m_Sum[i + 1] += sample(1) * track.right;
        Approach(track.left, track.wanted.left);
        Approach(track.right, track.wanted.right);
        track.position += track.wanted.speed;
    }
}

} // namespace engine::sound
