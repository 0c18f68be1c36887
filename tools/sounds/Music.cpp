/*
 * Holds music as scores in code and turns a score into stereo sound when its function is called. A
 * function creates a Piece from a tempo and the beats in a bar, opens a passage with Part and its
 * chords, adds voices to that passage, and returns what Finish gives. Part therefore comes before
 * the voices that belong to it, and Finish comes last. The functions share no data, so one piece
 * can be changed without touching another. Pieces pairs them with names, by which main picks what
 * to render and Mixed sets the loudness.
 */
#include "Music.h"

#include "Score.h"

// Each chapter has a piece of two to three minutes that goes round: themes, and passages that rest from them.
// The title's tune (f# e d c# a) comes back in the warehouse and the base, in minor, and at the end.
namespace {

// A quiet evening in D.
Stereo MenuMusic() {
    // 66 beats a minute, four to a bar. The passages have 4, 8, 8, 4, 8 and 4 chords at one chord
    // a bar: 36 bars or 144 beats, about 131 seconds. A passage added or cut changes this sum.
    Piece piece(66, 4);
    // The letter after a slash is the bass note. Gmaj7/D keeps the d of the chords on both sides,
    // so the harmony moves while the ground stands still.
    piece.Part("Dadd9 Gmaj7/D Dadd9 A7sus4");
    piece.Hold(Pad, {0.6f, 1});
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Piano, "0-2-3-1-", {0.3f, 0.5f});

    // A bar line parts the bars, and the number after a colon is a length in beats. A note without
    // one keeps the last length, even across a bar line: c#5 and a4 take the 2 of d5:2 and fill 2
    // + 2 = 4 beats. Lengths in a bar have to add up to the beats given to Piece, or tune and
    // chords drift apart.
    const std::string tune =
        "f#5:1.5 e5:.5 d5:2 | c#5 a4 | d5:1.5 e5:.5 f#5:2 | e5:3 d5:1 | "
        "a5:1.5 f#5:.5 e5:2 | c#5 e5 | d5:1 b4 a4:2 | b4:4";
    // Eight chords for the eight bars of the tune. Both strings serve two passages, so a change
    // here is heard twice.
    const std::string chords = "Dadd9 F#m7 Gmaj7 A7sus4 D/F# F#m7 Gmaj7 A7sus4";
    piece.Part(chords);
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.9f);
    piece.Tune(Glass, tune, 1.2f);

    // A second thought, in B minor.
    piece.Part("Bm7 F#m7 G D/F# Em7 Bm G Asus4");
    piece.Hold(Strings, {0.35f, 0.6f});
    piece.Hold(Pad, 0.5f);
    piece.Root(LowTone, "x---", 0.9f);
    piece.Figure(Harp, "0123", 0.35f, 1);
    piece.Tune(Piano,
               "b4:1 c#5 d5 f#5 | e5:3 c#5:1 | d5 b4 g4 b4 | a4:3 f#4:1 | "
               "g4 b4 e5 g5 | f#5:2 d5 | b4:1 d5 g5 f#5 | e5:4",
               1.1f);

    // Nobody speaks.
    piece.Part("Gmaj7 D/F# Em9 Asus4");
    piece.Hold(Pad, 0.9f);
    piece.Root(LowTone, "x---", 0.7f);
    piece.Tune(Glass, "-:2 b5 | -:4 | -:2 f#5 | -:4", 0.7f);

    piece.Part(chords);
    piece.Hold(Strings, 0.5f);
    piece.Hold(Pad, 0.6f);
    piece.Root(LowTone, "x-5-", 0.9f);
    piece.Figure(Piano, "0213", 0.35f, 1);
    piece.Tune(Flute, tune, 0.9f);
    piece.Tune(Glass, "-:3 a5:1 | -:4 | -:3 b5:1 | -:4 | -:3 a5:1 | -:4 | -:3 f#5:1 | e5:4", 0.5f);

    piece.Part("Dadd9 Gmaj7/D Dadd9 Gmaj7/D");
    // The pad's pair ends on 0.6, where the opening's pair begins, and the piano sinks to 0.25,
    // near the opening's 0.3. That keeps the seam small when the piece goes round.
    piece.Hold(Pad, {0.9f, 0.6f});
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Piano, "0-2-3-1-", {0.4f, 0.25f});
    return piece.Finish();
}

