#pragma once

#include "game/frame/tables/DataTable.h"

// The rows of all data tables:
//
//     if (CSV::DRCheckPoint::getline(100101)->IsSave) ...
//
// The first column is the id. Names, types and order of the fields are those of the columns.
namespace game::CSV {

// By achievement number, 1001 to 1014
struct DRAchievements : DataTable<DRAchievements> {
    struct line : Record {
        using Record::Record;
        std::string Id = Column("Id");
        std::string GoogleId = Column("GoogleId"); // what the store calls it
        std::string AchName = Column("AchName");
        std::string Way = Column("Way"); // how it is earned
    };
};

// By AmbientType
struct DRAmbient : DataTable<DRAmbient> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        std::string Name = Column("Name");
        std::string Audio = Column("Audio"); // the sound event that plays at the player
    };
};

struct DRCharacter : DataTable<DRCharacter> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        float PrepareInteract = Column("PrepareInteract");
    };
};

// By checkpoint id; id / 10 is the scene
struct DRCheckPoint : DataTable<DRCheckPoint> {
    struct line : Record {
        using Record::Record;
        int CheckPointId = Column("CheckPointId");
        ArrayInt ExtraLoad = Column("ExtraLoad"); // rooms that are loaded after its own, in this order
        bool IsSave = Column("IsSave");           // saves progress; only these are listed in menus
        bool IsTempSave = Column("IsTempSave");   // becomes the temporary save point
        bool NotSave = Column("NotSave");         // any checkpoint replaces it, also one with a lower id
        bool IsCar = Column("IsCar");             // reached by the car
        int Filter = Column("Filter");            // GlobalFilter when a level starts here
        int Light = Column("Light");              // base light setting, likewise
        int Ambient = Column("Ambient");          // of DRAmbient
        bool CamWindow = Column("CamWindow");     // whether the camera window is on
        std::string Music = Column("Music");
        int TimeIndex = Column("TimeIndex"); // of the planet in the background, from 1
        float PlanetAlpha = Column("PlanetAlpha");
    };
};

// A multiple of 100 heads a group; the lines up to the next one belong to it
struct DRCredits : DataTable<DRCredits> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string CNS = Column("CNS"); // Simplified Chinese
        std::string CNT = Column("CNT"); // Traditional Chinese
        std::string EN = Column("EN");   // all other languages
        int CN_FontSize = Column("CN_FontSize");
        int EN_FontSize = Column("EN_FontSize");
        float GridHeight = Column("GridHeight");     // of the group, in its head
        std::string FontColor = Column("FontColor"); // hexadecimal, without "#"
        bool SplitCapital = Column("SplitCapital");  // the first character has its own size
        int CN_CapitalSize = Column("CN_CapitalSize");
        int EN_CapitalSize = Column("EN_CapitalSize");
        std::string CapitalColor = Column("CapitalColor");
    };
};

// Texts by id, one column a language. Who shows one asks the reader, with the language as the column.
struct DRCyrillic : DataTable<DRCyrillic> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string Russian = Column("Russian");
        float FontSize = Column("FontSize");
        float LineSpacing = Column("LineSpacing");
        float HFontSize = Column("HFontSize"); // while highlighted
    };
};

// By document id; id / 10 is the kind
struct DRDocuments : DataTable<DRDocuments> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string Name = Column("Name");
        std::string Content = Column("Content"); // a text of "GameDocs/{language folder}/"
    };
};

// By background, see DRScene::BgResId
struct DREntity : DataTable<DREntity> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        std::string AssetName1 = Column("AssetName1"); // the background's template
        std::string AssetName23 = Column("AssetName23");
        std::string AssetName3 = Column("AssetName3");
        std::string AssetName4 = Column("AssetName4");
        std::string AssetName5 = Column("AssetName5");
        std::string AssetName6 = Column("AssetName6");
        std::string AssetName7 = Column("AssetName7");
        std::map<int, std::string> AssetNameList{{1, AssetName1}, {23, AssetName23}, {3, AssetName3},
                                                 {4, AssetName4}, {5, AssetName5},   {6, AssetName6},
                                                 {7, AssetName7}};
    };
};

// By GlobalFilter
struct DRFilters : DataTable<DRFilters> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        std::string Name = Column("Name"); // the profile "Volumes/{0}"
    };
};

// By flashback * 100 + picture
struct DRFlashback : DataTable<DRFlashback> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string Pic = Column("Pic");         // "Sprites/Flashback/{0}"
        Vector3 ToPos = Column("ToPos");         // where it moves to,
        float ToScale = Column("ToScale");       // and grows to,
        float Duration = Column("Duration");     // in so many seconds
        float EnterDelay = Column("EnterDelay"); // s before
        float ExitDelay = Column("ExitDelay");   // s after
        float FadeTime = Column("FadeTime");     // s of the fade to the next picture
    };
};

// Ids 1, 2, 3 ... without gaps
struct DRHardware : DataTable<DRHardware> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string GpuName = Column("GpuName"); // "Adreno640", "Mali-G52"
        int Level = Column("Level");             // 1 high, 2 middle, 3 low
    };
};

struct DRLatin : DataTable<DRLatin> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string English = Column("English");
        std::string French = Column("French");
        std::string German = Column("German");
        std::string Italian = Column("Italian");
        std::string Polish = Column("Polish");
        std::string Portuguese = Column("Portuguese");
        std::string Spanish = Column("Spanish");
        std::string Turkish = Column("Turkish");
        float FontSize = Column("FontSize");
        float LineSpacing = Column("LineSpacing");
        float HFontSize = Column("HFontSize");
    };
};

struct DROrient : DataTable<DROrient> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        std::string ChineseSimplified = Column("ChineseSimplified");
        std::string ChineseTraditional = Column("ChineseTraditional");
        std::string Japanese = Column("Japanese");
        std::string Korean = Column("Korean");
        float FontSize = Column("FontSize");
        float LineSpacing = Column("LineSpacing");
        float HFontSize = Column("HFontSize");
    };
};

// By time index - 1
struct DRPlanetPos : DataTable<DRPlanetPos> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        float Xpos = Column("Xpos"); // of the planet in the background
        float Ypos = Column("Ypos");
    };
};

// Cubes of the connection puzzle from 0, five in a row
struct DRPuzzle1 : DataTable<DRPuzzle1> {
    struct line : Record {
        using Record::Record;
        int ID = Column("ID");
        ArrayInt Lines = Column("Lines"); // which pass through it
        bool DoubleLine = Column("DoubleLine");
    };
};

// By scene id
struct DRScene : DataTable<DRScene> {
    struct line : Record {
        using Record::Record;
        int Id = Column("Id");
        std::string AssetName = Column("AssetName"); // its room, and "SceneConfigs/{0}"
        float BaseGravity = Column("BaseGravity");   // 0 to 1
        int BgResId = Column("BgResId");             // of DREntity
    };
};

} // namespace game::CSV
