/*
 * Builds the keys under which values are saved and answers two questions about progress. The
 * save-file version ends every key, so a new version starts from the fallbacks.
 */
#include "game/frame/saves/SaveMgr.h"

ENUM_NAMES(game::Util::SaveMgr::SaveKey, 0, 34);

namespace game::Util {

int SaveMgr::GetSaveVer() {
    // Tried again at each call until it succeeds.
    if (!m_globalConfig) m_globalConfig = GlobalConfig::Load();
    return m_globalConfig ? m_globalConfig->VER_CONFIG.SaveFileVersion : 0;
}

// For "Item" with 3 and 7 in version 2: "GenericData_Item_3_7_2".
std::string SaveMgr::KeyText(const std::string& name, std::initializer_list<int> arguments) {
    std::string text = "GenericData_" + name;
    for (int argument : arguments) text += "_" + std::to_string(argument);
    return text + "_" + std::to_string(GetSaveVer());
}

bool SaveMgr::Played() {
    return GetData(SaveKey::Played, false, DataDefine::SavePath_InGame) ||
           GetInt(SaveKey::SavePoint) >= DataDefine::SecondCkpID;
}

int SaveMgr::GetMaxCkpId() { return GetData(SaveKey::CheckPointMax, 0, DataDefine::SavePath_MaxProgress); }

} // namespace game::Util