// The old warehouse at night: A minor, a patient pulse of plucked wire.
Stereo WarehouseMusic() {
    Piece piece(76, 4);
    piece.Part("Am9 Am9 Fmaj7 E7sus4");
    piece.Hold(Pad, {0.5f, 0.9f});
    piece.Figure(Wire, "02132132", {0.35f, 0.6f}, 1);
    piece.Root(LowTone, "x---", {0.5f, 0.9f});

    // The tune has g natural over C in its third bar and g# over E7 in its last. Notes and chords
    // are separate strings, so a new chord may need a new note.
    const std::string first =
        "e5:2 c5:1 d5 | c5:3 a4:1 | g4 c5 e5:2 | d5:4 | "
        "e5:2 c5:1 b4 | a4:2 f4:1 a4 | c5:2 b4:1 a4 | b4:2 g#4";
    const std::string chords = "Am9 Fmaj7 C G Am9 Dm7 Fmaj7 E7";
    piece.Part(chords);
    piece.Hold(Pad, 0.9f);
    piece.Figure(Wire, "02132132", 0.55f, 1);
    piece.Root(LowTone, "x--x----", 0.9f);
    piece.Tune(Glass, first, 1.1f);

    // The title's tune, darker.
    const std::string second =
        "c5:1.5 b4:.5 a4:2 | g4 d5 | e5:1.5 d5:.5 c5:2 | b4:3 g4:1 | "
        "a4 c5 f5 e5 | d5:2 b4 | c5:1 e5 g5:2 | f5:1 e5 d5 b4";
    // E7 closes this passage and leads to A minor. Am9 does follow both times: first in the empty
    // halls, then at the piece's own beginning when it goes round.
    const std::string others = "Fmaj7 G Am7 Em7 Fmaj7 G C/E E7";
    piece.Part(others);
    piece.Hold(Strings, {0.4f, 0.65f});
    piece.Hold(Pad, 0.5f);
    piece.Figure(Piano, "0-1-2-1-", 0.35f);
    piece.Root(LowTone, "x---x---", 0.9f);
    piece.Tune(Piano, second, 1.1f);

    // Empty halls: the tune is gone, iron rings somewhere.
    piece.Part("Am9 Em7 Fmaj7 Dm7 Am9 Em7 Fmaj7 E7sus4");
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.7f);
    piece.Beat(Drum, "X-------", 0.35f);
    // Silence is written out because rests carry the time: -:1 b5:3 is one beat of nothing and
    // three of b. Without the full rests in the odd bars the notes would come too early.
    piece.Tune(Glass, "-:4 | -:1 b5:3 | -:4 | -:2 a5 | -:4 | -:1 g5:3 | -:4 | -:2 b4", 0.6f);

    piece.Part(chords);
    piece.Hold(Strings, 0.5f);
    piece.Hold(Pad, 0.5f);
    piece.Figure(Wire, "0213213242132132", 0.45f, 1);
    piece.Root(LowTone, "x--x--x-", 1);
    piece.Beat(Drum, "X--x----", 0.5f);
    piece.Beat(Shaker, "--x---x-", 0.15f);
    piece.Tune(Strings, first, 0.9f);

    piece.Part(others);
    piece.Hold(Choir, 0.35f);
    piece.Hold(Pad, 0.6f);
    piece.Figure(Wire, "02132132", {0.5f, 0.3f}, 1);
    piece.Root(LowTone, "x---x---", 0.9f);
    piece.Tune(Glass, second, 1);
    // Long notes, taken from the chord of their bar: a over Fmaj7, b over G, c over Am7, and so on
    // to d and g# over E7. A change to the chords above has to be checked against this line as
    // well as against the tune.
    piece.Tune(Strings, "a4:4 | b4 | c5 | b4 | c5 | d5 | e5 | d5:2 g#4", {0.3f, 0.5f});
    return piece.Finish();
}

// Open sky: G major with a flat seventh, in no hurry.
Stereo SurfaceMusic() {
    Piece piece(74, 4);
    piece.Part("Gsus2 F/G C/G Gsus2");
    piece.Hold(Pad, {0.9f, 1});
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Harp, "0-1-2---", {0.5f, 0.7f}, 1);

    // Piece is given no key, so sharps stand at the notes themselves. The f5 here is natural and
    // fits the F chords below; the next passage has D chords instead and writes f#5.
    const std::string first =
        "d5:3 g5:1 | a5:2 f5:1 c5 | e5:3 g5:1 | d5:4 | "
        "b4:1 d5 g5 b5 | a5:2 f5 | g5:1 e5 c5 e5 | d5:4";
    const std::string chords = "Gadd9 F C G Em7 F C Dsus4";
    piece.Part(chords);
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Harp, "01234321", 0.4f);
    piece.Tune(Flute, first, 1);

    piece.Part("Em C G/B D Em C Am7 D");
    piece.Hold(Strings, {0.4f, 0.7f});
    piece.Root(LowTone, "x--x", 0.9f);
    piece.Figure(Thumb, "0-21-2-1", 0.4f, 1);
    piece.Beat(Drum, "X-----x-", 0.4f);
    piece.Tune(Piano,
               "g4:1 b4 e5:2 | e5:1 d5 c5 g4 | b4:2 d5 | a4:4 | "
               "g4:1 b4 e5 f#5 | g5:2 e5 | c5:1 e5 g5 a5 | f#5:2 d5",
               1.1f);

    // Only sand, and a string now and then.
    piece.Part("Cmaj7 G/B Am7 Cmaj7 G/B Dsus4");
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.6f);
    // Each run is built from its chord: g b e over Cmaj7, e g c over Am7, d g b over G/B. The full
    // rests between them leave every second bar to the pad and the bass.
    piece.Tune(Harp, "-:1 g5 b5 e6 | -:4 | -:1 e5 g5 c6 | -:4 | -:1 d5 g5 b5 | a5:4", 0.6f);

    piece.Part(chords);
    piece.Hold(Pad, 0.6f);
    piece.Hold(Choir, 0.3f);
    piece.Root(LowTone, "x--x--x-", 1);
    piece.Figure(Harp, "01234321", 0.45f);
    piece.Figure(Thumb, "0-21-2-1", 0.3f, 1);
    piece.Beat(Drum, "X--x--x-", 0.5f);
    piece.Beat(Shaker, "x-xxx-xx", 0.13f);
    piece.Tune(Strings, first, 1);
    // The flute fills the gaps of the strings. In the fourth bar they hold d5 for all four beats,
    // and the flute comes in on the third with b5 and a5.
    piece.Tune(Flute, "-:4 | -:2 c6:1 a5 | g5:4 | -:2 b5:1 a5 | g5:4 | c6 | e6:2 c6 | a5:4", {0.35f, 0.6f});

    piece.Part("Em C G/B D Em C D Dsus4");
    piece.Hold(Strings, {0.6f, 0.3f});
    piece.Hold(Pad, 0.6f);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Harp, "0-1-2-3-", {0.5f, 0.3f}, 1);
    piece.Tune(Flute, "e5:2 g5 | e5:3 c5:1 | d5:2 g5 | f#5:4 | g5:2 b5 | g5:3 e5:1 | a5:2 f#5 | g5:4", 0.9f);
    return piece.Finish();
}

