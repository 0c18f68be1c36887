#pragma once

#include "game/skills/EnemySkill.h"

namespace game {

// A roar, and a wave of sound that blows the robot's cover apart and kills him if he is near.
class UltrasonicWeaponSkill : public EnemySkill {
    COMPONENT(UltrasonicWeaponSkill, EnemySkill)
public:
    UltrasonicWeaponSkill() : EnemySkill(SkillType::UltrasonicWeapon) {}

    static inline bool InitEffects = false; // cleared at each shot; the ripple then starts anew and sets it

    // The callback hears whether it has killed. Forced, it also goes for one who cannot be attacked.
    void UseWeapon(Ref<SceneObject> target, bool isForce, Done callback);

protected:
    void OnFrame() override;
    void CleanUp() override;

private:
    Routine Roar(bool isForce);
    void SendWave() const;
    bool Strike(bool isForce) const;

    Ref<Transform> sonicPos;
    float maxRange = 10;
    Ref<SceneObject> waveEffect;
};

} // namespace game
