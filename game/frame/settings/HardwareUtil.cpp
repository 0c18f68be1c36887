/*
 * Rates the device by its memory and graphics processor, and picks the settings that the game
 * starts with. SetHardware drives this: it reads the device into GlobalData, has GetHardwareLevel
 * turn that into a recommended quality, and passes the saved settings or the recommended ones to
 * ExtendTool. GetLevelByGPU takes its rating from the DRHardware table.
 */
#include "game/frame/settings/HardwareUtil.h"

#include <algorithm>

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/picture/Screen.h"
#include "engine/type/Enum.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"

namespace game::Util {

// As DRHardware names it; empty for a processor of another family.
static std::string TableName(std::string gpuName) {
    // "Adreno (TM) 640" becomes "Adreno640"; below, "Mali G76" becomes "Mali-G76".
    if (gpuName.starts_with("Adreno")) return "Adreno" + gpuName.substr(gpuName.size() - 3);
    if (!gpuName.starts_with("Mali")) return {};
    std::ranges::replace(gpuName, ' ', '-');
    return gpuName;
}

int HardwareUtil::GetLevelByGPU(const std::string& gpuName) {
    const std::string name = TableName(gpuName);
    // The loop relies on row ids that run from 1 without a gap.
    for (int id = 1; id <= CSV::DRHardware::Instance().num(); ++id)
        if (const auto row = CSV::DRHardware::getline(id); row->GpuName == name) return row->Level;
    return 1;
}

GraphicQuality HardwareUtil::GetHardwareLevel(const std::string& gpuName, int memorySize) {
    // Little memory outweighs a good processor: 3000 MB gives Low even at level 1.
    if (memorySize < 4096) return GraphicQuality::Low;
    switch (GetLevelByGPU(gpuName)) {
        case 1:
            return GraphicQuality::High;
        case 3:
            return GraphicQuality::Low;
        default:
            return GraphicQuality::Middle;
    }
}

// An unknown value counts as none.
template <class Setting>
static Setting SavedSetting(SettingBtnType key) {
    const Setting saved = SaveMgr::Instance().GetData(key, Setting::None, DataDefine::SavePath_Setting);
    // A saved frame rate of 45 is no enumerator, and would otherwise reach SetFrameRate.
    return std::ranges::count(AllOf<Setting>(), saved) > 0 ? saved : Setting::None;
}

void HardwareUtil::SetHardware() {
    GlobalDataState& data = GlobalData();
    Application::SetVSync(false);
    data.GPUName = Device::GraphicsName();
    data.MemorySize = Device::MemorySize();
    data.RecQuality = GetHardwareLevel(data.GPUName, data.MemorySize);

    const GraphicQuality quality = SavedSetting<GraphicQuality>(SettingBtnType::Quality);
    // SetQuality also saves, so a recommendation becomes the saved choice that the next call
    // finds.
    ExtendTool::SetQuality(quality == GraphicQuality::None ? data.RecQuality : quality);
    FrameRate frameRate = SavedSetting<FrameRate>(SettingBtnType::Frame);
    // RecFrame is set only when no usable rate was saved.
    if (frameRate == FrameRate::None)
        frameRate = data.RecFrame =
            data.RecQuality >= GraphicQuality::High ? FrameRate::High : FrameRate::Low;
    ExtendTool::SetFrameRate(frameRate);

    Screen::SetSleepAllowed(false);
    data.IsDevMode = false;
}

bool HardwareUtil::IsPad() {
    constexpr float kSmallestPad = 7; // inches
    if (Device::Kind() == DeviceKind::Desktop) return true;
    const float dotsPerInch = Device::DotsPerInch();
    // A diagonal of 2560 dots at 320 per inch makes 8 inches, a pad. A density of 0 must not be
    // divided by.
    return dotsPerInch > 0 && Device::ScreenSize().Length() / dotsPerInch >= kSmallestPad;
}

} // namespace game::Util
