#pragma once

#include <array>

#include "game/skills/EnemySkill.h"

namespace engine {
class LightningLine;
}

namespace game {

// The ball raises its arms, and two bolts reach from them to a target and hold it. The skill hurts nobody.
class ElectricAttackSkill final : public EnemySkill {
    COMPONENT(ElectricAttackSkill, EnemySkill)
public:
    ElectricAttackSkill() : EnemySkill(SkillType::ElectricAttack) {}

    // The callback comes once: at the end, at a stop, or at once while another attack runs.
    void Attack(Ref<SceneObject> target, Vector3 inAttackOffset, Vector3 outAttackOffset, float attackTime,
                bool isScenarioAttack, bool isImmediately, bool isRed, Callback<void()> callback);
    void StopAttack();
    void StopAttackImmediately(); // the arms stay as they are

    void CheckFields(ContentReader& reader) const;

protected:
    void CleanUp() override;

private:
    class Bolt;

    std::array<Bolt, 2> Bolts() const;
    Routine Strike(float attackTime, bool isImmediately);
    Routine Reach();
    void Ignite();
    void Extinguish();
    void LowerArms();
    void Finish();

    Ref<LightningLine> outElectricLine, inElectricLine;
    std::vector<Ref<Transform>> outELectricLineNodes, inELectricLineNodes; // start, middle, end
    Ref<Transform> outStartPoint, inStartPoint;
    Ref<SceneObject> outElectricHit, outElectricHitRed, inElectricHit,
        inElectricHitRed;                                                        // sparks at the start
    Ref<SceneObject> outHitEffect, outHitEffectRed, inHitEffect, inHitEffectRed; // at the end

    Vector3 _inAttackOffset, _outAttackOffset;
    bool _isRed = false, m_AreArmsUp = false, m_IsLit = false;
    Callback<void()> _attackCallback;
};

} // namespace game
