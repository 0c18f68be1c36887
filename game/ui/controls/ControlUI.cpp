/*
 * Runs a window with two pages, of which one shows at a time, and the vibration switch on the
 * pad's page. The rows of keys are left to m_Keys: they are made once when the parts are fetched,
 * opened in Init and closed in Uninit. The device in use decides which page comes first.
 */
#include "game/ui/controls/ControlUI.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"

namespace game {

COMPONENT_FIELDS(ControlUI) {
    FIELD(KeyBtn, "KeyBtn");
    FIELD(ResetTxtId, "ResetTxtId");
}

void ControlUI::OnGetComp() {
    UISubBase::OnGetComp();
    const auto button = [](const Ref<Transform>& below, const char* path) {
        return below->FindChild(path)->Get<MyTouchButton>();
    };
    m_keyPanel = GetTransform().FindChild("Panel/KeyboardPanel");
    m_jsPanel = GetTransform().FindChild("Panel/JoyStickPanel");
    const Ref<Transform> types = GetTransform().FindChild("Panel/Types");
    // The types are found by their order below the node: the keyboard first, the pad second.
    m_keyBtn = types->Child(0).Get<MyTouchButton>();
    m_jsBtn = types->Child(1).Get<MyTouchButton>();
    m_resetBtn = button(m_keyPanel, "ResetBtn");
    m_vibBtn = button(m_jsPanel, "VibBtn");
    m_vibCheck = m_vibBtn->GetTransform().FindChild("check")->Object();
    // Needs KeyBtn from the fields and m_keyPanel from above; Open later works on the rows made
    // here.
    m_Keys.MakeRows(KeyBtn, *m_keyPanel->FindChild("Btns"));
}

void ControlUI::Init() {
    UISubBase::Init();
    SwitchPanel(Util::GlobalData().ControllerInUse());
    m_Keys.Open({Ref<Referable>(*this), [this](bool block) { DoBlock(block); }});
    // Stays after Open, which selects the first row of keys; the focus would otherwise end there
    // and not on the type in use.
    Focus::Select((Util::GlobalData().ControllerInUse() ? m_jsBtn : m_keyBtn)->Object());
    // The save holds the opposite, whether vibration is off, so it is negated here and again when
    // written.
    m_vibrationOn = !Util::SaveMgr::Instance().JoystickVibrationOff();
    m_vibCheck->SetActive(m_vibrationOn);
}

void ControlUI::Uninit() {
    UISubBase::Uninit();
    m_Keys.Close();
}

void ControlUI::RegisterAllMessages() {
    UISubBase::RegisterAllMessages();
    const Ref<Referable> own = *this;
    m_keyBtn->ButtonPressedFirstTime.Add({own, [this] { SwitchPanel(false); }});
    m_jsBtn->ButtonPressedFirstTime.Add({own, [this] { SwitchPanel(true); }});
    m_vibBtn->ButtonPressedFirstTime.Add({own, [this] { SwitchVibration(); }});
    m_resetBtn->ButtonPressedFirstTime.Add({own, [this] { m_Keys.AskForReset(*this, ResetTxtId); }});
}

void ControlUI::UnregisterAllMessages() {
    UISubBase::UnregisterAllMessages();
    // Takes away all listeners of these buttons, not just those added by this window.
    for (const Ref<MyTouchButton>& button : {m_keyBtn, m_jsBtn, m_vibBtn, m_resetBtn})
        button->ButtonPressedFirstTime.RemoveAll();
}

void ControlUI::SwitchPanel(bool isJs) {
    m_keyPanel->Object().SetActive(!isJs);
    m_jsPanel->Object().SetActive(isJs);
}

void ControlUI::SwitchVibration() {
    m_vibrationOn = !m_vibrationOn;
    debug::log(m_vibrationOn ? "开启" : "关闭", "手柄振动");
    m_vibCheck->SetActive(m_vibrationOn);
    Util::SaveMgr::Instance().SetJoystickVibrationOff(!m_vibrationOn);
}

void ControlUI::OnFrame() {
    // Back counts only while the canvas catches the pointer.
    if (canvas && canvas->CatchesPointer() && WantsBack()) Close(5);
}

} // namespace game
