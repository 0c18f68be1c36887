#pragma once

#include <string>

#include "engine/base/Vector.h"

namespace engine {

enum class DeviceKind { Unknown, Handheld, Console, Desktop };

// What the game runs on. Texts are empty and numbers 0 when the device does not tell.
class Device {
public:
    static DeviceKind Kind();
    static std::string Model();
    static std::string Id(); // stays the same on one device
    static std::string Processor();
    static int MemorySize(); // MB
    static std::string GraphicsName();
    static void SetGraphicsName(std::string name); // called by the picture area once it draws

    static Vector2 ScreenSize(); // pixels
    static float DotsPerInch();
};

} // namespace engine
