#include "tests/journey/Walkthrough.h"

using namespace journey;

WALKTHROUGH(100101, "over slopes and gaps, past a deadly drop") {
    player.Reach(100102);
    player.Jump();
    player.Reach(100201);
}
