/*
 * Holds the parts of the run-wide state that take more than a plain field. Picking a language
 * moves its genre and text table along with it, gravity is fetched from the save at the first
 * request, and friction follows from gravity.
 */
#include "game/frame/GlobalData.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game::Util {

bool GlobalDataState::ControllerInUse() const { return input::LastUsed() == InputDevice::Pad; }

void GlobalDataState::SetShowLanguage(LanguageType language) {
    m_ShowLanguage = language;
    CurLanGenre = GenreOf(language);
    // The genre has to be set first, because it names the table: a genre called Latin gives
    // "DRLatin".
    CurLanReader = DataTablesManager::GetCsvData("DR" + NameOf(CurLanGenre));
}

float GlobalDataState::GravityPercent() {
    if (m_GravityPercent < 0)
        m_GravityPercent = SaveMgr::Instance().GetData(SaveMgr::SaveKey::GlobalGravityPercent, 1.0f,
                                                       DataDefine::SavePath_InGame);
    return m_GravityPercent;
}

void GlobalDataState::SetGravityPercent(float percent) {
    // NaN fails both comparisons, so it is refused like a number out of range and the old value
    // stays.
    if (percent >= 0 && percent <= 1)
        m_GravityPercent = percent;
    else
        Log::Warning("Invalid Gravity Percent " + ToText(percent));
}

float GlobalDataState::CurFrictionFactor() {
    const PhysicsConfig& physics = GlobalConfig::Load()->PHY_CONFIG;
    return GravityPercent() > 0 ? physics.IndoorFrictionFactor : physics.OutdoorFrictionFactor;
}

} // namespace game::Util
