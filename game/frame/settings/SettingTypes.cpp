/*
 * Registers the names of the settings' enumerations and sorts languages into script families.
 */
#include "game/frame/settings/SettingTypes.h"

#include "engine/type/Enum.h"

// The two numbers are the lowest and highest value of the enumeration; keep them in step with new
// enumerators.
ENUM_NAMES(game::LanguageType, 10, 41);
ENUM_NAMES(game::LanGenre, 0, 2);
ENUM_NAMES(game::GraphicQuality, 0, 1080);
ENUM_NAMES(game::FrameRate, 0, 60);
ENUM_NAMES(game::SettingBtnType, 0, 5);

namespace game {

LanGenre GenreOf(LanguageType language) {
    switch (language) {
        case LanguageType::Japanese:
        case LanguageType::Korean:
        case LanguageType::ChineseSimplified:
        case LanguageType::ChineseTraditional:
            return LanGenre::Orient;
        case LanguageType::Russian:
            return LanGenre::Cyrillic;
        // Polish and Turkish come here too, as would a language added without a case.
        default:
            return LanGenre::Latin;
    }
}

} // namespace game
