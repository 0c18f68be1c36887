/*
 * Slides the pilot's local position from kPilotOutOfSight to the origin in a given time and then
 * calls back once.
 */
#include "game/ai/enemies/dize/PilotSlide.h"

#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"

namespace game {

constexpr Vector3 kPilotOutOfSight{-1.7f, 0, 0};

void PilotSlide::Hide(SceneObject& pilot) { pilot.GetTransform().SetLocalPosition(kPilotOutOfSight); }

void PilotSlide::Show(Component& owner, SceneObject& pilot, float seconds, Callback<void()> callback) {
    m_Sliding.Stop();
    // The new callback is already stored when the old one runs.
    std::exchange(m_Callback, std::move(callback))();
    m_Sliding = owner.StartRoutine(Slide(pilot.GetTransform(), seconds));
}

void PilotSlide::Stop() {
    m_Sliding.Stop();
    m_Callback = nullptr;
}

Routine PilotSlide::Slide(Ref<Transform> pilot, float seconds) {
    for (float time = 0; time < seconds;) {
        time += Clock::FrameTime();
        // After 0.5 s of 2 s the factor is 0.75 and x is -1.275; min keeps a late frame from
        // carrying him past the origin.
        pilot->SetLocalPosition(kPilotOutOfSight * (1 - std::min(time / seconds, 1.0f)));
        co_await NextFrame();
    }
    std::exchange(m_Callback, nullptr)();
}

} // namespace game
