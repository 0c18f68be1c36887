#include "Music.h"

#include <algorithm>
#include <cmath>

// Pieces that go round without a seam: soft chords that breathe, a slow melody on glass, a low bass.
namespace {

float Pitch(int note) { return 440 * std::pow(2.0f, float(note - 69) / 12); } // 60: the middle C

struct Note {
    float beat;
    int note;
    float loudness = 1;
};

class Piece {
public:
    Piece(int beats, float beatsPerMinute) : m_Beat(60 / beatsPerMinute) {
        m_Sound.left = m_Sound.right = Silence(float(beats) * m_Beat);
    }

    // Swells and fades into the next chord.
    void Chord(float beat, float beats, const std::vector<int>& notes, float loudness) {
        const float length = beats * m_Beat, whole = length * 1.6f;
        const auto swell = [=](float t) {
            const float rise = std::min(t / (length * 0.5f), 1.0f),
                        end = std::min((whole - t) / (length * 0.6f), 1.0f);
            return rise * rise * (3 - 2 * rise) * end * end * (3 - 2 * end);
        };
        int side = 0;
        for (const int note : notes)
            for (const float detune : {0.9975f, 1.0f, 1.0027f}) {
                const float breath = 0.13f + 0.02f * float(side);
                const auto level = [=](float t) {
                    return swell(t) * (0.85f + 0.15f * std::sin(kTurn * breath * t));
                };
                const Wave wave =
                    Tone(whole, At(Pitch(note) * detune), level, {0.42f, 0.2f, 0.1f, 0.06f, 0.03f});
                Place(wave, beat, loudness, float(side++ % 5) / 4);
            }
    }
    // A bell of glass with its echo on the other side.
    void Bell(const Note& note, float loudness) {
        const float f = Pitch(note.note);
        Wave wave = Tone(3.2f, At(f),
                         [](float t) { return std::min(t / 0.012f, 1.0f) * std::exp(-2.1f * t); }, {0.1f});
        Add(wave, Tone(1.2f, At(f * 2.756f), Fall(0.9f)), 0.12f);
        Add(wave, Tone(0.5f, At(f * 5.4f), Fall(0.3f)), 0.05f);
        Place(wave, note.beat, loudness * note.loudness, 0.4f);
        Place(wave, note.beat + 0.75f, loudness * note.loudness * 0.3f, 0.85f);
        Place(wave, note.beat + 1.5f, loudness * note.loudness * 0.12f, 0.15f);
    }
    void Bass(float beat, float beats, int note, float loudness) {
        const float length = beats * m_Beat;
        const auto level = [=](float t) {
            return std::min(t / 0.08f, 1.0f) * std::min((length - t) / 0.4f, 1.0f) * std::exp(-0.35f * t);
        };
        Place(Tone(length, At(Pitch(note)), level, {0.25f, 0.08f}), beat, loudness, 0.5f);
    }
    void Pluck(float beat, int note, float loudness, float side) {
        Place(Low(Tone(0.9f, At(Pitch(note)),
                       [](float t) { return std::min(t / 0.004f, 1.0f) * std::exp(-7 * t); },
                       {0.5f, 0.3f, 0.15f}),
                  2400),
              beat, loudness, side);
    }

    Stereo Finish() const {
        Stereo sound = Room(m_Sound, 3.5f, 0.35f);
        float peak = 0;
        for (const Wave* wave : {&sound.left, &sound.right})
            for (const float sample : *wave) peak = std::max(peak, std::abs(sample));
        for (Wave* wave : {&sound.left, &sound.right})
            for (float& sample : *wave) sample *= 0.7f / peak;
        return sound;
    }

private:
    void Place(const Wave& wave, float beat, float loudness, float side) { // 0: left, 1: right
        AddAround(m_Sound.left, wave, loudness * std::sqrt(1 - side), beat * m_Beat);
        AddAround(m_Sound.right, wave, loudness * std::sqrt(side), beat * m_Beat);
    }

    float m_Beat; // s
    Stereo m_Sound;
};

} // namespace

