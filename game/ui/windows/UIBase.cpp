/*
 * Carries a window through opening, closing, reopening and destruction. OnGetComp runs once, Init
 * at each opening; Close undoes Init through Uninit, hides the object and sets a timer for its
 * destruction, which a later Init stops. OnFrame turns back input into a closing, but only for a
 * window the focus can reach. The pages in panels are begun and ended along with their window.
 */
#include "game/ui/windows/UIBase.h"

#include "engine/base/Application.h"
#include "engine/object/Transform.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/InputMgr.h"
#include "game/foundation/files/UtilFunc.h"
#include "game/frame/GlobalData.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/windows/BackInput.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

ENUM_NAMES(game::UILayerType, 0, 5);

namespace game {

constexpr float kKeepTime = 5; // s in which a closed window can be opened again

COMPONENT_FIELDS(UIBase) {
    FIELD(uiType, "uiType");
    FIELD(backToMenuUI, "backToMenuUI");
}

void UIBase::OnCreated() {
    // UIManager finds windows by the object's name, so the mark of a copy has to go.
    Object().SetName(UtilFunc::RemoveCloneString(Object().Name()));
    myTrans = GetTransform();
}

void UIBase::OnGetComp() {
    // The value of uiType is the index of the layer, which decides what the window is drawn in
    // front of.
    if (const Ref<Transform> layer = UIManager::Layers[size_t(uiType)])
        GetTransform().SetParent(layer, KeepPlace::Local);
    if (const Ref<Transform> button = GetTransform().FindChild("CloseBtn")) closeBtn = button->Get<Button>();
}

void UIBase::Init() {
    destroyAsset = Object().GetOrAdd<DestroyAsset>();
    // A closed window still has its destruction pending; without this it would vanish after being
    // opened again.
    destroyAsset->StopDestroy();
    m_beClose = false;
    m_OpenedAt = Clock::FrameNumber();
    // Forgets the selection of the last opening, so TopWindow starts at the first usable control.
    m_LastSelected = nullptr;
    RegisterAllMessages();
    for (const Ref<UIPanel>& panel : panels) panel->Init();
}

void UIBase::Uninit() {
    UnregisterAllMessages();
    for (const Ref<UIPanel>& panel : panels)
        if (panel) panel->Uninit();
}

void UIBase::RegisterAllMessages() {
    // Added at each Init and taken off in Uninit, so a reopened window has the handler once.
    if (closeBtn) closeBtn->Clicked().Add(Bind<&UIBase::CloseByButton>(*this));
}

void UIBase::UnregisterAllMessages() {
    if (closeBtn) closeBtn->Clicked().RemoveAll();
}

void UIBase::CloseByButton() {
    PlayUiSound(Util::UiAudioType::uiReturn);
    Close(kKeepTime);
}

void UIBase::OnFrame() {
    // Backable is virtual: a window can refuse to close for a while, as one that is already fading
    // out does.
    if (Backable() && WantsBack()) CloseByButton();
}

bool UIBase::Backable() const {
    return uiType == UILayerType::MiddleLayer || uiType == UILayerType::PopLayer;
}

bool UIBase::Covers() const { return uiType != UILayerType::BottomLayer && uiType != UILayerType::TopLayer; }
bool UIBase::IsCovered() const { return !Focus::Reaches(Object()); }

// The press that opens a window does not close it.
bool UIBase::WantsBack() const {
    if (IsCovered()) return false;
    // Opened in frame 100, a window ignores the interact button in frame 100 and heeds it from 101
    // on.
    const bool isUsed = ClosesByUse() && Clock::FrameNumber() > m_OpenedAt &&
                        InputModule::InputMgr::Instance().GetButtonDown(InputModule::InputBtnType::Interact);
    return isUsed || Util::ExtendTool::GetBackInput();
}

void UIBase::Show(bool show) {
    Object().SetActive(show);
    // Hiding is not closing: m_beClose stays as it is, so UIManager::GetUI still finds the window.
    m_beShowing = show;
}

// Closing

void UIBase::Close(float time) {
    // A second call must not run Uninit again or bring the pause menu back twice.
    if (m_beClose || Application::IsQuitting()) return;
    Uninit();
    m_beClose = true;
    Object().SetActive(false);
    // Real time: a menu is closed while the game stands still.
    if (time <= 0)
        Destroy(Object());
    else
        Object().GetOrAdd<DestroyAsset>()->Destroy(time, {}, DestroyAsset::DestroyType::Destroy, false);
    // Comes last, when this window is already hidden and the pause menu can take the selection.
    ReturnToParent();
}

void UIBase::Quit() {
    // Unlike Close, it skips the waiting time and ReturnToParent.
    if (m_beClose) return;
    Uninit();
    m_beClose = true;
    Destroy(Object());
}

void UIBase::ReturnToParent() {
    if (!backToMenuUI) return;
    const Ref<PauseUI> pause = UIManager::Instance().GetUI<PauseUI>();
    // Nothing is done when the pause menu is closed or already showing.
    if (!pause || pause->beShowing()) return;
    pause->Show(true);
    PlayUiSound(Util::UiAudioType::uiReturn);
    if (UIManager::ParentBtn) Focus::Select(UIManager::ParentBtn);
}

void UIBase::OnDestroyed() {
    // Lets UIManager drop the window from its list; on quitting the managers are left alone.
    if (!Application::IsQuitting()) OnUIClosed(*this);
}

// Pages

Ref<UIPanel> UIBase::FindPanel(const std::string& name) const {
    for (const Ref<UIPanel>& panel : panels)
        if (panel && panel->Object().Name() == name) return panel;
    return {};
}

Ref<UIPanel> UIBase::LoadPanel(const std::string& name) {
    if (name.empty()) return {};
    if (const Ref<UIPanel> known = FindPanel(name)) {
        // A page that is already showing is returned as it stands; only a hidden one is begun
        // again.
        if (known->Object().ActiveSelf()) return known;
        known->Object().SetActive(true);
        known->Init();
        return known;
    }
    const Ref<Template> original = Resources::Load<Template>("UI/Template/Panels/" + name);
    if (!original) return {};
    const Ref<UIPanel> panel = Instantiate(*original, &Object()).Get<UIPanel>();
    // The same order as for windows: the components are fetched before Init uses them.
    panel->OnGetComp();
    panel->Init();
    panels.push_back(panel);
    return panel;
}

void UIBase::RemovePanel(const std::string& name) {
    // Off the list, the page no longer gets Init and Uninit from the window, and LoadPanel would
    // make a new one.
    if (const Ref<UIPanel> known = FindPanel(name)) std::erase(panels, known);
}

} // namespace game
