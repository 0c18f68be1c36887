/*
 * Renders single notes in two main ways. Held adds up overtones for one or more players and shapes
 * the sum with a Breath; Ringing lets each partial die by itself. The instruments choose settings
 * for these two or for a plain Tone, some with filtered noise on top. The drums ignore both
 * arguments, and the struck and plucked ones, except the piano, ignore how long the note is held.
 */
#include "Band.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float kHighest = 9000; // Hz: no overtone above it

// Rises, is held, and fades when it is let go.
struct Breath {
    float attack, held, release; // s
    // Both ends are eased by x * x * (3 - 2 * x), so the loudness has no corners. With held 1 and
    // release 0.45 the fade is half done at 1.225 s and silent at 1.45 s. When held is shorter
    // than attack, full loudness is not reached. Attack and release are divisors and must not be
    // 0.
    float operator()(float t) const {
        const float in = std::min(t / attack, 1.0f),
                    out = std::clamp((held + release - t) / release, 0.0f, 1.0f);
        return in * in * (3 - 2 * in) * out * out * (3 - 2 * out);
    }
};

// A tone that is bowed or blown, by several players who are never quite in tune.
// "overtone" gives the loudness of each from its number and frequency.
template <class Overtone>
Wave Held(float pitch, const Breath& breath, std::vector<float> tuning, float vibrato, Overtone overtone) {
    Wave wave = Silence(breath.held + breath.release);
    std::vector<float> loudness;
    // At 440 Hz this keeps 20 overtones, up to 8800 Hz; at 100 Hz it keeps 24. A pitch of 9000 Hz
    // or more keeps none, and the note is silent.
    for (int n = 1; float(n) * pitch < kHighest && n <= 24; ++n)
        loudness.push_back(overtone(float(n), float(n) * pitch));
    float player = 0;
    for (const float tune : tuning) {
        // Each player starts one radian after the one before, so they do not set in as one. The
        // count has already gone up when the vibrato reads it, which gives 5.3, 5.6 and 5.9 sways
        // a second.
        float phase = player++;
        for (size_t i = 0; i < wave.size(); ++i) {
            const float t = float(i) / kRate, sway = std::clamp(t - 0.25f, 0.0f, 1.0f) * vibrato;
            // The phase is summed step by step because the pitch sways. Multiplying the swaying
            // pitch by t instead would widen the sway as the note goes on.
            phase += kTurn * pitch * tune * (1 + sway * std::sin(kTurn * (5 + 0.3f * player) * t)) / kRate;
            if (phase > kTurn) phase -= kTurn;
            // Uses sin((n + 1)p) = 2 cos(p) sin(np) - sin((n - 1)p), begun with sin(0) and sin(p),
            // so one sine and one cosine serve for up to 24 overtones.
            const float twice = 2 * std::cos(phase);
            float before = 0, now = std::sin(phase), sum = 0;
            for (const float part : loudness) { // each overtone follows from the two below it
                sum += part * now;
                before = std::exchange(now, twice * now - before);
            }
            wave[i] += sum;
        }
    }
    for (size_t i = 0; i < wave.size(); ++i) wave[i] *= breath(float(i) / kRate);
    return wave;
}

struct Partial {
    float frequency, loudness, fall; // s until a thousandth
};

// What is struck or plucked: each partial dies in its own time.
Wave Ringing(float seconds, const std::vector<Partial>& partials) {
    Wave wave = Silence(seconds);
    for (const Partial& partial : partials) {
        if (partial.frequency > kHighest) continue;
        // exp(-6.9) is about a thousandth, and that is what the repeated factor comes to after
        // "fall" seconds. After half that time the partial is still at about 0.032.
        const float turn = kTurn * partial.frequency / kRate, keep = std::exp(-6.9f / partial.fall / kRate);
        const float cosine = std::cos(turn) * keep, sine = std::sin(turn) * keep;
        float x = partial.loudness, y = 0;
        for (float& sample : wave) {
            sample += y;
            // The point (x, y) turns and shrinks with each sample, and y is what is heard. It
            // starts on the x axis, so the sound begins at zero. The new x waits in "turned"
            // because y still needs the old one.
            const float turned = x * cosine - y * sine;
            y = x * sine + y * cosine;
            x = turned;
        }
    }
    constexpr float kEnd = 0.05f; // s: what still sounds fades
    // Runs backwards from the last sample, which becomes 0. The second condition guards waves
    // shorter than 0.05 s.
    for (size_t i = 0, count = size_t(kEnd * kRate); i < count && i < wave.size(); ++i)
        wave[wave.size() - 1 - i] *= float(i) / float(count);
    return wave;
}

