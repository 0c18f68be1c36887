#pragma once

#include "game/characters/ModelClueInfo.h"

namespace game {

// The base of all skills. They lie below the character's child "Skill", and name their type to this base.
class Skill : public ModelClueInfo {
    COMPONENT(Skill, ModelClueInfo)
public:
    explicit Skill(SkillType type = SkillType::Null) : m_type(type) {}

    SkillType m_type;
    bool Run = false;         // an arm is choosing its target
    bool IsAvailable = false; // enemies' skills act only meanwhile

    virtual void InitSkill() {}                 // an enemy begins, or is reset
    virtual bool Await() const { return true; } // it is idle and blocks no other skill
    virtual void Interrupt() {}                 // also comes while it is idle
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void StartSkill() { IsAvailable = true; }
    virtual void Stop() { IsAvailable = false; }

    void SetTimeScale(float scale) const; // of the whole game; go back to GlobalData().TimeScale
};

} // namespace game
