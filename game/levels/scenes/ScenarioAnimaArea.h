#pragma once

#include "game/characters/CharacterController.h"
#include "game/characters/model/AnimaStateId.h"

namespace game {

// The first time that the robot comes in, he plays an animation. Its locks are a script's to give back.
class ScenarioAnimaArea final : public Component {
    COMPONENT(ScenarioAnimaArea, Component)
protected:
    void OnTriggerEnter(Collider& other) override;

private:
    std::vector<Locked> Lockeds;
    AnimaStateId m_AnimaStateId{};
    bool isCoerce = false;
    float OverTimer = 0; // s until he stands again
    bool interacted = false;
};

} // namespace game
