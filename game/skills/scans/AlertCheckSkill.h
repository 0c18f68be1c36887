#pragma once

#include <vector>

#include "game/ai/AIUtil.h"
#include "game/skills/EnemySkill.h"

namespace game {

class AlertBotLightRefCtr;

// The alert bot's watch over a ring around itself. Its lights are white, orange while somebody is in the
// ring, and red when he has stayed. Who is below the bot is never in it.
class AlertCheckSkill : public EnemySkill {
    COMPONENT(AlertCheckSkill, EnemySkill)
public:
    AlertCheckSkill() : EnemySkill(SkillType::AlertCheck) {}

    void GetModule() override;
    void InitSkill() override;
    void Updata(float dt) override;

    // Calls back and sends "MSG_AI_BECOME_ALERT" when the nearest of these characters has been in range for
    // checkTime. Only a reset or the next check end it before, and it then never calls.
    void StartCheck(float checkTime, float checkRange, std::vector<int> targetIds, Callback<void()> callback);
    Ref<CharacterController> FindTarget() const; // of two as near the first; empty when none is there
    void SetLightColor(AIUtil::AiLight aiLight);

private:
    bool IsTargetInRange() const;
    void Examine(float dt);
    void LoseTarget();
    void RaiseAlarm();

    float _checkTime = 0, _checkRangeSquare = 0;
    float _inRangeTime = 0; // s without a break; 0: he is not in range
    std::vector<int> _targetIds;
    Ref<SceneObject> _target; // the last that was found
    Ref<AlertBotLightRefCtr> _lightRef;
};

} // namespace game
