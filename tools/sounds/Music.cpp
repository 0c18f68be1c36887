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

    Stereo Finish() const { return Room(m_Sound, 3.5f, 0.35f); }

private:
    void Place(const Wave& wave, float beat, float loudness, float side) { // 0: left, 1: right
        AddAround(m_Sound.left, wave, loudness * std::sqrt(1 - side), beat * m_Beat);
        AddAround(m_Sound.right, wave, loudness * std::sqrt(side), beat * m_Beat);
    }

    float m_Beat; // s
    Stereo m_Sound;
};

// A chapter's piece: one chord to a bar, its first note in the bass.
struct Song {
    float beatsPerMinute;
    int bar; // beats
    std::vector<std::vector<int>> chords;
    std::vector<int> wire; // plucked round and round: which note of the chord; 0 is a rest
    float wireStep;        // beats
    float bassStep;
    std::vector<Note> tune;
};

Stereo Play(const Song& song) {
    Piece piece(int(song.chords.size()) * song.bar, song.beatsPerMinute);
    const float bar = float(song.bar);
    float start = 0;
    for (const std::vector<int>& chord : song.chords) {
        piece.Chord(start, bar, {chord.begin() + 1, chord.end()}, 0.042f);
        for (float beat = 0; beat < bar; beat += song.bassStep)
            piece.Bass(start + beat, song.bassStep, chord[0] - 12, beat == 0 ? 0.2f : 0.14f);
        for (size_t i = 0; float(i) * song.wireStep < bar; ++i) {
            const size_t step = i % song.wire.size(), voice = size_t(song.wire[step]);
            if (voice == 0) continue;
            const float loudness = step == 0 ? 0.055f : 0.032f;
            piece.Pluck(start + float(i) * song.wireStep, chord[voice] + 12, loudness, i % 2 ? 0.75f : 0.25f);
        }
        start += bar;
    }
    for (const Note& note : song.tune) piece.Bell(note, 0.13f);
    return piece.Finish();
}

// A bed of dull noise, with sounds of a place scattered over it.
constexpr float kPlaceLength = 16; // s

Stereo Place(float dullness, int count, float loudness, const std::function<Wave(float luck)>& sound) {
    Stereo place{Level(Loop(Low(Noise(kPlaceLength + 2, At(1), 7), dullness), kPlaceLength), 0.2f),
                 Level(Loop(Low(Noise(kPlaceLength + 2, At(1), 8), dullness), kPlaceLength), 0.2f)};
    for (int i = 1; i <= count; ++i) {
        const auto spread = [i](float step) { return std::fmod(float(i) * step, 1.0f); }; // evenly, in no order
        const Wave wave = Level(sound(spread(0.755f)), loudness * (0.4f + 0.6f * spread(0.57f)));
        AddAround(place.left, wave, 1 - spread(0.414f), spread(0.618f) * kPlaceLength);
        AddAround(place.right, wave, spread(0.414f), spread(0.618f) * kPlaceLength);
    }
    return Room(place, 2.5f, 0.3f);
}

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

// Open sky: wide chords in G that are in no hurry.
Stereo SurfaceMusic() {
    return Play({66, 8,
                 {{43, 55, 62, 69, 71}, {41, 57, 60, 67, 69}, {48, 55, 62, 64, 67},
                  {43, 55, 59, 62, 69}, {40, 55, 59, 66, 67}, {50, 57, 62, 64, 69}},
                 {1, 0, 2, 3, 0, 4, 0, 0}, 0.5f, 8,
                 {{0, 74}, {3, 79, 0.8f}, {4, 81}, {8, 79, 0.8f}, {11, 77, 0.6f}, {12, 72, 0.7f}, {16, 76},
                  {19, 79, 0.7f}, {20, 86, 0.8f}, {24, 83}, {28, 81, 0.6f}, {32, 79}, {35, 78, 0.7f},
                  {36, 74, 0.8f}, {40, 76}, {44, 69, 0.6f}}});
}

// Work that never ends: C minor in sevens, over a bass like a press.
Stereo FactoryMusic() {
    return Play({104, 7,
                 {{48, 55, 60, 63, 67}, {48, 55, 60, 62, 67}, {44, 56, 60, 63, 67}, {46, 53, 58, 62, 65},
                  {48, 55, 60, 63, 70}, {41, 56, 60, 63, 65}, {44, 56, 60, 62, 68}, {43, 55, 59, 62, 65}},
                 {1, 1, 3, 1, 2, 1, 4}, 0.5f, 1,
                 {{14, 75}, {17, 74, 0.7f}, {18, 72, 0.8f}, {21, 70}, {28, 79}, {31, 77, 0.7f},
                  {32, 75, 0.8f}, {35, 72}, {42, 74}, {45, 75, 0.7f}, {49, 71}}});
}

