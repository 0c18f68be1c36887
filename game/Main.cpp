#include "game/Game.h"

int main(int count, char** arguments) { return RunGame(count > 1 ? arguments[1] : ""); }
