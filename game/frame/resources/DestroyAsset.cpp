/*
 * Ends its object after a delay, through one timer at a time. Destroy replaces a waiting timer,
 * and both the timer and a delay of 0 lead to Act.
 */
#include "game/frame/resources/DestroyAsset.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::DestroyAsset::DestroyType, 0, 3);

namespace game {

COMPONENT_FIELDS(DestroyAsset) {
    FIELD(m_destroyType, "m_destroyType");
    FIELD(destroyTimer, "destroyTimer");
    FIELD(autoDestroy, "autoDestroy");
}

void DestroyAsset::OnEnabled() {
    if (autoDestroy) Destroy(destroyTimer, {}, m_destroyType);
}

void DestroyAsset::StopDestroy() {
    // The handle is emptied as it is removed, so a second call finds nothing to do.
    if (m_timerProc) Timer::Instance().Remove(std::exchange(m_timerProc, nullptr));
}

void DestroyAsset::Destroy(float time, Callback<void()> finishAct, DestroyType type, bool beScale) {
    StopDestroy();
    m_destroyType = type;
    destroyTimer = time;
    if (time == 0) return Act(finishAct);
    m_timerProc = Timer::Instance().Add(
        time, Callback<void()>(Ref<Referable>(*this), [this, finishAct] { Act(finishAct); }), beScale);
}

// The callback comes first, while the object is still active and whole. Despawn and UiDispose
// match neither test, so only the callback runs.
void DestroyAsset::Act(const Callback<void()>& finishAct) {
    if (finishAct) finishAct();
    if (m_destroyType == DestroyType::Hide) Object().SetActive(false);
    if (m_destroyType == DestroyType::Destroy) DestroyNow(Object());
}

} // namespace game
