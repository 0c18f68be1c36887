#pragma once

#include "engine/object/Ref.h"

namespace engine {

class Texture;

class Cursor {
public:
    static void SetPicture(Ref<Texture> picture); // empty: the system's; a transparent one hides it
    static void SetLocked(bool locked);           // it stays in the window, only its movement counts
    static bool IsLocked();
};

} // namespace engine
