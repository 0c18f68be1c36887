/*
 * Turns the player's entering and leaving of areas into calls on the game camera, which are made
 * through GameCameraManager or on its rig. A mode, window or aside change does not replace the
 * camera's target, while a glance borrows the camera for a time and then hands it back to the
 * player. Calls on the rig are skipped while no camera is loaded.
 */
#include "game/frame/camera/CameraZones.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

COMPONENT_FIELDS(CamToPlayerTrigger) {}

void CamToPlayerTrigger::EnterTriggerAct(Collider&) { GameCameraManager::Instance().SwitchCameraToPlayer(); }

COMPONENT_FIELDS(CamUpdateModeTrigger) {
    FIELD(EnterUpdateType, "EnterUpdateType");
    FIELD(ExitUpdateType, "ExitUpdateType");
}

static void SetMode(CameraRig::UpdateMode mode) {
    if (const Ref<CameraRig> rig = GameCameraManager::Instance().Rig()) rig->SetMode(mode);
}

void CamUpdateModeTrigger::EnterTriggerAct(Collider&) { SetMode(EnterUpdateType); }
void CamUpdateModeTrigger::ExitTriggerAct(Collider&) { SetMode(ExitUpdateType); }

COMPONENT_FIELDS(CameraWindowTrigger) {
    FIELD(EnterActive, "EnterActive");
    FIELD(ExitActive, "ExitActive");
}

// The flag is stored as well as the fade started, because CameraFromCarrierToPlayer reads it to
// choose the window for the player.
static void SetWindow(bool active) {
    Util::GlobalData().IsWindowActive = active;
    GameCameraManager::Instance().CameraWindowActive(active, 0.5f);
}

void CameraWindowTrigger::EnterTriggerAct(Collider&) { SetWindow(EnterActive); }
void CameraWindowTrigger::ExitTriggerAct(Collider&) { SetWindow(ExitActive); }

COMPONENT_FIELDS(CameraAsideTrigger) { FIELD(Offset, "Offset"); }

static void LookAside(Vector2 units) {
    if (const Ref<CameraRig> rig = GameCameraManager::Instance().Rig()) rig->LookAside(units);
}

void CameraAsideTrigger::EnterTriggerAct(Collider&) {
    m_IsInside = true;
    LookAside(Offset);
}
void CameraAsideTrigger::ExitTriggerAct(Collider&) { Leave(); }

// Runs on exit and on disabling, so the exchange lets only the first of them act; without it,
// disabling an area he is not in would restart the look aside. His own flag is already cleared
// when the search runs, so only other areas can supply an offset.
void CameraAsideTrigger::Leave() {
    if (!std::exchange(m_IsInside, false)) return;
    Vector2 aside;
    for (const auto& other : SceneObject::FindAll<CameraAsideTrigger>()) // he may be in the next one already
        if (other->m_IsInside) aside = other->Offset;
    LookAside(aside);
}

COMPONENT_FIELDS(CameraGlance) { FIELD(Seconds, "Seconds"); }

void CameraGlance::OnEnabled() { Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&CameraGlance::Look>(*this)); }

// A glance cut short must still give the camera back, or it would stay fixed on this place.
void CameraGlance::OnDisabled() {
    Messages::RemoveFrom(*this, "MSG_ACTIVATE", Bind<&CameraGlance::Look>(*this));
    if (m_Return.IsPending()) LookBack();
}

void CameraGlance::Look(bool isActive) {
    // A false message does not use up the one glance, but a true one does, even if the next line
    // then refuses it.
    if (!isActive || std::exchange(m_HasLooked, true)) return;
    if (Util::GlobalData().ShowingMask || !IsRobotNear()) return;
    GameCameraManager::Instance().SwitchCameraTarget(GetTransform(), false, false, true, 0);
    m_Return.Start(Seconds, Bind<&CameraGlance::LookBack>(*this));
}

bool CameraGlance::IsRobotNear() const {
    constexpr float kReach = 20; // units, about a picture's width
    const Ref<ZephrinCharacterController> robot = Robot();
    // Depth is left out of the distance: 12 across and 16 up make 20, which is just too far.
    return robot && Vector2(robot->Position() - GetTransform().Position()).Length() < kReach;
}

void CameraGlance::LookBack() {
    m_Return.Cancel();
    GameCameraManager::Instance().SwitchCameraToPlayer();
}

} // namespace game
