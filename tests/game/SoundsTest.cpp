// Measures all of content/Sounds. tools/sounds/Mix.cpp sets the loudness.
#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <thread>

#include "engine/loop/TestWorld.h"
#include "engine/resource/ResourceFile.h"
#include "engine/sound/Player.h"
#include "engine/sound/Sound.h"

using namespace engine;

namespace {

using Wave = std::vector<float>;
// A fifth of a second, counted in samples of one channel.
constexpr size_t kMoment = sound::kSampleRate / 5;

// Asks again every millisecond until the recording is open, without a limit to the wait. The
// shared pointer keeps the source after the recording itself is gone.
std::shared_ptr<sound::Source> Opened(const std::string& path) {
    sound::Recording recording(path);
    while (!recording.Opened()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return recording.Opened();
}

// Left and right take turns, so the left channel is at the even places. Dividing by 32768 brings
// the samples into the range from -1 to just below 1.
Wave LeftOf(std::span<const int16_t> pairs) {
    Wave wave;
    for (size_t i = 0; i < pairs.size(); i += 2) wave.push_back(float(pairs[i]) / 32768);
    return wave;
}

// Of the loudest stretch, in decibels below full, without what is under 100 Hz.
double Loudness(const Wave& wave, size_t stretch) {
    // Running sums: the energy of a stretch is the difference of two entries, so each sample needs
    // one step however long the stretch is.
    std::vector<double> energy = {0};
    double bass = 0, most = 0;
    for (const float sample : wave) {
        bass += (sample - bass) * 0.014;
        energy.push_back(energy.back() + (sample - bass) * (sample - bass));
        // Near the start the stretch is cut off at entry 0. The division below is still by its
        // full length, so a sound half as long as the stretch comes out 3 dB quieter.
        most = std::max(most, energy.back() - energy[energy.size() - std::min(energy.size(), stretch + 1)]);
    }
    return 10 * std::log10(most / double(stretch));
}

// What the mixer plays of a loop, with the seam in its middle.
Wave AroundSeam(const std::shared_ptr<sound::Source>& loop) {
    // With a count of 1000, half is 500: playing begins at 500 and 1000 pairs are mixed, 500 on
    // each side of the seam. Limiting half to count / 2 keeps the seam from coming round twice.
    const size_t count = loop->Count(), half = std::min(count / 2, 2 * kMoment);
    sound::Mixer mixer;
    mixer.Play(1, loop, double(count - half), {.left = 1, .right = 1, .loop = true});
    sound::Samples heard(4 * half);
    mixer.Mix(heard);
    return LeftOf(heard);
}

// The seam must be a place like any other: neither much sharper nor much quieter.
void CheckSeam(const Wave& wave) {
    constexpr size_t kGap = sound::kSampleRate / 20;
    const size_t seam = wave.size() / 2;
    // How far a sample lies off the straight line through the two before it, so at must be 2 or
    // more.
    const auto bend = [&](size_t at) { return std::abs(wave[at] - 2 * wave[at - 1] + wave[at - 2]); };
    const auto swing = [&](size_t from) {
        const auto [low, high] = std::ranges::minmax(std::span(wave).subspan(from, kGap));
        return high - low;
    };
    float sharpest = 0.002f; // less is not heard
    // Only these two bends reach across the seam, so they are left out of the measure that they
    // are held against.
    for (size_t at = 2; at < wave.size(); ++at)
        if (at != seam && at != seam + 1) sharpest = std::max(sharpest, bend(at));
    CHECK(std::max(bend(seam), bend(seam + 1)) <= 2 * sharpest);

    // No swing is wider than 2, as samples lie between -1 and 1.
    float quietest = 2;
    // Starts one gap away, because the two stretches that touch the seam are the ones judged
    // below.
    for (size_t away = kGap; away + kGap <= seam; away += kGap)
        quietest = std::min({quietest, swing(seam + away), swing(seam - away - kGap)});
    CHECK(std::min(swing(seam), swing(seam - kGap)) >= quietest / 2);
}

// Also under the name of another event, or of a star.
bool IsLooped(const std::string& path, const Content& events) {
    // The event of a file is named after its path without the first folder: "Sounds/Door/Open"
    // belongs to "Play_event_Door/Open". Every file that gets here needs such an event.
    const sound::Project& project = sound::Player::Current().GetProject();
    const sound::Event* own = project.FindEvent("Play_event_" + path.substr(path.find('/') + 1)).event;
    return own->loop || std::ranges::any_of(events.Members(), [&](const auto& member) {
               const auto& [name, event] = member;
               return event.Has("Loop") && event["Play"].AsText() == path;
           });
}

} // namespace

TEST_CASE("sounds: each is about as loud as its kind, none clips, and no loop clicks") {
    TestWorld world;
    const Content project = Content::Parse(ResourceFile::Find("SoundEvents/Effects", {".json"})->Read(), "");
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content/Sounds")) {
        if (!entry.is_regular_file()) continue;
        const std::string path = entry.path().lexically_relative("content").replace_extension().string();
        CAPTURE(path);
        const std::shared_ptr<sound::Source> source = Opened(path);
        sound::Samples samples(2 * source->Count());
        source->Read(0, samples);
        const Wave wave = LeftOf(samples);
        const bool isMusic = path.starts_with("Sounds/Music/"),
                   isPlace = path.starts_with("Sounds/Ambience/");
        // Music and ambience are measured over their whole length, other sounds by their loudest
        // fifth of a second, so that silence around a short sound does not count against it.
        const double loudness = Loudness(wave, isMusic || isPlace ? wave.size() : kMoment);
        const auto [least, most] = isMusic   ? std::pair(-27, -23)
                                   : isPlace ? std::pair(-35, -31)
                                             : std::pair(-33, -15);
        CHECK(loudness >= least);
        CHECK(loudness <= most);
        // The projection finds the sample farthest from zero but returns it with its sign, hence
        // the outer abs.
        CHECK(std::abs(std::ranges::max(wave, {}, [](float sample) { return std::abs(sample); })) < 0.85f);
        if (isMusic || isPlace || IsLooped(path, project["Events"]))
            CheckSeam(AroundSeam(source));
        else
            CHECK(std::abs(wave.back()) < 0.01f); // it is not cut off
    }
}
