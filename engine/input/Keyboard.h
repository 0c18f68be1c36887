/*
 * Asks for a key by its place, without going through actions.
 */
#pragma once

#include "engine/input/Key.h"

namespace engine {

class Keyboard {
public:
    static bool Held(Key key);
    static bool WentDown(Key key);
};

} // namespace engine
