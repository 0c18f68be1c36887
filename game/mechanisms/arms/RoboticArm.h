#pragma once

#include <vector>

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

// A crane under the ceiling that travels along its points once. A timeline's RoboticArmPB clips make it pick
// its load up and drop it.
class RoboticArm final : public Component {
    COMPONENT(RoboticArm, Component)
public:
    void StartMove();
    void Pick();
    void Drop();
    void Test(); // starts it, and watches

protected:
    void OnStep() override;

private:
    void Arrive();
    void GoOn();
    void StartMotor();

    Ref<SceneObject> childObj; // the load
    Ref<Transform> hookAnchor, cameraPoint, spotLight;
    std::vector<Vector3> movePoints; // as its own position counts
    std::vector<float> waitTime;     // s at each
    float moveSpeed = 0;             // units a second
    bool started = false;            // it travels
    size_t toPointIndex = 0;
};

// Only marks its object.
class MechanicalArm final : public Component {
    COMPONENT(MechanicalArm, Component)
};

} // namespace game
