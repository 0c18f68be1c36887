#include "game/foundation/files/PathConfig.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/base/Error.h"
#include "game/foundation/files/FileIO.h"

namespace game::Util {

static std::string WithoutEndSlash(std::string folder) {
    if (folder.empty()) throw Error("the device gives the game no such folder");
    if (folder.ends_with('/')) folder.pop_back();
    return folder;
}

std::string PathConfig::dataPath() {
    return WithoutEndSlash(std::filesystem::absolute(Application::ContentFolder()));
}
std::string PathConfig::SaveData() { return GameData() + "/Cache"; }
std::string PathConfig::GameData() { return WithoutEndSlash(Application::SaveFolder()); }
std::string PathConfig::Logs() { return SaveData() + "/Logs"; }
std::string PathConfig::Project() { return std::filesystem::current_path(); }
std::string PathConfig::EditorData() { return Project() + "/Temp/EditorData/"; }

void PathConfig::toNewPath(const std::string& path) { FileIO::CreateSavePath(path); }

std::string PathConfig::toEnginePath(std::string path) {
    std::ranges::replace(path, '\\', '/');
    if (path.find("Assets") == path.npos) return path;
    const auto first = std::ranges::search(path, std::string_view("assets"), {},
                                           [](uint8_t c) { return char(std::tolower(c)); });
    return "Assets" + std::string(first.end(), path.end());
}

std::string GetUseSysInfo::UserId() { return Device::Id(); }

void GetUseSysInfo::SaveUseSysInfo() {
    static constexpr const char* kDeviceKinds[] = {"Unknown", "Handheld", "Console", "Desktop"};
    FileIO::Save(PathConfig::Logs(), "/UseSysInfo.txt",
                 fmt::format("设备类型: {}\n设备型号: {}\n设备的唯一标识符: {}\n"
                             "显卡的类型和版本: {}\n处理器的名称: {}\n内存大小: {}\n",
                             kDeviceKinds[int(Device::Kind())], Device::Model(), UserId(),
                             Device::GraphicsName(), Device::Processor(), Device::MemorySize()));
}

} // namespace game::Util
