#pragma once

#include <map>
#include <string>
#include <tuple>

#include "Band.h"

// A piece of music that goes round, written part after part:
//
//     Piece piece(72, 4);            // beats a minute, beats a bar
//     piece.Part("Am7 F C/E G");     // four bars. What follows is played in them, until the next part
//     piece.Hold(Pad, 1);            // the chords
//     piece.Root(LowTone, "x---x-", 1); // their lowest notes, 5: the fifth above; steps fill each bar evenly
//     piece.Figure(Harp, "0213", 1); // their notes, from the lowest: 4 is often the first one, an octave up
//     piece.Beat(Drum, "X--x", 1);   // X is louder
//     piece.Tune(Flute, "e5:3 d5:1 | c5:4 | g4:2 c5 | -:2 b4", 1); // beats; without them, as long as the
//     last
class Piece {
public:
    // Of all notes of a call; they can swell or fade through the part.
    struct Loudness {
        Loudness(float steady) : from(steady), to(steady) {}
        Loudness(float from, float to) : from(from), to(to) {}
        float from, to;
    };

    Piece(float beatsPerMinute, int bar) : m_Beat(60 / beatsPerMinute), m_Bar(float(bar)) {}

    void Part(const std::string& chords);
    void Hold(Instrument, Loudness, int octave = 0);
    void Root(Instrument, const std::string& steps, Loudness, int octave = 0);
    void Figure(Instrument, const std::string& steps, Loudness, int octave = 0);
    void Beat(Instrument, const std::string& steps, Loudness);
    void Tune(Instrument, const std::string& notes, Loudness, int octave = 0);

    Stereo Finish(float echo = 0.32f); // in a hall

private:
    struct Chord {
        int root, fifth; // of the bass; the octave where the lowest note is not the chord's own
        std::vector<int> notes;
    };
    struct Note {
        float beat, beats;
        Instrument instrument;
        int pitch;            // 60: the middle C
        float loudness, side; // 0: left, 1: right
    };
    static Chord Read(const std::string& name);
    void Add(Instrument, float beat, float beats, int pitch, Loudness, float accent, float side);
    float Begin() const { return m_End - float(m_Chords.size()) * m_Bar; } // of the part, in beats

    float m_Beat, m_Bar;         // s, beats
    float m_End = 0;             // beats
    std::vector<Chord> m_Chords; // of the part, one a bar
    std::vector<Note> m_Notes;
};
