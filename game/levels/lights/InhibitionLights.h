#pragma once

#include <vector>

#include "game/foundation/callbacks/SendEvent.h"

namespace engine {
class SpriteRenderer;
}

// Lights that show which inhibition machines are on. All look once, when their room starts.
namespace game {

// Tells its script when all five are on.
class InhibitionHubLightController final : public Component {
    COMPONENT(InhibitionHubLightController, Component)
protected:
    void OnStart() override;

private:
    Util::SendFSmEvent activeEvent;
};

// Tells its script when its machine is on.
class InhibitionLightController final : public Component {
    COMPONENT(InhibitionLightController, Component)
protected:
    void OnStart() override;

private:
    int machineId = 0;
    Util::SendFSmEvent activeEvent;
};

// The row of lamps on a machine, one for each. Its own is left to its script.
class InhibitionMachineLightCtr final : public Component {
    COMPONENT(InhibitionMachineLightCtr, Component)
public:
    void TurnOnSelfLight() { TurnOnLight(machineId); }
    void TurnOnLight(int id); // nothing when it has no such lamp

protected:
    void OnStart() override;

private:
    Routine LightOthers();

    int machineId = 0;
    std::vector<Ref<SpriteRenderer>> spriteLights; // transparent while they are off
};

} // namespace game
