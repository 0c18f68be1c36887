#pragma once

#include "game/skills/Skill.h"

namespace game {

// A skill that works on request. Each request gets exactly one answer: false when the skill is busy, is
// reset, switched off or destroyed, or when its target is gone.
//
//     void StingerSkill::Shoot(Ref<SceneObject> target, Done callback) {
//         if (!Accept(std::move(callback), target)) return;
//         Hold(Locked::State);
//         Perform(Fly()); // ends with Answer(hasHit)
//     }
class EnemySkill : public Skill {
    COMPONENT(EnemySkill, Skill)
public:
    using Done = CharacterController::Done;

    bool IsBusy() const { return m_IsBusy; }
    void InitSkill() override { Answer(false); } // overrides call the base

protected:
    explicit EnemySkill(SkillType type) : Skill(type) {}

    // False: the request has been refused and answered. The callback may be empty.
    bool Accept(Done callback);
    bool Accept(Done callback, Ref<SceneObject> target);
    // Ends the request, if there is one. The callback comes last, so it may ask again.
    void Answer(bool success);
    // For the watching skills, whose requests can be withdrawn: the caller hears no more of it.
    void Mute() { m_Callback = nullptr; }
    void Abandon() { Mute(), Answer(false); }
    static Done OnSuccess(Callback<void()> callback); // for who hears of nothing else

    // These last until the answer.
    SceneObject& Target() const { return *m_Target; }
    void ForgetTarget() { m_Target = nullptr; } // the request goes on without it
    bool HasTarget() const { return bool(m_Target); }
    void Hold(Locked locks); // on the own character
    void Perform(Routine work);
    virtual void CleanUp() {
    } // before each answer of an accepted request: projectiles, sounds, a victim's locks

    // Overrides call these first.
    void OnStep() override { WatchTarget(); }
    void OnFrame() override { WatchTarget(); }
    void OnDisabled() override { Answer(false); }
    void WatchTarget(); // answers false when it has gone

private:
    bool m_IsBusy = false;
    Done m_Callback;
    Ref<SceneObject> m_Target;
    Locked m_Held{};
    RoutineHandle m_Work;
};

} // namespace game
