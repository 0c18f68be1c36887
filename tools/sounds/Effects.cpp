#include "Effects.h"

#include <cmath>

namespace {

const std::vector<float> kMetal = {1, 1.47f, 2.09f, 2.56f, 3.4f, 4.2f}, kWood = {1, 2.4f, 4.1f},
                         kStone = {1, 1.6f};

// A light foot of metal on a floor of its own sound.
Wave Step(float pitch, const std::vector<float>& floor, unsigned seed) {
    Wave step = Strike(pitch, 0.09f, floor);
    Add(step, Band(Noise(0.05f, Fall(0.05f), seed), At(pitch * 6), 1.5f), 0.8f);
    return step;
}

// Eight steps in 1.6 s, none like the other, with the faint whirr of joints.
Wave Steps(float pitch, const std::vector<float>& floor, float grain) {
    Wave steps = Silence(1.6f);
    constexpr float kPitches[] = {1, 1.12f, 0.96f, 1.07f, 1.03f, 1.15f, 0.93f, 1.09f};
    for (int i = 0; i < 8; ++i) {
        const float at = 0.2f * float(i);
        AddAround(steps, Step(pitch * kPitches[i], floor, unsigned(i + 1)), i % 2 ? 0.75f : 0.9f, at);
        AddAround(steps, Band(Noise(0.12f, Fall(0.12f), unsigned(i + 20)), At(2500), 1), grain, at + 0.01f);
        const auto swell = [](float t) { return std::sin(kTurn * t / 0.36f); };
        AddAround(steps, Tone(0.18f, Slide(310, 390, 0.18f), swell, {0.3f, 0.2f}), 0.035f, at);
    }
    return Level(steps, 0.5f);
}

Wave Jump() {
    Wave jump = Tone(0.28f, Slide(260, 720, 0.2f), Fall(0.3f), {0.3f, 0.12f});
    Add(jump, Band(Noise(0.25f, Fall(0.22f)), Slide(900, 3200, 0.2f), 2), 1.2f);
    return Level(jump, 0.5f);
}

// A fall from low, middle or high: lower and longer.
Wave Landing(float pitch, float seconds, float rattle) {
    Wave landing = Tone(seconds, Slide(pitch * 1.8f, pitch, 0.06f), Fall(seconds));
    Add(landing, Strike(pitch * 4.3f, seconds * 0.8f, kMetal), 0.25f);
    Add(landing, Low(Noise(0.08f, Fall(0.08f)), 1800), 1.6f);
    for (int i = 1; i <= 3; ++i)
        Add(landing, Step(pitch * 9, kMetal, unsigned(i)), rattle / float(i), 0.05f + 0.07f * float(i));
    return landing;
}

// Something heavy pushed over a floor: grains that stick and slip.
Wave Scrape(float pitch, float seconds) {
    const Wave noise = Noise(seconds + 0.3f, At(1), 9);
    const auto slip = [=](float t) {
        return pitch * (1 + 0.25f * std::sin(kTurn * 7 * t) * std::sin(kTurn * 2.5f * t));
    };
    Wave scrape = Band(noise, slip, 5);
    Add(scrape, Band(noise, At(pitch * 3.7f), 3), 0.4f);
    Add(scrape, Low(noise, 110), 2.5f);
    return Level(Loop(scrape, seconds), 0.45f);
}

Wave Belt() {
    constexpr float kSeconds = 2;
    Wave belt = Loop(Low(Noise(kSeconds + 0.4f, At(1), 5), 260), kSeconds);
    belt = Level(belt, 0.25f);
    Add(belt, Tone(kSeconds, At(55), At(1), {0.6f, 0.35f, 0.2f}), 0.12f);
    for (int i = 0; i < 8; ++i)
        AddAround(belt, Strike(i % 2 ? 180 : 205, 0.12f, kMetal), 0.12f, 0.25f * float(i));
    return belt;
}

Wave Chime(const std::vector<float>& pitches, float apart, float seconds) {
    Wave chime;
    for (size_t i = 0; i < pitches.size(); ++i) {
        const auto soft = [=](float t) { return std::min(t / 0.004f, 1.0f) * std::exp(-6.9f * t / seconds); };
        Add(chime, Tone(seconds, At(pitches[i]), soft, {0.18f, 0.06f}), 1, apart * float(i));
    }
    return chime;
}

} // namespace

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
        {"transferBelt", Belt},
        {"uiHighlight", [] { return Level(Chime({880}, 0, 0.09f), 0.2f); }},
        {"uiClick",
         [] {
             return Level(Chime({659, 988}, 0.045f, 0.22f), 0.35f);
         }},
        {"uiReturn",
         [] {
             return Level(Chime({784, 523}, 0.05f, 0.22f), 0.32f);
         }},
    };
    return effects;
}
