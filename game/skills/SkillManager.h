#pragma once

#include <vector>

#include "game/skills/Skill.h"

namespace game {

// The skills below the character's child "Skill". When one fires is its own matter.
class SkillManager : public ModelClueInfo {
    COMPONENT(SkillManager, ModelClueInfo)
public:
    std::vector<Ref<Skill>> m_Slots; // in their order there

    void InitModule(CharacterController& character) override;
    void GetModule() override;
    void Updata(float dt) override; // from the last to the first

    void Interrupt();
    void PutArmsAway(); // interrupts the arms that are at work, and nothing else
    bool Await() const; // all are idle

    // The first of this type; empty when there is none, or it is of another class.
    template <class T>
    Ref<T> FinAbility(SkillType type) const {
        return Find(type).template As<T>();
    }

private:
    Ref<Skill> Find(SkillType type) const;
};

} // namespace game
