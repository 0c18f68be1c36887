#pragma once

#include <functional>
#include <string>
#include <vector>

// A small synthesizer: waves are lists of samples, 1 is full loudness.
constexpr int kRate = 44100;
constexpr float kTurn = 6.2831853f;

using Wave = std::vector<float>;
using Line = std::function<float(float seconds)>; // a value that changes

inline Line At(float value) {
    return [=](float) { return value; };
}
Line Slide(float from, float to, float seconds); // in equal steps of pitch
Line Fall(float seconds);                        // from 1, to a thousandth in this time

Wave Silence(float seconds);
Wave Tone(float seconds, Line frequency, Line loudness,
          std::vector<float> overtones = {}); // loudness of 2f, 3f ...
Wave Noise(float seconds, Line loudness, unsigned seed = 1);
// Struck things: partials at ratios of a pitch, higher ones die sooner.
Wave Strike(float pitch, float seconds, const std::vector<float>& ratios);
// Lets through what is around a frequency; a higher "sharpness" rings.
Wave Band(const Wave& wave, Line frequency, float sharpness);
Wave Low(const Wave& wave, float frequency);

void Add(Wave& to, const Wave& wave, float loudness = 1, float seconds = 0); // grows when needed
void AddAround(Wave& loop, const Wave& wave, float loudness, float seconds); // what is too long begins again
Wave Loop(const Wave& wave, float seconds); // without a seam: the rest is blended into the beginning
Wave Level(Wave wave, float peak);

struct Stereo {
    Wave left, right;
};
Stereo Room(const Stereo& loop, float seconds, float share); // echoes of a loop, across its seam

void Write(const std::string& name, const Wave& wave);
void Write(const std::string& name, const Stereo& wave);
