/*
 * Fills a text of the user interface from its id. The SetData overloads with an id note the
 * highlight or the addition and hand the id to the base; LocalizeProcess then joins the parts and
 * sets spacing, size and font. A plain string goes straight to the mesh.
 */
#include "game/frame/texts/LocalizationText.h"

#include "engine/type/Fields.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizedTexts.h"

namespace game {

COMPONENT_FIELDS(LocalizationText) {
    FIELD(HighLight, "HighLight");
    FIELD(DeathCount, "DeathCount");
}

void LocalizationText::SetData(int newId) {
    _highLight = HighLight;
    Localization::SetData(newId);
}
void LocalizationText::SetData(int newId, std::string extra) {
    // Stored before the base gets the id, because LocalizeProcess reads it when it builds the
    // text.
    m_extraContent = std::move(extra);
    Localization::SetData(newId);
}
void LocalizationText::SetData(const std::string& txt) {
    if (IsCompExist()) comp->SetText(txt);
}

void LocalizationText::LocalizeProcess() {
    m_content = LocalizedText(id);
    const int deaths = DeathCount ? Statistics::StatisticsManager::Instance().GetPlayerDieCount() : 0;
    // "Lost: " with the addition "x" and 7 deaths shows "Lost: x7"; m_content keeps only "Lost: ".
    comp->SetText(m_content + m_extraContent + (DeathCount ? std::to_string(deaths) : ""));
    SetLocalizedSpacing(*comp, id);
    SetLocalizedSize(*comp, id, _highLight);
    SetFont();
}

void LocalizationText::SetFont() {
    if (IsCompExist()) comp->SetFont(Util::ExtendTool::GetFont());
}
void LocalizationText::SetFont(LanguageType t, int latinSize, int orientSize, int cyrillicSize) {
    if (!IsCompExist()) return;
    // The genre's value is the index, so the order here must follow LanGenre, and a fourth genre
    // would need a fourth size.
    const int sizes[] = {latinSize, orientSize, cyrillicSize}; // by LanGenre
    comp->SetFont(Util::ExtendTool::GetFont(t));
    comp->SetSize(float(sizes[int(GenreOf(t))]));
}

} // namespace game
