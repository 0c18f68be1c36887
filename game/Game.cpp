#include "game/Game.h"

#include "engine/base/Application.h"
#include "engine/resource/Scenes.h"
#include "engine/run/Frame.h"
#include "engine/sound/Sound.h"

int RunGame(const std::string& room) {
    engine::Application::SetName("Zephrin");
    engine::sound::Open();
    engine::Scenes::Load(room.empty() ? "rooms/first" : room);
    engine::Frame::Run(0.02);
    const bool opened = !engine::Scenes::Loaded().empty();
    engine::EndRun();
    return opened ? 0 : 1;
}
