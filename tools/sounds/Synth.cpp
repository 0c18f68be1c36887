/*
 * Builds sounds as lists of samples and writes them as wave files. Tone and Noise start from
 * Silence and ask their Lines for values at the time of each sample; Strike stacks tones, Band and
 * Low filter, and Add mixes. For sound that goes round, AddAround and Loop hide the seam, and Room
 * lets echoes run across it. Samples may pass 1 on the way, as they are clamped when written.
 */
#include "Synth.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <random>

Line Slide(float from, float to, float seconds) {
    // From 100 to 400 in 2 s, it is 200 after 1 s and stays at 400 after 2 s. The ends need the
    // same sign, and from must not be 0.
    return [=](float t) { return from * std::pow(to / from, std::min(t / seconds, 1.0f)); };
}
Line Fall(float seconds) {
    return [=](float t) { return std::exp(-6.9f * t / seconds); };
}

Wave Silence(float seconds) { return Wave(size_t(seconds * kRate), 0.0f); }

Wave Tone(float seconds, Line frequency, Line loudness, std::vector<float> overtones) {
    Wave wave = Silence(seconds);
    float phase = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        const float t = float(i) / kRate;
        // Summing the phase lets the pitch slide without jumps. Dropping whole turns keeps the
        // float precise and leaves the overtones unbroken, as they are whole multiples.
        phase = std::fmod(phase + kTurn * frequency(t) / kRate, kTurn);
        float sum = std::sin(phase);
        for (size_t n = 0; n < overtones.size(); ++n) sum += overtones[n] * std::sin(phase * float(n + 2));
        wave[i] = sum * loudness(t);
    }
    return wave;
}

Wave Noise(float seconds, Line loudness, unsigned seed) {
    // The same seed gives the same noise, so layers that should differ need different seeds.
    std::minstd_rand random(seed);
    Wave wave = Silence(seconds);
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] = (float(random() % 20001) / 10000 - 1) * loudness(float(i) / kRate);
    return wave;
}

Wave Strike(float pitch, float seconds, const std::vector<float>& ratios) {
    Wave wave = Silence(seconds);
    float loudness = 1;
    // A partial at ratio 4 fades in half the time. Loudness goes by place in the list: 1, 0.6,
    // 0.36.
    for (const float ratio : ratios) {
        Add(wave, Tone(seconds, At(pitch * ratio), Fall(seconds / std::sqrt(ratio))), loudness);
        loudness *= 0.6f;
    }
    return wave;
}

Wave Band(const Wave& wave, Line frequency, float sharpness) {
    Wave out(wave.size());
    float low = 0, band = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        // Too large an f would make low and band run away; at the limit of 9000 it is about 1.2.
        const float f = 2 * std::sin(kTurn / 2 * std::min(frequency(float(i) / kRate), 9000.0f) / kRate);
        low += f * band;
        band += f * (wave[i] - low - band / sharpness);
        // The division keeps the centre near the level of the input, however sharp the filter.
        out[i] = band / sharpness;
    }
    return out;
}

Wave Low(const Wave& wave, float frequency) {
    Wave out(wave.size());
    const float share = 1 - std::exp(-kTurn * frequency / kRate);
    // Two equal smoothings in a row cut high tones twice as steeply as one.
    float once = 0, twice = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        once += (wave[i] - once) * share;
        out[i] = twice += (once - twice) * share;
    }
    return out;
}

void Add(Wave& to, const Wave& wave, float loudness, float seconds) {
    const size_t start = size_t(seconds * kRate);
    to.resize(std::max(to.size(), start + wave.size()));
    for (size_t i = 0; i < wave.size(); ++i) to[start + i] += wave[i] * loudness;
}

void AddAround(Wave& loop, const Wave& wave, float loudness, float seconds) {
    const size_t start = size_t(seconds * kRate);
    // The loop keeps its length and must not be empty. In a loop of 100 samples, 20 from 90 on end
    // at 9.
    for (size_t i = 0; i < wave.size(); ++i) loop[(start + i) % loop.size()] += wave[i] * loudness;
}

