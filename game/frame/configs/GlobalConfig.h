#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/picture/text/Font.h"
#include "game/foundation/Names.h"

namespace game {
enum class LanguageType;
}

namespace game::Util {

struct CameraConfig {
    RECORD(CameraConfig)
    float WindowWidth = 0, WindowHeight = 0; // units; nothing reads the width
    float LeftFocus = 0, RightFocus = 0;     // units of view ahead
};

struct PhysicsConfig {
    RECORD(PhysicsConfig)
    float IndoorFrictionFactor = 1, OutdoorFrictionFactor = 1;
};

struct UICongfig { // seconds
    RECORD(UICongfig)
    float MaskFadeInTimer = 0, MaskFadeOutTimer = 0;
    float PlotInOutTimer = 0, TextShowTimer = 0, TextFadeTimer = 0; // nothing reads these
};

struct LanData {
    RECORD(LanData)
    LanguageType Typ{}; // each entry names its own
    std::string Folder; // of its sprites and documents, and its code on the device: "en"
    Ref<Font> GlyphFont;
};

struct LoConfig {
    RECORD(LoConfig)
    Ref<Font> LatinFont, OrientFont, CyrillicFont;
    std::vector<LanData> ShowLan;
};

struct VerConfig {
    RECORD(VerConfig)
    int SdkId = 0;                          // the store service, 0: none
    int MaxCkpId = 0;                       // nothing reads it
    int SaveFileVersion = 0;                // part of every save key: raising it starts everything afresh
    int MajorVersion = 0, MinorVersion = 0; // nothing reads them
};

struct KeyToId {
    RECORD(KeyToId)
    std::string KeyName;
    int Id = 0;
};

// "Configs/GlobalConfig"
class GlobalConfig final : public Asset {
    ASSET(GlobalConfig, Asset)
public:
    static Ref<GlobalConfig> Load(); // the one of the game; empty when it is missing

    CameraConfig CAM_CONFIG;
    PhysicsConfig PHY_CONFIG;
    UICongfig UI_CONFIG;
    LoConfig LO_CONFIG;
    VerConfig VER_CONFIG;
    std::vector<KeyToId> ChangeBtnKeys = std::vector<KeyToId>(8); // buttons that can be bound anew

    const std::map<LanguageType, LanData>& GetAllLanInfo();
    const std::map<std::string, int>& GetKeyIds();

private:
    std::map<LanguageType, LanData> Languages;
    std::map<std::string, int> KeyToIdDic;
};

} // namespace game::Util
