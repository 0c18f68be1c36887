/*
 * Owns the level's camera object and directs its rig: the target, the window, the forward focus
 * and the effects over the picture. Loading makes the object, then hands its volume to the
 * inherited filters; unloading undoes this in reverse spirit, stopping whatever still works on the
 * camera before destroying it. Switching a target starts three changes of equal length, and the
 * window and focus each keep one running fade that a newer request replaces. Requests that go
 * through the rig do nothing while no camera is loaded.
 */
#include "game/frame/camera/GameCameraManager.h"

#include "engine/base/Error.h"
#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/hero/Robot.h"
#include "game/effects/ScreenEffectItem.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GlobalData.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/tables/DataTables.h"
#include "game/interactives/vehicles/SteerInteract.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/car/CarController.h"

namespace game {

using Util::GlobalData;

namespace {

constexpr float kPadDistance = 10, kPhoneDistance = 6;
constexpr float kPlayerHeight = 1.5f; // the camera looks so far above his feet
constexpr float kFocusOff = 0.001f;
constexpr float kSwitchTime = 0.5f;      // s of its way, window and focus to another target
constexpr float kFirstWindowTime = 0.1f; // s

// Throws on a missing template, so callers can instantiate the result without a check.
const Template& TemplateOf(const std::string& path) {
    const Ref<Template> found = Resources::Load<Template>(path);
    if (!found) throw Error("the template " + path + " is missing");
    return *found;
}

} // namespace

Ref<CameraRig> GameCameraManager::Rig() const {
    return _cameraObj ? _cameraObj->Get<CameraRig>() : Ref<CameraRig>();
}

void GameCameraManager::Shake(int preset) const {
    if (const Ref<CameraRig> rig = Rig()) rig->Shake(preset);
}

// Unloading first lets this be called again while a camera exists. The given z is replaced by the
// device's distance, for example -10 on a pad. The object must be set before Rig and TakeVolume,
// which both read it, and the message goes out last so that its receivers find the camera
// complete.
void GameCameraManager::LoadMainCamera(Vector3 initPos) {
    UnloadMainCamera();
    initPos.z = GlobalData().IsPad ? -kPadDistance : -kPhoneDistance;
    _cameraObj = Instantiate(TemplateOf("MainCamera"), initPos);
    KeepAcrossScenes(*_cameraObj);
    CameraStartSize = Rig()->ScreenHeight() / 2;
    TakeVolume();
    Messages::Add("MSG_QUALITY_CHANGE", Bind<&GlobalFilters::QualityChange>(*this));
    Messages::Send("MSG_GAME_CAMERA_LOADED");
}

void GameCameraManager::UnloadMainCamera() {
    Messages::Remove("MSG_QUALITY_CHANGE", Bind<&GlobalFilters::QualityChange>(*this));
    ForgetVolumes();
    windowDispose.Cancel();
    focusDispose.Cancel();
    Effs.clear();
    if (_cameraObj) Destroy(*_cameraObj);
    _cameraObj = nullptr;
    GlobalData().IsCamFixed = false; // what it looked at can't give it back any more
}

// The type must be set before InitGlobalFilter, which reads it. With the volume off nothing is
// shown, but QualityChange can use the type later.
void GameCameraManager::InitGlobalFilterAndWindow() {
    const auto checkpoint = LevelManager::Instance().CurrentCheckPoint->Data;
    curType = GlobalFilter(checkpoint->Filter);
    GlobalData().IsWindowActive = checkpoint->CamWindow;
    CameraWindowActive(checkpoint->CamWindow, kFirstWindowTime);
    InitGlobalFilter();
}

// How it follows

void GameCameraManager::CameraWindowActive(bool active, float time) {
    // The old fade ends even when no new one is needed; otherwise it would go on moving the window
    // away from the wanted height.
    windowDispose.Cancel();
    const Ref<CameraRig> rig = Rig();
    if (!rig) return;
    const float from = rig->Window().y, to = active ? Util::GlobalConfig::Load()->CAM_CONFIG.WindowHeight : 0;
    if (from == to) return;
    windowDispose = Util::ExtendTool::DoLerp(rig, time, [=](float t) {
        // Starts from the present height, so a reversed fade does not jump. With a height of 2,
        // opening from 0 stands at 0.5 when t is 0.25. The last step sets the goal itself, which
        // lets the equality test above recognise a finished fade.
        rig->SetWindow({rig->Window().x, t < 1 ? Lerp(from, to, t) : to});
    });
}

void GameCameraManager::FowardFocusActive(bool active, float time) {
    focusDispose.Cancel();
    const Ref<CameraRig> rig = Rig();
    if (!rig) return;
    const Util::CameraConfig& config = Util::GlobalConfig::Load()->CAM_CONFIG;
    const float from = rig->RightFocus(); // for both sides
    const float left = active ? config.LeftFocus : kFocusOff, right = active ? config.RightFocus : kFocusOff;
    // The right side alone decides whether there is anything to do: with a right focus of 3,
    // switching on is skipped from 3 upwards, and switching off at 0.001 or below.
    if (active ? from >= right : from <= right) return;
    focusDispose = Util::ExtendTool::DoLerp(rig, time, [=](float t) {
        rig->SetLeftFocus(t < 1 ? Lerp(from, left, t) : left);
        rig->SetRightFocus(t < 1 ? Lerp(from, right, t) : right);
    });
}

// What it looks at

void GameCameraManager::SwitchCameraTarget(Transform& target, bool windowActive, bool focusActive,
                                           bool isFixedCamera, float offset) {
    const Ref<CameraRig> rig = Rig();
    if (!rig) return;
    // Set only after the rig is found, so a refused switch leaves the flag as it was.
    GlobalData().IsCamFixed = isFixedCamera;
    rig->ReplaceFirstTarget(target);
    rig->SetFirstTargetHeight(offset);
    rig->EaseOver(kSwitchTime);
    CameraWindowActive(windowActive, kSwitchTime);
    FowardFocusActive(focusActive, kSwitchTime);
}

// Without a player even the fixed flag stays. It is cleared before the choice between car and
// player, because CameraFromCarrierToPlayer passes on whatever it finds there.
void GameCameraManager::SwitchCameraToPlayer() {
    if (!Player()) return;
    GlobalData().IsCamFixed = false;
    const Ref<CarController> car = CarController::ins;
    if (car && car->IsDrive()) return car->steerInteract->CamChange(true);
    CameraFromCarrierToPlayer();
}

// Needs an existing player. Called directly, it keeps the camera's fixed state, unlike
// SwitchCameraToPlayer.
void GameCameraManager::CameraFromCarrierToPlayer() {
    SwitchCameraTarget(Player()->GetTransform(), GlobalData().IsWindowActive, false, GlobalData().IsCamFixed,
                       kPlayerHeight);
}

// What lies over its picture

std::pair<Ref<ScreenEffectItem>, bool> GameCameraManager::SetScreenEffect(Util::ScreenEffect eff, bool add) {
    // The lookup makes an empty entry for a new effect. Removal erases it again, and if loading
    // the template throws, the empty entry counts as absent, so a later request tries once more.
    Ref<ScreenEffectItem>& item = Effs[eff];
    if (!add) {
        if (item) Destroy(item->Object());
        return Effs.erase(eff), std::pair(Ref<ScreenEffectItem>(), false);
    }
    if (item) return {item, true};
    const std::string name(Util::DataDefine::SeName[int(eff)]);
    // Adding needs a loaded camera, since the effect is placed under its object.
    item = Instantiate(TemplateOf("ScreenEffect/" + name), &*_cameraObj).Get<ScreenEffectItem>();
    return {item, false};
}

void GameCameraManager::WhiteScreen(bool show, float time, Callback<void()> finishAct) {
    UIManager::Instance().ShowWhiteScreen(show, time, std::move(finishAct));
}

void GameCameraManager::SwitchVolumeActive(bool active) {
    // Changes the global flag and not the enabled state, because IsOn reads the latter and the
    // filters would otherwise take the volume for switched off.
    if (PpVolume && PpVolume->Enabled()) PpVolume->SetGlobal(active);
}

} // namespace game
