/*
 * Turns the player's way into and out of a room's trigger area into changes of cover, filter,
 * sound and light. EnterTriggerAct makes all the changes in turn; ExitTriggerAct puts back the
 * cover and the direct zones, but leaves the rest alone when he passes into an adjacent zone. The
 * settings and the blends come from RoomZone, and the two derived zones replace some of the hooks.
 */
#include "game/interactives/areas/RoomTriggerZones.h"

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/camera/GameCameraManager.h"

ENUM_NAMES(game::RoomTriggerZoneInteractive::Dir, 0, 3);

namespace game {

COMPONENT_FIELDS(RoomTriggerZoneInteractive) {
    ROOM_ZONE_FIELDS();
    FIELD(ExitFilter, "ExitFilter");
    FIELD(ExitAmbient, "ExitAmbient");
    FIELD(ExitLightId, "ExitLightId");
    FIELD(AdjacentZoneRelated, "AdjacentZoneRelated");
    FIELD(ExitDir, "ExitDir");
}

void RoomTriggerZoneInteractive::GetSpecialComp() {
    // FadeCover returns to the colours noted here, so this has to run before the first fade.
    // Without HideZone the list stays empty and the fades do nothing.
    if (HideZone) m_hideSprites = SpritesOf(HideZones);
}

void RoomTriggerZoneInteractive::EnterTriggerAct(Collider&) {
    SendInRoomMsg(true);
    FadeCover(true);
    SwitchDirectZones(true);
    ChangeAmbient(EnterAmbient);
    EnterChangeFilter();
    EnterChangeLight();
}

void RoomTriggerZoneInteractive::ExitTriggerAct(Collider& other) {
    const bool leavesRoom = !PassesIntoAdjacentZone(other);
    FadeCover(false);
    SwitchDirectZones(false);
    if (!leavesRoom) return;
    ChangeAmbient(ExitAmbient);
    SendInRoomMsg(false);
    ExitChangeFilter();
    ExitChangeLight();
}

bool RoomTriggerZoneInteractive::PassesIntoAdjacentZone(const Collider& other) const {
    if (!AdjacentZoneRelated) return false;
    // The side is judged from the centre of the bounds: with it at x 10 and ExitDir Right, leaving
    // at x 14 gives 4 and passes over, leaving at x 7 gives -3 and does not.
    const Vector2 way = Vector2(other.GetTransform().Position()) - _collider->Bounds().Centre();
    const float beyond[] = {way.x, -way.x, way.y, -way.y}; // by Dir
    return beyond[int(ExitDir)] > 0;
}

void RoomTriggerZoneInteractive::SendInRoomMsg(bool enter) { Messages::Send("MSG_PLAYER_INROOM", enter); }

void RoomTriggerZoneInteractive::FadeCover(bool away) {
    // Running fades are killed first, or a quick step in and out would leave two tweens pulling at
    // one sprite.
    StopTweens();
    for (const TintedSprite& cover : m_hideSprites) {
        const Ref<SpriteRenderer> sprite = cover.sprite;
        if (!sprite) continue;
        m_tweens.push_back(Tween::Value(
            sprite, [sprite] { return sprite->GetColour(); }, [sprite](Colour c) { sprite->SetColour(c); },
            away ? sprite->GetColour().WithAlpha(0) : cover.colour, HideTime));
    }
}

void RoomTriggerZoneInteractive::StopTweens() {
    for (const Tween& tween : std::exchange(m_tweens, {})) tween.Kill();
}

COMPONENT_FIELDS(SubRoomTriggerZoneInteractive) {}

void SubRoomTriggerZoneInteractive::EnterChangeFilter() {
    // Goes straight to the camera, so a chapter's running blend is not held here.
    if (ChangeFilter) GameCameraManager::Instance().LerpToFilter(EnterFilter, FilterTime);
}
void SubRoomTriggerZoneInteractive::ExitChangeFilter() {
    if (ChangeFilter) GameCameraManager::Instance().LerpToFilter(ExitFilter, FilterTime);
}
void SubRoomTriggerZoneInteractive::EnterChangeLight() {
    if (ChangeLight) BaseLightController::Instance().SetSubLights(ChangeLights(), LightTime);
}
void SubRoomTriggerZoneInteractive::ExitChangeLight() {
    if (ChangeLight) BaseLightController::Instance().RestoreSubLights(LightTime);
}

COMPONENT_FIELDS(EnterTriggerZoneInteractive) { FIELD(LightId, "LightId"); }

void EnterTriggerZoneInteractive::EnterChangeLight() {
    // Takes a whole light by its id instead of the zone's values by layer.
    if (ChangeLight) BaseLightController::Instance().SetLights(int(LightId), LightTime);
}

} // namespace game
