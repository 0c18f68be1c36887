/*
 * Opens and closes the drawing device and answers for the target, whose size comes from
 * Application in any mode. The mode kept here decides what Picture does: it draws first in Stills,
 * only reads the target back in Memory and Window, and returns a new image with nothing drawn when
 * drawing is off.
 */
#include "engine/picture/Screen.h"

#include <SDL.h>

#include <algorithm>

#include "engine/base/Application.h"
#include "engine/picture/drawing/Drawing.h"
#include "engine/picture/drawing/Window.h"
#include "engine/picture/images/Image.h"

namespace engine {

static DrawingMode openMode = DrawingMode::Off;

void Screen::Open(DrawingMode mode) {
    // Without a window nobody reads the events that the library makes of Ctrl+C and the like.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, mode == DrawingMode::Window ? "0" : "1");
    if (mode != DrawingMode::Off) picture::OpenDevice(mode);
    // Set last, so that a device that fails to open leaves the mode as it was.
    openMode = mode;
}

void Screen::Close() {
    picture::CloseDevice();
    openMode = DrawingMode::Off;
}

DrawingMode Screen::Mode() { return openMode; }

Vector2 Screen::Size() { return {float(Application::Width()), float(Application::Height())}; }
float Screen::Aspect() { return Size().x / Size().y; }

float Screen::DotsPerInch() { return picture::DotsPerInch(); }

Vector2 Screen::FromWindow(Vector2 place) {
    const Rect shown = picture::Shown();
    // Height alone gives the scale, as the aspect is kept, and y is turned over: with a target
    // 1080 high shown from y 60 to 600, a pointer at y 330 gives (600 - 330) * 2 = 540.
    const float scale = Size().y / shown.size.y;
    return {(place.x - shown.min.x) * scale, (shown.Max().y - place.y) * scale};
}

// Levels outside 0 to 3 are clamped: 2 asks for 4 samples, 7 for 8.
void Screen::SetAntiAliasing(int level) { picture::SetSamples(1 << std::clamp(level, 0, 3)); }

void Screen::SetSleepAllowed(bool allowed) {
    if (allowed)
        SDL_EnableScreenSaver();
    else
        SDL_DisableScreenSaver();
}

Image Screen::Picture() {
    if (Mode() == DrawingMode::Off)
        return Image(Application::Width(), Application::Height(), Image::Kind::Rgb);
    if (Mode() == DrawingMode::Stills) Drawing::DrawScreen();
    return picture::ToImage(picture::ScreenTarget());
}

int Screen::LargestTexture() { return picture::DeviceLimits().texture; }
// llvmpipe is Mesa's renderer that runs on the processor.
bool Screen::HasGraphicsCard() { return !picture::DeviceLimits().name.starts_with("llvmpipe"); }

} // namespace engine
