/*
 * Ties a page's input and its per-frame updates to focus: GainFocus turns both on and LostFocus
 * ends both. OnGetComp has to come first, since without the group SetBtnSelectable does nothing.
 * Init leaves the page unselectable until focus arrives.
 */
#include "game/ui/windows/UIPanel.h"

#include "engine/type/Fields.h"
#include "engine/ui/UiGroup.h"
#include "game/foundation/files/UtilFunc.h"

namespace game {

COMPONENT_FIELDS(UIPanel) { FIELD(NeedUpdate, "NeedUpdate"); }

void UIPanel::OnCreated() { Object().SetName(UtilFunc::RemoveCloneString(Object().Name())); }

void UIPanel::OnGetComp() { m_canvas = Get<UiGroup>(); }

void UIPanel::Init() {
    // A repeated Init does nothing until Uninit clears the flag, so messages are not registered
    // twice.
    if (std::exchange(Inited, true)) return;
    RegisterAllMessages();
    SetBtnSelectable(false);
}

void UIPanel::Uninit() {
    UnregisterAllMessages();
    Inited = false;
}

void UIPanel::GainFocus() {
    SetBtnSelectable(true);
    if (NeedUpdate) DoUpdate();
}

void UIPanel::LostFocus() {
    SetBtnSelectable(false);
    m_updateDispose.Cancel();
}

void UIPanel::DoUpdate() {
    // Gaining focus twice in a row would otherwise leave two streams calling UpdateBehavior in the
    // same frame.
    m_updateDispose.Cancel();
    m_updateDispose = Streams::EveryFrame(Ref<Referable>(*this), [this] { UpdateBehavior(); });
}

void UIPanel::SetBtnSelectable(bool enable) {
    if (m_canvas) m_canvas->SetInteractable(enable);
}

} // namespace game
