/*
 * Turns SDL events into the records that input::Feed takes, and carries cursor, mouse lock and
 * vibration back to the hardware. Read empties SDL's queue through Take, which picks a function by
 * the type of the event; WaitWhileAway sends its events down the same path while the program
 * stands still; Write applies what the input state asks for. They share the one devices object,
 * which remembers the open pads and the last values sent. Read and Write do nothing unless the
 * screen mode is Window.
 */
#include "engine/input/SystemDevices.h"

#include <SDL.h>
#include <memory>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/input/InputPlayer.h"
#include "engine/input/InputState.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Window.h"
#include "engine/picture/images/Image.h"
#include "engine/sound/Sound.h"

namespace engine {

namespace {

struct Devices {
    std::map<int, SDL_GameController*> pads; // by SDL's number
    SDL_Cursor* cursor = nullptr;
    std::array<float, 2> motors{};
    bool isAway = false; // the player is at another window
    Uint32 pointed = 0;  // ms: when the mouse was used last
};
Devices devices; // lasts from run to run, as the machine does

// The index is SDL's button number, so the order must not change. There are 15 entries; FeedButton
// drops buttons from number 15 on.
constexpr PadElement kButtons[] = { // in SDL's order
    PadElement::South,      PadElement::East,         PadElement::West,          PadElement::North,
    PadElement::Back,       PadElement::Guide,        PadElement::Start,         PadElement::LeftStick,
    PadElement::RightStick, PadElement::LeftShoulder, PadElement::RightShoulder, PadElement::Up,
    PadElement::Down,       PadElement::Left,         PadElement::Right};
constexpr PadElement kAxes[] = {PadElement::LeftX,  PadElement::LeftY,       PadElement::RightX,
                                PadElement::RightY, PadElement::LeftTrigger, PadElement::RightTrigger};

const char* TypeName(SDL_GameController* pad) {
    switch (SDL_GameControllerGetType(pad)) {
        case SDL_CONTROLLER_TYPE_XBOX360:
            return "Xbox360";
        case SDL_CONTROLLER_TYPE_XBOXONE:
            return "XboxOne";
        case SDL_CONTROLLER_TYPE_PS3:
            return "PS3";
        case SDL_CONTROLLER_TYPE_PS4:
            return "PS4";
        case SDL_CONTROLLER_TYPE_PS5:
            return "PS5";
        case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
            return "SwitchPro";
        default:
            return "Standard";
    }
}

void AddPad(int index) {
    SDL_GameController* pad = SDL_GameControllerOpen(index);
    if (!pad) return Log::Warning(std::string("a pad cannot be used: ") + SDL_GetError());
    SDL_Joystick* stick = SDL_GameControllerGetJoystick(pad);
    // The event gave a device index, which shifts as pads come and go. Later events, the removal
    // among them, name the pad by this id, so it is the key in devices.pads.
    const int number = SDL_JoystickInstanceID(stick);
    // 32 hex digits and the closing zero.
    char hardware[33];
    SDL_JoystickGetGUIDString(SDL_JoystickGetGUID(stick), hardware, sizeof hardware);
    const char* name = SDL_GameControllerName(pad);
    devices.pads[number] = pad;
    input::Feed(PadPlugInput{number, true, {name ? name : "", 0, TypeName(pad), hardware}});
}

void RemovePad(int number) {
    const auto pad = devices.pads.find(number);
    // A pad that could not be opened was not announced either, so its removal is not fed.
    if (pad == devices.pads.end()) return;
    SDL_GameControllerClose(pad->second);
    devices.pads.erase(pad);
    input::Feed(PadPlugInput{number, false});
}

void FeedAxis(const SDL_ControllerAxisEvent& event) {
    if (event.axis >= std::size(kAxes)) return;
    const bool isVertical =
        event.axis == SDL_CONTROLLER_AXIS_LEFTY || event.axis == SDL_CONTROLLER_AXIS_RIGHTY;
    // SDL's values run from -32768 to 32767, and -32768 / 32767 lies just below -1, hence the
    // limit. A trigger runs from 0 to 1.
    const float deflection = std::max(-1.0f, event.value / 32767.0f); // SDL counts down as positive
    input::Feed(PadInput{event.which, kAxes[event.axis], isVertical ? -deflection : deflection});
}

void FeedButton(const SDL_ControllerButtonEvent& event) {
    if (event.button < std::size(kButtons))
        input::Feed(PadInput{event.which, kButtons[event.button], event.state == SDL_PRESSED ? 1.0f : 0.0f});
}

// With its place: the picture may have changed its size below a mouse that rests.
void FeedMouseButton(const SDL_MouseButtonEvent& event) {
    const bool down = event.state == SDL_PRESSED;
    devices.pointed = event.timestamp;
    input::Feed(PointerInput{Screen::FromWindow({float(event.x), float(event.y)}), {}});
    if (event.button == SDL_BUTTON_LEFT) input::Feed(PointerButtonInput{PointerButton::Left, down});
    if (event.button == SDL_BUTTON_RIGHT) input::Feed(PointerButtonInput{PointerButton::Right, down});
    if (event.button == SDL_BUTTON_MIDDLE) input::Feed(PointerButtonInput{PointerButton::Middle, down});
}

void FeedFinger(const SDL_TouchFingerEvent& event, Touch::Phase phase) {
    int width = 0, height = 0;
    // SDL gives a finger's place as a fraction of the window: 0.5 at a width of 800 is 400.
    // Without the window the size stays 0.
    if (SDL_Window* window = SDL_GetWindowFromID(event.windowID)) SDL_GetWindowSize(window, &width, &height);
    const Vector2 place = Screen::FromWindow({event.x * width, event.y * height});
    // SDL's 64-bit id is cut to its low 31 bits, which fit an int and are not negative.
    input::Feed(FingerInput{int(event.fingerId & 0x7fffffff), phase, place});
}

void FeedMotion(const SDL_MouseMotionEvent& event) {
    const Vector2 place = Screen::FromWindow({float(event.x), float(event.y)});
    devices.pointed = event.timestamp;
    // Both ends are converted and then subtracted, so the movement comes out in screen pixels like
    // the place.
    const Vector2 before = Screen::FromWindow({float(event.x - event.xrel), float(event.y - event.yrel)});
    input::Feed(PointerInput{place, place - before});
}

void TakeWindowEvent(int event) {
    if (event == SDL_WINDOWEVENT_CLOSE) Application::Quit(); // SDL itself quits only when no window is left
    if (event == SDL_WINDOWEVENT_FOCUS_LOST || event == SDL_WINDOWEVENT_MINIMIZED) devices.isAway = true;
    if (event == SDL_WINDOWEVENT_FOCUS_GAINED) devices.isAway = false;
}

// What each window answers to. Who plays with a Ctrl key may press Q beside it.
bool TakeWindowKey(const SDL_Keysym& key) {
    const bool alt = key.mod & KMOD_ALT;
    // Each side counts unless the player's keys use it: with left Ctrl bound, left Ctrl+Q goes to
    // the input as a plain Q, while right Ctrl+Q quits.
    const bool control = (key.mod & KMOD_LCTRL && !InputPlayer::IsBound(Key::LeftControl)) ||
                         (key.mod & KMOD_RCTRL && !InputPlayer::IsBound(Key::RightControl));
    if (key.sym == SDLK_F11 || (alt && key.sym == SDLK_RETURN))
        Application::SetSize(Application::Width(), Application::Height(), !Application::FullScreen());
    else if ((alt && key.sym == SDLK_F4) || (control && key.sym == SDLK_q))
        Application::Quit();
    else
        return false;
    return true;
}

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return Application::Quit();
        case SDL_WINDOWEVENT:
            return TakeWindowEvent(event.window.event);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // SDL repeats a held key, but just the changes are fed. Key uses SDL's scancode
            // numbers, so the cast below needs no table; codes above RightCommand are dropped.
            if (event.key.repeat || event.key.keysym.scancode > int(Key::RightCommand)) return;
            if (event.type == SDL_KEYDOWN && TakeWindowKey(event.key.keysym)) return;
            return input::Feed(KeyInput{Key(event.key.keysym.scancode), event.type == SDL_KEYDOWN});
        case SDL_MOUSEMOTION:
            return FeedMotion(event.motion);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return FeedMouseButton(event.button);
        case SDL_MOUSEWHEEL:
            return input::Feed(WheelInput{{event.wheel.preciseX, event.wheel.preciseY}});
        case SDL_FINGERDOWN:
            return FeedFinger(event.tfinger, Touch::Phase::Began);
        case SDL_FINGERMOTION:
            return FeedFinger(event.tfinger, Touch::Phase::Moved);
        case SDL_FINGERUP:
            return FeedFinger(event.tfinger, Touch::Phase::Ended);
        case SDL_CONTROLLERDEVICEADDED:
            return AddPad(event.cdevice.which);
        case SDL_CONTROLLERDEVICEREMOVED:
            return RemovePad(event.cdevice.which);
        case SDL_CONTROLLERAXISMOTION:
            return FeedAxis(event.caxis);
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            return FeedButton(event.cbutton);
    }
}

