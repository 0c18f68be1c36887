#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

class ZephrinCharacterController;

// Knocks the robot down, walks up to him and spears him.
class CloseAttackSkill : public EnemySkill {
    COMPONENT(CloseAttackSkill, EnemySkill)
public:
    explicit CloseAttackSkill(SkillType type = SkillType::CloseAttack) : EnemySkill(type) {}

    virtual void Attack(Ref<ZephrinCharacterController> character, Done callback);
};

// The same for a robot who is down already.
class PunctureSkill : public CloseAttackSkill {
    COMPONENT(PunctureSkill, CloseAttackSkill)
public:
    PunctureSkill() : CloseAttackSkill(SkillType::PunctureAttack) {}

    void Attack(Ref<ZephrinCharacterController> character, Done callback) override;
};

} // namespace game
