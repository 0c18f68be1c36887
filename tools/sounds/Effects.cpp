/*
 * Renders one mono wave for each named effect by layering tones, filtered noise and strikes.
 * Helpers build families of sounds from a few numbers, some call each other, and the table at the
 * end ties a name to a function with its numbers filled in. Weights inside a helper set the
 * balance of its layers; where Level comes last it sets the loudness, and the table levels again
 * where another loudness is wanted. Sounds that go round are closed with Loop, AddAround or whole
 * waves, while those that end use Add, which lengthens a wave as needed.
 */
#include "Effects.h"

#include <cmath>

namespace {

// Multiples of the struck pitch, the pitch itself first. At 420 Hz metal also sounds at about 617
// and 878 Hz; because the ratios are not whole numbers, it clangs rather than sings.
const std::vector<float> kMetal = {1, 1.47f, 2.09f, 2.56f, 3.4f, 4.2f}, kWood = {1, 2.4f, 4.1f},
                         kStone = {1, 1.6f};

// A light foot of metal on a floor of its own sound.
Wave Step(float pitch, const std::vector<float>& floor, unsigned seed) {
    Wave step = Strike(pitch, 0.09f, floor);
    // The click of contact follows the pitch: a step at 420 Hz has its noise around 2520 Hz.
    // Another seed gives another click, so callers that repeat steps pass a new one each time.
    Add(step, Band(Noise(0.05f, Fall(0.05f), seed), At(pitch * 6), 1.5f), 0.8f);
    return step;
}

// Eight steps in 1.6 s, none like the other, with the faint whirr of joints.
Wave Steps(float pitch, const std::vector<float>& floor, float grain) {
    // The length is set first, because AddAround works within the wave it is given. Eight steps of
    // 0.2 s fill it, and the spacing stays even when the sound goes round.
    Wave steps = Silence(1.6f);
    constexpr float kPitches[] = {1, 1.12f, 0.96f, 1.07f, 1.03f, 1.15f, 0.93f, 1.09f};
    for (int i = 0; i < 8; ++i) {
        const float at = 0.2f * float(i);
        // Even steps are louder than odd ones, like two feet that do not tread alike. The pitches
        // stray from the given one by 15 percent at most.
        AddAround(steps, Step(pitch * kPitches[i], floor, unsigned(i + 1)), i % 2 ? 0.75f : 0.9f, at);
        // Grain is the loudness of the floor that gives way, heard 0.01 s after the foot: 0.05 on
        // metal, 0.9 on sand. Seeds 20 to 27 stay clear of the seeds 1 to 8 that the steps use.
        AddAround(steps, Band(Noise(0.12f, Fall(0.12f), unsigned(i + 20)), At(2500), 1), grain, at + 0.01f);
        // Half a wave in 0.18 s: it starts and ends at zero, just before the next step at 0.2 s,
        // so the whirr needs no fade of its own.
        const auto swell = [](float t) { return std::sin(kTurn * t / 0.36f); };
        AddAround(steps, Tone(0.18f, Slide(310, 390, 0.18f), swell, {0.3f, 0.2f}), 0.035f, at);
    }
    return Level(steps, 0.5f);
}

Wave Jump() {
    // The glide is over after 0.2 s and the tone holds its top for the last 0.08 s. The noise
    // below climbs in the same 0.2 s, so both are heard as one push.
    Wave jump = Tone(0.28f, Slide(260, 720, 0.2f), Fall(0.3f), {0.3f, 0.12f});
    Add(jump, Band(Noise(0.25f, Fall(0.22f)), Slide(900, 3200, 0.2f), 2), 1.2f);
    return Level(jump, 0.5f);
}

// A fall from low, middle or high: lower and longer.
Wave Landing(float pitch, float seconds, float rattle) {
    // The thump drops from 1.8 times the pitch within 0.06 s, for example from 270 to 150 Hz. The
    // result is not levelled here: callers do that, or add it to a sound of their own, and its raw
    // loudness changes with pitch, length and rattle.
    Wave landing = Tone(seconds, Slide(pitch * 1.8f, pitch, 0.06f), Fall(seconds));
    Add(landing, Strike(pitch * 4.3f, seconds * 0.8f, kMetal), 0.25f);
    Add(landing, Low(Noise(0.08f, Fall(0.08f)), 1800), 1.6f);
    // Loose parts settle after the thump, at 0.12, 0.19 and 0.26 s. They get weaker each time: a
    // rattle of 1 gives 1, 0.5 and 0.33, and a rattle of 0 leaves them silent.
    for (int i = 1; i <= 3; ++i)
        Add(landing, Step(pitch * 9, kMetal, unsigned(i)), rattle / float(i), 0.05f + 0.07f * float(i));
    return landing;
}

// A gust swells, howls and dies away.
Wave Gale(float seconds) {
    // Half a wave over the whole length, so the gust begins and ends in silence however long it
    // is.
    const auto swell = [=](float t) { return std::sin(kTurn / 2 * t / seconds); };
    // The howl rises with the gust, from 260 Hz to about 640 Hz in the middle, and wavers by 50
    // Hz. The waver keeps its pace of 0.7 a second, so a gust of 10 s has more of them than one of
    // 4.5 s, not slower ones.
    const auto howl = [=](float t) { return 260 + 380 * swell(t) + 50 * std::sin(kTurn * 0.7f * t); };
    Wave gale = Band(Noise(seconds, swell, 11), howl, 6);
    // A seed of its own keeps this rumble from being the same noise as the howl.
    Add(gale, Low(Noise(seconds, swell, 12), 500), 0.8f);
    return Level(gale, 0.55f);
}

// A slap on water, and the bubbles after it.
Wave Splash() {
    Wave splash = Band(Noise(0.6f, Fall(0.7f), 13), Slide(2600, 700, 0.4f), 1);
    for (int i = 0; i < 7; ++i) {
        // i * 3 % 5 runs 0, 3, 1, 4, 2, 0, 3, so the bubbles jump between 320, 590, 410, 680 and
        // 500 Hz instead of climbing like a scale.
        const float pitch = 320 + 90 * float(i * 3 % 5);
        Add(splash, Tone(0.07f, Slide(pitch, pitch * 1.9f, 0.07f), Fall(0.09f)), 0.15f, 0.12f + 0.09f * float(i));
    }
    return Level(splash, 0.6f);
}

// Something heavy pushed over a floor: grains that stick and slip.
Wave Scrape(float pitch, float seconds) {
    // The noise is 0.3 s longer than the loop, to have something left for closing the seam. One
    // noise feeds all three filters below, so their grains fall together and sound like one body.
    const Wave noise = Noise(seconds + 0.3f, At(1), 9);
    // Two sines of different pace are multiplied, so the pitch shakes in bursts with calm between
    // them. It stays within a quarter of the given pitch: 330 Hz moves between 247.5 and 412.5 Hz
    // at the widest.
    const auto slip = [=](float t) {
        return pitch * (1 + 0.25f * std::sin(kTurn * 7 * t) * std::sin(kTurn * 2.5f * t));
    };
    Wave scrape = Band(noise, slip, 5);
    Add(scrape, Band(noise, At(pitch * 3.7f), 3), 0.4f);
    // A filter this low leaves little of the noise, hence the large weight.
    Add(scrape, Low(noise, 110), 2.5f);
    return Level(Loop(scrape, seconds), 0.45f);
}

// One round of a loop, which comes and goes.
Wave Once(Wave loop) {
    // The sine goes through half a turn from the first sample to the end, so a wave that was made
    // to go round can be played a single time without a jolt. It works on its own copy. An empty
    // wave skips the loop, and with it the division by its size.
    for (size_t i = 0; i < loop.size(); ++i) loop[i] *= std::sin(kTurn / 2 * float(i) / float(loop.size()));
    return loop;
}

Wave Belt() {
    constexpr float kSeconds = 2;
    Wave belt = Loop(Low(Noise(kSeconds + 0.4f, At(1), 5), 260), kSeconds);
    // The bed is levelled before the rest is added, so the weights of 0.12 below stand against a
    // known loudness. Nothing is levelled after them.
    belt = Level(belt, 0.25f);
    // 55 Hz makes 110 whole waves in 2 s, so the hum closes without Loop. A pitch or length that
    // gives a broken number would click once a round.
    Add(belt, Tone(kSeconds, At(55), At(1), {0.6f, 0.35f, 0.2f}), 0.12f);
    // Eight links at 0.25 s fill the 2 s exactly, so the beat runs on over the seam. Two pitches
    // alternate, and an even number of links keeps that going too.
    for (int i = 0; i < 8; ++i)
        AddAround(belt, Strike(i % 2 ? 180 : 205, 0.12f, kMetal), 0.12f, 0.25f * float(i));
    return belt;
}

// "apart" counts from the start of one note to the start of the next, and "seconds" is the length
// of each, so notes overlap when seconds is larger. The whole lasts apart * (count - 1) + seconds:
// two notes with 0.045 and 0.22 take 0.265 s. With a single note "apart" has no effect.
Wave Chime(const std::vector<float>& pitches, float apart, float seconds, float loudness = 0.35f) {
    Wave chime;
    for (size_t i = 0; i < pitches.size(); ++i) {
        // A rise of 4 ms avoids a click at the start, and the exponent brings the note down to
        // about a thousandth at its end, so it can stop there unheard.
        const auto soft = [=](float t) { return std::min(t / 0.004f, 1.0f) * std::exp(-6.9f * t / seconds); };
        Add(chime, Tone(seconds, At(pitches[i]), soft, {0.18f, 0.06f}), 1, apart * float(i));
    }
    return Level(chime, loudness);
}

// A motor that turns evenly, with the rattle of what it moves.
Wave Motor(float pitch, float roughness, float seconds) {
    // At 165 Hz and 1.5 s there would be 247.5 waves; rounding makes it 248, or 165.33 Hz. Without
    // it the loop would jump by half a wave at its seam.
    const float turns = std::round(pitch * seconds) / seconds; // whole ones: no seam
    Wave motor = Tone(seconds, At(turns), At(1), {0.5f, 0.4f, 0.25f, 0.15f, 0.1f});
    // The factor is a little off 5, so this tone rubs against the motor instead of melting into
    // it. It is rounded again for itself: 54 Hz over 2 s gives 543 waves, or 271.5 Hz, beside 270
    // Hz for an exact 5.
    Add(motor, Tone(seconds, At(std::round(turns * 5.03f * seconds) / seconds), At(1)), 0.12f);
    // Noise has no waves that must fit, so the pitch is used unrounded here and Loop closes the
    // seam. Roughness sets only this layer.
    Add(motor, Loop(Band(Noise(seconds + 0.3f, At(1), 7), At(pitch * 9), 2), seconds), roughness * 3);
    return Level(motor, 0.35f);
}

// Joints and bolts that travel from one pitch to another, and stop with a clack when they are heavy.
Wave Servo(float from, float to, float seconds, float clack) {
    // Once t has passed "seconds" the angle stays at half a turn, where the sine is zero, so the
    // loudness cannot swing below zero and come up again.
    const auto swell = [=](float t) { return std::sin(kTurn / 2 * std::min(t / seconds, 1.0f)); };
    Wave servo = Tone(seconds, Slide(from, to, seconds), swell, {0.4f, 0.25f, 0.1f});
    // The noise of the joints travels with the tone, at six times its pitch and over the same
    // time.
    Add(servo, Band(Noise(seconds, swell, 3), Slide(from * 6, to * 6, seconds), 2), 0.8f);
    // The stop sets in shortly before the movement ends, at 0.644 s for one of 0.7 s, so no gap
    // opens between the two. It rings on after that, which makes the sound longer than "seconds".
    // With a clack of 0 nothing is added and the whine ends by itself.
    if (clack > 0) Add(servo, Landing(90, 0.25f, 0), clack, seconds * 0.92f);
    return Level(servo, 0.45f);
}

// A flame catches, roars and crackles.
Wave Flame() {
    Wave flame = Band(Noise(1.6f, Fall(2.4f), 3), Slide(900, 260, 0.5f), 1);
    // The crackles start at 0, 0.13, 0.26, 0.30, 0.43 s and so on: two wide gaps and a narrow one,
    // so that no beat is heard. The last comes at 1.33 s, while the flame still burns.
    for (unsigned i = 0; i < 14; ++i)
        Add(flame, Band(Noise(0.02f, Fall(0.02f), i + 40), At(2400), 2), 0.9f, 0.1f * float(i) + 0.03f * float(i % 3));
    return Level(flame, 0.55f);
}

// It burns on.
Wave Fire() {
    // 2.4 s of steady noise make a loop of 2 s. Unlike in Flame nothing fades here, since the end
    // has to lead into the start.
    Wave fire = Loop(Band(Noise(2.4f, At(1), 3), At(300), 1), 2);
    // The multiples of 0.618 scatter the crackles over the 2 s, starting at about 1.24, 0.47 and
    // 1.71 s. AddAround carries one that starts near the end over into the beginning.
    for (unsigned i = 0; i < 17; ++i)
        AddAround(fire, Band(Noise(0.02f, Fall(0.02f), i + 40), At(2400), 2), 0.9f, 2 * std::fmod(0.618f * float(i + 1), 1.0f));
    return Level(fire, 0.4f);
}

// Notes in turn, round and round.
Wave Signal(const std::vector<float>& pitches, float apart) {
    // One round holds just the notes' starts, not their tails. For two notes 0.3 s apart it is 0.6
    // s long, while each note alone lasts 0.6 s; starting at 0.15 s, the chime ends at 1.05 s, and
    // what is past the round is laid over its beginning.
    Wave signal = Silence(apart * float(pitches.size()));
    AddAround(signal, Chime(pitches, apart, 2 * apart), 1, apart / 2);
    return signal;
}

// A whine that climbs until it breaks off.
Wave Overcharge() {
    // Slide serves for loudness here, from 0.1 to 1 in 3 s. The second factor is 1 until 0.02 s
    // before the end and then falls to 0, at 2.99 s it is 0.5, so the whine breaks off quickly but
    // without a click.
    const auto swell = [](float t) { return Slide(0.1f, 1, 3)(t) * std::min(1.0f, 50 * (3 - t)); };
    return Level(Tone(3, Slide(160, 1400, 3), swell, {0.4f, 0.2f}), 0.4f);
}

// Tons of metal meet the ground.
Wave Quake(float pitch, float seconds) {
    Wave quake = Landing(pitch, seconds, 0.3f);
    // Little of the noise gets through below 130 Hz, so it takes a weight of 7 to be felt beside
    // the landing.
    Add(quake, Low(Noise(seconds, Fall(seconds), 17), 130), 7);
    return Level(quake, 0.85f);
}

// Two rough voices, a little apart.
Wave Horn(float from, float to, float seconds) {
    const auto swell = [=](float t) { return std::sin(kTurn / 2 * t / seconds); };
    const std::vector<float> brass = {0.9f, 0.8f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f};
    // The pitch arrives after half the time, just when the swell is loudest, and then stays while
    // the horn fades.
    Wave horn = Tone(seconds, Slide(from, to, seconds / 2), swell, brass);
    // The second voice starts 1.43 times as high and arrives at 1.41: for 46 to 74 Hz it goes from
    // about 66 to 104 Hz. As the two do not move in step, the sound stays rough.
    Add(horn, Tone(seconds, Slide(from * 1.43f, to * 1.41f, seconds / 2), swell, brass), 0.7f);
    return Level(horn, 0.7f);
}

// A jet ignites with a thump, and hisses away.
Wave Jet() {
    // Fall is given more time than the wave has, so the jet is still hissing when it ends. The
    // glide upwards is over after 0.3 s.
    Wave jet = Band(Noise(0.9f, Fall(1.6f), 11), Slide(500, 1500, 0.3f), 1);
    Add(jet, Low(Noise(0.9f, Fall(1.4f), 12), 160), 3);
    // This short drop in pitch is the thump; it is gone after 0.2 s and leaves the hiss alone.
    Add(jet, Tone(0.2f, Slide(110, 50, 0.15f), Fall(0.2f)), 0.5f);
    return Level(jet, 0.6f);
}

// A beam strikes, and metal flies.
Wave LaserHit() {
    // The three layers set in one after another: the beam at once, the burst after 0.04 s and the
    // metal after 0.08 s. Together at 0 they would hide the falling tone that tells of the beam.
    Wave hit = Tone(0.25f, Slide(2400, 180, 0.2f), Fall(0.3f), {0.5f, 0.3f});
    Add(hit, Low(Noise(0.7f, Fall(0.7f), 7), 900), 3, 0.04f);
    Add(hit, Strike(410, 0.6f, kMetal), 0.4f, 0.08f);
    return Level(hit, 0.7f);
}

// Air that is pushed aside.
Wave Whoosh(float from, float to, float seconds) {
    // The squared sine starts and ends flatter than a plain one, so the air comes up softly. The
    // minimum keeps it at zero past the end.
    const auto swell = [=](float t) {
        return std::pow(std::sin(kTurn / 2 * std::min(t / seconds, 1.0f)), 2.0f);
    };
    return Level(Band(Noise(seconds, swell, 11), Slide(from, to, seconds), 2.5f), 0.45f);
}

// A blast, and pieces of metal that come down after it.
Wave Explosion(float seconds) {
    Wave blast = Tone(seconds, Slide(90, 28, seconds), Fall(seconds), {0.5f});
    Add(blast, Low(Noise(seconds, Fall(seconds), 21), 700), 5);
    // The remainder mixes the pitches of the pieces: 507, 344, 181, 518 and 355 Hz. Their times
    // grow with the length, from 0.154 to 0.77 s in a blast of 1.4 s and from 0.33 to 1.65 s in
    // one of 3 s.
    for (int i = 1; i < 6; ++i)
        Add(blast, Strike(float(170 + i * 337 % 500), 0.4f, kMetal), 0.2f, seconds * 0.11f * float(i));
    return Level(blast, 0.85f);
}

// Two horns that beat against each other.
Wave Roar() {
    Wave roar = Band(Noise(1.2f, Fall(1.6f), 23), Slide(2400, 500, 1.2f), 2);
    // The beating is the difference of the two pitches: 7 a second at first, and 4.9 at the end,
    // when both have sunk to 0.7 of their start. Closer pitches would beat more slowly.
    for (const float pitch : {110.0f, 117.0f})
        Add(roar, Tone(1.2f, Slide(pitch, pitch * 0.7f, 1.2f), Fall(1.6f), {0.9f, 0.8f, 0.6f, 0.5f, 0.4f}), 0.3f);
    return Level(roar, 0.75f);
}

// Crackling arcs over a hum.
Wave Spark(float seconds) {
    // The hum closes only when 100 * seconds is whole, as it is for the lengths used here, from
    // 0.3 to 2 s.
    Wave spark = Tone(seconds, At(100), At(0.25f), {0.7f, 0.5f, 0.4f});
    // 24 arcs a second, rounded down: 0.3 s gets 7 and 1.5 s gets 36. The crackle is thus equally
    // dense at any length.
    for (int i = 0; i < int(seconds * 24); ++i) {
        const float at = std::fmod(float(i) * 0.618034f, 1.0f) * seconds; // spread evenly, never in step
        // Five pitches take turns, from 2500 to 5300 Hz, and the seed changes with each arc, so a
        // pitch that returns still has another noise.
        const Wave arc = Band(Noise(0.03f, Fall(0.03f), unsigned(i + 1)), At(2500 + 700 * float(i % 5)), 2);
        AddAround(spark, arc, 3, at);
    }
    return Level(spark, 0.4f);
}

// Cylinders that fire in turn, none like the other, over the hum of the gears.
Wave Engine() {
    // 54 Hz for 2 s gives 108 whole waves, so the gears close. The length must stay in step with
    // the beats below.
    Wave engine = Motor(54, 0.15f, 2);
    // 36 beats at 18 a second fill the 2 s, with three turns of the motor to each beat. Every
    // third one is louder, and as 36 can be divided by 3 the pattern goes on over the seam. A puff
    // lasts 0.12 s, longer than a beat of about 0.056 s, so puffs run into each other.
    for (int beat = 0; beat < 36; ++beat) {
        Wave puff = Tone(0.12f, Slide(95, 55, 0.12f), Fall(0.16f), {0.5f, 0.2f});
        Add(puff, Low(Noise(0.08f, Fall(0.08f), beat + 1), 700), 1.5f);
        AddAround(engine, puff, beat % 3 ? 0.3f : 0.45f, beat / 18.0f);
    }
    return Level(engine, 0.4f);
}

// Metal crumples, sparks fly, and the engine dies down.
Wave Crash() {
    // The full rattle of the landing stands for loose parts. The sparks start just after the
    // impact, and the servo, which sinks for 1.1 s without a clack, outlasts them both as the
    // engine that dies.
    Wave crash = Landing(52, 0.9f, 1);
    Add(crash, Spark(0.7f), 0.6f, 0.05f);
    Add(crash, Servo(260, 50, 1.1f, 0), 0.5f);
    return Level(crash, 0.8f);
}

Wave Knock(float pitch, const std::vector<float>& body, float seconds) {
    Wave knock = Strike(pitch, seconds, body);
    // A very short noise marks the moment of contact, while the strike gives the body its pitch.
    // Its seed is fixed, so knocks differ only by pitch, body and length.
    Add(knock, Low(Noise(0.03f, Fall(0.03f), 2), 3000), 1);
    return Level(knock, 0.5f);
}

// A ratchet clicks faster and faster, under a whine that rises: there is a second left to get away.
Wave WindUp() {
    // The loudness grows with t itself, up to 1.05, and the second factor takes it to 0 in the
    // last 0.05 s, so the rising whine stops dead but does not click.
    Wave windUp = Tone(1.1f, Slide(240, 1500, 1.1f), [](float t) { return t * std::min(1.0f, 20 * (1.1f - t)); }, {0.4f, 0.2f});
    // The square root crowds the clicks together: they fall at 0, 0.27, 0.38 and 0.46 s, and the
    // last two are only about 0.04 s apart. Their pitch climbs meanwhile from 700 to 1220 Hz.
    for (int i = 0; i < 14; ++i)
        Add(windUp, Step(700 + 40 * float(i), kMetal, unsigned(i + 1)), 0.9f, std::sqrt(float(i) / 14));
    return Level(windUp, 0.6f);
}

// Links that rattle over a drum.
Wave RunningChain() {
    // 32 links at 0.025 s fill the 0.8 s. A step rings for longer than that, so several sound at
    // once, and AddAround lets the last ones reach over the seam.
    Wave chain = Silence(0.8f);
    for (int i = 0; i < 32; ++i)
        AddAround(chain, Step(900 + 130 * float(i * 3 % 7), kMetal, unsigned(i + 1)), 1, 0.025f * float(i));
    return Level(chain, 0.45f);
}

// Three screws go in between sparks, and a chime says that it is done.
Wave ArmFitting() {
    // Starts empty and grows with each Add, so the times below decide the length.
    Wave fitting;
    // A screw every 0.65 s, each starting 60 Hz higher but ending at the same 620 Hz. Its sparks
    // come 0.3 s in, before the clack at about 0.37 s.
    for (int i = 0; i < 3; ++i) {
        Add(fitting, Servo(200 + 60 * float(i), 620, 0.4f, 0.8f), 0.8f, 0.65f * float(i));
        Add(fitting, Spark(0.3f), 0.6f, 0.65f * float(i) + 0.3f);
    }
    // The last sparks are over at 1.9 s, so there is a short rest before the chime. Moved much
    // earlier, it would sound into the work.
    Add(fitting, Chime({523, 659, 784, 1047}, 0.09f, 0.9f), 1, 2.3f);
    return Level(fitting, 0.5f);
}

} // namespace

