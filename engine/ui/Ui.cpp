/*
 * Links the user interface to the frame: Deliver hands out input, LayOut reports layouts, and
 * Paint draws the canvases with the frame's labels on top.
 */
#include "engine/ui/Ui.h"

#include <vector>

#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/picture/text/TextLayout.h"
#include "engine/run/Run.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Pointers.h"

namespace engine {

namespace {

constexpr float kLabelSize = 20; // pixels a line

struct Label {
    Vector2 place;
    std::string text;
};
struct UiState {
    std::vector<Label> labels;
    bool isPainting = false;
};

void Paint(const Camera* camera, Painter& painter) {
    CanvasPainter::Paint(camera, painter);
    // Labels belong to the pass without a camera, after its canvases.
    if (camera) return;
    TextStyle style;
    style.size = kLabelSize;
    for (const Label& label : OfRun<UiState>().labels) {
        const Matrix4 place =
            Matrix4::Trs({label.place.x, Screen::Size().y - label.place.y}, {}, Vector3::One);
        TextLayout(label.text, style).Paint(painter, place);
    }
}

} // namespace

void ui::StartPainting() {
    // The flag lets only the first call in a run set the painter.
    if (!std::exchange(OfRun<UiState>().isPainting, true)) picture::SetCanvasPainter(Paint);
}

void DevLabel(float x, float y, std::string text) {
    ui::StartPainting();
    OfRun<UiState>().labels.push_back({{x, y}, std::move(text)});
}

void ui::Deliver() {
    // Cleared before the events go out, so that labels set by their hooks stay for this frame.
    OfRun<UiState>().labels.clear();
    Pointers::Current().BeginFrame();
    Focus::BeginFrame();
}

void ui::LayOut() { Layout::Report(); }

} // namespace engine