// Work that never ends: C minor in sevens, between anvils and a press.
Stereo FactoryMusic() {
    // Seven beats to a bar: 40 bars are 280 beats, which at 116 a minute last about 145 seconds.
    Piece piece(116, 7);
    // Patterns in this piece have 7 or 14 steps, to come out even with seven beats. With 14 there
    // are two steps to a beat, so the second stroke of the press, on step 7, falls on beat 4.
    const std::string hammers = "x-x---x---x---", pressing = "X-----x-------";
    piece.Part("Cm Cm Cm Cm");
    piece.Hold(Pad, {0.4f, 0.7f});
    piece.Root(Growl, "x-x-x--x-x-x--", {0.7f, 0.9f}, 1);
    piece.Beat(Press, pressing, {0.8f, 0.9f});
    piece.Beat(Anvil, "------x-----x-", {0.08f, 0.2f});

    // Each bar opens with three beats and goes on with 2 + 2 or 4. The second note thus starts on
    // beat 4, together with the press. Other lengths that add up to seven would still fit the bar
    // but lose that meeting.
    const std::string first =
        "c5:3 eb5:2 d5 | c5:3 g4:4 | ab4:3 c5:2 eb5 | d5:3 bb4:4 | "
        "c5:3 eb5:2 g5 | f5:3 c5:4 | eb5:3 c5:2 ab4 | b4:3 d5:4";
    const std::string chords = "Cm Cm Ab Bb Cm Fm Ab G";
    piece.Part(chords);
    piece.Hold(Pad, 0.6f);
    piece.Root(Growl, "x-x-x--x-x-x--", 0.75f, 1);
    piece.Figure(Wire, "0-1-2-0-2-1-2-", 0.3f, 1);
    piece.Beat(Press, pressing, 0.9f);
    piece.Beat(Anvil, "------x-----x-", 0.18f);
    piece.Tune(Horn, first, 0.9f);

    // Somebody dreams of a wide road.
    piece.Part("Eb Bb/D Cm7 Abmaj7 Eb Bb Fm7 G7");
    piece.Hold(Strings, {0.5f, 0.8f});
    piece.Root(LowTone, "x------", 0.9f);
    piece.Figure(Piano, "0123210", 0.4f, 1);
    piece.Beat(Shaker, "--x-x-x", 0.12f);
    // Here the long half often comes first, 4 + 3, which loosens the grip of the machines. In the
    // third bar eb5 has no length of its own and takes the 3 of bb4:3, so the bar is 3 + 2 + 2.
    piece.Tune(Flute,
               "g5:4 f5:3 | d5:4 bb4:3 | eb5 d5:2 c5 | c5:4 eb5:3 | "
               "g5 bb5:4 | f5:3 d5:4 | ab5:3 g5:2 f5 | g5:4 b4:3",
               1);

    // Only the machines.
    piece.Part("Cm Db/C Cm Fm/C Cm Db/C Cm G7/B");
    piece.Hold(Pad, 0.7f);
    piece.Root(Growl, "x-----x-------", 0.6f, 1);
    piece.Beat(Press, "X-------------", 0.7f);
    piece.Beat(Anvil, "----x---x-----", {0.1f, 0.2f});
    piece.Beat(Shaker, hammers, 0.14f);
    piece.Figure(Wire, "----0-1-----2-", {0.2f, 0.4f}, 1);

    piece.Part(chords);
    piece.Hold(Strings, 0.6f);
    piece.Root(Growl, "x-x-x-xx-x-x-x", 0.8f, 1);
    piece.Figure(Wire, "02132102132102", 0.35f, 1);
    piece.Beat(Press, "X-----x---x---", 0.95f);
    piece.Beat(Snare, "----x-------x-", 0.3f);
    piece.Beat(Anvil, "------x-----x-", 0.15f);
    piece.Tune(Horn, first, 0.9f);
    // The 7 is written once and holds for all eight bars. Every note belongs to its chord, up to
    // c6 over Ab and b5 over G, so it stays in tune with the horn's harmony.
    piece.Tune(Strings, "g5:7 | eb5 | eb5 | f5 | g5 | ab5 | c6 | b5", {0.4f, 0.7f});

    piece.Part("Cm Bb/C Cm Cm");
    piece.Hold(Strings, {0.6f, 0.1f});
    piece.Hold(Pad, 0.4f);
    piece.Root(Growl, "x-x-x--x-x-x--", {0.8f, 0.5f}, 1);
    piece.Beat(Press, pressing, {0.9f, 0.6f});
    return piece.Finish(0.25f);
}

