#include "game/foundation/time/PendingCall.h"

#include "game/foundation/time/Timer.h"

namespace game {

void PendingCall::Start(float seconds, Callback<void()> call) {
    Cancel();
    m_IsWaiting = std::make_shared<bool>(true);
    const auto once = [isWaiting = m_IsWaiting, call] {
        if (std::exchange(*isWaiting, false)) call();
    };
    m_Proc = Timer::Adds(call.Owner(), seconds, once);
}

void PendingCall::Cancel() {
    if (!IsPending()) return;
    *m_IsWaiting = false; // the scheduler may still call it in this update
    Timer::Instance().Remove(m_Proc);
}

} // namespace game
