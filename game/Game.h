#pragma once

#include <string>

#include "engine/input/Feed.h"

struct GameStart {
    std::string room = "Start";
    // A file: the run then needs no window and ends with a picture of its last frame.
    std::string picture;
    int frames = 60;
    int width = 0, height = 0; // of the picture; 0: as usual
    engine::Recording input;   // for a run without a window
};

// Runs the game until the player leaves it. False when it could not start.
bool RunGame(const GameStart& start);
