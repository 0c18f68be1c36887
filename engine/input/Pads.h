#pragma once

#include <string>

#include "engine/message/Listeners.h"

namespace engine {

// The parts of a pad by their place: South is the lower of the four buttons.
enum class PadElement {
    None,
    South,
    East,
    West,
    North,
    Back,
    Guide,
    Start,
    LeftStick,
    RightStick,
    LeftShoulder,
    RightShoulder,
    Up,
    Down,
    Left,
    Right,
    // These have a deflection: -1 to 1, up and right are positive; triggers 0 to 1.
    LeftX,
    LeftY,
    RightX,
    RightY,
    LeftTrigger,
    RightTrigger,
    Count
};

struct PadInfo {
    std::string name = {};
    int id = 0;                // never used twice in a run
    std::string type = {};     // "Xbox360", "PS4", ...; "Standard" when unknown
    std::string hardware = {}; // the same for all pads of one model
};

class Pads {
public:
    // Pads that are there at the start are reported one frame after the InputMapping exists.
    static Listeners<const PadInfo&>& Connected();
    static Listeners<const PadInfo&>& Leaving(); // Disconnected follows at once
    static Listeners<const PadInfo&>& Disconnected();

    static std::string FirstName(); // empty without a pad
    static PadInfo LastUsed();      // that the player took up last; its id is 0 without a pad

    // Motor 0 is the strong one, 1 the weak one. Level 0 to 1; real time; all pads; the last call wins.
    static void Vibrate(int motor, float level, float seconds);
    static void Vibrate(int motor, float level); // until changed
    static float Vibration(int motor);           // its level now
};

} // namespace engine
