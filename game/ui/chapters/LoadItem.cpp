/*
 * Shows one checkpoint in the load strip and restarts there when it is chosen while selected.
 * InitData prepares the item without a picture, and SetPic brings that in later, so that the
 * window can spread the loading.
 */
#include "game/ui/chapters/LoadItem.h"

#include "engine/store/Saves.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "engine/ui/UiImage.h"
#include "game/frame/DataDefine.h"
#include "game/ui/chapters/ReachedCheckPoints.h"
#include "game/ui/windows/UiSound.h"

namespace game {

COMPONENT_FIELDS(LoadItem) {
    FIELD(NotCur, "NotCur");
    FIELD(Cur, "Cur");
    FIELD(Pic, "Pic");
}

void LoadItem::InitData(int order, int ckpId) {
    Order = order;
    m_ckpId = ckpId;
    m_picLoaded = false;
    Pic->SetColour(Colour::Clear);
    ShowSelected(false);
}

void LoadItem::SetPic() {
    // A failed load leaves the flag unset, and the next call tries again.
    if (!m_picLoaded) m_picLoaded = ShowCheckPointPicture(*Pic, m_ckpId);
    if (m_picLoaded) Pic->SetColour(Colour::White);
}

void LoadItem::ShowSelected(bool selected) {
    m_IsSelected = selected;
    Cur->SetActive(selected);
    NotCur->SetActive(!selected);
}

void LoadItem::SetToSelect() {
    ShowSelected(true);
    Focus::Select(Object());
}

void LoadItem::OnPointerClick(const PointerEvent& event) {
    // Tested before the base class handles the click: should that select the item, the same click
    // would otherwise start the level at once.
    if (m_IsSelected) EnterLevel();
    QvUiScrollItem::OnPointerClick(event);
    PlayUiSound(Util::UiAudioType::uiSetting);
}

void LoadItem::OnSubmit() {
    QvUiScrollItem::OnSubmit();
    if (m_IsSelected) EnterLevel();
}

void LoadItem::EnterLevel() {
    // A refused restart keeps the temporary save and makes no sound.
    if (!CanRestartAt(m_ckpId)) return;
    Saves::DeleteFile(Util::DataDefine::SavePath_Temp);
    RestartAt(m_ckpId);
    PlayUiSound(Util::UiAudioType::uiClick);
}

} // namespace game
