/*
 * Lets the player set the brightness while a test picture covers the game. Init hides the pause
 * menu and the filters and remembers the present value; AlterValue then applies and saves one step
 * at a time, and ApplyBrightness keeps the result or restores the old value. The row is always
 * drawn from GlobalExCom. For the first start, IsFirstGame has to follow Init, which clears its
 * flag.
 */
#include "game/ui/pause/BrightnessUI.h"

#include <cmath>

#include "engine/base/Maths.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Focus.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/pause/SettingNode.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

constexpr int kBrightnessSteps = 10;

COMPONENT_FIELDS(BrightnessUI) {
    FIELD(MinValue, "MinValue");
    FIELD(MaxValue, "MaxValue");
    CALL(AlterValue);
    CALL(ApplyBrightness);
}

// Needs a child "Btn" with a SettingNode, whose steps then arrive at AlterValue.
void BrightnessUI::OnGetComp() {
    UIBase::OnGetComp();
    m_Row = GetTransform().FindChild("Btn")->Get<SettingNode>();
    m_Row->SetStepAction(Bind<&BrightnessUI::AlterValue>(*this));
}

void BrightnessUI::Init() {
    UIBase::Init();
    m_firstGame = false;
    m_ValueBefore = GlobalData().GlobalExCom;
    if (const Ref<PauseUI> menu = UIManager::Instance().GetUI<PauseUI>()) {
        // Taken before the focus moves to the row below, or the menu's button would be lost.
        UIManager::ParentBtn = Focus::Selected();
        menu->Show(false);
    }
    ShowFilters(false);
    ShowTestPicture();
    ShowValue();
    Focus::Select(m_Row->Object());
}

// The picture is only hidden, to be used again at the next opening; OnDestroyed removes it. At the
// first start the filters are already on.
void BrightnessUI::Uninit() {
    UIBase::Uninit();
    if (m_panel) m_panel->SetActive(false);
    RaiseCamera(false);
    if (!m_firstGame) ShowFilters(true);
}

// Those of the level and of a flashback would tint the test picture.
void BrightnessUI::ShowFilters(bool show) const {
    GameCameraManager::Instance().SwitchVolumeActive(show);
    Messages::Send("MSG_DOCUMENT", show);
}

void BrightnessUI::OnDestroyed() {
    if (m_panel) Destroy(*m_panel);
    UIBase::OnDestroyed();
}

void BrightnessUI::IsFirstGame(Callback<void()> cb) {
    m_firstGame = true;
    ShowFilters(true); // this form leaves the effects as they were
    m_firstGameAct = std::move(cb);
}

void BrightnessUI::ShowTestPicture() {
    if (!m_panel) m_panel = Instantiate(*Resources::Load<Template>("UI/BrightnessPanel"));
    // Set at each opening, since the picture is kept and the main camera may be another by then.
    m_panel->Get<Canvas>()->SetCamera(Camera::Main());
    m_panel->SetActive(true);
    RaiseCamera(true);
}

// Above that of a flashback.
void BrightnessUI::RaiseCamera(bool isAbove) const {
    constexpr int kAboveAll = 100;
    // Lowering sets 0, not the order that the camera had before.
    if (const Ref<Camera> camera = Camera::Main()) camera->SetOrder(isAbove ? kAboveAll : 0);
}

// The value

int BrightnessUI::ShownStep() const {
    // Rounds to the nearest step: in a range of 0 to 2, a value of 1.27 shows as 6.
    return int(std::lround(InverseLerp(MinValue, MaxValue, GlobalData().GlobalExCom) * kBrightnessSteps));
}

void BrightnessUI::ShowValue() {
    const int step = ShownStep();
    m_Row->ShowLimits(step > 0, step < kBrightnessSteps);
    m_Row->ShowProgress(float(step) / kBrightnessSteps);
    m_Row->ShowText().SetData(std::to_string(step));
}

void BrightnessUI::SetValue(float value) {
    // ShowValue reads GlobalExCom and not the argument, so it comes last.
    Util::ExtendTool::SetBrightness(value);
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Brightness, value, DataDefine::SavePath_Setting);
    ShowValue();
}

void BrightnessUI::AlterValue(bool add) {
    const int step = ShownStep() + (add ? 1 : -1);
    // A step past either end does nothing: no save and no sound. Otherwise step 7 of a range of 0
    // to 2 gives 1.4.
    if (step < 0 || step > kBrightnessSteps) return;
    SetValue(Lerp(MinValue, MaxValue, float(step) / kBrightnessSteps));
    PlayUiSound(Util::UiAudioType::uiSetting);
}

void BrightnessUI::ApplyBrightness(bool apply) {
    // Saves in both cases: going back has to overwrite the steps that AlterValue saved on the way.
    SetValue(apply ? GlobalData().GlobalExCom : m_ValueBefore);
    if (m_firstGame && !apply) return; // the first start waits for a choice
    Close(5);
    if (!m_firstGame) return;
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::BrightnessSet, true, DataDefine::SavePath_Setting);
    // Emptied before it is called, so that it runs once and may set up another.
    std::exchange(m_firstGameAct, {})();
}

} // namespace game
