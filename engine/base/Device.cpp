#include "engine/base/Device.h"

#include <SDL.h>

#include <fstream>

namespace engine {

static std::string graphicsName;

DeviceKind Device::Kind() { return DeviceKind::Desktop; }
std::string Device::Model() { return ""; }
std::string Device::Id() { return ""; }
std::string Device::Processor() { return ""; }
int Device::MemorySize() { return SDL_GetSystemRAM(); }
std::string Device::GraphicsName() { return graphicsName; }
void Device::SetGraphicsName(std::string name) { graphicsName = std::move(name); }

Vector2 Device::ScreenSize() { return {}; }
float Device::DotsPerInch() { return 0; }

} // namespace engine
