#pragma once

#include "game/frame/GlobalData.h"
#include "game/frame/settings/SettingTypes.h"

namespace game {

// The credits are written in both kinds of Chinese, and in English for everybody else.
inline LanguageType CreditsLanguage() {
    const LanguageType shown = Util::GlobalData().ShowLanguage();
    const bool isChinese =
        shown == LanguageType::ChineseSimplified || shown == LanguageType::ChineseTraditional;
    return isChinese ? shown : LanguageType::English;
}

inline bool ShowsChinese() { return CreditsLanguage() != LanguageType::English; }

} // namespace game
