/*
 * Carries out the room settings for the zones that derive from RoomZone: objects switched at once,
 * sound, filter and light. The methods that change something do nothing unless their own flag is
 * set. Filter and light follow one pattern: on entry a chapter blend that is still running is
 * held, and on leaving the state of SpecialTrigger decides between three ends.
 */
#include "game/interactives/areas/RoomZone.h"

#include <algorithm>

#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/interactives/areas/EventRelays.h"

namespace game {

RECORD_FIELDS(LightObject) {
    FIELD(NeedSet, "NeedSet");
    FIELD(SetValue, "SetValue");
}

std::vector<RoomZone::TintedSprite> RoomZone::SpritesOf(const Objects& zones) {
    std::vector<TintedSprite> all;
    // One listed zone may lie below another; a sprite entered twice would get two fades at once.
    for (const Ref<SceneObject>& zone : zones)
        for (const Ref<SpriteRenderer>& sprite : zone->GetAllBelow<SpriteRenderer>())
            if (std::ranges::count(all, sprite, &TintedSprite::sprite) == 0)
                all.push_back({sprite, sprite->GetColour()});
    return all;
}

void RoomZone::SwitchDirectZones(bool isInside) const {
    if (!DirectHideZone) return;
    SetEachActive(DirectHideZones, !isInside);
    SetEachActive(DirectShowZones, isInside);
}

void RoomZone::ChangeAmbient(Util::AmbientType ambient) const {
    if (ChangeAudio) Util::AudioTool::Instance().AssignAmientSound(ambient);
}

RoomLights RoomZone::ChangeLights() const {
    // The order has to match the values of BaseLightType, as the index is cast to it. With only
    // FarLight set, to 0.5, the result holds 0.5 under index 1 and nothing else.
    const LightObject byLayer[] = {GlobalLight, FarLight,      MiddleLight, CloseLight, InteractLight,
                                   PlayerLight, SceneObjLight, WalkLight,   FrontLight};
    RoomLights lights;
    for (size_t layer = 0; layer < std::size(byLayer); ++layer)
        if (byLayer[layer].NeedSet) lights[Util::BaseLightType(layer)] = LightData(byLayer[layer].SetValue);
    return lights;
}

void RoomZone::BlendToRoomFilter() const {
    if (!ChangeFilter) return;
    GameCameraManager& camera = GameCameraManager::Instance();
    // The hold has to come before the room's own blend starts, so that there is something to
    // restore on leaving.
    if (IsCoupled() && SpecialTrigger->IsFilterLerping()) camera.TempStopFilterChange();
    camera.LerpToFilter(EnterFilter, FilterTime);
}

void RoomZone::BlendToRoomLight() const {
    if (!ChangeLight) return;
    BaseLightController& lights = BaseLightController::Instance();
    if (IsCoupled() && SpecialTrigger->IsLightLerping()) lights.TempStopLightChange();
    lights.SetLights(ChangeLights(), LightTime);
}

void RoomZone::BlendToFilterOutside(Util::GlobalFilter filter) const {
    if (!ChangeFilter) return;
    GameCameraManager& camera = GameCameraManager::Instance();
    // Uncoupled, the filter passed in counts. Coupled, it is ignored: a finished chapter blend
    // gives its ToFilter, a running one is restored and reported complete through the callback.
    if (!IsCoupled()) return camera.LerpToFilter(filter, FilterTime);
    if (!SpecialTrigger->IsFilterLerping()) return camera.LerpToFilter(SpecialTrigger->ToFilter, FilterTime);
    camera.RestoreTempFilter(FilterTime, Bind<&CrossChapterTrigger::SetFilterLerpComplete>(*SpecialTrigger));
}

void RoomZone::BlendToLightOutside(Util::ChapLight light) const {
    if (!ChangeLight) return;
    BaseLightController& lights = BaseLightController::Instance();
    if (!IsCoupled()) return lights.SetLights(int(light), LightTime);
    // Asked separately from the filter, since one blend may be over while the other still runs.
    if (!SpecialTrigger->IsLightLerping()) return lights.SetLights(int(SpecialTrigger->ToLight), LightTime);
    lights.RestoreTempLight(LightTime, Bind<&CrossChapterTrigger::SetLightLerpComplete>(*SpecialTrigger));
}

} // namespace game
