#include <cstdlib>
#include <string_view>

#include "game/Game.h"

// zephrin [rooms/first] [--picture out.png] [--frames 60]
int main(int count, char** arguments) {
    GameStart start;
    for (int i = 1; i < count; ++i) {
        const std::string_view argument = arguments[i];
        if (argument == "--picture" && i + 1 < count)
            start.picture = arguments[++i];
        else if (argument == "--frames" && i + 1 < count)
            start.frames = std::atoi(arguments[++i]);
        else
            start.room = argument;
    }
    return RunGame(start) ? 0 : 1;
}
