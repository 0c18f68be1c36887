#pragma once

#include "game/foundation/Names.h"

// The numbers stand in save files; the names are keys there and columns of the text tables.
namespace game {

enum class LanguageType {
    English = 10,
    French = 14,
    German = 15,
    Italian = 21,
    Japanese = 22,
    Korean = 23,
    Polish = 27,
    Portuguese = 28,
    Russian = 30,
    Spanish = 34,
    Turkish = 37,
    ChineseSimplified = 40,
    ChineseTraditional = 41,
};

enum class LanGenre { Latin, Orient, Cyrillic }; // script families
LanGenre GenreOf(LanguageType language);

enum class GraphicQuality {
    None = 0,
    Low = 360,
    Middle = 480,
    High = 720,
    Extreme = 1080
}; // pixels of height

enum class FrameRate { None = 0, Low = 30, High = 60 }; // frames per second

enum class SettingBtnType { Quality, Frame, Audio, Music, Language, Dpad };

} // namespace game