// Pads that are there already are reported as events, too.
void Open() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");               // else fingers would press twice
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0"); // buttons go by their place
    if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0)
        Log::Warning(std::string("pads cannot be used: ") + SDL_GetError());
}

// Gives a cursor that the caller must free, or null when SDL fails.
SDL_Cursor* MakeCursor(Texture& picture) {
    const Image image = picture.ToImage();
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, image.Width(), image.Height(), 32, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return nullptr;
    for (int y = 0; y < image.Height(); ++y)
        for (int x = 0; x < image.Width(); ++x) {
            // Image rows are read from the last to the first, as SDL's surface starts at the top:
            // at height 32, surface row 0 takes image row 31.
            const Colour32 pixel = image.Get(x, image.Height() - 1 - y);
            auto* row = static_cast<uint8_t*>(surface->pixels) + y * surface->pitch;
            std::copy_n(&pixel.r, 4, row + x * 4);
        }
    SDL_Cursor* cursor = SDL_CreateColorCursor(surface, 0, 0);
    // The cursor has its own copy of the pixels by now.
    SDL_FreeSurface(surface);
    return cursor;
}

void ShowCursor(const Ref<Texture>& picture) {
    SDL_Cursor* cursor = picture ? MakeCursor(*picture) : nullptr;
    // The new cursor is set before the old one is freed, so the one in use is not pulled away.
    // Without a picture, or when making the cursor fails, the default comes back.
    SDL_SetCursor(cursor ? cursor : SDL_GetDefaultCursor());
    SDL_FreeCursor(std::exchange(devices.cursor, cursor));
}

