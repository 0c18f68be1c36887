#pragma once

#include "engine/camera/CameraRig.h"
#include "engine/run/Subscription.h"
#include "game/frame/configs/LightConfig.h"

namespace game {

// The rig of lights that goes with the camera through a level. One blend runs at a time: the next one ends it
// where it is, and its "finishAct" never comes. Everybody else calls BaseLightController.
class BaseLight final : public Component {
    COMPONENT(BaseLight, Component)
public:
    static constexpr int FrameOrder = CameraRig::FrameOrder + 1;

    int Id = 0; // of the light set that was asked for last

    void Init(int id);
    void InitLights(int id); // collects the lights and sets them at once
    void Dispose();
    LightSet GetCurData() const;

    void SetLights(int id, float time, Callback<void()> finishAct);
    void SetLights(const RoomLights& values, float time);
    void LightsChange(const LightSet& data, float time, Callback<void()> finishAct);

    void TempStopLightChange();
    void RestoreTempLight(float time, Callback<void()> finishAct);
    void SetSubLights(const RoomLights& values, float time);
    void RestoreSubLights(float time);

    bool NeedFixedUpdate() const; // the player drives the car
    void UpdatePos(bool needLerp);

protected:
    void OnStep() override;
    void OnLateFrame() override;

private:
    // A change of the set that a room has cut off.
    struct Interrupted {
        LightSet reached, goal;
        float restTime = 0; // s
    };

    LightSet SetOf(int id) const;
    void Show(const LightSet& from, const LightSet& to, float progress);
    void Blend(LightSet to, float time, Callback<void(float)> progressed, Callback<void()> finishAct);

    std::map<Util::BaseLightType, std::vector<Ref<Light2D>>> lights;
    SubscriptionGroup lightDispose;
    float restTime = 0; // s that the last change of the set has left
    std::optional<Interrupted> m_Interrupted;
};

} // namespace game
