#pragma once

#include <vector>

#include "game/foundation/Names.h"

namespace engine {
class UiImage;
}

// What the chapter window and the load screen have in common.
namespace game {

struct ReachedCheckPoints {
    static ReachedCheckPoints FromSaves();

    std::vector<int> ids; // those that save, in the order of the journey
    int saved = -1;       // the place of the saved point among them; -1: it is none of them
};

bool ShowCheckPointPicture(UiImage& image, int checkPointId); // false when it has none

bool CanRestartAt(int checkPointId); // not while the mask shows: a second press enters nothing
void RestartAt(int checkPointId);    // makes it the saved point, and enters the level there
void SaveChoice(int checkPointId);   // the next level starts there, with the arms that belong to it

} // namespace game