// Who plays with keys sees none.
void HideRestingCursor() {
    constexpr Uint32 kRest = 3000; // ms
    // The subtraction is unsigned, so it holds when the ticks wrap: from 0xFFFFFF00 to 0x100 it
    // gives 512 ms. The result is an int because SDL_ShowCursor answers 1 or 0.
    const int isSeen = SDL_GetTicks() - devices.pointed < kRest;
    if (SDL_ShowCursor(SDL_QUERY) != isSeen) SDL_ShowCursor(isSeen);
}

void Vibrate(std::array<float, 2> motors) {
    // Strengths run from 0 to 1 and are scaled to 16 bits below: 0.5 becomes 32767. More than 1
    // would not fit.
    if (motors == devices.motors) return;
    devices.motors = motors;
    for (const auto& [number, pad] : devices.pads) // 0 ms: until changed
        SDL_GameControllerRumble(pad, uint16_t(motors[0] * 0xffff), uint16_t(motors[1] * 0xffff), 0);
}

} // namespace

void SystemDevices::Read() {
    if (Screen::Mode() != DrawingMode::Window) return;
    if (!SDL_WasInit(SDL_INIT_GAMECONTROLLER)) Open();
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
    if (Application::IsQuitting()) SDL_HideWindow(SDL_GL_GetCurrentWindow()); // the run may take long to end
}

bool SystemDevices::WaitWhileAway() {
    // Asked again after each event, so a regained focus or a quit ends the wait.
    const auto waits = [] {
        return devices.isAway && !Application::RunsInBackground() && !Application::IsQuitting();
    };
    if (!waits()) return false;
    // The zeros are kept in devices.motors, so Write finds any other strengths changed and sends
    // them.
    Vibrate({}); // the next frame starts them again
    sound::Pause(true);
    SDL_ShowCursor(SDL_ENABLE);
    for (SDL_Event event; waits() && SDL_WaitEvent(&event);) {
        Take(event);
        // No frame is drawn during the wait, so an uncovered window has to be given its picture
        // here.
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_EXPOSED)
            picture::ShowScreen();
    }
    // Sound goes on after the wait, but stays paused when the program is quitting.
    sound::Pause(Application::IsQuitting());
    return true;
}

void SystemDevices::Write() {
    if (Screen::Mode() != DrawingMode::Window) return;
    HideRestingCursor();
    InputState& state = InputState::Current();
    // Clearing the flag makes one request build one cursor, not one per frame.
    if (std::exchange(state.cursor.isNew, false)) ShowCursor(state.cursor.picture);
    if (state.isLocked != (SDL_GetRelativeMouseMode() == SDL_TRUE))
        SDL_SetRelativeMouseMode(state.isLocked ? SDL_TRUE : SDL_FALSE);
    Vibrate({Pads::Vibration(0), Pads::Vibration(1)});
}

} // namespace engine
