#pragma once

#include <string>
#include <vector>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Animator;
class Cinematic;
class SpriteRenderer;
} // namespace engine

namespace game {

// The capsule of the opening. A model of the robot wakes in it and drops out when it has landed; in the
// painter the real robot takes its place.
class BirthComController final : public Component {
    COMPONENT(BirthComController, Component)
public:
    void RobotActive(); // lights, then he wakes and looks at himself
    void RobotStart();  // doors, then all the rest

    void StartLight();
    void RobotToIdle();
    void RobotToCheck();
    void RobotWatch();
    void OpenDoor();
    void RobotDrop();

protected:
    void OnStart() override;
    void OnContactBegin(const Contact&) override;

private:
    void OnScenarioEvent(std::string event);
    void After(float seconds, void (BirthComController::*step)());
    void Paint();
    void ReleaseRobot();
    void ShowHint();
    void ToggleCinematic();

    Ref<SceneObject> leftDoor, rightDoor;
    Ref<SceneObject> robot; // the model, with an animator and a kinematic body
    Ref<SceneObject> bodyLight, doorLight, comLight;
    std::vector<Ref<SceneObject>> iconLights;
    Ref<SceneObject> groudEffect; // until the lights come on
    Ref<SceneObject> openEffect;
    Ref<Animator> expressionAnimator;
    Ref<SpriteRenderer> comBodySprite;
    Ref<Animator> painter;
    Ref<SceneObject> hint;
    Ref<Cinematic> cinematic;
    bool _hasGrounded = false;
};

} // namespace game
