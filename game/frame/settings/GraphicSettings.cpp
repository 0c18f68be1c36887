/*
 * Applies a chosen picture quality, frame rate and brightness to the running program. The first
 * two take one path: the choice is noted in GlobalData, saved, then passed to Application.
 * Brightness is noted in GlobalData too, but goes to an effect that outlives the scene.
 */
#include "game/frame/settings/GraphicSettings.h"

#include <algorithm>

#include "engine/base/Application.h"
#include "engine/base/Device.h"
#include "engine/message/Messages.h"
#include "engine/picture/Screen.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/Volume.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"

namespace game::Util {

// Without a window the drawing target stands for it.
static Vector2 DisplaySize() {
    // PictureWidth divides by this height, so a size without one is not passed on.
    const Vector2 size = Screen::Mode() == DrawingMode::Window ? Device::ScreenSize() : Vector2();
    return size.y > 0 ? size : Screen::Size();
}

int ExtendTool::PictureWidth(int height) {
    constexpr float kWidest = 2.4f; // times the height
    const Vector2 display = DisplaySize();
    // On a display of 1920 x 1080 a height of 720 gives 1280. On one of 3200 x 1000 it would give
    // 2304, so the limit of 1728 holds.
    return std::min(int(display.x) * height / int(display.y), int(kWidest * float(height)));
}

void ExtendTool::SetQuality(GraphicQuality q) {
    GlobalData().CurQuality = q;
    SaveMgr::Instance().SaveData(SettingBtnType::Quality, q, DataDefine::SavePath_Setting);
    // The enumerator is the height itself, so None would ask for a picture of no size; SetHardware
    // replaces it before it calls.
    const int height = int(q);
    Application::SetSize(PictureWidth(height), height, Application::FullScreen());
    Messages::Send("MSG_QUALITY_CHANGE");
}

void ExtendTool::SetFrameRate(FrameRate f) {
    GlobalData().CurFrame = f;
    SaveMgr::Instance().SaveData(SettingBtnType::Frame, f, DataDefine::SavePath_Setting);
    Application::SetFrameRate(int(f));
}

// A volume of its own: the camera's one comes and goes with levels, and is off at low quality.
static Gamma& BrightnessEffect() {
    static Ref<Volume> volume;
    if (!volume) {
        volume = Volume::Quick(0, 0);
        KeepAcrossScenes(volume->Object());
    }
    return volume->Profile()->Add<Gamma>();
}

void ExtendTool::SetBrightness(float value) {
    constexpr float kLargestLift = 0.6f;
    GlobalData().GlobalExCom = Clamp(value, 0, 2);
    Gamma& effect = BrightnessEffect();
    effect.enabled.Override(true);
    // 0 gives a lift of -0.6, 1 gives 0 and 2 gives 0.6.
    effect.lift.Override((GlobalData().GlobalExCom - 1) * kLargestLift);
}

} // namespace game::Util
