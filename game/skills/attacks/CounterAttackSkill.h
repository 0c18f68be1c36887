#pragma once

#include "game/ai/AIState.h"
#include "game/skills/attacks/StingerSkill.h"

namespace game {

// The walker braces itself, and then fires its stinger. That destroys a ball, and harms nobody else.
class CounterAttackSkill final : public StingerSkill {
    COMPONENT(CounterAttackSkill, StingerSkill)
public:
    CounterAttackSkill() : StingerSkill(SkillType::CounterAttack) {}

    void Shoot(Ref<SceneObject> target, Done callback); // true after a miss too
    void SetOwnerAIState(AIState aiState);

private:
    void BeginWindUp() override;
    void WindUp() override;
    void StickInBall() override;
    float StuckTime() const override { return 0.1f; }
    void BeginReturn() override;
    void BeginRest() override;
    void Rest() override;
    void BreakOff() override;
    void EndSlowMotion() const; // which its clip may have begun
};

} // namespace game
