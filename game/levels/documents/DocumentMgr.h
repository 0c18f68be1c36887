#pragma once

#include "game/foundation/Singleton.h"

namespace game {

// The documents that the player collects.
class DocumentMgr : public Singleton<DocumentMgr> {
public:
    bool Showing = false; // one is being read

    void Init(); // counts them, and those that the player has
};

} // namespace game
