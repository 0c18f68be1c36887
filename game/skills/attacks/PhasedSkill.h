#pragma once

#include "game/characters/states/SubState.h"
#include "game/skills/EnemySkill.h"

namespace game {

enum class AnimaStateId;
namespace Util {
enum class AiAudioType;
}

// An attack that goes through sub-states, in its owner's step. It rests in the first one; any answer, also
// that of a reset, puts it back there without a sub-state's hook.
class PhasedSkill : public EnemySkill {
    COMPONENT(PhasedSkill, EnemySkill)
public:
    void GetModule() override;
    void Updata(float dt) override;

    StateID Phase() const { return _fsm->CurrentStateID(); }

protected:
    using EnemySkill::EnemySkill;

    virtual std::vector<SubState> MakeFSM() = 0;
    virtual void BreakOff() {} // in place of the rest of its phases: undoes what they have begun
    void CleanUp() override;

    void Enter(Transition transition);
    void Finish(bool success);                      // the answer of an attack that has run its course
    float PhaseTime() const { return m_PhaseTime; } // s
    bool Passes(float seconds) const;               // true in one step of the phase

    void Show(AnimaStateId animation) const;
    void Sound(Util::AiAudioType sound, bool isPlay = true) const;
    void Face(Vector3 place) const;

private:
    std::unique_ptr<FSMSystem> _fsm;
    std::shared_ptr<FSMState> m_Rest;
    float m_PhaseTime = 0, m_PhaseTimeBefore = 0;
    bool m_HasFinished = false;
};

} // namespace game