Wave Plucked(float pitch, float fall, float place, float softness) {
    std::vector<Partial> partials;
    // A string hardly sounds in partials that have a node where it is plucked: with place 0.17 the
    // sixth gets a sine of about -0.06. Higher notes die sooner: a fall of 3.2 s at 220 Hz becomes
    // about 1.8 s at 880 Hz.
    for (float n = 1; n <= 14; ++n)
        partials.push_back({pitch * n, std::sin(kTurn / 2 * n * place) / std::pow(n, softness),
                            fall * std::pow(220 / pitch, 0.4f) / (0.7f + 0.3f * n)});
    return Ringing(fall * 0.9f, partials);
}

Wave Hiss(float seconds, float frequency, float sharpness, float fall) {
    return Band(Noise(seconds, Fall(fall), 11), At(frequency), sharpness);
}

} // namespace

Wave Pad(float pitch, float seconds) {
    return Held(pitch, {std::min(seconds * 0.45f, 1.8f), seconds * 0.9f, std::min(seconds * 0.6f, 3.0f)},
                {0.9975f, 1, 1.0027f}, 0, [](float n, float) { return std::pow(n, -1.7f); });
}
Wave Strings(float pitch, float seconds) {
    return Held(pitch, {0.16f, seconds, 0.45f}, {0.9965f, 1, 1.0032f}, 0.0035f,
                [](float n, float f) { return 1 / n / (1 + std::pow(f / 1900, 2.0f)); });
}
Wave Choir(float pitch, float seconds) {
    return Held(pitch, {0.5f, seconds, 0.9f}, {0.996f, 1.001f, 1.0045f}, 0.004f, [](float n, float f) {
        // The peaks sit at frequencies, not at overtone numbers, so the vowel stays when the pitch
        // moves: 480 Hz is the second overtone of 240 Hz and the fourth of 120 Hz.
        const auto mouth = [f](float at, float width) { return std::exp(-std::pow((f - at) / width, 2.0f)); };
        return (0.1f / (1 + f / 1500) + mouth(480, 220) + 0.5f * mouth(900, 260) + 0.1f * mouth(2700, 400)) /
               std::sqrt(n) / (1 + std::pow(f / 3200, 4.0f));
    });
}
Wave Flute(float pitch, float seconds) {
    constexpr float kParts[] = {1, 0.28f, 0.12f, 0.03f};
    const Breath breath{0.07f, seconds, 0.18f};
    // The check n > 4 keeps the index inside kParts, since Held asks for up to 24 overtones.
    Wave wave =
        Held(pitch, breath, {1}, 0.004f, [&](float n, float) { return n > 4 ? 0 : kParts[int(n) - 1]; });
    Add(wave, Band(Noise(seconds, breath, 5), At(pitch * 2), 3), 0.1f);
    return wave;
}
Wave Horn(float pitch, float seconds) {
    const auto steep = [](float by) { return [by](float n, float) { return std::exp(-n / by); }; };
    Wave wave = Held(pitch, {0.06f, seconds, 0.25f}, {1, 1.002f}, 0.002f, steep(1.6f));
    Add(wave, Held(pitch, {0.22f, seconds * 0.9f, 0.2f}, {1, 1.002f}, 0.002f, steep(4)), 0.45f);
    return wave;
}
Wave LowTone(float pitch, float seconds) {
    Wave wave = Held(pitch, {0.03f, seconds * 0.9f, 0.15f}, {1}, 0,
                     [](float n, float) { return n > 4 ? 0 : std::pow(0.45f, n - 1); });
    for (size_t i = 0; i < wave.size(); ++i) wave[i] *= std::exp(-0.5f * float(i) / kRate);
    return wave;
}
Wave Growl(float pitch, float seconds) {
    Wave wave = Held(pitch, {0.01f, seconds * 0.75f, 0.08f}, {0.998f, 1.002f}, 0,
                     [](float n, float f) { return 1 / n / (1 + std::pow(f / 420, 2.0f)); });
    for (size_t i = 0; i < wave.size(); ++i) wave[i] *= 0.55f + 0.45f * std::exp(-9 * float(i) / kRate);
    return wave;
}

