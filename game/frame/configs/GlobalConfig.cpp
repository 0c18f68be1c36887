/*
 * Describes the game's global settings field by field and loads them as one asset. The settings
 * are nested records, each described before the asset that holds them. Two lists in it are also
 * offered as maps, which are built on first request and then kept, so changes to a list after that
 * do not show in its map.
 */
#include "game/frame/configs/GlobalConfig.h"

#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"

namespace game::Util {

RECORD_FIELDS(CameraConfig) {
    FIELD(WindowWidth, "WindowWidth");
    FIELD(WindowHeight, "WindowHeight");
    FIELD(LeftFocus, "LeftFocus");
    FIELD(RightFocus, "RightFocus");
}
RECORD_FIELDS(PhysicsConfig) {
    FIELD(IndoorFrictionFactor, "IndoorFrictionFactor");
    FIELD(OutdoorFrictionFactor, "OutdoorFrictionFactor");
}
RECORD_FIELDS(UICongfig) {
    FIELD(MaskFadeInTimer, "MaskFadeInTimer");
    FIELD(MaskFadeOutTimer, "MaskFadeOutTimer");
    FIELD(PlotInOutTimer, "PlotInOutTimer");
    FIELD(TextShowTimer, "TextShowTimer");
    FIELD(TextFadeTimer, "TextFadeTimer");
}
RECORD_FIELDS(LanData) {
    FIELD(Typ, "Typ");
    FIELD(Folder, "Folder");
    FIELD(GlyphFont, "GlyphFont");
}
RECORD_FIELDS(LoConfig) {
    FIELD(LatinFont, "LatinFont");
    FIELD(OrientFont, "OrientFont");
    FIELD(CyrillicFont, "CyrillicFont");
    FIELD(ShowLan, "ShowLan");
}
RECORD_FIELDS(VerConfig) {
    FIELD(SdkId, "SdkId");
    FIELD(MaxCkpId, "MaxCkpId");
    FIELD(SaveFileVersion, "SaveFileVersion");
    FIELD(MajorVersion, "MajorVersion");
    FIELD(MinorVersion, "MinorVersion");
}
RECORD_FIELDS(KeyToId) {
    FIELD(KeyName, "KeyName");
    FIELD(Id, "Id");
}
ASSET_FIELDS(GlobalConfig) {
    FIELD(CAM_CONFIG, "CAM_CONFIG");
    FIELD(PHY_CONFIG, "PHY_CONFIG");
    FIELD(UI_CONFIG, "UI_CONFIG");
    FIELD(LO_CONFIG, "LO_CONFIG");
    FIELD(VER_CONFIG, "VER_CONFIG");
    FIELD(ChangeBtnKeys, "ChangeBtnKeys");
}

// The result can be empty, so a caller that reads settings through it relies on the asset being
// there.
Ref<GlobalConfig> GlobalConfig::Load() { return Resources::Load<GlobalConfig>("Configs/GlobalConfig"); }

// The reference points into this asset and must not outlive it. If a language is listed twice,
// emplace keeps the first entry.
const std::map<LanguageType, LanData>& GlobalConfig::GetAllLanInfo() {
    if (Languages.empty())
        for (const LanData& language : LO_CONFIG.ShowLan) Languages.emplace(language.Typ, language);
    return Languages;
}

// Unlike the languages, a repeated key name takes the last id: entries with 1 and then 5 give 5.
const std::map<std::string, int>& GlobalConfig::GetKeyIds() {
    if (KeyToIdDic.empty())
        for (const KeyToId& key : ChangeBtnKeys) KeyToIdDic[key.KeyName] = key.Id;
    return KeyToIdDic;
}

} // namespace game::Util
