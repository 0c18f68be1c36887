#include "game/frame/GlobalData.h"

#include "engine/base/Log.h"
#include "game/frame/SaveMgr.h"

namespace game::Util {

static LanGenre GenreOf(LanguageType language) {
    switch (language) {
        case LanguageType::Japanese:
        case LanguageType::Korean:
        case LanguageType::ChineseSimplified:
        case LanguageType::ChineseTraditional:
            return LanGenre::Orient;
        case LanguageType::Russian:
            return LanGenre::Cyrillic;
        default:
            return LanGenre::Latin;
    }
}

void GlobalDataState::SetShowLanguage(LanguageType language) {
    m_ShowLanguage = language;
    CurLanGenre = GenreOf(language);
    NotBuilt("GlobalData::SetShowLanguage: the text table");
}

float GlobalDataState::GravityPercent() {
    if (m_GravityPercent < 0)
        m_GravityPercent = SaveMgr::Instance().GetData(SaveMgr::SaveKey::GlobalGravityPercent, 1.0f,
                                                       DataDefine::SavePath_InGame);
    return m_GravityPercent;
}

void GlobalDataState::SetGravityPercent(float percent) {
    if (percent >= 0 && percent <= 1)
        m_GravityPercent = percent;
    else
        Log::Warning("Invalid Gravity Percent " + std::to_string(percent));
}

float GlobalDataState::CurFrictionFactor() {
    NotBuilt("GlobalData::CurFrictionFactor");
    return 1;
}

} // namespace game::Util