// Under the mountain: E minor, low voices, drops.
Stereo MineMusic() {
    Piece piece(58, 4);
    piece.Part("Em F/E Em F/E");
    piece.Hold(Choir, {0.45f, 0.7f}, -1);
    piece.Hold(Pad, 0.6f);
    piece.Root(LowTone, "x---", 0.8f);
    // Sounds only in the bars of Em, which has both b and g. F/E has neither, and there the glass
    // rests.
    piece.Tune(Glass, "-:3 b5:1 | -:4 | -:1 g5:3 | -:4", 0.5f);

    const std::string first =
        "e4:3 g4:1 | g4:2 e4 | a4:1 c5 b4 a4 | f#4:4 | e4:2 b4 | d5:3 b4:1 | c5:2 a4:1 f4 | f#4:2 d#4";
    const std::string chords = "Em C Am7 Bsus4 Em G F B7";
    piece.Part(chords);
    piece.Hold(Pad, 0.9f);
    // The pair ends at 0: the choir is gone by the end of this passage. The next two do without
    // it, and it returns at 0.6 with the same chords.
    piece.Hold(Choir, {0.5f, 0}, -1);
    piece.Root(LowTone, "x---", 0.9f);
    piece.Beat(Drum, "X------x", 0.4f);
    piece.Tune(Strings, first, 1);

    // Drops, and what answers them.
    piece.Part("Cmaj7 Am7 Em9 Fmaj7 Am7 Bsus4");
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.6f);
    // A rest passes its length on as a note does. In the second bar the last rest takes the 1 of
    // e6:1, so 2 + 1 + 1 = 4. The b5 after the bar line takes that 1 too, and its bar is 1 + 3.
    piece.Tune(Glass, "-:1 g5 -:2 | -:2 e6:1 - | b5 -:3 | -:2 a5:1 c6 | - e5 -:2 | -:1 b5 f#5:2", 0.7f);

    // A lamp: the same dark, seen from its light.
    piece.Part("Am Em F C Am Em B7 B7");
    piece.Hold(Pad, 0.7f);
    piece.Hold(Strings, {0.2f, 0.5f});
    piece.Root(LowTone, "x-5-", 0.9f);
    piece.Figure(Harp, "01232123", 0.4f, 1);
    // The text is split inside the seventh bar. The space before the closing quote keeps d#5 and
    // f#5 apart, as adjacent literals are joined with nothing between them.
    piece.Tune(Flute,
               "c5:2 b4:1 a4 | b4:3 g4:1 | a4 c5 f5 e5 | e5:2 c5 | c5:1 d5 e5 a5 | g5:2 e5 | f#5:1 e5 d#5 "
               "f#5 | b4:4",
               0.9f);

    piece.Part(chords);
    piece.Hold(Choir, 0.6f);
    piece.Hold(Pad, 0.5f);
    piece.Root(LowTone, "x--x", 1);
    piece.Beat(Drum, "X--x---x", 0.5f);
    piece.Figure(Thumb, "0---2---", 0.3f, 1);
    piece.Tune(Strings, first, 0.9f);
    piece.Tune(Glass, "-:2 b5 | -:4 | -:2 e5 | -:4 | -:2 g5 | -:4 | -:2 c6 | b5:4", 0.5f);
    return piece.Finish(0.45f);
}

// Dawn and an open road: E major, rolling.
Stereo DriveMusic() {
    Piece piece(120, 4);
    const std::string rolling = "0213213202132132";
    piece.Part("E E A/E A/E E E A/E Bsus4");
    piece.Hold(Pad, {0.7f, 0.9f});
    piece.Figure(Wire, rolling, {0.45f, 0.6f}, 1);
    piece.Root(Growl, "x-x-x-x-", {0.4f, 0.7f}, 1);
    piece.Beat(Kick, "X---X---", {0.3f, 0.8f});

    const std::string first =
        "g#4:1 b4 e5:2 | d#5:1.5 c#5:.5 b4:2 | e5:1.5 f#5:.5 g#5:2 | e5 c#5 | "
        "b4:1 e5 g#5 b5 | b5:2 g#5:1 f#5 | e5 c#5 e5 a5 | f#5:4";
    const std::string chords = "E B C#m A E G#m A B";
    // Holds the piece by reference and adds to whichever passage is open, so it has to be called
    // after Part, once for each passage that wants it. The opening and the quiet passage write
    // their own beats instead.
    const auto drums = [&piece] {
        piece.Beat(Kick, "X---X-x-", 0.85f);
        piece.Beat(Snare, "--X---X-", 0.35f);
        piece.Beat(Shaker, "x-xxx-xx", 0.14f);
    };
    // Each pass opens a new Part, so the eight chords make sixteen bars. The flag changes only
    // what lies on top: the second pass gives the tune to another instrument and adds long notes
    // in the strings.
    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Pad, 0.7f);
        piece.Figure(Wire, rolling, 0.45f, 1);
        piece.Root(Growl, "x-x-x-x-", 0.7f, 1);
        drums();
        // The loudness goes with the instrument, not with the pass: 1.2 for the piano and 0.9 for
        // the horn. The last loop swaps their order, and the numbers move with them.
        piece.Tune(again ? Horn : Piano, first, again ? 0.9f : 1.2f);
        if (again) piece.Tune(Strings, "b5:4 | f#5 | g#5 | e5 | g#5 | b5 | c#6 | b5", {0.3f, 0.6f});
    }
    for (const bool again : {false, true}) {
        piece.Part("C#m A E B F#m A E/G# B");
        piece.Hold(Strings, again ? 0.7f : 0.5f);
        piece.Root(Growl, "x--x--x-", 0.75f, 1);
        piece.Figure(Harp, "01234321", 0.45f, 1);
        drums();
        piece.Tune(again ? Strings : Flute,
                   "c#5:2 e5:1 g#5 | a5:3 g#5:1 | g#5:2 e5:1 b4 | f#5:4 | "
                   "a5:2 f#5:1 c#5 | e5 a5 c#6:2 | b5 g#5 | f#5:4",
                   1);
    }

    // The road runs by itself.
    piece.Part("A E/G# F#m7 E A E/G# F#m7 E Amaj7 E/G# F#m7 Bsus4");
    // With E/G# in second place the bass walks down a, g#, f#, e. A plain E there would break the
    // line with a leap.
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Piano, "0-1-2-3-", {0.4f, 0.6f}, 1);
    piece.Beat(Shaker, "x-x-x-x-", {0.05f, 0.15f});

    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Strings, 0.5f);
        piece.Figure(Wire, rolling, 0.45f, 1);
        piece.Root(Growl, again ? "x-x-x-x-" : "x-xxx-xx", 0.75f, 1);
        drums();
        piece.Tune(again ? Piano : Horn, first, again ? 1.2f : 0.9f);
        if (!again) piece.Tune(Flute, "-:2 b5 | -:4 | -:2 e6 | -:4 | -:2 g#5 | -:4 | -:2 c#6 | b5:4", 0.6f);
    }
    return piece.Finish(0.22f);
}

