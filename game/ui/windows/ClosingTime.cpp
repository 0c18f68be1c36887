/*
 * Uses a tween that changes nothing as a timer, so that its end makes the call.
 */
#include "game/ui/windows/ClosingTime.h"

namespace game {

Tween AfterClosingAnimation(Component& window, Callback<void()> call, float seconds) {
    return Tween::Value(
               Ref<Referable>(window), [] { return 0.0f; }, [](float) {}, 1, seconds)
        .InRealTime()
        .OnEnd(std::move(call));
}

} // namespace game
