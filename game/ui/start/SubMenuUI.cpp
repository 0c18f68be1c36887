/*
 * Shows a column of category buttons and opens the document window for the one pressed. The
 * buttons are copied once in OnGetComp and wired anew at each Init. Opening and closing both fade
 * the group, and SetUsable keeps the buttons dead meanwhile. A choice hides this menu without
 * closing it, so Show can bring it back.
 */
#include "game/ui/start/SubMenuUI.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/ui/documents/DocumentUI.h"
#include "game/ui/windows/Fade.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

constexpr int kButtons = 6, kCategories = 5, kFirstCategory = 12001; // text ids
constexpr int kNone = 0;
constexpr float kMenuFadeTime = 0.2f; // s of real time

COMPONENT_FIELDS(SubMenuUI) { FIELD(Btn, "Btn"); }

void SubMenuUI::OnGetComp() {
    UIBase::OnGetComp();
    m_btnNode = GetTransform().FindChild("MainPanel/Buttons");
    m_canvas = m_btnNode->Get<UiGroup>();
    // Six copies are made, of which Init wires the first five, with the ids 12001 to 12005.
    for (int i = 0; i < kButtons; ++i) Instantiate(*Btn, &m_btnNode->Object());
}

void SubMenuUI::Init() {
    UIBase::Init();
    m_IsLeaving = false;
    m_btns.clear();
    for (int i = 0; i < kCategories; ++i) {
        const int type = kFirstCategory + i;
        SceneObject& object = m_btnNode->Child(i).Object();
        const Ref<Button> button = object.Get<Button>();
        object.SetActive(true);
        Util::ExtendTool::SetText(*button, type);
        // The buttons outlive a closing, so the handlers are cleared first: one press must give
        // one call.
        button->Clicked().RemoveAll();
        button->Clicked().Add({Ref<Referable>(*this), [this, type] { OnBtnClick(type); }});
        m_btns[type] = button;
    }
    m_curType = kNone;
    m_canvas->SetAlpha(0);
    SetUsable(false);
    Fade(m_canvas, 1, kMenuFadeTime).InRealTime().OnEnd({Ref<Referable>(*this), [this] {
                                                             SetUsable(true);
                                                             // Selected only after the fade, when the button can
                                                             // be used.
                                                             Focus::Select(m_btns[kFirstCategory]->Object());
                                                         }});
}

void SubMenuUI::SetUsable(bool usable) {
    m_canvas->SetInteractable(usable);
    if (closeBtn) closeBtn->SetInteractable(usable);
}

void SubMenuUI::OnBtnClick(int type) {
    // A second click on the same category is ignored until Show(true) forgets the choice.
    if (type == m_curType) return;
    m_curType = type;
    Show(false);
    PlayUiSound(Util::UiAudioType::uiClick);
    if (const Ref<DocumentUI> window = UIManager::Instance().LoadUI<DocumentUI>()) window->DoInit(type);
}

void SubMenuUI::Show(bool show) {
    if (show) m_curType = kNone;
    UIBase::Show(show);
}

void SubMenuUI::Close(float time) {
    // The real closing waits for the fade. The flag stops a second call from starting another one
    // and makes Backable false meanwhile; Init resets it.
    if (beClose() || std::exchange(m_IsLeaving, true)) return;
    SetUsable(false);
    Fade(m_canvas, 0, kMenuFadeTime).InRealTime().OnEnd({Ref<Referable>(*this), [this, time] {
                                                             UIBase::Close(time);
                                                         }});
}

void SubMenuUI::Uninit() {
    UIBase::Uninit();
    for (int i = 0; i < m_btnNode->ChildCount(); ++i) m_btnNode->Child(i).Object().SetActive(false);
}

void SubMenuUI::UnregisterAllMessages() {
    UIBase::UnregisterAllMessages();
    // Reached through UIBase::Uninit. It needs m_btns as Init left it, which is why the map is
    // emptied only at the next Init.
    for (const auto& [type, button] : m_btns) button->Clicked().RemoveAll();
}

} // namespace game
