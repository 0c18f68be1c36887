#include "Mix.h"

#include <algorithm>
#include <cmath>
#include <regex>

namespace {

// Loudness is in decibels below full, without the bass, which small speakers don't play.
constexpr float kBass = 100;         // Hz
constexpr float kMoment = 0.2f;      // s: an effect is as loud as its loudest moment
constexpr float kHighestPeak = 0.7f; // the rest is for what sounds with it

// A sound that is made within its kind's range stays as it is. The first kind that fits counts.
struct Kind {
    const char* names;
    float least, most;
};
constexpr Kind kKinds[] = {
    {"Music/.*", -25, -25},
    {"Ambience/.*", -33, -33},
    // Steps, and what else the robot does all the time.
    {"zeph(Move|Slide|Crawl|Idle|.*Climb$|GroundLow).*|humanFoot.*", -29, -25},
    // Hums that never end.
    {".*(Sway|Idle)|ballNoise|ballSpark|cameraScan|slopeMagLight", -32, -26},
    // The interface and the boards.
    {"(ui|doc|logo|screen|puzzle|flashback).*|.*Select", -27, -21},
    // Blows, blasts and warnings.
    {".*(Explode|Damage|Break|Roar|Hit|GroundHigh|Overload|Siren|Alert|Pre[A-Z]|LastAttack|Laser).*|boss(Ground|Foot|Act).*",
     -21, -16},
    // Machines, and all else.
    {".*", -25, -20},
};

float Loudness(const Wave& wave, size_t window) {
    const float share = 1 - std::exp(-kTurn * kBass / kRate);
    std::vector<double> energy = {0}; // up to each sample
    float bass = 0;
    double most = 0;
    for (const float sample : wave) {
        bass += (sample - bass) * share;
        energy.push_back(energy.back() + (sample - bass) * (sample - bass));
        most = std::max(most, energy.back() - energy[energy.size() - std::min(energy.size(), window + 1)]);
    }
    return float(10 * std::log10(most / double(window)));
}

void Adjust(const std::string& name, const std::vector<Wave*>& channels, size_t window) {
    const Kind& kind = *std::ranges::find_if(
        kKinds, [&](const Kind& kind) { return std::regex_match(name, std::regex(kind.names)); });
    float loudness = 0, peak = 0;
    for (const Wave* wave : channels) {
        loudness += Loudness(*wave, window) / float(channels.size());
        for (const float sample : *wave) peak = std::max(peak, std::abs(sample));
    }
    const float change = std::clamp(loudness, kind.least, kind.most) - loudness;
    const float gain = std::min(std::pow(10.0f, change / 20), kHighestPeak / peak);
    for (Wave* wave : channels)
        for (float& sample : *wave) sample *= gain;
}

} // namespace

Wave Mixed(const std::string& name, Wave effect) {
    Adjust(name, {&effect}, size_t(kMoment * kRate));
    return effect;
}

Stereo Mixed(const std::string& name, Stereo composition) {
    Adjust(name, {&composition.left, &composition.right}, composition.left.size());
    return composition;
}