// Under the mountain: low chords in E minor, and single notes like drops.
Stereo MineMusic() {
    return Play({52, 8,
                 {{40, 47, 52, 55, 59}, {41, 48, 52, 57, 59}, {40, 47, 54, 55, 62}, {45, 48, 52, 55, 59},
                  {47, 47, 52, 54, 57}},
                 {4, 0, 0, 0, 0, 2, 0, 0}, 1, 8,
                 {{2, 83, 0.6f}, {6.5f, 79, 0.4f}, {11, 84, 0.6f}, {12, 77, 0.4f}, {18, 86, 0.5f},
                  {21, 78, 0.5f}, {26, 81, 0.6f}, {29.5f, 76, 0.4f}, {34, 78, 0.6f}}});
}

// Dawn and an open road: E major, rolling.
Stereo DriveMusic() {
    return Play({120, 8,
                 {{40, 56, 59, 64, 66}, {47, 54, 59, 63, 66}, {49, 56, 61, 64, 68}, {45, 57, 61, 64, 71},
                  {40, 56, 59, 64, 68}, {44, 56, 59, 63, 66}, {45, 57, 61, 64, 68}, {47, 54, 59, 64, 66}},
                 {1, 2, 3, 4, 3, 2, 4, 2}, 0.5f, 2,
                 {{0, 80}, {3, 83, 0.8f}, {8, 78}, {16, 76}, {19, 80, 0.8f}, {24, 81}, {28, 80, 0.7f},
                  {32, 83}, {35, 88, 0.8f}, {40, 87}, {44, 83, 0.7f}, {48, 85}, {52, 80, 0.7f}, {56, 78}}});
}

// Over the roofs: F sharp minor, always half a step ahead.
Stereo EscapeMusic() {
    return Play({126, 8,
                 {{42, 54, 61, 66, 69}, {38, 54, 57, 62, 69}, {45, 57, 61, 64, 68}, {40, 56, 59, 64, 71},
                  {42, 54, 61, 64, 69}, {47, 54, 59, 62, 66}, {38, 54, 57, 61, 66}, {49, 56, 61, 65, 68}},
                 {1, 0, 2, 1, 0, 3, 4, 2}, 0.5f, 1,
                 {{0, 78}, {3, 80, 0.7f}, {6, 81, 0.8f}, {11, 78, 0.7f}, {16, 76}, {22, 73, 0.7f}, {24, 71},
                  {32, 85}, {35, 83, 0.7f}, {38, 81, 0.8f}, {40, 78}, {48, 81}, {54, 78, 0.7f}, {56, 77}}});
}

// Something big has come: D minor, hammered.
Stereo BattleMusic() {
    return Play({144, 8,
                 {{38, 50, 57, 62, 65}, {39, 51, 58, 62, 67}, {38, 50, 57, 62, 65}, {48, 52, 55, 60, 64},
                  {46, 50, 58, 62, 65}, {45, 49, 57, 61, 64}},
                 {1, 1, 2, 1, 1, 3, 1, 4}, 0.5f, 0.5f,
                 {{0, 74}, {8, 75}, {11, 79, 0.8f}, {16, 77}, {24, 76}, {27, 72, 0.8f}, {32, 74}, {35, 77, 0.8f},
                  {40, 73}, {44, 81}}});
}

// Light through leaves: a slow waltz in F.
Stereo GardenMusic() {
    return Play({84, 6,
                 {{41, 57, 60, 64, 67}, {43, 55, 59, 62, 69}, {45, 57, 60, 64, 67}, {46, 58, 62, 65, 69},
                  {41, 57, 60, 65, 67}, {50, 57, 60, 64, 65}, {46, 58, 62, 65, 72}, {48, 55, 60, 62, 67}},
                 {1, 2, 3, 4, 3, 2}, 0.5f, 3,
                 {{0, 81}, {2, 84, 0.7f}, {3, 88, 0.8f}, {6, 86}, {9, 83, 0.7f}, {12, 84}, {14, 81, 0.6f},
                  {15, 79, 0.7f}, {18, 77}, {24, 81}, {26, 84, 0.7f}, {27, 89, 0.8f}, {30, 88}, {33, 84, 0.7f},
                  {36, 86}, {39, 81, 0.7f}, {42, 79}}});
}

