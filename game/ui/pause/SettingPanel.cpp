/*
 * Joins four rows to quality, frame rate and two volumes. A step on a row arrives in
 * ChangeBtnSetting, which applies it and then fills all rows again from the stored settings, so
 * the rows are never the source of a value. The limits shown there also keep the next step in
 * range. Quality alone is applied later, in the middle of the menu's switch animation.
 */
#include "game/ui/pause/SettingPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"
#include "game/characters/input/InputMgr.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/texts/LocalizationText.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/pause/SettingNode.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

constexpr std::array kQualities{GraphicQuality::Low, GraphicQuality::Middle, GraphicQuality::High,
                                GraphicQuality::Extreme};
constexpr int kLowQualityText = 10027; // the others follow
constexpr float kVolumeSteps = 10;

// 0 for one that is none of the steps.
static int QualityStep() {
    const auto found = std::ranges::find(kQualities, GlobalData().CurQuality);
    // A quality outside the list therefore shows as Low, and a step up from it leads to Middle.
    return found == kQualities.end() ? 0 : int(found - kQualities.begin());
}

static float VolumeOf(SettingBtnType type) {
    // Clamped, so that a saved number outside 0 to 1 reaches neither the sound nor the slider.
    return Clamp01(SaveMgr::Instance().GetData(type, 1.0f, DataDefine::SavePath_Setting));
}

// In whole steps, so that ten of them end at exactly 0.
static void ChangeVolume(SettingBtnType type, bool add) {
    // A saved 0.75 is 7.5 steps, which rounds to 8, so a step up gives 0.9 and a step down 0.7.
    // The clamp holds the result at the ends.
    const float volume = Clamp01((std::round(VolumeOf(type) * kVolumeSteps) + (add ? 1 : -1)) / kVolumeSteps);
    Util::AudioTool& audio = Util::AudioTool::Instance();
    type == SettingBtnType::Audio ? audio.SetGlobalVolume(volume) : audio.SetMusicVolume(volume);
    SaveMgr::Instance().SaveData(type, volume, DataDefine::SavePath_Setting);
}

COMPONENT_FIELDS(SettingPanel) {}

void SettingPanel::OnGetComp() {
    UIPanel::OnGetComp();
    const Transform& content = *GetTransform().FindChild("Content");
    for (size_t i = 0; i < m_btns.size(); ++i) {
        // The children bear the names of SettingBtnType, and its numbers 0 to 3 are the places in
        // m_btns, on which Row relies.
        m_btns[i] = content.FindChild(NameOf(SettingBtnType(i)))->Get<SettingNode>();
        m_btns[i]->SetStepAction({*this, [this, i](bool add) { ChangeBtnSetting(SettingBtnType(i), add); }});
    }
}

void SettingPanel::Init() {
    UIPanel::Init();
    ShowRows();
}

// Changing

void SettingPanel::UpdateBehavior() {
    using InputModule::InputBtnType;
    const Ref<SceneObject> selected = Focus::Selected();
    const Ref<SettingNode> row = selected ? selected->Get<SettingNode>() : nullptr;
    // The m_Turner of the menu is a SettingNode too, so being one is not enough: the row must be
    // among m_btns. With nothing selected, row is null and is not found either.
    if (!GlobalData().ControllerInUse() || std::ranges::count(m_btns, row) == 0) return;
    InputModule::InputMgr& input = InputModule::InputMgr::Instance();
    // Quit raises and Interact lowers; with both down, the value rises.
    const bool add = input.GetButtonDown(InputBtnType::Quit);
    if (add || input.GetButtonDown(InputBtnType::Interact)) row->Step(add);
}

void SettingPanel::ChangeBtnSetting(SettingBtnType type, bool add) {
    if (type == SettingBtnType::Quality)
        ChangeQuality(add);
    else if (type == SettingBtnType::Frame)
        Util::ExtendTool::SetFrameRate(add ? FrameRate::High : FrameRate::Low);
    else
        ChangeVolume(type, add);
    // For quality this still shows the old step, which is why the callback in ChangeQuality shows
    // the rows once more.
    ShowRows();
    PlayUiSound(Util::UiAudioType::uiClick);
}

// The screen changes its size, which the menu hides.
void SettingPanel::ChangeQuality(bool add) {
    // The new quality is settled at the press, not when the callback runs. Outside 0 to 3, at
    // would throw; ShowLimits prevents that by disabling the step down at 0 and the step up at 3.
    const auto change = [this, quality = kQualities.at(size_t(QualityStep() + (add ? 1 : -1)))] {
        Util::ExtendTool::SetQuality(quality);
        ShowRows();
    };
    // Without a PauseUI, or while a switch is already running, the quality stays as it is.
    if (const Ref<PauseUI> menu = UIManager::Instance().GetUI<PauseUI>()) menu->DoSwitchAnim({*this, change});
}

// Showing

void SettingPanel::ShowRows() {
    ShowQuality();
    ShowFrameRate();
    ShowVolume(SettingBtnType::Audio);
    ShowVolume(SettingBtnType::Music);
}

void SettingPanel::ShowQuality() {
    SettingNode& row = Row(SettingBtnType::Quality);
    const int step = QualityStep();
    row.ShowLimits(step > 0, step + 1 < int(kQualities.size()));
    row.ShowRecommended(GlobalData().CurQuality == GlobalData().RecQuality);
    // High is step 2 and gets the text 10027 + 2 = 10029.
    row.ShowText().SetData(kLowQualityText + step);
}

void SettingPanel::ShowFrameRate() {
    SettingNode& row = Row(SettingBtnType::Frame);
    const FrameRate rate = GlobalData().CurFrame;
    // FrameRate::None leaves both buttons usable, so that either step leads to a real rate. It has
    // no number to show, and the text stays as it was.
    row.ShowLimits(rate != FrameRate::Low, rate != FrameRate::High);
    row.ShowRecommended(rate == GlobalData().RecFrame);
    if (rate != FrameRate::None) row.ShowText().SetData(std::to_string(int(rate)));
}

void SettingPanel::ShowVolume(SettingBtnType type) {
    SettingNode& row = Row(type);
    const float volume = VolumeOf(type);
    row.ShowLimits(volume > 0, volume < 1);
    row.ShowProgress(volume);
    row.ShowText().SetData(std::to_string(std::lround(volume * 100)));
}

} // namespace game
