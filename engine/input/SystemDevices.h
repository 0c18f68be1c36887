#pragma once

namespace engine {

// The devices of this machine, once there is a window: their events are fed to the input, and what it says
// for them is carried out.
class SystemDevices {
public:
    static void Read();
    static void Write(); // vibration, cursor
};

} // namespace engine
