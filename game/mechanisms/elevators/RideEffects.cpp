/*
 * Lends the camera to a ride and gives it back, and pairs the sounds at a ride's start and stop.
 * RideCamera remembers whether it has the camera, so giving it back twice, or without having taken
 * it, does nothing.
 */
#include "game/mechanisms/elevators/RideEffects.h"

#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"

namespace game {

constexpr float kCameraReturnDelay = 0.5f; // s

void RideCamera::FixOn(const Ref<Transform>& target, float offsetY) {
    if (!target) return;
    // Otherwise a return still waiting from the last ride would take the camera away during this
    // one.
    m_Return.Cancel();
    m_HasCamera = true;
    GameCameraManager::Instance().SwitchCameraTarget(*target, false, false, true, offsetY);
}

void RideCamera::GiveBackSoon(Component& owner) {
    if (m_HasCamera) m_Return.Start(kCameraReturnDelay, {owner, [this] { GiveBack(); }});
}

void RideCamera::GiveBack() {
    // The flag is cleared here, so an early call leaves the delayed one nothing to do.
    if (std::exchange(m_HasCamera, false)) GameCameraManager::Instance().SwitchCameraToPlayer();
}

void PlayRideStart(SceneObject& emitter, int movingSound) {
    Util::AudioTool& audio = Util::AudioTool::Instance();
    audio.PostSound(emitter, Util::ObjectAudioType::elevatorStart);
    audio.PlayElevatorMoveSound(emitter, true, movingSound);
}

void PlayRideStop(SceneObject& emitter, int movingSound) {
    Util::AudioTool& audio = Util::AudioTool::Instance();
    audio.PlayElevatorMoveSound(emitter, false, movingSound);
    audio.PostSound(emitter, Util::ObjectAudioType::elevatorStop);
}

void PlayElevatorLever(SceneObject& emitter) {
    Util::AudioTool::Instance().PostSound(emitter, Util::ObjectAudioType::elevatorStick);
}

} // namespace game
