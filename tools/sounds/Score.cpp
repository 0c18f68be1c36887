/*
 * Turns short texts of chords, steps and notes into a stereo loop. Part reads chords and moves the
 * end of the piece on; the writing methods then place notes in that part through Add, which stores
 * them in beats from the start of the piece. Finish renders the stored notes, lays them around a
 * loop as long as the parts together and adds echoes. So Part comes before the methods that fill
 * it, and Finish comes last.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace {

// The number of a note in its octave; moves on behind its name.
int NoteName(const char*& text) {
    constexpr int kNotes[] = {9, 11, 0, 2, 4, 5, 7}; // a to g
    const int letter = (*text | 0x20) - 'a';
    if (letter < 0 || letter > 6) throw std::runtime_error(std::string("not a note: ") + text);
    int note = kNotes[letter];
    // The first letter is taken already, so "bb" is 11 - 1 = 10. The result can leave 0 to 11, as
    // "cb" does with -1: Read folds it back, Tune lets it cross into the next octave.
    for (++text; *text == '#' || *text == 'b'; ++text) note += *text == '#' ? 1 : -1;
    return note;
}

// As loud as the others while it is loudest.
Wave Even(Wave wave) {
    constexpr size_t kMoment = kRate / 10;
    // Follows the energy of the last tenth of a second and brings the loudest such stretch to a
    // root mean square of 0.05. The floor of 1e-9 keeps a silent wave from dividing by zero.
    double energy = 0, most = 1e-9;
    for (size_t i = 0; i < wave.size(); ++i) {
        energy += double(wave[i]) * wave[i];
        if (i >= kMoment) energy -= double(wave[i - kMoment]) * wave[i - kMoment];
        most = std::max(most, energy);
    }
    const float gain = 0.05f / float(std::sqrt(most / kMoment));
    for (float& sample : wave) sample *= gain;
    return wave;
}

// The same each time, yet in no order: people are not exact.
float Luck(size_t number) { return std::fmod(float(number % 9973) * 0.618034f, 1.0f) * 2 - 1; }

} // namespace

Piece::Chord Piece::Read(const std::string& name) {
    static const std::map<std::string, std::vector<int>> kKinds = {
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},         {"7", {0, 4, 7, 10}},     {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}},      {"m6", {0, 3, 7, 9}},     {"add9", {0, 2, 4, 7}},
        {"madd9", {0, 2, 3, 7}}, {"m9", {2, 3, 7, 10}},    {"maj9", {2, 4, 7, 11}},  {"sus2", {0, 2, 7}},
        {"sus4", {0, 5, 7}},     {"7sus4", {0, 5, 7, 10}}, {"9sus4", {0, 2, 5, 10}}, {"5", {0, 7}},
        {"dim", {0, 3, 6}},      {"m7b5", {0, 3, 6, 10}},
    };
    const char* text = name.c_str();
    const int root = NoteName(text);
    std::string kind = text;
    const size_t slash = kind.find('/');
    // For "C/E", text is now "/E": the bass is read from "E" and the kind is cut to "", a major
    // chord.
    const char* bass = slash == kind.npos ? name.c_str() : text + slash + 1;
    kind.resize(std::min(slash, kind.size()));
    if (!kKinds.contains(kind)) throw std::runtime_error("not a chord: " + name);
    // The 12 keeps the remainder from going negative for notes below e. E gives 28, d sharp 39.
    const int lowest = (NoteName(bass) + 12 - 4) % 12 + 28; // from the low E up
    Chord chord{lowest, lowest + (slash == kind.npos ? 7 : 12), {}};
    for (const int step : kKinds.at(kind)) {
        constexpr int kLowest = 55; // all chords lie within one octave, so that their voices move little
        // Folds notes into 55 to 66: Am7 has 9, 12, 16 and 19, which become 57, 60, 64 and 55.
        chord.notes.push_back((root + step + 12 - kLowest % 12) % 12 + kLowest);
    }
    std::ranges::sort(chord.notes);
    // Cmaj7 gives 55, 59, 60, 64, so 59 goes up to 71. Figure counts from the lowest note, hence
    // the second sort.
    for (size_t i = 0; i + 1 < chord.notes.size(); ++i)
        if (chord.notes[i + 1] == chord.notes[i] + 1) chord.notes[i] += 12; // they would rub
    std::ranges::sort(chord.notes);
    return chord;
}

void Piece::Part(const std::string& chords) {
    m_Chords.clear();
    std::istringstream names(chords);
    for (std::string name; names >> name;) m_Chords.push_back(Read(name));
    // Begin takes the same length off m_End, so the new part starts where the last one ended.
    m_End += float(m_Chords.size()) * m_Bar;
}

void Piece::Add(Instrument instrument, float beat, float beats, int pitch, Loudness loudness, float accent,
                float side) {
    // From 0 to 1 through the part: with loudness 0.2 to 0.6 over 16 beats, beat 8 gets 0.4.
    const float way = beat / (float(m_Chords.size()) * m_Bar);
    const float now = loudness.from + (loudness.to - loudness.from) * way;
    m_Notes.push_back({Begin() + beat, beats, instrument, pitch, now * accent, side});
}

void Piece::Hold(Instrument instrument, Loudness loudness, int octave) {
    for (size_t bar = 0; bar < m_Chords.size(); ++bar) {
        const std::vector<int>& notes = m_Chords[bar].notes;
        // The root of the number of notes keeps chords of three and four about equally loud.
        for (size_t i = 0; i < notes.size(); ++i)
            Add(instrument, float(bar) * m_Bar, m_Bar, notes[i] + 12 * octave, loudness,
                1 / std::sqrt(float(notes.size())), 0.15f + 0.7f * float((i * 2 + bar) % 4) / 3);
    }
}

void Piece::Root(Instrument instrument, const std::string& steps, Loudness loudness, int octave) {
    const float step = m_Bar / float(steps.size());
    for (size_t bar = 0; bar < m_Chords.size(); ++bar)
        for (size_t i = 0; i < steps.size(); ++i) {
            if (steps[i] == '-') continue;
            // Hyphens hold a note: in "x---x-" at 4 beats a bar, the notes last 2.67 and 1.33
            // beats. If no other note follows, npos is cut to the end of the bar.
            const size_t next = std::min(steps.find_first_not_of('-', i + 1), steps.size());
            const int pitch = steps[i] == '5' ? m_Chords[bar].fifth : m_Chords[bar].root;
            Add(instrument, float(bar) * m_Bar + float(i) * step, float(next - i) * step, pitch + 12 * octave,
                loudness, i == 0 ? 1 : 0.75f, 0.5f);
        }
}

void Piece::Figure(Instrument instrument, const std::string& steps, Loudness loudness, int octave) {
    const float step = m_Bar / float(steps.size());
    for (size_t bar = 0; bar < m_Chords.size(); ++bar)
        for (size_t i = 0; i < steps.size(); ++i) {
            // Unlike in Root, a hyphen is silence here, since notes last one step.
            if (steps[i] == '-') continue;
            const std::vector<int>& notes = m_Chords[bar].notes;
            // On a triad, 4 is the second note an octave up: 4 % 3 = 1, 4 / 3 = 1.
            const size_t number = size_t(steps[i] - '0');
            Add(instrument, float(bar) * m_Bar + float(i) * step, step,
                notes[number % notes.size()] + 12 * (octave + int(number / notes.size())), loudness,
                i == 0  ? 1
                : i % 2 ? 0.6f
                        : 0.8f,
                (i + bar) % 2 ? 0.75f : 0.25f);
        }
}

void Piece::Beat(Instrument instrument, const std::string& steps, Loudness loudness) {
    const float step = m_Bar / float(steps.size());
    // Length and pitch are the same for all hits, so Finish renders one wave for an instrument's
    // hits.
    for (size_t bar = 0; bar < m_Chords.size(); ++bar)
        for (size_t i = 0; i < steps.size(); ++i)
            if (steps[i] != '-')
                Add(instrument, float(bar) * m_Bar + float(i) * step, 0, 60, loudness,
                    steps[i] == 'X' ? 1 : 0.55f, 0.5f + 0.1f * Luck(i));
}

void Piece::Tune(Instrument instrument, const std::string& notes, Loudness loudness, int octave) {
    std::istringstream words(notes);
    float beat = 0, beats = 1;
    const float end = float(m_Chords.size()) * m_Bar;
    const auto complain = [&](const std::string& where) {
        throw std::runtime_error("the tune \"" + notes + "\" misses its bar at beat " + where);
    };
    for (std::string word; words >> word;) {
        if (word == "|") {
            // Compared exactly: lengths like 0.5 or 0.25 add up without rounding, while 0.1 may
            // drift and be refused.
            if (std::fmod(beat, m_Bar) != 0) complain(std::to_string(beat));
            continue;
        }
        if (const size_t colon = word.find(':'); colon != word.npos)
            beats = std::stof(word.substr(colon + 1));
        if (word[0] != '-') {
            const char* text = word.c_str();
            // NoteName has moved text on to the octave, a single digit: e5 is 4 + 12 * 6 = 76.
            const int note = NoteName(text), pitch = note + 12 * (*text - '0' + 1 + octave);
            const float accent = std::fmod(beat, m_Bar) == 0 ? 1 : 0.85f;
            Add(instrument, beat, beats, pitch, loudness, accent, 0.5f);
            // They come 0.75 and 1.5 beats later and do not move beat, so they can ring into the
            // next part.
            for (const float echo : {1.0f, 2.0f}) // answers from the sides
                Add(instrument, beat + 0.75f * echo, beats, pitch, loudness, 0.17f / echo / echo,
                    echo == 1 ? 0.9f : 0.1f);
        }
        beat += beats;
    }
    // Bar lines may be left out, but the tune must fill the part exactly, with rests if need be.
    if (beat != end) complain(std::to_string(beat));
}

Stereo Piece::Finish(float echo) {
    constexpr float kSeam = 0.04f; // s: no note begins where the piece does, which would click
    std::map<std::tuple<Instrument, int, float>, Wave> played;
    Stereo sound{Silence(m_End * m_Beat), Silence(m_End * m_Beat)};
    for (size_t i = 0; i < m_Notes.size(); ++i) {
        const Note& note = m_Notes[i];
        Wave& wave = played[{note.instrument, note.pitch, note.beats}];
        if (wave.empty())
            wave =
                Even(note.instrument(440 * std::pow(2.0f, float(note.pitch - 69) / 12), note.beats * m_Beat));
        // With at most 0.006 s of luck, the start stays above 0.03 s, so AddAround gets no
        // negative time.
        const float start = kSeam + note.beat * m_Beat + 0.006f * Luck(i);
        const float loudness = note.loudness * (1 + 0.08f * Luck(i * 7));
        // The squares of the two gains add up to 1, so a note keeps its power wherever it sits.
        AddAround(sound.left, wave, loudness * std::sqrt(1 - note.side), start);
        AddAround(sound.right, wave, loudness * std::sqrt(note.side), start);
    }
    return Room(sound, 3, echo);
}