// Over the roofs: F sharp minor, always half a step ahead.
Stereo EscapeMusic() {
    Piece piece(126, 4);
    // The zeros stand on steps 1, 4 and 7 of each eight, which cuts them into 3 + 3 + 2. The
    // opening's kick strikes steps 1 and 5, so the two pull against each other.
    const std::string running = "0120120201201202";
    piece.Part("F#m F#m D/F# D/F# F#m F#m D C#7");
    piece.Root(Growl, "x-xxx-xx", {0.7f, 0.8f}, 1);
    piece.Figure(Wire, running, {0.35f, 0.5f}, 1);
    piece.Hold(Strings, {0.3f, 0.6f});
    piece.Beat(Kick, "X---X---", {0.4f, 0.9f});

    // The closing f5 is the same key as e#, the third of C#7. It leads up to the f# of the chord
    // that follows, so it is not a missing sharp.
    const std::string first =
        "f#5:3 g#5:1 | a5:2 f#5 | e5:1.5 c#5:.5 e5:2 | b4:4 | "
        "c#5:1 f#5 a5 g#5 | f#5:2 d5 | a5:1 f#5 d5 f#5 | f5:4";
    const std::string chords = "F#m D A E F#m Bm D C#7";
    const auto drums = [&piece] {
        piece.Beat(Kick, "X--xX---", 0.85f);
        piece.Beat(Snare, "--X---Xx", 0.35f);
        piece.Beat(Shaker, "xxxxxxxx", 0.12f);
    };
    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Pad, 0.6f);
        piece.Root(Growl, "x-xxx-xx", 0.75f, 1);
        piece.Figure(Wire, running, 0.45f, 1);
        drums();
        piece.Tune(Strings, first, 0.9f);
        if (again) piece.Tune(Horn, "f#4:4 | a4 | c#5 | b4 | a4 | d5 | f#5 | f5", {0.5f, 0.8f});
    }
    for (const bool again : {false, true}) {
        piece.Part("D E F#m C#m D E A C#7");
        piece.Hold(Strings, 0.6f);
        piece.Root(Growl, "x--x--x-", 0.8f, 1);
        piece.Figure(Piano, "0-1-2-1-", 0.4f, 1);
        drums();
        piece.Tune(Horn,
                   "a4:2 d5 | b4:1 e5 g#5:2 | a5:3 g#5:1 | e5:2 c#5 | "
                   "f#5:1 e5 d5 f#5 | g#5:2 b5 | c#6 a5 | g#5:4",
                   0.9f);
        // The only difference between the two passes. Chords, drums and tune are repeated as they
        // were.
        if (again) piece.Figure(Wire, running, 0.4f, 1);
    }

    // Behind a chimney: he gets his breath back, and sees the evening.
    piece.Part("Bm7 C#m7 Dmaj7 A/C# Bm7 C#m7 Dmaj7 E Bm7 C#m7 Dmaj7 C#7");
    piece.Hold(Pad, 1);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Tune(Piano,
               "f#5:2 d5 | e5:4 | f#5:2 a5 | e5:4 | d5:2 f#5 | g#5:4 | a5:2 f#5 | e5:4 | "
               "f#5:2 d5 | e5 g#5 | a5 c#6 | g#5:4",
               0.9f);
    // Grows from 0.2 to 0.7 over twelve bars, so that the drums of the last loop do not break in
    // on silence.
    piece.Beat(Drum, "X-------", {0.2f, 0.7f});

    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Strings, 0.5f);
        piece.Hold(Choir, again ? 0.4f : 0.2f);
        piece.Root(Growl, "x-xxx-xx", 0.8f, 1);
        piece.Figure(Wire, running, 0.45f, 1);
        drums();
        piece.Tune(again ? Horn : Flute, first, 0.9f);
    }
    return piece.Finish(0.22f);
}

