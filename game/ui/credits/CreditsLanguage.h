#pragma once

#include <string>

#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {

// The credits have lines of their own for both kinds of Chinese, and one set for everybody else.
inline LanguageType CreditsLanguage() {
    const LanguageType shown = Util::GlobalData().ShowLanguage();
    const bool isChinese =
        shown == LanguageType::ChineseSimplified || shown == LanguageType::ChineseTraditional;
    return isChinese ? shown : LanguageType::English;
}

inline bool ShowsChinese() { return CreditsLanguage() != LanguageType::English; }

// In the credits "<text=10205>" is the text with that id, in the player's language.
std::string WithTexts(std::string words);

} // namespace game