Wave Loop(const Wave& wave, float seconds) {
    // The wave must be at least as long as the loop and at most twice as long. The loop then
    // begins with wave[length], which follows its last sample, so the seam is smooth.
    const size_t length = size_t(seconds * kRate), blend = wave.size() - length;
    Wave loop(wave.begin(), wave.begin() + long(length));
    for (size_t i = 0; i < blend; ++i) {
        const float part = float(i) / float(blend); // equal power: both are noise to each other
        loop[i] = loop[i] * std::sqrt(part) + wave[length + i] * std::sqrt(1 - part);
    }
    return loop;
}

Wave Level(Wave wave, float peak) {
    // The floor keeps a silent wave from dividing by zero.
    float highest = 1e-9f;
    for (const float sample : wave) highest = std::max(highest, std::abs(sample));
    for (float& sample : wave) sample *= peak / highest;
    return wave;
}

Stereo Room(const Stereo& loop, float seconds, float share) {
    constexpr int kDelays[] = {1687, 2053, 2389, 2797, 3251, 3659, 4099, 4597}; // samples; no common factors
    constexpr int kCount = std::size(kDelays);
    std::vector<Wave> lines;
    for (const int delay : kDelays) lines.emplace_back(delay, 0.0f);
    float dull[kCount] = {};
    Stereo out = loop;
    const size_t length = loop.left.size();
    for (size_t i = 0; i < 2 * length; ++i) { // the second round has the first one's echoes in it
        const size_t at = i % length;
        float heard[kCount], sum = 0;
        for (int n = 0; n < kCount; ++n) {
            // Smoothing within the circuit makes high tones die sooner, as they pass it again and
            // again.
            dull[n] += (lines[n][i % kDelays[n]] - dull[n]) * 0.45f;
            // Longer lines lose more in a pass, so that they fade equally fast: for 3 s, 1687
            // samples keep 0.92, 4597 keep 0.79.
            heard[n] = dull[n] * std::exp(-6.9f * float(kDelays[n]) / kRate / seconds);
            sum += heard[n];
        }
        // Needs the sum of all lines, hence a second loop. This mix spreads echoes among the lines
        // without adding energy, so the fading above decides how long they last.
        for (int n = 0; n < kCount; ++n)
            lines[n][i % kDelays[n]] = heard[n] - sum * 2 / kCount + (n % 2 ? loop.right[at] : loop.left[at]);
        if (i < length) continue;
        out.left[at] = loop.left[at] + share * (heard[0] + heard[2] - heard[4] - heard[7]);
        out.right[at] = loop.right[at] + share * (heard[1] + heard[3] - heard[5] - heard[6]);
    }
    return out;
}

static void WriteWave(const std::string& name, const std::vector<const Wave*>& channels) {
    const std::string file = name + ".wav";
    if (file.find('/') != file.npos)
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    std::ofstream out(file, std::ios::binary);
    // The channels must be equally long, as the first one's size counts for all.
    const uint32_t count = uint32_t(channels.size()), bytes = uint32_t(channels[0]->size()) * count * 2;
    const auto number = [&](uint32_t value, int size) {
        // Writes the lowest bytes first, as the format wants, on a little-endian machine.
        out.write(reinterpret_cast<const char*>(&value), size);
    };
    out << "RIFF", number(36 + bytes, 4), out << "WAVEfmt ", number(16, 4), number(1, 2), number(count, 2);
    number(kRate, 4), number(kRate * count * 2, 4), number(count * 2, 2), number(16, 2);
    out << "data", number(bytes, 4);
    // Samples of the channels alternate. Without the clamp, loud ones would wrap around to the
    // other sign in 16 bits.
    for (size_t i = 0; i < channels[0]->size(); ++i)
        for (const Wave* wave : channels)
            number(uint32_t(int32_t(std::clamp((*wave)[i], -1.0f, 1.0f) * 32767)), 2);
}

void Write(const std::string& name, const Wave& wave) { WriteWave(name, {&wave}); }
void Write(const std::string& name, const Stereo& wave) { WriteWave(name, {&wave.left, &wave.right}); }
