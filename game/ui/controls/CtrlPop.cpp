/*
 * Lets the player pick stick or arrows in a pop-up and calls back once it is gone. Show adds the
 * listeners and keeps the callback; Confirm records that the question was answered and closes;
 * Close plays the way out, and the callback follows when that has ended. The choice itself is
 * stored by TouchLayout at each press, not at the confirmation.
 */
#include "game/ui/controls/CtrlPop.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/ui/windows/ClosingTime.h"
#include "game/ui/windows/UiSound.h"

namespace game {

COMPONENT_FIELDS(CtrlPop) {}

void CtrlPop::OnGetComp() {
    UIBase::OnGetComp();
    Jnode = CtrlNode(GetTransform().FindChild("Content/Jnode"));
    Tnode = CtrlNode(GetTransform().FindChild("Content/Tnode"));
    Enterbtn = GetTransform().FindChild("Content/EnterBtn")->Get<Button>();
    m_anim = Get<Animator>();
}

void CtrlPop::Show(Callback<void()> cb) {
    // Lets Close work again when the same window is shown a second time.
    m_IsLeaving = false;
    m_cb = std::move(cb);
    if (m_anim) m_anim->Play("CtrlPop in");
    SelectNodes();
    Jnode.Btn->Clicked().Add({Ref<Referable>(*this), [this] { SwitchVj(true); }});
    Tnode.Btn->Clicked().Add({Ref<Referable>(*this), [this] { SwitchVj(false); }});
    Enterbtn->Clicked().Add(Bind<&CtrlPop::Confirm>(*this));
}

void CtrlPop::SelectNodes() {
    Jnode.Select(Util::GlobalData().IsDpadOn);
    Tnode.Select(!Util::GlobalData().IsDpadOn);
}

void CtrlPop::SwitchVj(bool isOn) {
    if (TouchLayout::Choose(isOn)) SelectNodes();
}

void CtrlPop::Confirm() {
    PlayUiSound(Util::UiAudioType::uiClick);
    Util::SaveMgr::Instance().SaveData(Util::SaveMgr::SaveKey::DpadSet, true,
                                       Util::DataDefine::SavePath_Setting);
    Close(5);
}

void CtrlPop::Close(float time) {
    // The exchange sets the flag and tells whether it was set already, so a second Close during
    // the animation does nothing.
    if (beClose() || std::exchange(m_IsLeaving, true)) return;
    if (m_anim) m_anim->Play("CtrlPop out");
    // Removed before the animation ends, so presses meanwhile change nothing, and a later Show
    // does not add the listeners twice.
    for (const Ref<Button>& button : {Jnode.Btn, Tnode.Btn, Enterbtn}) button->Clicked().RemoveAll();
    AfterClosingAnimation(*this, [this, time] {
        UIBase::Close(time);
        // m_cb is emptied before the call, so a callback that shows this window again can leave a
        // new one there.
        if (const Callback<void()> done = std::exchange(m_cb, {})) done();
    });
}

} // namespace game