// A quiet evening in D: open chords and a melody that takes its time.
Stereo MenuMusic() {
    Piece piece(48, 60);
    const std::vector<std::vector<int>> chords = {
        {50, 57, 64, 66, 69}, {47, 54, 61, 66, 69}, {43, 55, 62, 66, 71}, {45, 57, 62, 64, 71},
        {50, 57, 64, 66, 73}, {42, 54, 61, 64, 69}, {43, 55, 62, 66, 69}, {45, 52, 59, 62, 64},
        {47, 54, 62, 66, 69}, {43, 55, 59, 66, 69}, {40, 55, 59, 62, 66}, {45, 57, 59, 62, 64}};
    for (size_t i = 0; i < chords.size(); ++i) {
        piece.Chord(float(i * 4), 4, {chords[i].begin() + 1, chords[i].end()}, 0.05f);
        piece.Bass(float(i * 4), 4, chords[i][0] - 12 + (chords[i][0] < 43 ? 12 : 0), 0.22f);
    }
    for (const Note note :
         {Note{0, 78},       {1.5f, 76, 0.7f},  {2, 74, 0.8f},  {4, 73},        {6, 69, 0.7f},
          {8, 74},           {9.5f, 76, 0.7f},  {10, 78, 0.9f}, {12, 76},       {15, 74, 0.6f},
          {16, 81},          {17.5f, 78, 0.7f}, {18, 76, 0.8f}, {20, 73},       {22, 76, 0.6f},
          {24, 74},          {25, 71, 0.7f},    {26, 69, 0.8f}, {28, 71, 0.9f}, {32, 78},
          {33.5f, 79, 0.7f}, {34, 81, 0.9f},    {36, 78},       {38, 74, 0.7f}, {40, 71},
          {41.5f, 74, 0.7f}, {42, 78, 0.8f},    {44, 76},       {46, 69, 0.5f}})
        piece.Bell(note, 0.16f);
    return piece.Finish();
}

// The old factory wakes: A minor, a patient pulse of plucked wire under long chords.
Stereo FirstChapterMusic() {
    Piece piece(64, 76);
    const std::vector<std::vector<int>> chords = {
        {45, 57, 60, 64, 71}, {41, 57, 60, 64, 69}, {48, 55, 60, 64, 71}, {43, 55, 59, 62, 69},
        {45, 57, 60, 64, 67}, {50, 57, 60, 65, 69}, {41, 53, 60, 64, 67}, {40, 52, 59, 62, 67}};
    for (size_t i = 0; i < chords.size(); ++i) {
        const std::vector<int>& chord = chords[i];
        piece.Chord(float(i * 8), 8, {chord.begin() + 1, chord.end()}, 0.045f);
        piece.Bass(float(i * 8), 6, chord[0] - 12, 0.2f);
        piece.Bass(float(i * 8) + 6, 2, chord[0] - 12, 0.12f);
        constexpr int kPattern[] = {1, 3, 2, 4, 3, 2, 4, 2};
        for (int k = 0; k < 16; ++k) {
            const float accent = k % 8 == 0 ? 1 : k % 2 ? 0.45f : 0.7f;
            piece.Pluck(float(i * 8) + float(k) * 0.5f, chord[size_t(kPattern[k % 8])] + 12, 0.05f * accent,
                        k % 2 ? 0.75f : 0.25f);
        }
    }
    for (const Note note : {Note{8, 76},    {11, 72, 0.7f}, {12, 74, 0.8f}, {16, 79},       {18, 76, 0.7f},
                            {20, 74, 0.8f}, {24, 71},       {27, 69, 0.6f}, {32, 72},       {33.5f, 74, 0.7f},
                            {34, 76, 0.9f}, {38, 72, 0.6f}, {40, 77},       {42, 76, 0.7f}, {44, 69, 0.8f},
                            {48, 76},       {50, 72, 0.7f}, {52, 67, 0.8f}, {56, 71},       {60, 74, 0.6f}})
        piece.Bell(note, 0.13f);
    return piece.Finish();
}