// Light through leaves: a slow waltz in F.
Stereo GardenMusic() {
    Piece piece(96, 3);
    piece.Part("Fmaj7 Bbmaj7/F Fmaj7 Bbmaj7/F Fmaj7 Bbmaj7/F Gm7 C7sus4");
    piece.Hold(Pad, {0.5f, 0.9f});
    piece.Figure(Harp, "012321", {0.3f, 0.5f}, 1);
    piece.Root(LowTone, "x--", 0.7f);

    // Sixteen bars of three beats. The lone rest at the end takes the 3 of f5:3 and fills the last
    // bar; without it there would be fifteen bars of tune to sixteen chords.
    const std::string first =
        "c5:1 f5 a5 | bb5:2 g5:1 | a5 e5 c5 | d5:3 | c5:1 f5 g5 | a5:2 f5:1 | g5 d5 bb4 | c5:3 | "
        "c5:1 f5 a5 | d6:2 bb5:1 | c6 a5 e5 | f5:2 d5:1 | bb4 d5 g5 | e5:2 c5:1 | f5:3 | -";
    const std::string chords = "Fmaj7 Gm7 Am7 Bb F Dm Gm7 C7 Fmaj7 Gm7 Am7 Bb Gm7 C7 F F";
    piece.Part(chords);
    piece.Hold(Pad, 0.8f);
    piece.Figure(Harp, "0-1-2-", 0.5f);
    piece.Root(LowTone, "x--", 0.8f);
    piece.Tune(Flute, first, 0.9f);

    // Shade.
    piece.Part("Dm Am Bb F Gm Dm Eb C Dm Am Bb F/A Gm7 Bb C7sus4 C7");
    piece.Hold(Strings, {0.35f, 0.6f});
    piece.Figure(Piano, "-1-2-1", 0.3f);
    piece.Root(LowTone, "x--", 0.9f);
    piece.Tune(Strings,
               "a4:2 d5:1 | c5:2 a4:1 | bb4 c5 d5 | c5:2 a4:1 | bb4:2 g4:1 | a4 f4 d4 | g4 bb4 eb5 | e5:3 | "
               "f5:2 d5:1 | e5:2 c5:1 | d5 f5 bb5 | a5:2 f5:1 | g5 f5 d5 | f5:2 d5:1 | c5:3 | bb4",
               1);

    // Water drips from a roof of glass.
    piece.Part("Bbmaj7 F/A Gm7 F Bbmaj7 F/A Gm7 F Ebmaj7 Bb/D C7sus4 C7");
    piece.Hold(Pad, 0.9f);
    piece.Root(LowTone, "x--", 0.5f);
    piece.Tune(Thumb,
               "-:1 a5 d6 | c6:3 | -:1 f5 bb5 | a5:3 | -:1 d6 f6 | c6:3 | -:1 bb5 g5 | a5:3 | "
               "-:1 g5 d6 | bb5:3 | -:1 f5 g5 | e5:3",
               0.7f);

    piece.Part(chords);
    piece.Hold(Strings, 0.45f);
    piece.Hold(Pad, 0.5f);
    piece.Figure(Harp, "012343", 0.45f);
    piece.Root(LowTone, "x-5", 0.9f);
    piece.Beat(Shaker, "--x-x-", 0.08f);
    piece.Tune(Glass, first, 1);
    piece.Tune(Flute, "a5:3 | d5 | e5 | f5 | a5 | d6 | bb5 | g5 | a5 | g5 | e5 | f5 | d5 | g5 | a5 | -",
               0.4f);

    piece.Part("F Bb/F F Bb/F Dm7 Gm7 C7sus4 C7sus4");
    // Falls from 0.9 to 0.5, the opening's pair turned round, so the end meets the beginning.
    piece.Hold(Pad, {0.9f, 0.5f});
    piece.Figure(Harp, "012321", {0.45f, 0.25f}, 1);
    piece.Root(LowTone, "x--", 0.7f);
    return piece.Finish();
}

// White rooms: B minor, and a signal that nobody answers.
Stereo BaseMusic() {
    Piece piece(62, 4);
    // Four bars that each come to four beats: the first is 2 + .5 + .5 + 1. The f# sounds in bars
    // one and three, over Bmadd9, where it is the fifth.
    const std::string signal = "-:2 f#6:.5 f#6 -:1 | -:4 | -:2 f#6:.5 f#6 -:1 | -:4";
    piece.Part("Bmadd9 Gmaj7 Bmadd9 Gmaj7");
    piece.Hold(Pad, {0.5f, 1});
    piece.Root(LowTone, "x---", 0.7f);
    piece.Tune(Glass, signal, 0.5f);

    piece.Part("Bmadd9 Gmaj7 Em9 F#m7 Bm D/A Gmaj7 Asus4");
    piece.Hold(Pad, 0.9f);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Tune(Piano, "f#5:2 c#5 | d5:3 b4:1 | g4:2 b4 | a4:4 | f#5:2 e5:1 d5 | a4:4 | b4:1 d5 g5 f#5 | e5:4",
               1.1f);

    // Voices, from behind the walls.
    piece.Part("Gmaj7 A Bm F#m Gmaj7 A D F#7");
    piece.Hold(Choir, {0.6f, 1});
    piece.Root(LowTone, "x---", 0.9f);
    piece.Beat(Drum, "X-------", {0.2f, 0.5f});
    piece.Tune(Choir, "b4:4 | c#5 | d5 | c#5 | d5 | e5 | f#5 | e5", {0.4f, 0.8f});

    // The title's tune, as somebody remembers it who was hurt.
    piece.Part("Bm F#m7 G A Bm F#m7 Em7 F#7");
    piece.Hold(Strings, {0.25f, 0.55f});
    piece.Hold(Pad, 0.5f);
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Harp, "0---2---", 0.35f, 1);
    // The first five notes are those of the menu's tune, each a third lower: f# e d c# a becomes d
    // c# b a f#, with the same lengths. The last bar's a# belongs to F#7 and leads back to b.
    piece.Tune(Glass,
               "d5:1.5 c#5:.5 b4:2 | a4 f#4 | b4:1.5 c#5:.5 d5:2 | c#5:4 | "
               "f#5:1.5 d5:.5 c#5:2 | a4 c#5 | b4:1 g4 e4 g4 | a#4:4",
               1.1f);

    piece.Part("Bmadd9 Gmaj7 Em9 F#m7 Bmadd9 Gmaj7 Em9 F#m7");
    piece.Hold(Pad, {1, 0.7f});
    piece.Root(LowTone, "x---", 0.7f);
    piece.Figure(Piano, "0-----2-", {0.4f, 0.2f}, 1);
    // The bar line in the middle is needed, or the last rest and the first would run together. The
    // signal now also falls on Em9, where f# is the ninth, so one pitch serves both chords.
    piece.Tune(Glass, signal + " | " + signal, 0.45f);
    return piece.Finish(0.5f);
}