Wave Glass(float pitch, float) {
    return Ringing(
        3.2f,
        {{pitch, 1, 3.3f}, {pitch * 2, 0.1f, 2}, {pitch * 2.756f, 0.1f, 0.9f}, {pitch * 5.4f, 0.04f, 0.3f}});
}
Wave Piano(float pitch, float seconds) {
    std::vector<Partial> partials;
    for (float n = 1; n <= 12; ++n)
        partials.push_back({pitch * n * std::sqrt(1 + 0.0004f * n * n),
                            std::pow(n, -1.5f) * (n == 7 ? 0.2f : 1),
                            6 * std::pow(220 / pitch, 0.5f) / (0.6f + 0.4f * n)});
    // Ringing and "hand" must agree on the length, or the note would be cut before its fade is
    // over.
    Wave wave = Ringing(std::max(seconds, 0.4f) + 0.4f, partials);
    const Breath hand{0.004f, std::max(seconds, 0.4f), 0.4f};
    for (size_t i = 0; i < wave.size(); ++i) wave[i] *= hand(float(i) / kRate);
    Add(wave, Low(Noise(0.06f, Fall(0.05f), 3), 300), 0.5f);
    return wave;
}
Wave Harp(float pitch, float) { return Plucked(pitch, 3.2f, 0.31f, 1.5f); }
Wave Wire(float pitch, float) { return Plucked(pitch, 1.1f, 0.17f, 1.2f); }
Wave Thumb(float pitch, float) {
    return Ringing(
        1.3f,
        {{pitch, 1, 1.3f}, {pitch * 2.01f, 0.18f, 0.5f}, {pitch * 5.9f, 0.12f, 0.12f}, {190, 0.15f, 0.1f}});
}

Wave Drum(float, float) {
    Wave wave = Tone(0.9f, Slide(105, 58, 0.12f), Fall(0.8f), {0.2f});
    Add(wave, Low(Noise(0.12f, Fall(0.1f), 9), 500), 0.8f);
    return wave;
}
Wave Kick(float, float) {
    Wave wave = Tone(0.3f, Slide(150, 50, 0.07f), Fall(0.28f), {0.1f});
    Add(wave, Hiss(0.02f, 2200, 1, 0.015f), 0.25f);
    return wave;
}
Wave Snare(float, float) {
    Wave wave = Hiss(0.22f, 2600, 0.8f, 0.2f);
    Add(wave, Tone(0.12f, Slide(260, 180, 0.05f), Fall(0.1f)), 0.4f);
    return wave;
}
Wave Shaker(float, float) { return Hiss(0.07f, 7000, 1.5f, 0.06f); }
Wave Anvil(float, float) {
    return Ringing(1.2f, {{870, 1, 1.1f}, {1390, 0.7f, 0.8f}, {2410, 0.5f, 0.5f}, {3970, 0.3f, 0.25f}});
}
Wave Press(float, float) {
    Wave wave = Tone(0.6f, Slide(90, 42, 0.1f), Fall(0.5f), {0.4f, 0.2f});
    Add(wave, Ringing(0.5f, {{310, 0.3f, 0.4f}, {523, 0.2f, 0.3f}, {1210, 0.1f, 0.15f}}));
    Add(wave, Hiss(0.25f, 900, 0.7f, 0.2f), 0.5f);
    return wave;
}
