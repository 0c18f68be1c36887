#pragma once

#include <memory>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game {

struct TimerProc;

// At most one call that waits, in scaled time. Bind it to its owner.
class PendingCall {
public:
    void Start(float seconds, Callback<void()> call); // in place of the one that waits
    void Cancel();
    bool IsPending() const { return m_Proc && *m_IsWaiting; }

private:
    std::shared_ptr<TimerProc> m_Proc;
    std::shared_ptr<bool> m_IsWaiting;
};

} // namespace game
