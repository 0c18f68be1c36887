#include "engine/picture/drawing/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <optional>
#include <thread>

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/picture/drawing/SecondContext.h"
#include "engine/picture/effects/FullScreen.h"

namespace engine::picture {

namespace {

struct State {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    gpu::Limits limits;
    std::unique_ptr<gpu::Target> target;
    int samples = 1;
    bool vsync = false;
    std::optional<bool> fullScreen;
    int height = 0;                            // of the window when it does not fill the screen
    std::chrono::steady_clock::time_point due; // of the frame that was shown last
};
State state;

[[noreturn]] void Fail(const std::string& what) {
    const std::string cause = SDL_GetError();
    CloseDevice();
    throw Error(what + ": " + cause);
}

void OpenVideo(DrawingMode mode) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) Fail("there is no screen to be had");
    // Without a display the library falls back to drawing that nobody sees.
    const bool isUnseen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    if (mode == DrawingMode::Window && isUnseen && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_SetError("no display was found");
        Fail("there is no window to be had");
    }
}

bool OpenWindow() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr colour : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
        SDL_GL_SetAttribute(colour, 8); // unasked, some phones give 16 bits for all three
    state.window = SDL_CreateWindow(Application::Name().c_str(), SDL_WINDOWPOS_CENTERED,
                                    SDL_WINDOWPOS_CENTERED, Application::Width(), Application::Height(),
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                        SDL_WINDOW_HIDDEN); // until its form is known
    state.context = state.window ? SDL_GL_CreateContext(state.window) : nullptr;
    return state.context;
}

// Full screen is a wish to the window manager. Without one the window stays as it is, while the library
// reports the display's size: so it is given that size first.
void EnterFullScreen() {
    SDL_Rect display;
    if (SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(state.window), &display) == 0) {
        SDL_SetWindowPosition(state.window, display.x, display.y);
        SDL_SetWindowSize(state.window, display.w, display.h);
    }
    SDL_SetWindowFullscreen(state.window, SDL_WINDOW_FULLSCREEN_DESKTOP);
}

// The window has the target's shape. With its title it lies between the desktop's panels.
void LeaveFullScreen() {
    constexpr int kTitle = 40; // about: nobody tells before the window has been seen
    const int display = SDL_GetWindowDisplayIndex(state.window);
    const int centre = SDL_WINDOWPOS_CENTERED_DISPLAY(display);
    int y = centre;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(display, &room) == 0) {
        state.height = std::min(state.height, room.h - kTitle);
        y = room.y + (room.h - kTitle - state.height) / 2;
    }
    SDL_SetWindowFullscreen(state.window, 0);
    SDL_SetWindowSize(state.window, int(std::lround(float(state.height) * Screen::Aspect())), state.height);
    SDL_SetWindowPosition(state.window, centre, y);
}

void FollowSettings() {
    if (state.vsync != Application::VSync()) {
        state.vsync = Application::VSync();
        SDL_GL_SetSwapInterval(state.vsync);
    }
    if (state.fullScreen != Application::FullScreen()) {
        if (!state.fullScreen.value_or(false)) SDL_GetWindowSize(state.window, nullptr, &state.height);
        state.fullScreen = Application::FullScreen();
        *state.fullScreen ? EnterFullScreen() : LeaveFullScreen();
        gpu::UseWindow(1, 1, 1, 1);      // black
        SDL_GL_SwapWindow(state.window); // or the first thing seen would have the old size
        SDL_ShowWindow(state.window);
    }
}

int DisplayRate() {
    SDL_DisplayMode mode;
    return SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(state.window), &mode) ? 0 : mode.refresh_rate;
}

// Counted from when the last frame was due: the device wakes a little late each time.
void HoldFrameRate() {
    using namespace std::chrono;
    int rate = Application::FrameRate();
    if (rate <= 0) return;
    // Then the display holds the frames. Where its driver doesn't wait, this does, without being in its way.
    if (state.vsync && rate >= DisplayRate()) rate += rate / 10 + 1;
    const nanoseconds frame(1'000'000'000 / rate);
    state.due =
        std::max(state.due + frame, steady_clock::now() - frame); // what is later isn't caught up with
    std::this_thread::sleep_until(state.due);
}

} // namespace

