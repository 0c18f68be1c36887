/*
 * Hands the arguments, less the program's name, to ReadCommandLine and turns the outcome into the
 * exit code; a wish for help never starts the game.
 */
#include <iostream>
#include <vector>

#include "engine/base/Error.h"
#include "game/CommandLine.h"

int main(int count, char** arguments) {
    GameStart start;
    try {
        start = ReadCommandLine(std::vector<std::string>(arguments + 1, arguments + count));
    } catch (const engine::Error& error) {
        std::cerr << error.what() << "\nzephrin --help tells all options.\n";
        return 2;
    }
    if (!start.wantsHelp) return RunGame(start) ? 0 : 1;
    std::cout << Usage();
    return 0;
}
