#pragma once

#include <string>

struct GameStart {
    std::string room = "rooms/first";
    // A file: the run then needs no window and ends with a picture of its last frame.
    std::string picture;
    int frames = 60;
};

// Runs the game until the player leaves it. False when it could not start.
bool RunGame(const GameStart& start);
