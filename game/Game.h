#pragma once

#include <set>
#include <string>

#include "engine/input/Feed.h"

// What the command line asks for.
struct GameStart {
    std::string room = "Start";
    int checkPoint = 0;        // in place of a room: where the journey starts
    std::string picture;       // the file to write
    std::set<int> frames;      // those that are written; the run ends with the last
    int width = 0, height = 0; // 0: as usual
    std::string saves;         // a folder in place of the player's
    engine::Recording input;
    int fingers = 0; // in the recording
    bool wantsHelp = false;

    bool HasWindow() const { return picture.empty() && frames.empty(); }
};

// Runs the game until the player leaves it or the frames are over. False when it could not start, and without
// a window after any error in the log.
bool RunGame(const GameStart& start);
