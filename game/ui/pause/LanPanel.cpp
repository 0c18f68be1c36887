/*
 * Ties each toggle to a language through its object's name. Turning one on makes its language
 * current, saves it and tells the rest of the game by message.
 */
#include "game/ui/pause/LanPanel.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/ui/windows/UiSound.h"

namespace game {

COMPONENT_FIELDS(LanPanel) {}

// A toggle whose name is no LanguageType throws here, and that comes up as early as Init, which
// asks for the language of each toggle.
LanguageType LanPanel::LanguageAt(size_t index) const {
    const std::string& name = m_btns.at(index)->Object().Name();
    if (const auto language = ValueOf<LanguageType>(name)) return *language;
    throw Error("there is no language " + name);
}

void LanPanel::OnGetComp() {
    UIPanel::OnGetComp();
    m_btns = GetAllBelow<Toggle>(true);
}

void LanPanel::Init() {
    UIPanel::Init();
    for (size_t i = 0; i < m_btns.size(); ++i)
        if (LanguageAt(i) == Util::GlobalData().ShowLanguage()) m_btns[i]->SetIsOn(true);
}

void LanPanel::RegisterAllMessages() {
    for (size_t i = 0; i < m_btns.size(); ++i) {
        const auto onChange = [this, i](bool isOn) {
            // A toggle that goes off needs no action.
            if (isOn) SwitchLan(int(i));
        };
        m_btns[i]->Changed().Add({*this, onChange});
    }
}

void LanPanel::UnregisterAllMessages() {
    for (const Ref<Toggle>& toggle : m_btns) toggle->Changed().RemoveAll();
}

void LanPanel::SwitchLan(int index) {
    const LanguageType language = LanguageAt(size_t(index));
    // Turning on the toggle of the current language, as Init does, ends here without a sound, a
    // save or a message.
    if (language == Util::GlobalData().ShowLanguage()) return;
    PlayUiSound(Util::UiAudioType::uiClick);
    // Set before the message goes out, so that a receiver that asks for ShowLanguage gets the new
    // one.
    Util::GlobalData().SetShowLanguage(language);
    Util::SaveMgr::Instance().SaveData(SettingBtnType::Language, int(language),
                                       Util::DataDefine::SavePath_Setting);
    Messages::Send("MSG_LANGUAGE_CHANGE");
}

} // namespace game
