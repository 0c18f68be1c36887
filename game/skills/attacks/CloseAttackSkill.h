#pragma once

#include <optional>

#include "game/skills/attacks/PhasedSkill.h"

namespace game {

class ZephAIBrain;
class ZephrinCharacterController;

// Knocks the robot down, walks up to him and spears him. He escapes the blow in the air, or far away.
class CloseAttackSkill : public PhasedSkill {
    COMPONENT(CloseAttackSkill, PhasedSkill)
public:
    explicit CloseAttackSkill(SkillType type = SkillType::CloseAttack) : PhasedSkill(type) {}

    Ref<ZephrinCharacterController> AttackTarget;

    virtual void Attack(Ref<ZephrinCharacterController> character, Done callback); // true: he is dead

protected:
    void Begin(Ref<ZephrinCharacterController> character, Done callback, Transition first);

private:
    std::vector<SubState> MakeFSM() override;
    void BreakOff() override;
    ZephAIBrain& AIBrain() const;

    void HitDown();
    bool IsAttackable() const;
    void BeginWalk();
    void EndWalk();
    std::optional<float> StandOffX() const;
    void BeginPuncture();
    void Puncture();

    bool _needsMove = false;
};

// The same for a robot who is down already.
class PunctureSkill : public CloseAttackSkill {
    COMPONENT(PunctureSkill, CloseAttackSkill)
public:
    PunctureSkill() : CloseAttackSkill(SkillType::PunctureAttack) {}

    void Attack(Ref<ZephrinCharacterController> character, Done callback) override;
};

} // namespace game
