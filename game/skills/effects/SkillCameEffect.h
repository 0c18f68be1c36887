#pragma once

#include "engine/base/Colour.h"
#include "engine/run/Subscription.h"
#include "game/foundation/Singleton.h"

namespace engine {
class Volume;
}

namespace game {

class MagneticSkill;
class Skill;
class SuperComputerEffect;

// A coloured border of the screen for an arm that is at work. Each level has its own.
class SkillCameEffect : public Singleton<SkillCameEffect> {
public:
    SkillCameEffect();
    ~SkillCameEffect();

    void Init(Skill& skill);
    void ShowMagneticCameEffect(bool isShow);
    void ShowExchangeCameEffect(bool isShow);
    void HangCameEffect(); // it widens over the time that he can hang, and flashes near the end
    void Add();
    void Del();
    void Destroy() { Del(); }
    Volume& QuickVolume(); // made when it is needed; it goes with its scene

private:
    void CountDown(float progress);
    void Flash(int tick);
    void SetColour(Colour colour);

    Ref<Volume> quickVolume;
    Ref<SuperComputerEffect> SuperComputer; // while the border is there
    Ref<MagneticSkill> magnetic;
    bool isExchangeCameEffect = false;
    SubscriptionGroup HangCameEffectCD;
    int m_LastTick = 0, m_Flashes = 0;
};

} // namespace game
