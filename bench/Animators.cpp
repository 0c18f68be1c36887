/*
 * Times animation::Advance over 200 models, first with 10 and then with 1000 keys a track, and
 * limits the ratio of the two. Clip and controller are read from JSON text, and the controller's
 * one state gets its clip from the Reader that was made around it. Each measurement first runs one
 * whole frame, then calls Advance alone, and ends its run before the next one begins.
 */
#include "bench/Bench.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/loop/Frame.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Reader final : public ContentReader {
public:
    explicit Reader(Ref<Clip> clip) : ContentReader("bench"), m_Clip(std::move(clip)) {}
    // Gives the same clip for any name and type, so the "Clip" in the controller's JSON is only a
    // placeholder.
    Referable* FindAsset(const std::string&, const TypeInfo&) override { return m_Clip.Get(); }

    template <class T>
    std::unique_ptr<T> Make(const std::string& json) {
        auto made = std::make_unique<T>();
        T::StaticType().ReadFields(static_cast<Referable*>(made.get()), Content::Parse(json, "bench"), *this);
        ThrowErrors();
        return made;
    }

private:
    Ref<Clip> m_Clip;
};

constexpr int kTracks = 30;

std::unique_ptr<Clip> ClipWith(int keys) {
    std::string json = R"({ "Length": 10, "Loop": true, "Tracks": {)";
    for (int track = 0; track < kTracks; ++track) {
        json += (track ? ", \"" : "\"") + std::to_string(track) + ":Rotation\": [";
        // Keys are spread evenly and stop short of the end: of 10 keys the last stands at 9.0,
        // with the value 9 % 7 * 10 = 20.
        for (int key = 0; key < keys; ++key)
            json += (key ? ", [" : "[") + std::to_string(10.0 * key / keys) + ", " +
                    std::to_string(key % 7 * 10) + "]";
        json += "]";
    }
    return Reader({}).Make<Clip>(json + "} }");
}

// A frame's animation of 200 models with 30 moving parts each
double MeasureFrame(int keys) {
    // Clip and controller are destroyed only on return, after EndRun, so they outlast the
    // animators' run.
    const std::unique_ptr<Clip> clip = ClipWith(keys);
    const auto asset = Reader(*clip).Make<AnimatorAsset>(
        R"({ "Start": "A", "States": [ { "Name": "A", "Clip": "Clip" } ] })");
    for (int i = 0; i < 200; ++i) {
        SceneObject& model = SceneObject::Create("Model");
        // Parts bear the numbers that stand before the colon in the track names.
        for (int part = 0; part < kTracks; ++part) SceneObject::Create(std::to_string(part), &model);
        model.Add<Animator>([&](Animator& animator) { animator.SetController(*asset); });
    }
    Frame::Run(0.02);
    const double seconds = bench::Measure("200 animators, 30 tracks, " + std::to_string(keys) + " keys each",
                                          animation::Advance);
    EndRun();
    return seconds;
}

} // namespace

BENCHMARK("animators") {
    const double few = MeasureFrame(10), many = MeasureFrame(1000);
    bench::Limit("a hundred times the keys take so many times as long", many / few, 1.5);
}
