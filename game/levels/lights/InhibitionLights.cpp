/*
 * Shows on lamps which inhibition machines are on. Two of the components look once, at their
 * start, and send their event if their machine, or the whole set, is on already. The third has a
 * row of lamps, one for each machine, and lights those of the others.
 */
#include "game/levels/lights/InhibitionLights.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/levels/lights/InhibitionMachineUtil.h"

namespace game {

COMPONENT_FIELDS(InhibitionHubLightController) { FIELD(activeEvent, "activeEvent"); }

void InhibitionHubLightController::OnStart() {
    if (InhibitionMachineUtil::IsAllMachineOn()) activeEvent.Send_Fsm();
}

COMPONENT_FIELDS(InhibitionLightController) {
    FIELD(machineId, "machineId");
    FIELD(activeEvent, "activeEvent");
}

void InhibitionLightController::OnStart() {
    if (InhibitionMachineUtil::IsMachineOn(machineId)) activeEvent.Send_Fsm();
}

COMPONENT_FIELDS(InhibitionMachineLightCtr) {
    FIELD(machineId, "machineId");
    FIELD(spriteLights, "spriteLights");
    CALL(TurnOnSelfLight);
    CALL(TurnOnLight);
}

void InhibitionMachineLightCtr::OnStart() { StartRoutine(LightOthers()); }

Routine InhibitionMachineLightCtr::LightOthers() {
    // The place in the list is the machine's id. One lamp is looked at in each frame, and the
    // machine's own is left out here.
    for (int id = 0; id < std::ssize(spriteLights); ++id) {
        if (id != machineId && InhibitionMachineUtil::IsMachineOn(id)) TurnOnLight(id);
        co_await NextFrame();
    }
}

void InhibitionMachineLightCtr::TurnOnLight(int id) {
    // An id without a lamp is ignored.
    if (id < 0 || id >= std::ssize(spriteLights)) return;
    SpriteRenderer& lamp = *spriteLights[id];
    // A lamp is lit by full opacity alone and keeps its colour.
    lamp.SetColour(lamp.GetColour().WithAlpha(1));
}

} // namespace game