// Somebody has seen the robot: a low pulse that does not let go.
Stereo DangerMusic() {
    Piece piece(16, 112);
    for (int i = 0; i < 32; ++i) {
        const float beat = float(i) * 0.5f;
        piece.Pluck(beat, i % 8 == 6 ? 41 : 40, i % 4 ? 0.09f : 0.16f, i % 2 ? 0.6f : 0.4f);
        if (i % 4 == 0) piece.Bass(beat, 1.5f, i < 16 ? 28 : 29, 0.25f);
    }
    piece.Chord(0, 8, {52, 58, 64}, 0.03f);
    piece.Chord(8, 8, {53, 59, 65}, 0.03f);
    return piece.Finish();
}

// A memory: two chords that never settle.
Stereo FlashbackMusic() {
    Piece piece(16, 50);
    piece.Chord(0, 8, {57, 64, 71, 74}, 0.05f);
    piece.Chord(8, 8, {53, 60, 69, 76}, 0.05f);
    for (const Note note :
         {Note{1, 83}, {4, 81, 0.7f}, {6, 76, 0.8f}, {9, 84}, {12, 79, 0.7f}, {14, 77, 0.6f}})
        piece.Bell(note, 0.12f);
    return piece.Finish();
}

// Out of sight at last: C major, breathing out.
Stereo SafeMusic() {
    Piece piece(16, 60);
    piece.Chord(0, 8, {48, 55, 64, 71}, 0.045f);
    piece.Chord(8, 8, {53, 57, 64, 67}, 0.045f);
    for (const Note note : {Note{2, 76}, {5, 79, 0.6f}, {10, 72, 0.8f}, {13, 74, 0.6f}}) piece.Bell(note, 0.1f);
    return piece.Finish();
}

// A chase: wire that climbs over a falling bass.
Stereo RunMusic() {
    Piece piece(32, 150);
    constexpr int kRoots[] = {45, 43, 41, 40}, kClimb[] = {12, 19, 24, 19, 12, 19, 26, 24};
    for (int i = 0; i < 64; ++i) {
        const float beat = float(i) * 0.5f;
        piece.Pluck(beat, kRoots[i / 16] + kClimb[i % 8], i % 4 ? 0.07f : 0.12f, i % 2 ? 0.7f : 0.3f);
        if (i % 2 == 0) piece.Bass(beat, 0.8f, kRoots[i / 16] - 12, 0.22f);
    }
    return piece.Finish();
}

// Something is near: a heartbeat below two notes that rub.
Stereo NervousMusic() {
    Piece piece(16, 72);
    piece.Chord(0, 8, {64, 65, 71}, 0.022f);
    piece.Chord(8, 8, {64, 70, 71}, 0.022f);
    for (int beat = 0; beat < 16; beat += 2) {
        piece.Bass(float(beat), 0.3f, 33, 0.28f);
        piece.Bass(float(beat) + 0.4f, 0.3f, 33, 0.17f);
    }
    return piece.Finish();
}

// From an old screen: a music box in three time.
Stereo VideoMusic() {
    Piece piece(12, 84);
    constexpr int kTune[] = {79, 76, 72, 81, 77, 72, 79, 74, 71, 76, 72, 67};
    for (int i = 0; i < 12; ++i) piece.Bell({float(i), kTune[i], i % 3 ? 0.6f : 1.0f}, 0.12f);
    piece.Chord(0, 6, {60, 64, 69}, 0.025f);
    piece.Chord(6, 6, {55, 60, 62}, 0.025f);
    return piece.Finish();
}

// Wind around corners.
Stereo Wind() {
    Stereo wind;
    for (Wave* side : {&wind.left, &wind.right}) {
        const float shift = side == &wind.left ? 0.0f : 2.5f;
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
        for (const float f : {50.0f, 100.0f, 150.0f, 200.0f}) // whole waves fit into 12 s
            Add(*side, Tone(12, At(f + (seed == 3 ? 0 : 0.25f)), At(1)), 0.02f * 50 / f);
        *side = Level(*side, 0.35f);
    }
    return hum;
}