// Something big has come: D minor, hammered.
Stereo BattleMusic() {
    Piece piece(144, 4);
    // One number moves the whole set and keeps its balance: 0.9 gives the drum 0.9, the snare 0.36
    // and the anvil 0.108. The loops below use 0.9, 0.8 under the choir, and 0.95 at the end.
    const auto drums = [&piece](float loudness) {
        piece.Beat(Drum, "X-xX-xX-", loudness);
        piece.Beat(Snare, "--X---Xx", loudness * 0.4f);
        piece.Beat(Anvil, "x-------", loudness * 0.12f);
    };
    piece.Part("Dm Dm Eb/D Dm Dm Dm Eb/D A7");
    piece.Root(Growl, "x-xx-xx-", 0.9f, 1);
    piece.Hold(Strings, {0.2f, 0.7f});
    piece.Beat(Drum, "X--X--X-", {0.6f, 1});

    const std::string first =
        "d5:3 e5:1 | f5:2 d5 | eb5:3 bb4:1 | d5:4 | f5:3 g5:1 | a5:2 f5 | g5:1 f5 eb5 g5 | e5:2 c#5";
    const std::string chords = "Dm Dm Eb Dm F Dm Eb A7";
    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Strings, 0.5f);
        piece.Root(Growl, "x-xx-xx-", 0.85f, 1);
        piece.Figure(Wire, "01201202", 0.35f, 1);
        drums(0.9f);
        piece.Tune(Horn, first, 1);
        if (again) piece.Tune(Strings, "a5:4 | d6 | bb5 | a5 | c6 | d6 | eb6 | c#6", {0.5f, 0.8f});
    }
    // The same eight bars twice, sixteen in all. The count matters for the length: the piece has
    // 72 bars, 288 beats, which is two minutes at 144.
    for (int round = 0; round < 2; ++round) {
        piece.Part("Bb C Dm Dm Gm Dm Eb A7");
        piece.Hold(Choir, 0.7f);
        piece.Root(Growl, "x--x--x-", 0.85f, 1);
        drums(0.8f);
        piece.Tune(
            Strings,
            "d5:2 f5 | e5:1 g5 c6:2 | a5:3 f5:1 | d5:4 | bb4:2 d5 | f5:1 a5 d6:2 | bb5:1 g5 eb5 g5 | a5:4",
            1);
    }

    // It circles.
    piece.Part("Dm Eb/D Dm Eb/D Gm/D Dm Eb Eb Dm Eb/D Dm Eb/D Gm/D Dm A7 A7");
    // Sixteen bars without a tune. The slashes hold the bass on d except over Eb and A7, so the
    // pairs below, all rising, have to carry the tension.
    piece.Hold(Strings, {0.3f, 0.6f}, -1);
    piece.Root(Growl, "x-----x-", {0.7f, 0.9f}, 1);
    piece.Beat(Drum, "X-----xx", {0.5f, 1});
    piece.Beat(Shaker, "xxxxxxxx", {0.05f, 0.2f});
    piece.Figure(Wire, "0---1-2-", {0.2f, 0.5f}, 1);

    for (const bool again : {false, true}) {
        piece.Part(chords);
        piece.Hold(Choir, 0.5f);
        piece.Root(Growl, "x-xx-xx-", 0.85f, 1);
        // The eight steps of the first loop's wire, written twice to make sixteen.
        piece.Figure(Wire, "0120120201201202", 0.35f, 1);
        drums(0.95f);
        piece.Tune(again ? Strings : Horn, first, 1);
    }
    return piece.Finish(0.2f);
}

// The title's tune comes home, with the warehouse's wire under it.
Stereo EndingMusic() {
    Piece piece(70, 4);
    // A copy of the menu's tune, not a shared string. Only the last bar differs, with b4 e5 in
    // place of a held b4, so a change to one has to be made in the other by hand.
    const std::string tune =
        "f#5:1.5 e5:.5 d5:2 | c#5 a4 | d5:1.5 e5:.5 f#5:2 | e5:3 d5:1 | "
        "a5:1.5 f#5:.5 e5:2 | c#5 e5 | d5:1 b4 a4:2 | b4 e5";
    const std::string chords = "Dadd9 F#m7 Gmaj7 Asus4 D/F# F#m7 Gmaj7 A7sus4";
    piece.Part(chords);
    piece.Hold(Pad, {0.6f, 1});
    piece.Root(LowTone, "x---", 0.8f);
    piece.Tune(Piano, tune, 1.1f);

    piece.Part(chords);
    piece.Hold(Strings, {0.3f, 0.6f});
    piece.Hold(Pad, 0.6f);
    piece.Figure(Wire, "02132132", {0.25f, 0.5f}, 1);
    piece.Root(LowTone, "x--x----", 0.9f);
    piece.Tune(Glass, tune, 1.2f);

    piece.Part("Bm G D A Bm G Em7 A");
    piece.Hold(Strings, {0.6f, 0.9f});
    piece.Figure(Harp, "01234321", 0.5f);
    piece.Root(LowTone, "x--x--x-", 1);
    piece.Beat(Drum, "X--x----", {0.4f, 0.7f});
    piece.Tune(
        Flute,
        "b5:2 f#5 | d5:1 g5 b5:2 | a5:3 f#5:1 | e5:4 | d5:1 f#5 b5 c#6 | d6:2 b5 | g5:1 b5 e6 d6 | c#6:4", 1);

    piece.Part(chords);
    piece.Hold(Strings, 0.7f);
    piece.Hold(Choir, 0.45f);
    piece.Figure(Wire, "0213213242132132", 0.45f, 1);
    piece.Root(LowTone, "x--x--x-", 1);
    piece.Beat(Drum, "X--x--x-", 0.7f);
    // Horn and strings play the same notes together. Each has 0.8, where the piano alone had 1.1
    // and the glass 1.2, because two voices in unison add up.
    piece.Tune(Horn, tune, 0.8f);
    piece.Tune(Strings, tune, 0.8f);

    piece.Part("Bb C Dadd9 Dadd9 Gmaj7 D/F# Gmaj7 Dadd9");
    piece.Hold(Pad, {1, 0.7f});
    piece.Root(LowTone, "x---", 0.8f);
    piece.Figure(Piano, "0-2-3-1-", {0.5f, 0.25f});
    // The f natural over Bb turns into f# over Dadd9, and that step brings back the major. The
    // lone rest takes the 4 before it and fills the fourth bar.
    piece.Tune(Glass, "d5:2 f5 | e5 g5 | f#5:4 | - | -:2 b5 | a5:4 | -:2 f#5 | d5:4", 0.8f);
    return piece.Finish();
}

