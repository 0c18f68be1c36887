/*
 * Describes the machine from Linux system files and from SDL. The files are read anew on each
 * call, and what cannot be read comes back empty or 0. The graphics name is instead held in a
 * static, empty until SetGraphicsName fills it.
 */
#include "engine/base/Device.h"

#include <SDL.h>
#include <fmt/format.h>

#include <fstream>

#include "engine/base/Application.h"

namespace engine {

static std::string graphicsName;

static std::string FirstLine(const char* path) {
    std::ifstream file(path);
    std::string line;
    std::getline(file, line);
    return line;
}

DeviceKind Device::Kind() { return DeviceKind::Desktop; }
std::string Device::Model() { return FirstLine("/sys/class/dmi/id/product_name"); }

// The system asks programs to keep its own id to themselves, so this is one made from it.
std::string Device::Id() {
    const std::string id = FirstLine("/etc/machine-id");
    uint64_t hash = 0xcbf29ce484222325;
    // The cast keeps a byte above 127 from being sign-extended over the upper bits of the hash.
    for (const char c : id + Application::Name()) hash = (hash ^ uint8_t(c)) * 0x100000001b3;
    // Without this check, machines that have no id would all share the hash of the application
    // name alone.
    return id.empty() ? "" : fmt::format("{:016x}", hash);
}

std::string Device::Processor() {
    std::ifstream file("/proc/cpuinfo");
    // The file repeats the model for each logical processor; the first one is enough.
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("model name") && line.find(": ") != line.npos)
            return line.substr(line.find(": ") + 2);
    return "";
}

int Device::MemorySize() { return SDL_GetSystemRAM(); }
std::string Device::GraphicsName() { return graphicsName; }
void Device::SetGraphicsName(std::string name) { graphicsName = std::move(name); }

Vector2 Device::ScreenSize() {
    SDL_DisplayMode mode;
    return SDL_GetDesktopDisplayMode(0, &mode) == 0 ? Vector2(float(mode.w), float(mode.h)) : Vector2();
}

float Device::DotsPerInch() {
    float diagonal = 0;
    return SDL_GetDisplayDPI(0, &diagonal, nullptr, nullptr) == 0 ? diagonal : 0;
}

} // namespace engine
