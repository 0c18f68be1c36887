#pragma once

#include "game/foundation/time/Timer.h"

namespace game {

// Hides or destroys its own object after a while.
class DestroyAsset final : public Component {
    COMPONENT(DestroyAsset, Component)
public:
    enum class DestroyType { Hide, Despawn, Destroy, UiDispose }; // Despawn and UiDispose do nothing

    // Takes the place of one that is still to come. 0 s: at once, inside the call.
    void Destroy(float time, Callback<void()> finishAct = {}, DestroyType type = DestroyType::Destroy,
                 bool beScale = true);
    void StopDestroy();

protected:
    void OnEnabled() override;
    void OnDestroyed() override { StopDestroy(); }

private:
    void Act(const Callback<void()>& finishAct);

    Timer::ProcHandle m_timerProc;
    DestroyType m_destroyType = DestroyType::Destroy;
    float destroyTimer = 1;   // seconds
    bool autoDestroy = false; // each time it is switched on
};

} // namespace game
