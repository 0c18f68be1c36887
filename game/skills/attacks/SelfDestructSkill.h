#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

class BallAIModelController;

// The ball counts down, glows and blows up.
class SelfDestructSkill final : public EnemySkill {
    COMPONENT(SelfDestructSkill, EnemySkill)
public:
    SelfDestructSkill() : EnemySkill(SkillType::SelfDestruct) {}

    void GetModule() override;
    void StartDestruct(Callback<void()> callback); // during the count it only replaces the callback

protected:
    void CleanUp() override;

private:
    Routine CountDown();
    void Explode();

    float preWarningTime = 3, startWarnigTime = 2.5f; // s until it explodes; until it begins to glow
    Ref<BallAIModelController> _aiModel;
    Callback<void()> _callback;
    bool m_IsCounting = false;
};

} // namespace game
