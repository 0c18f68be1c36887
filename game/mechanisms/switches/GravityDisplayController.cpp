/*
 * Keeps a text and an audio parameter in line with the global gravity. The first text is written
 * once the main camera is loaded. After that EventHandler marks the start and end of a change, and
 * between them OnFrame refreshes at intervals.
 */
#include "game/mechanisms/switches/GravityDisplayController.h"

#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/texts/LocalizationGlyph.h"

namespace game {

COMPONENT_FIELDS(GravityDisplayController) {
    FIELD(updateInterval, "updateInterval");
    FIELD(_min, "_min");
    FIELD(_progress, "_progress");
}

void GravityDisplayController::OnCreated() {
    if (const Ref<Transform> number = GetTransform().FindChild("Number"))
        _text = number->Get<LocalizationGlyph>();
    Messages::Add("MSG_GRAVITY_CHANGE", Bind<&GravityDisplayController::EventHandler>(*this));
    Messages::Add("MSG_GAME_CAMERA_LOADED", Bind<&GravityDisplayController::SetGravityTxt>(*this));
}

void GravityDisplayController::OnStart() {
    // If the camera was loaded before this object listened, its message will not come, so the
    // state is asked for here. The flag in SetGravityTxt lets both ways lead to one write.
    if (GameCameraManager::Instance().HasLoadMainCamera()) SetGravityTxt();
}

void GravityDisplayController::OnFrame() {
    // The time adds up only during a change.
    if (needUpdate && (_interval += Clock::FrameTime()) >= updateInterval) Refresh();
}

void GravityDisplayController::SetGravityTxt() {
    if (std::exchange(_inited, true)) return;
    debug::log("GlobalData.GravityPercent: ", Util::GlobalData().GravityPercent());
    Write();
}

void GravityDisplayController::EventHandler(bool _gravityChange) {
    needUpdate = _gravityChange;
    // The end of a change refreshes at once, so the final value does not wait for the interval.
    if (!needUpdate) Refresh();
}

int GravityDisplayController::ShownValue() const {
    // With 30 and 70, a gravity of 0 shows 30, 0.5 shows 65 and 1 shows 100. The cast cuts off
    // fractions: 0.33 gives 23.1, and so 53.
    return _min + int(Util::GlobalData().GravityPercent() * float(_progress));
}

void GravityDisplayController::Write() const { _text->SetData(std::to_string(ShownValue()) + "%"); }

void GravityDisplayController::Refresh() {
    Util::AudioTool::Instance().SetRTPCValue(Util::RTPCType::Gravity_Volume, float(ShownValue()));
    Write();
    _interval = 0;
}

} // namespace game
