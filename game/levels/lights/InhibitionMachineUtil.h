#pragma once

namespace game {

// The machines that the player switches on for good, in whatever play-through.
struct InhibitionMachineUtil {
    static constexpr int NUM = 5;

    static bool IsMachineOn(int machine); // from 0
    static bool IsAllMachineOn();
};

} // namespace game
