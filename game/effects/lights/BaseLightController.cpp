/*
 * Holds at most one BaseLight rig, made from a template, and passes each request for light on to
 * it. A null CurLight stands for being outside a level: the forwarding methods then return and
 * drop the callback they were given. InitBaseLight has to run first; the rig is then kept across
 * scenes until Dispose destroys it.
 */
#include "game/effects/lights/BaseLightController.h"

#include "engine/base/Log.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/effects/lights/BaseLight.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/tables/DataTables.h"

namespace game {

void BaseLightController::InitBaseLight() {
    if (CurLight) Dispose(); // two rigs would double the light
    const Ref<Template> rig = Resources::Load<Template>("BaseLight");
    if (!rig) return Log::Error("the template BaseLight is missing");
    CurLight = Instantiate(*rig).Get<BaseLight>();
    KeepAcrossScenes(CurLight->Object());
    // The rig starts with the light of the current checkpoint's table row, so CurCheckPoint must
    // name an existing row by now.
    CurLight->Init(CSV::DRCheckPoint::getline(Util::GlobalData().CurCheckPoint)->Light);
}

void BaseLightController::Dispose() {
    debug::log("BaseLightController Dispose");
    // Cleared even without a rig, so that what a sub-room left behind does not carry over into the
    // next level.
    CurRoomLightData.clear();
    if (!CurLight) return;
    CurLight->Dispose();
    Destroy(CurLight->Object());
    CurLight = nullptr;
}

void BaseLightController::SetLights(int chapLightId, float time, Callback<void()> finishAct) {
    if (CurLight) CurLight->SetLights(chapLightId, time, std::move(finishAct));
}

void BaseLightController::SetLights(const RoomLights& lights, float time) {
    if (CurLight) CurLight->SetLights(lights, time);
}

void BaseLightController::SetSubLights(const RoomLights& lights, float time) {
    if (CurLight) CurLight->SetSubLights(lights, time);
}

void BaseLightController::RestoreSubLights(float time) {
    if (CurLight) CurLight->RestoreSubLights(time);
}

void BaseLightController::TempStopLightChange() {
    if (CurLight) CurLight->TempStopLightChange();
}

void BaseLightController::RestoreTempLight(float time, Callback<void()> finishAct) {
    if (CurLight) CurLight->RestoreTempLight(time, std::move(finishAct));
}

} // namespace game
