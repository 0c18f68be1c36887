#include "game/ui/windows/ClosingTime.h"

#include "engine/run/Tween.h"

namespace game {

constexpr float kClosingTime = 0.34f;

void AfterClosingAnimation(Component& window, Callback<void()> call) {
    Tween::Value(
        Ref<Referable>(window), [] { return 0.0f; }, [](float) {}, 1, kClosingTime)
        .InRealTime()
        .OnEnd(std::move(call));
}

} // namespace game
