#pragma once

#include "engine/camera/CameraRig.h"
#include "game/foundation/time/PendingCall.h"
#include "game/frame/areas/SimpleTriggerBase.h"

// Areas that change how the camera follows.
namespace game {

class CamToPlayerTrigger final : public SimpleTriggerBase {
    COMPONENT(CamToPlayerTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
};

class CamUpdateModeTrigger final : public SimpleTriggerBase {
    COMPONENT(CamUpdateModeTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

private:
    CameraRig::UpdateMode EnterUpdateType{}, ExitUpdateType{};
};

// The choice also holds when the camera later comes back to the player.
class CameraWindowTrigger final : public SimpleTriggerBase {
    COMPONENT(CameraWindowTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;

private:
    bool EnterActive = false, ExitActive = false;
};

// Inside, the camera looks beside him: the things that he works there would lie under the touch buttons.
class CameraAsideTrigger final : public SimpleTriggerBase {
    COMPONENT(CameraAsideTrigger, SimpleTriggerBase)
protected:
    void EnterTriggerAct(Collider& other) override;
    void ExitTriggerAct(Collider& other) override;
    void OnDisabled() override { Leave(); }

private:
    void Leave();

    Vector2 Offset; // units
    bool m_IsInside = false;
};

// Looks at its place for a moment, when "MSG_ACTIVATE" comes first: there something happens out of his sight.
// What a restore sets going, while he is elsewhere or the screen is dark, keeps the camera where it is.
class CameraGlance final : public Component {
    COMPONENT(CameraGlance, Component)
protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Look(bool isActive);
    void LookBack();
    bool IsRobotNear() const;

    float Seconds = 2;
    bool m_HasLooked = false;
    PendingCall m_Return;
};

} // namespace game
