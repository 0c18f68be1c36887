#pragma once

namespace engine {

// The devices of this machine, once there is a window: their events are fed to the input, and what it says
// for them is carried out.
class SystemDevices {
public:
    static void Read();
    static void Write(); // vibration, cursor
    // While the window is minimised or has lost the focus, unless the program runs in the background. True
    // when it has waited.
    static bool WaitWhileAway();
};

} // namespace engine
