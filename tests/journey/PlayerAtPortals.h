#pragma once

#include "tests/journey/Player.h"

namespace journey {

// Walks into it, and waits until he is his own master again.
inline void GoThrough(Player& player, const char* portal) {
    const auto isHeld = [&] { return player.Robot().IsLock(game::Locked::Input); };
    player.Walk(player.XOf(portal) > player.Place().x ? kRight : kLeft, {"the portal takes him", isHeld});
    player.Steer(0);
    player.Wait({"it lets him go", [&] { return !isHeld(); }});
    player.Wait(0.5f);
}

} // namespace journey
