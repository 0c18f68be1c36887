/*
 * Takes a request from Accept to Answer and keeps its target, locks and routine together, so that
 * one call ends them all.
 */
#include "game/skills/EnemySkill.h"

#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"

namespace game {

COMPONENT_FIELDS(EnemySkill) {}

bool EnemySkill::Accept(Done callback) {
    if (m_IsBusy || !IsActive()) {
        callback(false);
        return false;
    }
    m_IsBusy = true;
    m_Callback = std::move(callback);
    return true;
}

bool EnemySkill::Accept(Done callback, Ref<SceneObject> target) {
    if (!target) {
        callback(false);
        return false;
    }
    if (!Accept(std::move(callback))) return false;
    m_Target = std::move(target);
    return true;
}

// Clearing m_IsBusy first makes a nested Answer return at once. Everything of this request is
// cleared before the callback, which may accept a new one whose target and locks would otherwise
// be wiped.
void EnemySkill::Answer(bool success) {
    if (!std::exchange(m_IsBusy, false)) return;
    const Done callback = std::exchange(m_Callback, nullptr);
    m_Work.Stop();
    m_Target = nullptr;
    const Locked held = std::exchange(m_Held, {});
    if (m_Character && held != Locked{}) Unlock(held);
    debug::tryCatch([this] { CleanUp(); });
    callback(success);
}

EnemySkill::Done EnemySkill::OnSuccess(Callback<void()> callback) {
    return [callback = std::move(callback)](bool success) {
        if (success) callback();
    };
}

void EnemySkill::Hold(Locked locks) {
    // Locks of several calls add up, so that Answer releases them all.
    m_Held = m_Held | locks;
    Lock(locks);
}

void EnemySkill::Perform(Routine work) {
    m_Work.Stop();
    const RoutineHandle started = StartRoutine(std::move(work));
    if (!m_IsBusy) return started.Stop();  // it has answered before its first wait
    if (m_Work.IsDone()) m_Work = started; // else its answer has brought the next request
}

void EnemySkill::WatchTarget() {
    // WasSet tells a target that has vanished from one that was never given or was forgotten on
    // purpose.
    if (m_Target.WasSet() && !m_Target) Answer(false);
}

} // namespace game
