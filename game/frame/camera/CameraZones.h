#pragma once

#include "engine/camera/CameraRig.h"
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

} // namespace game
