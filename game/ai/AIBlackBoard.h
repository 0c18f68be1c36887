#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

class HideZone;

// What all enemies know.
struct AIBlackBoard {
    static inline bool IsPlayerHidden = false;
    static inline Ref<HideZone> PlayerHideZone; // where, if it is such a zone

    // Hiding places may touch: he is hidden until he has left the last one.
    static void Enter(Component& place);
    static void Leave(const Component& place);
    static void Clear();    // for as long as he is dead
    static void Remember(); // the places that he is in: he may come back where he died

private:
    static inline std::vector<Ref<Component>> m_Places; // that he is in
};

} // namespace game
