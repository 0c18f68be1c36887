#pragma once

#include "game/levels/flow/ScenarioManager.h"

namespace engine {
class Timeline;
}

namespace game {

class BirthComController;
class RoboticArm;

// Begins the opening of a new game. The capsule ends it, and gives camera, ears and robot back.
class WareHouseScenarioController final : public ScenarioCtrBase {
    COMPONENT(WareHouseScenarioController, ScenarioCtrBase)
public:
    void Play() override;
    void End() override;
    void Test() { Play(); }

private:
    void WatchCapsule() const;
    void StartArm();

    Ref<Timeline> director;
    Ref<BirthComController> birthCapsule;
    Ref<SceneObject> fogPartical;
    Ref<RoboticArm> roboticArm;
};

} // namespace game
