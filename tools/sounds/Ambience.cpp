/*
 * Builds stereo beds from filtered noise and tones, each made to close on itself, and lists them
 * by name. Six of the eight go through Place, which strews sounds from a callback over the noise;
 * the wind and the factory's hum shape each side by themselves. Chance comes from fixed seeds and
 * from multiples of fixed steps, so nothing here depends on a clock or on earlier calls.
 */
#include <cmath>

#include "Music.h"

// The places' own sounds. They go round without a seam.
namespace {

// A bed of dull noise, with sounds of a place scattered over it.
constexpr float kPlaceLength = 16; // s

Stereo Place(float dullness, int count, float loudness, const std::function<Wave(float luck)>& sound) {
    // Loop gets 18 s of noise for 16 s of place, so there are 2 s to spare for closing the seam.
    // Seeds 7 and 8 keep the sides apart.
    Stereo place{Level(Loop(Low(Noise(kPlaceLength + 2, At(1), 7), dullness), kPlaceLength), 0.2f),
                 Level(Loop(Low(Noise(kPlaceLength + 2, At(1), 8), dullness), kPlaceLength), 0.2f)};
    for (int i = 1; i <= count; ++i) {
        // The fraction left of i * step, at least 0 and below 1. With 0.618 the first three are
        // 0.618, 0.236 and 0.854, so sounds start at about 9.9, 3.8 and 13.7 s. Luck, loudness,
        // side and time use different steps, or they would rise and fall together.
        const auto spread = [i](float step) {
            return std::fmod(float(i) * step, 1.0f);
        }; // evenly, in no order
        const Wave wave = Level(sound(spread(0.755f)), loudness * (0.4f + 0.6f * spread(0.57f)));
        AddAround(place.left, wave, 1 - spread(0.414f), spread(0.618f) * kPlaceLength);
        AddAround(place.right, wave, spread(0.414f), spread(0.618f) * kPlaceLength);
    }
    return Room(place, 2.5f, 0.3f);
}

// Wind around corners.
Stereo Wind() {
    Stereo wind;
    for (Wave* side : {&wind.left, &wind.right}) {
        const float shift = side == &wind.left ? 0.0f : 2.5f;
        // Stays within 110 to 550 Hz. Both periods, 10 and 2.5 s, fit whole into the loop of 10 s,
        // so the filter ends where it began; a period that does not fit would break this.
        const auto gusts = [=](float t) {
            return 330 + 160 * std::sin(kTurn * (t + shift) / 10) + 60 * std::sin(kTurn * t / 2.5f);
        };
        *side = Level(Loop(Band(Noise(12, At(1), side == &wind.left ? 5 : 6), gusts, 4), 10), 0.3f);
    }
    return wind;
}

// Air in ducts, a transformer far away.
Stereo FactoryHum() {
    Stereo hum;
    for (Wave* side : {&hum.left, &hum.right}) {
        const unsigned seed = side == &hum.left ? 3 : 4;
        const Wave noise = Noise(14, At(1), seed);
        Wave air = Low(noise, 180);
        Add(air,
            Band(
                noise, [](float t) { return 420 + 120 * std::sin(kTurn * t / 12); }, 2),
            0.05f);
        *side = Loop(air, 12);
        // The right side lies 0.25 Hz higher, which still closes: 50.25 * 12 = 603 waves. Against
        // the left it drifts once round in 4 s.
        for (const float f : {50.0f, 100.0f, 150.0f, 200.0f}) // whole waves fit into 12 s
            Add(*side, Tone(12, At(f + (seed == 3 ? 0 : 0.25f)), At(1)), 0.02f * 50 / f);
        *side = Level(*side, 0.35f);
    }
    return hum;
}

// Hammers in other halls.
Stereo WorksNoise() {
    return Place(160, 14, 0.14f, [](float luck) { return Strike(90 + 260 * luck, 1.2f, {1, 2.76f, 5.4f}); });
}

// Water drips.
Stereo CaveNoise() {
    return Place(70, 11, 0.12f, [](float luck) {
        return Tone(0.15f, Slide(700 + 600 * luck, 1900 + 600 * luck, 0.08f), Fall(0.14f));
    });
}

// Small waves reach a shore, and gurgle below it.
Stereo ShoreNoise() {
    return Place(160, 18, 0.24f, [](float luck) {
        const float length = 1.2f + luck;
        const auto roll = [=](float t) {
            return std::pow(std::sin(kTurn / 2 * std::min(t / length, 1.0f)), 2.0f);
        };
        Wave lap =
            Band(Noise(length, roll, unsigned(100 + 900 * luck)), Slide(900 - 300 * luck, 420, length), 1.5f);
        for (int i = 0; i < 3; ++i)
            Add(lap, Tone(0.07f, Slide(380 + 300 * luck, 800 + 200 * luck, 0.07f), Fall(0.07f)), 0.3f,
                length * 0.5f + 0.11f * float(i) * (1 + luck));
        return lap;
    });
}

// Wheels on rails, far below.
Stereo CityNoise() {
    return Place(320, 6, 0.07f, [](float luck) {
        Wave wheels;
        for (const float at : {0.0f, 0.14f, 0.6f, 0.74f})
            Add(wheels, Strike(130 + 50 * luck, 0.2f, {1, 2.3f}), 1, at);
        return wheels;
    });
}

// Leaves and small birds.
Stereo GardenNoise() {
    return Place(700, 13, 0.06f, [](float luck) {
        const auto swell = [](float t) { return std::sin(kTurn * t / 0.16f); };
        const Wave chirp = Tone(0.08f, Slide(2600 + 1400 * luck, 4200 - 1500 * luck, 0.08f), swell);
        Wave song;
        // Two to five chirps: luck 0.755 gives 2 + int(3.02) = 5. Each lasts 0.08 s and the next
        // begins after 0.13 s, which leaves a short gap.
        for (int i = 0; i < 2 + int(luck * 4); ++i) Add(song, chirp, 1, float(i) * 0.13f);
        return song;
    });
}

// Clean air, and instruments that talk to themselves.
Stereo BaseNoise() {
    return Place(240, 5, 0.03f,
                 [](float luck) { return Tone(0.4f, At(luck < 0.5f ? 1480 : 1976), Fall(0.35f)); });
}

} // namespace

const std::vector<Composition>& Ambiences() {
    static const std::vector<Composition> all = {
        {"Ambience/Factory", FactoryHum}, {"Ambience/Wind", Wind},        {"Ambience/Works", WorksNoise},
        {"Ambience/Cave", CaveNoise},     {"Ambience/Shore", ShoreNoise}, {"Ambience/City", CityNoise},
        {"Ambience/Garden", GardenNoise}, {"Ambience/Base", BaseNoise},
    };
    return all;
}