// Short ones, for moments.

// Somebody has seen the robot: a low pulse that does not let go.
Stereo DangerMusic() {
    // Four bars, 16 beats, under nine seconds. The chords move by a single half step, from Edim to
    // Fdim, and back when it starts again.
    Piece piece(112, 4);
    piece.Part("Edim Edim Fdim Fdim");
    piece.Hold(Strings, 0.35f);
    piece.Root(Growl, "xxxxxxxx", 0.9f, 1);
    piece.Beat(Drum, "X---x---", 0.7f);
    return piece.Finish();
}

// A memory: two chords that never settle.
Stereo FlashbackMusic() {
    // With eight beats to a bar two chords last 16 beats, about 19 seconds. The lengths follow: 1
    // + 3 + 2 + 2 = 8.
    Piece piece(50, 8);
    piece.Part("Am9 Fmaj7");
    piece.Hold(Pad, 1);
    piece.Tune(Glass, "-:1 b5:3 a5:2 e5 | -:1 c6:3 g5:2 f5", 1);
    return piece.Finish();
}

// Out of sight at last: C major, breathing out.
Stereo SafeMusic() {
    Piece piece(60, 8);
    piece.Part("Cmaj7 Fmaj7");
    piece.Hold(Pad, 1);
    piece.Tune(Glass, "-:2 e5:3 g5 | -:2 c5:3 d5", 0.9f);
    return piece.Finish();
}

// A chase: wire that climbs over a falling bass.
Stereo RunMusic() {
    Piece piece(150, 4);
    piece.Part("Am Am G G F F E E");
    // The fall in the bass comes from the chords, two bars each on a, g, f and e. The same steps
    // in every bar keep the chase even.
    piece.Root(Growl, "xxxx", 0.9f, 1);
    piece.Figure(Wire, "01232134", 0.6f, 1);
    piece.Beat(Kick, "X-x-X-x-", 0.7f);
    return piece.Finish();
}

// Something is near: a heartbeat below notes that rub.
Stereo NervousMusic() {
    // Em9 has a b and Em7b5 a b flat. That half step, back and forth, is what rubs.
    Piece piece(72, 4);
    piece.Part("Em9 Em7b5 Em9 Em7b5");
    piece.Hold(Strings, 0.4f, 1);
    piece.Beat(Drum, "Xx------Xx------", 0.9f);
    return piece.Finish();
}

// From an old screen: a music box in three time.
Stereo VideoMusic() {
    Piece piece(84, 3);
    piece.Part("C F G C");
    piece.Hold(Pad, 0.4f);
    piece.Tune(Thumb, "g5:1 e5 c5 | a5 f5 c5 | g5 d5 b4 | e5 c5 g4", 1);
    return piece.Finish();
}

} // namespace

// The way in to the functions above, which the unnamed namespace hides from other sources. A new
// piece is not rendered until it has a row here. The list is built on the first call and lives
// until the program ends, so the reference stays valid.
const std::vector<Composition>& Pieces() {
    // The part before the slash matters: Mixed matches Music/ names to a kind with a fixed
    // loudness of -25, measured over the whole piece. The numbers in the scores thus set the
    // balance of voices and passages rather than the final level. Main looks for its text anywhere
    // in a name, with case: Music/4 picks both Music/4_1 and Music/4_2.
    static const std::vector<Composition> all = {
        {"Music/Menu", MenuMusic},           {"Music/1_1", WarehouseMusic}, {"Music/2_1", SurfaceMusic},
        {"Music/3_1", FactoryMusic},         {"Music/4_1", MineMusic},      {"Music/4_2", DriveMusic},
        {"Music/5_1", EscapeMusic},          {"Music/6_1", GardenMusic},    {"Music/7_1", BaseMusic},
        {"Music/Battle", BattleMusic},       {"Music/Ending", EndingMusic}, {"Music/danger", DangerMusic},
        {"Music/flashback", FlashbackMusic}, {"Music/safe", SafeMusic},     {"Music/run", RunMusic},
        {"Music/nervous", NervousMusic},     {"Music/video", VideoMusic},
    };
    return all;
}
