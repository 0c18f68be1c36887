/*
 * Fills one title of the strip: the state of the toggle picks which of two texts shows, and
 * switching it on reports the index through the callback.
 */
#include "game/ui/pause/PauseItem.h"

#include "engine/type/Fields.h"
#include "game/ui/windows/UiSound.h"

ENUM_NAMES(game::Util::PausePanel, 10012, 10016);

namespace game {

COMPONENT_FIELDS(PauseItem) {
    FIELD(toggle, "toggle");
    FIELD(TN, "TN");
    FIELD(TH, "TH");
}

void PauseItem::InitData(int index, Callback<void(int)> cb) {
    // Index 2 gives 10012 + 2 = 10014, the title of LanPanel.
    const int title = int(Util::PausePanel::SettingPanel) + index;
    TN->SetData(title);
    TH->SetData(title);
    // The old handlers go first and the new one comes last, so that setting the start state
    // neither plays the sound nor calls cb.
    toggle->Changed().RemoveAll();
    toggle->SetIsOn(index == 0);
    ShowTitle(index == 0);
    const auto onChange = [this, index, cb](bool isOn) {
        ShowTitle(isOn);
        if (!isOn) return;
        PlayUiSound(Util::UiAudioType::uiSetting);
        cb(index);
    };
    toggle->Changed().Add({*this, onChange});
}

void PauseItem::ShowTitle(bool isOn) {
    TH->Object().SetActive(isOn);
    TN->Object().SetActive(!isOn);
}

} // namespace game
