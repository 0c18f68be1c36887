#include "game/Game.h"

#include "engine/run/Frame.h"

int RunGame(const std::string&) {
    engine::Frame::Run(0.02);
    engine::EndRun();
    return 0;
}
