#include "game/Game.h"

#include <chrono>
#include <fstream>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/resource/Scenes.h"
#include "engine/run/Clock.h"
#include "engine/sound/Sound.h"

using namespace engine;

static void Play() {
    using Time = std::chrono::steady_clock;
    for (Time::time_point last = Time::now(); !Application::IsQuitting();) {
        const Time::time_point now = Time::now();
        Frame::Run(std::chrono::duration<double>(now - last).count());
        last = now;
    }
}

static void TakePicture(const GameStart& start) {
    start.input.Play();
    for (int i = 0; i < start.frames; ++i) Frame::Run(Clock::kStepTime);
    std::ofstream(start.picture, std::ios::binary) << Screen::Picture().Png();
}

static bool Run(const GameStart& start) {
    const bool inWindow = start.picture.empty();
    if (start.width > 0 && start.height > 0) Application::SetSize(start.width, start.height, false);
    Screen::Open(inWindow ? DrawingMode::Window : DrawingMode::Memory);
    if (inWindow) sound::Open();
    Scenes::Load(start.room);
    Frame::Run(0); // the scene comes at its end
    if (Scenes::Loaded().empty()) return false;
    inWindow ? Play() : TakePicture(start);
    return true;
}

bool RunGame(const GameStart& start) {
    Application::SetName("Zephrin");
    bool started = false;
    try {
        started = Run(start);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    EndRun();
    Screen::Close();
    return started;
}
