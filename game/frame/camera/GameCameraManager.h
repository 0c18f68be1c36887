#pragma once

#include <map>
#include <utility>

#include "game/foundation/Singleton.h"
#include "game/frame/camera/GlobalFilters.h"

namespace engine {
class CameraRig;
}

namespace game {

class ScreenEffectItem;

// The camera of a level: what it looks at, how it follows, and what lies over its picture. It lasts from the
// player's start to the end of the level. "MSG_GAME_CAMERA_LOADED" tells that it is there.
class GameCameraManager : public Singleton<GameCameraManager>, public GlobalFilters {
public:
    void LoadMainCamera(Vector3 initPos); // its distance is its own
    void UnloadMainCamera();
    bool HasLoadMainCamera() const { return bool(_cameraObj); }
    Ref<SceneObject> MainCam() const { return _cameraObj; } // empty outside a level
    Ref<CameraRig> Rig() const;                             // likewise
    void Shake(int preset) const;                           // of its rig; nothing outside a level

    void InitGlobalFilterAndWindow(); // as the current checkpoint has them

    // Inside the window the player does not move the camera; the focus shows more of what lies ahead of him.
    void CameraWindowActive(bool active, float time);
    void FowardFocusActive(bool active, float time);

    void SwitchCameraTarget(Transform& target, bool windowActive, bool focusActive, bool isFixedCamera,
                            float offset);
    void SwitchCameraToPlayer(); // to the car while he drives it
    void CameraFromCarrierToPlayer();

    float CameraStartSize = 0; // half the height of the view, in units
    float GetOnVehicleZoom() const { return CameraStartSize; }
    float GetOffVehicleZoom() const { return CameraStartSize; }

    // The effect, and whether it was there already; empty when it is removed.
    std::pair<Ref<ScreenEffectItem>, bool> SetScreenEffect(Util::ScreenEffect eff, bool add);
    void WhiteScreen(bool show, float time, Callback<void()> finishAct = {});
    void SwitchVolumeActive(bool active); // the colour filter, for windows over the game
    void ActivateBlur(bool) {}            // windows ask for it; the game shows none

private:
    std::map<Util::ScreenEffect, Ref<ScreenEffectItem>> Effs;
    SubscriptionGroup windowDispose, focusDispose;
};

} // namespace game
