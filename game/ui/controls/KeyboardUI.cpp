/*
 * Wraps the list of keys in a window of its own. Init opens the list and hands it DoBlock, which
 * the rows use to shut the window off; Uninit closes the list. ReturnToParent brings back the menu
 * named "SubMenuUI".
 */
#include "game/ui/controls/KeyboardUI.h"

#include "engine/object/Transform.h"
#include "engine/run/Stream.h"
#include "engine/type/Fields.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

COMPONENT_FIELDS(KeyboardUI) {
    FIELD(KeyBtn, "KeyBtn");
    FIELD(ResetTxtId, "ResetTxtId");
}

void KeyboardUI::OnGetComp() {
    UIBase::OnGetComp();
    m_canvas = Get<UiGroup>();
    m_resetBtn = GetTransform().FindChild("ResetBtn")->Get<MyTouchButton>();
    // Rows are made once here, so Init can open the list again without adding more.
    m_Keys.MakeRows(KeyBtn, *GetTransform().FindChild("Panel/Btns"));
}

void KeyboardUI::Init() {
    UIBase::Init();
    m_Keys.Open({Ref<Referable>(*this), [this](bool block) { DoBlock(block); }});
}

void KeyboardUI::Uninit() {
    UIBase::Uninit();
    m_Keys.Close();
}

void KeyboardUI::RegisterAllMessages() {
    UIBase::RegisterAllMessages();
    const Ref<Referable> own = *this;
    m_resetBtn->ButtonPressedFirstTime.Add({own, [this] { m_Keys.AskForReset(*this, ResetTxtId); }});
}

void KeyboardUI::UnregisterAllMessages() {
    UIBase::UnregisterAllMessages();
    m_resetBtn->ButtonPressedFirstTime.RemoveAll();
}

void KeyboardUI::DoBlock(bool block) {
    Streams::NextFrame(*this, [this, block] {
        // Both change together: the group neither reacts nor catches the pointer while blocked.
        // Waiting a frame leaves the rest of the current one with the old state.
        m_canvas->SetInteractable(!block);
        m_canvas->SetCatchesPointer(!block);
    });
}

void KeyboardUI::ReturnToParent() {
    const Ref<UIBase> menu = UIManager::Instance().GetUI("SubMenuUI");
    // With no menu, or one already showing, nothing happens, and the sound is not played for
    // nothing.
    if (!menu || menu->beShowing()) return;
    menu->Show(true);
    PlayUiSound(Util::UiAudioType::uiReturn);
}

} // namespace game
