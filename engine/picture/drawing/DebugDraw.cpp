/*
 * Collects lines and texts in world coordinates and paints them over the main camera's picture
 * until their time is up. Boxes and circles are broken into lines. All of them end in Add, which
 * drops them while this is switched off or drawing is off. The list is shared, and both adding and
 * painting remove old shapes from it.
 */
#include "engine/picture/drawing/DebugDraw.h"

#include <utility>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/text/TextLayout.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr float kLineWidth = 2, kTextSize = 18; // pixels

struct Shape {
    Vector3 from, to;
    std::string text; // empty: a line
    Colour colour;
    double end; // real time
};
std::vector<Shape> shapes;
bool isOn = false;

// Where few frames are painted, those between them leave shapes behind.
void ForgetOlder() {
    static double time = 0; // of the last look
    // Looks through the list once per clock time, however many shapes are added at that time.
    if (std::exchange(time, Clock::RealTime()) == Clock::RealTime()) return;
    // A shape that ends right now stays, so one added with 0 seconds can still be painted at this
    // clock time.
    std::erase_if(shapes, [](const Shape& shape) { return shape.end < time; });
}

void Add(Vector3 from, Vector3 to, std::string text, Colour colour, float seconds) {
    if (!isOn || Screen::Mode() == DrawingMode::Off) return;
    ForgetOlder();
    shapes.push_back({from, to, std::move(text), colour, Clock::RealTime() + seconds});
}

void PaintLine(Painter& painter, Vector2 from, Vector2 to, Colour colour) {
    // The way is half a line width long and side is the same turned by 90 degrees: (1, 0) gives
    // (0, 1), so the quad is 2 pixels wide.
    const Vector2 way = (to - from).Normalised() * (kLineWidth / 2), side{-way.y, way.x};
    painter.Use(nullptr, nullptr);
    painter.Quad({{from - side, {}, colour},
                  {from + side, {}, colour},
                  {to + side, {}, colour},
                  {to - side, {}, colour}});
}

void Paint(Painter& painter, const Camera& camera, const Shape& shape) {
    const Vector3 from = camera.WorldToScreen(shape.from), to = camera.WorldToScreen(shape.to);
    // A line with one end there is left out whole, not cut.
    if (from.z <= 0 || to.z <= 0) return; // behind the viewer
    if (shape.text.empty()) return PaintLine(painter, Vector2(from), Vector2(to), shape.colour);
    TextStyle style;
    style.size = kTextSize;
    style.colour = shape.colour;
    // Whole pixels keep the letters from blurring between two of them.
    const Vector2 corner(std::round(from.x), std::round(from.y));
    TextLayout(shape.text, style).Paint(painter, Matrix4::Trs(corner, {}, Vector3::One));
}

} // namespace

void DebugDraw::SwitchOn(bool on) {
    // Registered when going from off to on, so repeated calls with true add no further end
    // handler.
    if (on && !isOn) AtRunEnd([] { SwitchOn(false); });
    isOn = on;
    if (!on) shapes.clear();
}
bool DebugDraw::IsOn() { return isOn; }

void DebugDraw::Line(Vector3 from, Vector3 to, Colour colour, float seconds) {
    Add(from, to, "", colour, seconds);
}

void DebugDraw::Text(Vector3 place, std::string text, Colour colour, float seconds) {
    if (!text.empty()) Add(place, place, std::move(text), colour, seconds);
}

void DebugDraw::Box(Vector2 centre, Vector2 size, float degrees, Colour colour, float seconds) {
    constexpr Vector2 kAround[] = {{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}};
    // The remainder leads corner 4 back to corner 0, which closes the box.
    const auto corner = [&](int i) { return centre + Rotate(size * kAround[i % 4], degrees); };
    for (int i = 0; i < 4; ++i) Line(corner(i), corner(i + 1), colour, seconds);
}

void DebugDraw::Circle(Vector2 centre, float radius, Colour colour, float seconds) {
    constexpr int kSides = 32;
    // Steps of 11.25 degrees; corner 32 is at 360 and meets corner 0.
    const auto corner = [&](int i) { return centre + Rotate({radius, 0}, 360.0f * float(i) / kSides); };
    for (int i = 0; i < kSides; ++i) Line(corner(i), corner(i + 1), colour, seconds);
}

void DebugDraw::Paint(Painter& painter) {
    // In this mode much time can pass between paintings, so shapes that ended meanwhile go before
    // they are painted.
    if (Screen::Mode() == DrawingMode::Stills) ForgetOlder();
    painter.SetClip(nullptr);
    const Ref<Camera> camera = Camera::Main();
    if (camera)
        for (const Shape& shape : shapes) engine::Paint(painter, *camera, shape);
    // Unlike in ForgetOlder, a shape ending right now goes too, so one with 0 seconds is not
    // painted again. This also happens without a camera, which keeps the list from growing.
    std::erase_if(shapes, [](const Shape& shape) { return shape.end <= Clock::RealTime(); });
}

} // namespace engine
