/*
 * Compares a frame in which one text changes, and one in which nothing does, with the time it
 * takes to build the whole canvas, so that the limits depend little on the speed of the machine.
 * MeasureBuilding keeps its own clock and takes the median of 15 builds, since bench::Measure
 * would time the removal as well. A further canvas is then built and kept for both other
 * measurements.
 */
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "bench/Bench.h"
#include "engine/input/Feed.h"
#include "engine/loop/Frame.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

using namespace engine;

// 2,000 pictures and 200 texts.
static SceneObject& BuildCanvas() {
    SceneObject& canvas = SceneObject::Create("Canvas").Add<Canvas>().Object();
    for (int i = 0; i < 200; ++i) {
        SceneObject& panel = SceneObject::Create("Panel", &canvas);
        for (int k = 0; k < 10; ++k) {
            SceneObject& picture = SceneObject::Create("Picture", &panel);
            // The rect is there before the image is added, so the place can be set first.
            picture.Get<UiRect>()->SetAnchoredPosition({float(i), float(k)});
            picture.Add<UiImage>();
        }
        SceneObject& text = SceneObject::Create("Text", &panel);
        text.Add<TextMesh>().SetText("Text " + std::to_string(i));
        text.Add<FitContent>();
    }
    return canvas;
}

// The canvas that was built before goes outside of the measured time.
static double MeasureBuilding() {
    std::vector<double> times;
    for (int i = 0; i < 15; ++i) {
        const auto begin = std::chrono::steady_clock::now();
        SceneObject& canvas = BuildCanvas();
        // The first frame belongs to the building, since it does the work that the new objects
        // leave to it.
        Frame::Run(0.02);
        times.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
        DestroyNow(canvas);
        // Work that the removal leaves behind is done here and does not fall into the next build's
        // time.
        Frame::Run(0.02);
    }
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
}

BENCHMARK("ui_change") {
    const double build = MeasureBuilding();
    std::printf("  %-50s %10.3f us\n", "the frame that builds the canvas", build * 1e6);
    SceneObject& canvas = BuildCanvas();
    TextMesh& text = *canvas.GetBelow<TextMesh>();
    input::Feed(PointerInput{{1, 1}}); // a pointer hovers beside all that it has to look through
    constexpr int kFrames = 20;        // not every frame looks for what is below a pointer that rests
    int count = 0;
    const double change = bench::Measure("20 frames in which one text changes", [&] {
        for (int i = 0; i < kFrames; ++i) {
            // The count goes on from call to call, so that no frame sets the text of the frame
            // before.
            text.SetText("Text " + std::to_string(++count));
            Frame::Run(0.02);
        }
    });
    const double rest = bench::Measure("20 frames without a change", [] {
        for (int i = 0; i < kFrames; ++i) Frame::Run(0.02);
    });
    // Measured are 20 frames at once: if they take 4 ms and the build 10 ms, one frame is 0.2 ms
    // and the value 0.02.
    bench::Limit("one text / the frame that built the canvas", change / kFrames / build, 0.05);
    bench::Limit("no change / the frame that built the canvas", rest / kFrames / build, 0.01);
    EndRun();
}