// On X11 the library takes GLX. Without a graphics card that shows a frame much faster than EGL, which is for
// displays that have no GLX.
void OpenDevice(DrawingMode mode) {
    if (state.context) return;
    if (mode != DrawingMode::Window) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    OpenVideo(mode);
    if (!OpenWindow()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO); // with the window, if there is one
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        OpenVideo(mode);
        if (!OpenWindow()) Fail("there is no window with OpenGL ES 3 to be had");
    }
    SDL_GL_SetSwapInterval(0);
    state.limits = gpu::Start();
    Device::SetGraphicsName(state.limits.name);
    if (!Screen::HasGraphicsCard()) gpu::OpenSecondContext();
}

// For good: what was made on the device, such as the shaders, is not made again on another.
void CloseDevice() {
    state.target.reset();
    gpu::CloseSecondContext();
    if (state.context) SDL_GL_DeleteContext(state.context);
    if (state.window) SDL_DestroyWindow(state.window);
    state = {};
}

const gpu::Limits& DeviceLimits() { return state.limits; }

// Where the target is shown, in parts of the window counted from its upper left corner.
Rect Shown() {
    int width = 0, height = 0;
    if (state.window) SDL_GetWindowSize(state.window, &width, &height);
    if (Screen::Mode() != DrawingMode::Window || width < 1 || height < 1) return {{}, Screen::Size()};
    const Vector2 window{float(width), float(height)}, screen = Screen::Size();
    const Vector2 size = screen * std::min(window.x / screen.x, window.y / screen.y);
    return {(window - size) * 0.5f, size};
}

float DotsPerInch() {
    float dots = 0;
    if (!state.window || SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(state.window), &dots, nullptr, nullptr))
        return 0;
    return dots * Screen::Size().y / Shown().size.y;
}

void SetSamples(int count) { state.samples = count; }
int Samples() { return std::min(state.samples, state.limits.samples); }

// A size that the device does not give is an error, and the old one stays.
gpu::Target& ScreenTarget() {
    const int width = Application::Width(), height = Application::Height();
    if (state.target && state.target->Width() == width && state.target->Height() == height)
        return *state.target;
    const int largest = state.limits.texture;
    if (width <= largest && height <= largest) {
        state.target = std::make_unique<gpu::Target>(width, height);
        return *state.target;
    }
    Log::Error("The screen cannot be " + std::to_string(width) + " x " + std::to_string(height) +
               ": this device takes " + std::to_string(largest) + " at most");
    if (!state.target) state.target = std::make_unique<gpu::Target>(1280, 720);
    Application::SetSize(state.target->Width(), state.target->Height(), Application::FullScreen());
    return *state.target;
}

void ShowScreen() {
    if (Screen::Mode() != DrawingMode::Window) return;
    FollowSettings();
    int width, height, drawnWidth, drawnHeight;
    SDL_GetWindowSize(state.window, &width, &height);
    SDL_GL_GetDrawableSize(state.window, &drawnWidth, &drawnHeight);
    const float dots = width > 0 ? float(drawnWidth) / float(width) : 1;
    const Rect shown = Shown();
    const auto pixel = [&](float part) { return int(std::lround(part * dots)); };
    const int left = pixel(shown.min.x), top = pixel(shown.min.y);
    const int wide = pixel(shown.Max().x) - left, high = pixel(shown.Max().y) - top;
    gpu::Target& target = ScreenTarget();
    if (state.limits.hasPlainWindow)
        target.CopyToWindow(left, top, wide, high);
    else
        DrawInWindow(target.Texture(), left, top, wide, high);
    SDL_GL_SwapWindow(state.window);
    HoldFrameRate();
}

Image ToImage(gpu::Target& target) {
    const std::vector<uint8_t> rgba =
        gpu::ReadTexture(target.Texture(), 0, 0, target.Width(), target.Height());
    Image image(target.Width(), target.Height(), Image::Kind::Rgb);
    for (size_t i = 0; i < rgba.size() / 4; ++i) std::copy_n(&rgba[i * 4], 3, &image.Bytes()[i * 3]);
    return image;
}

} // namespace engine::picture