// White rooms: bare fifths, and a signal that nobody answers.
Stereo BaseMusic() {
    return Play({58, 8,
                 {{47, 59, 66, 73, 78}, {43, 62, 66, 71, 78}, {40, 59, 67, 71, 78}, {42, 61, 66, 71, 76}},
                 {3, 3, 0, 0, 0, 0, 0, 0}, 0.5f, 8,
                 {{4, 90, 0.5f}, {12, 86, 0.5f}, {20, 83, 0.6f}, {22, 85, 0.4f}, {28, 78, 0.6f}}});
}

// The title's tune comes home, with the first chapter's wire under it.
Stereo EndingMusic() {
    return Play({68, 4,
                 {{50, 57, 64, 66, 69}, {47, 54, 61, 66, 69}, {43, 55, 62, 66, 71}, {45, 57, 62, 64, 71},
                  {50, 57, 64, 66, 73}, {42, 54, 61, 64, 69}, {43, 55, 62, 66, 71}, {45, 57, 61, 64, 69},
                  {46, 58, 62, 65, 69}, {48, 55, 62, 64, 67}, {50, 57, 62, 66, 69}, {50, 57, 62, 64, 69}},
                 {1, 3, 2, 4, 3, 2, 4, 2}, 0.5f, 4,
                 {{0, 78}, {1.5f, 76, 0.7f}, {2, 74, 0.8f}, {4, 73}, {6, 69, 0.7f}, {8, 74}, {9.5f, 76, 0.7f},
                  {10, 78}, {12, 76}, {16, 81}, {17.5f, 78, 0.7f}, {18, 76, 0.8f}, {20, 73}, {24, 83},
                  {26, 86}, {28, 85}, {30, 81, 0.8f}, {32, 86}, {36, 88}, {40, 90}, {44, 86, 0.7f}}});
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
        const auto roll = [=](float t) { return std::pow(std::sin(kTurn / 2 * std::min(t / length, 1.0f)), 2.0f); };
        Wave lap = Band(Noise(length, roll, unsigned(100 + 900 * luck)), Slide(900 - 300 * luck, 420, length), 1.5f);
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
        for (const float at : {0.0f, 0.14f, 0.6f, 0.74f}) Add(wheels, Strike(130 + 50 * luck, 0.2f, {1, 2.3f}), 1, at);
        return wheels;
    });
}

// Leaves and small birds.
Stereo GardenNoise() {
    return Place(700, 13, 0.06f, [](float luck) {
        const auto swell = [](float t) { return std::sin(kTurn * t / 0.16f); };
        const Wave chirp = Tone(0.08f, Slide(2600 + 1400 * luck, 4200 - 1500 * luck, 0.08f), swell);
        Wave song;
        for (int i = 0; i < 2 + int(luck * 4); ++i) Add(song, chirp, 1, float(i) * 0.13f);
        return song;
    });
}

// Clean air, and instruments that talk to themselves.
Stereo BaseNoise() {
    return Place(240, 5, 0.03f, [](float luck) { return Tone(0.4f, At(luck < 0.5f ? 1480 : 1976), Fall(0.35f)); });
}

const std::vector<Composition>& Compositions() {
    static const std::vector<Composition> all = {
        {"Music/Menu", MenuMusic},
        {"Music/1_1", FirstChapterMusic},
        {"Music/2_1", SurfaceMusic},
        {"Music/3_1", FactoryMusic},
        {"Music/4_1", MineMusic},
        {"Music/4_2", DriveMusic},
        {"Music/5_1", EscapeMusic},
        {"Music/6_1", GardenMusic},
        {"Music/7_1", BaseMusic},
        {"Music/Battle", BattleMusic},
        {"Music/Ending", EndingMusic},
        {"Music/danger", DangerMusic},
        {"Music/flashback", FlashbackMusic},
        {"Music/safe", SafeMusic},
        {"Music/run", RunMusic},
        {"Music/nervous", NervousMusic},
        {"Music/video", VideoMusic},
        {"Ambience/Factory", FactoryHum},
        {"Ambience/Wind", Wind},
        {"Ambience/Works", WorksNoise},
        {"Ambience/Cave", CaveNoise},
        {"Ambience/Shore", ShoreNoise},
        {"Ambience/City", CityNoise},
        {"Ambience/Garden", GardenNoise},
        {"Ambience/Base", BaseNoise},
    };
    return all;
}
