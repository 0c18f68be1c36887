#pragma once

#include "game/characters/CharacterBrain.h"

namespace game {

// The brain of an enemy: it carries out its controller's commands.
class ZephAIBrain : public CharacterBrain {
    COMPONENT(ZephAIBrain, CharacterBrain)
public:
    bool _startNav = false; // it is on its way

    // Of the last flight.
    Vector3 _target;
    bool _flyAutoRotate = false; // it faces its way; else it leans by the angle
    float _flyRotationAngle = 0, _flyRotateSpeed = 0;

    Ref<SceneObject> shootTarget; // of the laser
    Ref<SceneObject> landTarget;
    float landAdjustSpeed = 0; // sideways, towards it

    void UpdateInput(float dt) override;
};

} // namespace game