// The table is made on the first call and kept until the program ends, so callers may hold on to
// the reference. Its entries are functions, not waves: making the table renders nothing. Helpers
// that need no numbers are named directly, the others are wrapped in a lambda that supplies them.
const std::vector<Effect>& Effects() {
    static const std::vector<Effect> effects = {
        {"zephMove", [] { return Steps(420, kMetal, 0.05f); }},
        {"zephMoveSand", [] { return Steps(160, kStone, 0.9f); }},
        {"zephMoveGrass", [] { return Steps(190, kStone, 0.5f); }},
        {"zephMoveWood", [] { return Steps(240, kWood, 0.1f); }},
        {"zephJump", Jump},
        {"zephGroundLow", [] { return Level(Landing(150, 0.18f, 0), 0.45f); }},
        {"zephGroundMiddle", [] { return Level(Landing(110, 0.3f, 0.1f), 0.6f); }},
        {"zephGroundHigh", [] { return Level(Landing(75, 0.5f, 0.25f), 0.8f); }},
        {"boxMove", [] { return Scrape(330, 1.6f); }},
        {"boxMoveGrass", [] { return Scrape(210, 1.6f); }},
        {"boxMoveWood", [] { return Scrape(480, 1.6f); }},
        {"sawSpin", [] { return Level(Motor(390, 0.8f, 1), 0.2f); }},
        {"slabFall", [] { return Level(Landing(120, 0.6f, 1), 0.5f); }},
        {"transferBelt", Belt},
        {"cabinMakerHoriMove", [] { return Servo(90, 150, 0.7f, 1); }},
        {"cabinMakerProduce", [] { return Chime({147, 220}, 0.12f, 0.8f, 0.4f); }},
        {"cabinMakerSuckPuke", [] { return Level(Band(Noise(0.9f, Fall(1.4f), 21), Slide(500, 3200, 0.6f), 2), 0.6f); }},
        {"cabinRotate", [] { return Knock(110, kMetal, 0.5f); }},
        {"cabinBreak", [] { return Knock(940, kMetal, 0.7f); }},
        {"uiHighlight", [] { return Chime({880}, 0, 0.09f, 0.2f); }},
        {"uiClick",
         [] {
             // Two rising notes so close that they melt into one click of 0.265 s.
             return Chime({659, 988}, 0.045f, 0.22f, 0.35f);
         }},
        {"uiReturn",
         [] {
             // Falls where the click rises, so the two can be told apart by ear. It is a trifle
             // quieter as well.
             return Chime({784, 523}, 0.05f, 0.22f, 0.32f);
         }},
        {"zephMoveFast", [] { return Servo(300, 480, 0.3f, 0); }},
        {"zephMoveSlow", [] { return Steps(330, kMetal, 0.03f); }},
        {"zephSlide", [] { return Scrape(620, 1.2f); }},
        {"zephSlideSand", [] { return Scrape(260, 1.2f); }},
        {"zephJumpSand", Jump},
        {"zephIdle1", [] { return Level(Servo(330, 190, 1.1f, 0), 0.2f); }},
        {"zephIdle2",
         [] {
             // Each note lasts 0.2 s into the next, and the whole takes 1.1 s. The loudness is
             // well below the usual 0.35 of a chime.
             return Chime({523, 659, 587}, 0.3f, 0.5f, 0.15f);
         }},
        {"zephIdle3", [] { return Level(Servo(210, 400, 0.9f, 0.2f), 0.2f); }},
        {"dizeFly", [] { return Motor(140, 0.5f, 1.5f); }},
        {"bossActivate", [] { return Horn(46, 74, 1.9f); }},
        {"bossNoise", [] { return Spark(1.5f); }},
        {"bossGround", [] { return Quake(34, 2.4f); }},
        {"bossFoot", [] { return Quake(46, 0.9f); }},
        {"bossCatch1", [] { return Servo(70, 210, 0.9f, 0.4f); }},
        {"bossCatch2", [] { return Whoosh(700, 160, 0.4f); }},
        {"bossBend", [] { return Servo(150, 62, 1.1f, 0.5f); }},
        {"bossUp", [] { return Servo(62, 150, 1, 0.5f); }},
        {"bossScan", [] { return Motor(330, 0.05f, 1); }},
        {"bossPreLaser", [] { return Servo(140, 1300, 1.1f, 0); }},
        {"bossLasering", [] { return Level(Motor(112, 1.4f, 1), 0.55f); }},
        {"bossSmallLaser", [] { return Chime({880, 932, 988, 1047, 1109, 1175}, 0.13f, 0.14f); }},
        {"bossFly", [] { return Motor(60, 0.8f, 1.5f); }},
        {"zephJumpFail", [] { return Servo(380, 160, 0.35f, 0.5f); }},
        {"zephGroundLowSand", [] { return Level(Landing(130, 0.2f, 0), 0.4f); }},
        {"zephGroundMiddleSand", [] { return Level(Landing(95, 0.3f, 0), 0.55f); }},
        {"zephGroundHighSand", [] { return Level(Landing(65, 0.5f, 0), 0.7f); }},
        {"zephActivate",
         [] {
             // No loudness is given, so the default of 0.35 holds. Four rising notes take 3 * 0.12
             // + 0.6 = 0.96 s.
             return Chime({392, 523, 659, 784}, 0.12f, 0.6f);
         }},
        {"zephButtonInteract", [] { return Knock(640, kMetal, 0.12f); }},
        {"zephRopeAttach", [] { return Whoosh(500, 1400, 0.25f); }},
        {"zephRopeClimb", [] { return Whoosh(700, 1100, 0.3f); }},
        {"zephChainAttach", [] { return Knock(900, kMetal, 0.4f); }},
        {"zephChainClimb", [] { return Knock(1250, kMetal, 0.18f); }},
        {"zephRopeSway", [] { return Level(Scrape(140, 2.4f), 0.12f); }},
        {"zephChainSway", [] { return Level(Scrape(1500, 2.4f), 0.08f); }},
        {"zephGrabItem", [] { return Servo(300, 520, 0.2f, 0.4f); }},
        {"zephCrawl", [] { return Servo(260, 330, 0.3f, 0.2f); }},
        {"zephCrawlStart", [] { return Servo(380, 200, 0.45f, 0.25f); }},
        {"zephCrawlEnd", [] { return Servo(200, 380, 0.7f, 0.25f); }},
        {"zephCrawlSlow", [] { return Servo(170, 210, 0.5f, 0.3f); }},
        {"zephDown", [] { return Servo(420, 70, 1, 1); }},
        {"zephFlame", Flame},
        {"zephLaserHit", LaserHit},
        {"zephLightOn", [] { return Chime({988}, 0, 0.3f); }},
        {"humanFootRun", [] { return Level(Step(120, kStone, 1), 0.4f); }},
        {"humanFootWalk", [] { return Level(Step(105, kStone, 2), 0.25f); }},
        {"magneticArm", [] { return Servo(180, 560, 0.35f, 0); }},
        {"magneticArmSelect", [] { return Chime({740}, 0, 0.12f); }},
        {"magneticArmDraw", [] { return Servo(90, 330, 0.9f, 0); }},
        {"magneticArmDetach", [] { return Servo(560, 180, 0.25f, 0); }},
        {"magneticArmHang", [] { return Knock(310, kMetal, 0.35f); }},
        {"slopeMagLight", [] { return Level(Motor(100, 0.15f, 2), 0.15f); }},
        {"armFitting", ArmFitting},
        {"swapArm", [] { return Servo(220, 700, 0.35f, 0); }},
        {"swapArmSelect", [] { return Chime({831}, 0, 0.12f); }},
        {"swapArmUse", [] { return Whoosh(300, 4500, 0.5f); }},
        {"boxGround", [] { return Knock(95, kWood, 0.35f); }},
        {"flameBox", Fire},
        {"exFloorPower", [] { return Servo(120, 260, 0.3f, 0.9f); }},
        {"exFloorButtonUp", [] { return Servo(240, 110, 0.25f, 0.4f); }},
        {"gale", [] { return Gale(4.5f); }},
        {"galeLong", [] { return Gale(10); }},
        {"zephToWater", [] { return Splash(); }},
        {"zephGrabStrop", [] { return Knock(620, kMetal, 0.3f); }},
        {"zephStropGlide", [] { return Motor(330, 0.9f, 1); }},
        {"springPlatformDown", [] { return Servo(240, 120, 0.3f, 0); }},
        {"springPlatformUp", [] { return Servo(130, 300, 0.25f, 0); }},
        {"seesaw", [] { return Scrape(520, 1); }},
        {"seesawGround", [] { return Knock(95, kWood, 0.35f); }},
        {"trainArrive", [] { return Servo(90, 35, 1.6f, 1); }},
        {"boxCollide", [] { return Knock(140, kWood, 0.25f); }},
        {"headButton", [] { return Knock(420, kMetal, 0.2f); }},
        {"zephHatchCatch", [] { return Knock(260, kMetal, 0.18f); }},
        {"zephSpinConsole", [] { return Motor(130, 0.45f, 1); }},
        {"elevatorStick", [] { return Knock(310, kMetal, 0.22f); }},
        {"stickConsole", [] { return Servo(150, 240, 0.4f, 0.7f); }},
        {"weighPress", [] { return Servo(200, 110, 0.4f, 0.8f); }},
        {"hookMove", [] { return Motor(130, 0.2f, 1.5f); }},
        {"heavyObject", [] { return Motor(46, 0.45f, 2); }},
        {"craneCableMove", [] { return Motor(165, 0.35f, 1.5f); }},
        {"hangerPlatformStop", [] { return Knock(130, kMetal, 0.4f); }},
        {"fanCableDrop", [] { return Servo(420, 140, 0.5f, 0.8f); }},
        {"liquidIronTube", [] { return Level(Loop(Band(Noise(2.4f, At(1), 13), At(900), 0.7f), 2), 0.4f); }},
        {"floorBreak", [] { return Level(Landing(55, 0.8f, 0.9f), 0.8f); }},
        {"cartForwardMove", [] { return Motor(36, 0.7f, 1.5f); }},
        {"cartBackwardMove", [] { return Motor(32, 0.8f, 1.5f); }},
        {"dragBody", [] { return Scrape(620, 1.6f); }},
        {"hookAttach", [] { return Knock(520, kMetal, 0.4f); }},
        {"hookDetach", [] { return Knock(700, kMetal, 0.2f); }},
        {"liftMove", [] { return Motor(62, 0.2f, 2); }},
        {"liftCollide", [] { return Knock(70, kMetal, 0.6f); }},
        {"liftLight_1", [] { return Chime({523}, 0, 0.3f); }},
        {"liftLight_2", [] { return Chime({659}, 0, 0.3f); }},
        {"liftLight_3", [] { return Chime({784, 1047}, 0.08f, 0.5f); }},
        {"exFloorExtend", [] { return Servo(110, 230, 0.8f, 0.7f); }},
        {"rotationElecGround", [] { return Servo(210, 95, 0.3f, 0.8f); }},
        {"rotationGroundRub", [] { return Whoosh(500, 260, 0.4f); }},
        {"ballNoise", [] { return Level(Motor(98, 0.03f, 2), 0.16f); }},
        {"ballFly", [] { return Level(Motor(165, 0.2f, 2), 0.25f); }},
        {"ballShowHide", [] { return Chime({392, 554, 784, 1109, 1568, 2217}, 0.11f, 0.9f); }},
        {"ballArm", [] { return Servo(300, 620, 0.5f, 0); }},
        {"ballElectriing", [] { return Level(Spark(1.5f), 0.6f); }},
        {"ballCatch", [] { return Servo(180, 520, 1.9f, 0.6f); }},
        {"ballRelease", [] { return Servo(560, 240, 0.35f, 0); }},
        {"ballDead", [] { return Servo(700, 50, 0.8f, 1.4f); }},
        {"ballSpark", [] { return Level(Spark(2), 0.25f); }},
        {"BallLastAttack", Overcharge},
        {"ballExplode", [] { return Level(Landing(45, 1.6f, 0.8f), 0.9f); }},
        {"liftArrive", [] { return Servo(130, 60, 0.5f, 1); }},
        {"hatchMove", [] { return Motor(88, 0.3f, 1.5f); }},
        {"hatchArrive", [] { return Knock(80, kMetal, 0.5f); }},
        {"elevatorStart", [] { return Servo(50, 110, 0.7f, 0.6f); }},
        {"elevatorMove", [] { return Motor(70, 0.15f, 2); }},
        {"elevatorStop", [] { return Servo(110, 45, 0.7f, 1); }},
        {"cabinLight", [] { return Chime({196, 294, 392, 587}, 0.09f, 1.4f, 0.4f); }},
        {"cabinGas", [] { return Level(Band(Noise(1.5f, Fall(2), 4), Slide(5200, 1800, 1.2f), 1), 0.5f); }},
        {"sprayCabin", [] { return Whoosh(3800, 6000, 3); }},
        {"screenOn", [] { return Chime({880, 1319}, 0.09f, 0.5f); }},
        {"gravityShift", [] { return Servo(45, 260, 1.2f, 0); }},
        {"machineOn", [] { return Chime({73, 110, 147, 220, 294, 440}, 0.08f, 1.5f, 0.6f); }},
        {"light", [] { return Knock(1500, kMetal, 0.15f); }},
        {"doorOpen", [] { return Servo(90, 190, 0.8f, 0.8f); }},
        {"doorClose", [] { return Servo(190, 80, 0.8f, 1); }},
        {"stoneBreak", [] { return Level(Landing(70, 0.9f, 1), 0.7f); }},
        {"windMillBreak", [] { return Level(Landing(110, 1.4f, 1), 0.7f); }},
        {"pipeSwing", [] { return Whoosh(180, 500, 1); }},
        {"rotationElectring", [] { return Spark(2); }},
        {"alarmBotMove", [] { return Motor(210, 0.1f, 1); }},
        {"alarmBotAlarm", [] { return Signal({1320, 990}, 0.3f); }},
        {"alarmBotIdle", [] { return Level(Motor(120, 0.02f, 1), 0.12f); }},
        {"alarmBotScan", [] { return Signal({1175, 1397, 1760}, 0.08f); }},
        {"alarmSiren", [] { return Chime({880, 660, 880, 660, 880, 660, 880, 660}, 0.34f, 0.5f, 0.5f); }},
        {"cameraScan", [] { return Level(Motor(100, 0.03f, 1), 0.12f); }},
        {"cameraRotate", [] { return Level(Servo(240, 280, 1.6f, 0), 0.15f); }},
        {"cameraFind", [] { return Chime({1568, 1568, 2093}, 0.09f, 0.2f, 0.5f); }},
        {"cameraShoot", [] { return Level(Spark(0.6f), 0.8f); }},
        {"dizeLight", [] { return Servo(300, 900, 0.35f, 0.7f); }},
        {"dizeAlert", [] { return Chime({311, 440, 622}, 0.08f, 0.5f, 0.5f); }},
        {"dizeCounterAttack", [] { return Level(Servo(50, 620, 3.6f, 0.8f), 0.7f); }},
        {"dizeDoorOpen", [] { return Level(Servo(48, 130, 2.3f, 1.4f), 0.65f); }},
        {"dizeHatchOpen", [] { return Servo(110, 240, 2.3f, 1); }},
        {"dizeBurst", Crash},
        {"zephClimbOut", [] { return Level(Once(Scrape(420, 1.4f)), 0.35f); }},
        {"zephTwist", [] { return Servo(700, 260, 0.3f, 1.2f); }},
        {"dizeFoot", [] { return Knock(70, kMetal, 0.5f); }},
        {"dizeFlyStart", Jet},
        {"dizeFastMove", [] { return Motor(96, 0.7f, 1.5f); }},
        {"dizeGroundLow", [] { return Level(Landing(62, 0.5f, 0.4f), 0.55f); }},
        {"dizeGroundJump", [] { return Level(Landing(50, 0.45f, 0.7f), 0.75f); }},
        {"dizeGroundHigh", [] { return Level(Landing(37, 1.2f, 0.9f), 0.9f); }},
        {"dizeJumpBack", [] { return Servo(300, 120, 0.5f, 0.9f); }},
        {"dizePreShoot", WindUp},
        {"dizeShooting", RunningChain},
        {"dizeRetrived", [] { return Servo(520, 170, 0.16f, 1.2f); }},
        {"dizePierce", [] { return Level(Knock(640, kMetal, 0.5f), 0.75f); }},
        {"dizeActivate", [] { return Servo(45, 280, 2, 0.6f); }},
        {"dizeLowLook", [] { return Level(Servo(60, 330, 1.05f, 0), 0.6f); }},
        {"dizeLookAround", [] { return Level(Servo(190, 110, 0.8f, 0.1f), 0.25f); }},
        {"dizeCatch", [] { return Servo(420, 230, 0.12f, 1.5f); }},
        {"dizeDrop", [] { return Servo(200, 430, 0.25f, 0); }},
        {"mechaFoot", [] { return Level(Landing(48, 0.7f, 0.2f), 0.7f); }},
        {"mechaFootHeavy", [] { return Level(Landing(39, 0.85f, 0.3f), 0.8f); }},
        {"mechaGroundLow", [] { return Level(Landing(42, 0.9f, 0.5f), 0.8f); }},
        {"mechaGroundHigh", [] { return Level(Landing(34, 1.3f, 0.8f), 0.9f); }},
        {"mechaJump", Jet},
        {"mechaPick", [] { return Servo(70, 190, 0.6f, 0.5f); }},
        {"mechaThrow", [] { return Servo(90, 340, 0.3f, 0.4f); }},
        {"mechaHatch", [] { return Servo(150, 260, 0.5f, 0.25f); }},
        {"mechaWake", [] { return Servo(35, 160, 2.4f, 0.5f); }},
        {"dizeFootWeak", [] { return Level(Knock(58, kMetal, 0.4f), 0.3f); }},
        {"dizeAfraidMove", [] { return Level(Landing(84, 0.3f, 0.6f), 0.4f); }},
        {"carIgnite", Engine},
        {"carHandle", [] { return Motor(240, 0.15f, 1); }},
        {"carGround", [] { return Level(Landing(44, 0.8f, 0.7f), 0.8f); }},
        {"carOverload", Crash},
        {"carPressLight", [] { return Chime({440, 660}, 0.12f, 0.5f); }},
        {"carLock", [] { return Servo(120, 210, 0.3f, 1.2f); }},
        {"carUnlock", [] { return Servo(210, 110, 0.3f, 0.4f); }},
        {"carCrane", [] { return Servo(70, 105, 1.6f, 0.8f); }},
        {"carShutdown", [] { return Servo(110, 40, 0.9f, 0.3f); }},
        {"carCollide", [] { return Level(Landing(60, 0.6f, 0.4f), 0.7f); }},
        {"trainDamage", [] { return Explosion(1.4f); }},
        {"trainExplode", [] { return Explosion(3); }},
        {"portal", [] { return Chime({392, 523, 784, 1047, 1568}, 0.07f, 1, 0.3f); }},
        {"dizePreRoar", [] { return Servo(60, 520, 1, 0); }},
        {"dizeRoar", [] { return Roar(); }},
        {"trainMove", [] { return Motor(41, 0.5f, 2); }},
        {"uiSetting", [] { return Chime({587}, 0, 0.14f, 0.3f); }},
        {"screenText", [] { return Chime({1319, 1175, 1319, 1568, 1175, 1319}, 0.07f, 0.04f, 0.2f); }},
        {"docInterface", [] { return Whoosh(1400, 3600, 0.3f); }},
        {"docInterface_2", [] { return Whoosh(3200, 1200, 0.25f); }},
        {"flashbackPre", [] { return Chime({1175, 880}, 0.2f, 1.2f, 0.25f); }},
        {"flashbackInOut", [] { return Whoosh(500, 4200, 1.1f); }},
        {"flashbacking", [] { return Motor(55, 0.05f, 2); }},
        {"logoShow", [] { return Chime({294, 440, 587, 740}, 0.16f, 2.2f, 0.35f); }},
        {"uiDeath",
         [] {
             // Long notes over short gaps: all three still sound together after the last has begun
             // at 0.44 s, and the fall dies away by 1.64 s.
             return Chime({330, 262, 196}, 0.22f, 1.2f, 0.4f);
         }},
        {"puzzle1Light", [] { return Servo(220, 520, 0.35f, 0); }},
        {"puzzle1OrbMove", [] { return Level(Motor(196, 0.02f, 1), 0.15f); }},
        {"puzzle1PanelSwitch", [] { return Chime({740}, 0, 0.12f, 0.25f); }},
        {"puzzle1PipeSwitch", [] { return Servo(300, 180, 0.2f, 0.5f); }},
        {"puzzle2NodeSwitch", [] { return Chime({880}, 0, 0.07f, 0.18f); }},
        {"puzzle2NodeRotate", [] { return Level(Servo(240, 340, 0.4f, 0.3f), 0.3f); }},
        {"puzzle2NodePower", [] { return Chime({659, 988}, 0.06f, 0.35f, 0.3f); }},
        {"puzzle2Succeed", [] { return Chime({440, 554, 659, 880}, 0.12f, 0.9f, 0.4f); }},
        {"puzzle3LineMove", [] { return Level(Motor(262, 0.02f, 1), 0.12f); }},
        {"puzzle3Green", [] { return Chime({784, 1175}, 0.05f, 0.4f, 0.3f); }},
        {"puzzle3Red", [] { return Chime({233, 220}, 0.09f, 0.3f, 0.4f); }},
        {"puzzle3Succeed", [] { return Chime({587, 740, 880, 1175}, 0.1f, 0.9f, 0.4f); }},
        {"puzzle4Switch", [] { return Knock(950, kWood, 0.08f); }},
        {"puzzle4NodeMove", [] { return Servo(150, 120, 0.25f, 0.4f); }},
        {"puzzle4NodeNoMove", [] { return Knock(130, kMetal, 0.25f); }},
        {"puzzle4EndMove", [] { return Level(Motor(73, 0.3f, 1), 0.25f); }},
        {"puzzle5Stage1Rotate", [] { return Servo(90, 120, 1, 0.5f); }},
        {"puzzle5Stage1Switch", [] { return Chime({523}, 0, 0.25f, 0.15f); }},
        {"puzzle5Stage2Switch", [] { return Chime({698}, 0, 0.15f, 0.2f); }},
        {"puzzle5Stage2YY", [] { return Knock(420, kWood, 0.2f); }},
        {"puzzle1Succeed",
         [] {
             // The same four notes that end ArmFitting, here a little further apart and shorter: 3
             // * 0.1 + 0.7 = 1 s in all.
             return Chime({523, 659, 784, 1047}, 0.1f, 0.7f, 0.4f);
         }},
        {"puzzle1Button", [] { return Knock(800, kWood, 0.1f); }},
    };
    return effects;
}
