#pragma once

#include "game/ai/AIState.h"
#include "game/skills/attacks/StingerSkill.h"

namespace game {

// The stinger drags the robot in and kills him. He escapes by hiding, by cover, or by being near or far.
class ShootStingerSkill : public StingerSkill {
    COMPONENT(ShootStingerSkill, StingerSkill)
public:
    ShootStingerSkill() : StingerSkill(SkillType::ShootStinger) {}

    void Shoot(Ref<SceneObject> target, Done callback); // true: it has struck him
    virtual void SetOwnerAIState(AIState aiState);

private:
    void BeginWindUp() override;
    void WindUp() override;
    void BeginFlight() override;
    float StuckTime() const override { return 10; }
    void BeginReturn() override;
    void BeginRest() override;
    void Rest() override;
    void CleanUp() override;

    float shootStartTime = 1.05f; // s of wind-up
    float shootIkTime = 1;        // s of it after which the arm aims
};

class DizeVehicleShootSkill final : public ShootStingerSkill {
    COMPONENT(DizeVehicleShootSkill, ShootStingerSkill)
public:
    void SetOwnerAIState(AIState aiState) override;
};

} // namespace game
