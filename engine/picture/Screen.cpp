#include "engine/picture/Screen.h"

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/picture/Image.h"

namespace engine {

void Screen::Open(DrawingMode mode) {
    if (mode != DrawingMode::Off) NotBuilt("Screen::Open");
}
void Screen::Close() {}
DrawingMode Screen::Mode() { return DrawingMode::Off; }

Vector2 Screen::Size() { return {float(Application::Width()), float(Application::Height())}; }
float Screen::Aspect() { return Size().x / Size().y; }
float Screen::DotsPerInch() { return 0; }
Vector2 Screen::FromWindow(Vector2 pixel) { return {pixel.x, Size().y - pixel.y}; }

void Screen::SetAntiAliasing(int) { NotBuilt("Screen::SetAntiAliasing"); }
int Screen::AntiAliasing() { return 0; }
void Screen::SetSleepAllowed(bool) {}

Image Screen::Picture() { return Image(Application::Width(), Application::Height(), Image::Kind::Rgb); }

const Screen::Device& Screen::GraphicsDevice() {
    static const Device none;
    return none;
}

} // namespace engine
