/*
 * Runs an attack as a state machine and keeps the time spent in the current phase. Enter sets that
 * clock to zero, and steps advance it only while the skill is busy.
 */
#include "game/skills/attacks/PhasedSkill.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(PhasedSkill) {}

void PhasedSkill::GetModule() {
    _fsm = MakeMachine(MakeFSM());
    m_Rest = _fsm->CurrentState();
    StartSkill();
}

void PhasedSkill::Updata(float) {
    WatchTarget();
    if (!IsBusy()) return;
    m_PhaseTimeBefore = std::exchange(m_PhaseTime, m_PhaseTime + Clock::FrameTime());
    StepMachine(*_fsm);
}

void PhasedSkill::Enter(Transition transition) {
    m_PhaseTime = m_PhaseTimeBefore = 0;
    _fsm->PerformTransition(transition);
}

// Steps adjoin, so one at most matches: going from 0.29 to 0.31 passes 0.3, and the next, from
// 0.31, doesn't. A time of 0 never passes.
bool PhasedSkill::Passes(float seconds) const {
    return m_PhaseTimeBefore < seconds && seconds <= m_PhaseTime;
}

void PhasedSkill::Finish(bool success) {
    // Must be set before Answer, as CleanUp uses it to skip BreakOff. When idle it stays false, so
    // it can't leak into the next attack.
    m_HasFinished = IsBusy();
    Answer(success);
}

void PhasedSkill::CleanUp() {
    _fsm->SetCurrentState(m_Rest);
    if (!std::exchange(m_HasFinished, false)) BreakOff();
}

void PhasedSkill::Show(AnimaStateId animation) const { Animat().SetAnimatorState(animation); }

void PhasedSkill::Sound(Util::AiAudioType sound, bool isPlay) const {
    Util::AudioTool::Instance().PostSound(Object(), sound, isPlay);
}

void PhasedSkill::Face(Vector3 place) const { Motor().Look(GetTransform().Position().x <= place.x); }

} // namespace game
