#pragma once

#include <string>

namespace game {
enum class GraphicQuality;
}

namespace game::Util::HardwareUtil {

// What the device is fit for, by its graphics processor and its memory in MB.
GraphicQuality GetHardwareLevel(const std::string& gpuName, int memorySize);
int GetLevelByGPU(const std::string& gpuName); // of DRHardware; 1, the best, for unknown ones
// Rates this device and applies the saved quality and frame rate, or what suits it. Before each menu.
void SetHardware();
bool IsPad(); // a desktop, or a screen of 7 inches and more; false when its size is unknown

} // namespace game::Util::HardwareUtil
