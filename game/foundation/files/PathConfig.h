#pragma once

#include <string>

#include "game/foundation/Names.h"

namespace game::Util {

// The folders that the game knows, without a "/" at their end unless they say so.
namespace PathConfig {

std::string dataPath(); // the installed content
std::string SaveData(); // the device may clear it
std::string GameData(); // it stays
std::string Logs();
std::string Project();    // the working folder
std::string EditorData(); // ends with "/"

void toNewPath(const std::string& path);
std::string toEnginePath(std::string path); // with "/" only, and from "Assets" on if that is in it

} // namespace PathConfig

namespace GetUseSysInfo {

std::string UserId();
void SaveUseSysInfo(); // what the device is, into the folder of logs

} // namespace GetUseSysInfo
} // namespace game::Util
