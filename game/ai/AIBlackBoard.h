#pragma once

#include "engine/object/Ref.h"
#include "game/foundation/Names.h"

namespace game {

class HideZone;

// What all enemies know.
struct AIBlackBoard {
    static inline bool IsPlayerHidden = false;
    static inline Ref<HideZone> PlayerHideZone; // where, if it is such a zone

    static void Clear() {
        IsPlayerHidden = false;
        PlayerHideZone = nullptr;
    }
};

} // namespace game
