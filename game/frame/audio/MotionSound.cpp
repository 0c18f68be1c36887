#include "game/frame/audio/MotionSound.h"

#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

constexpr float kMotionLookTime = 0.03f; // s: longer than a fixed step, in which most things move
constexpr int kLooksOfAMotion = 2;       // one alone is a jump: a reset, or its room being placed

COMPONENT_FIELDS(MotionSound) {
    FIELD(m_Moving, "Moving");
    FIELD(m_Stopped, "Stopped");
    FIELD(m_LeastSpeed, "LeastSpeed");
}

void MotionSound::OnFrame() {
    if ((m_SinceLook += Clock::FrameTime()) < kMotionLookTime) return;
    const Vector3 place = GetTransform().Position();
    const float way = Distance(place, std::exchange(m_LastPlace, place));
    Hear(way / std::exchange(m_SinceLook, 0) >= m_LeastSpeed);
}

void MotionSound::Hear(bool isFast) {
    const auto post = [this](const SoundEvent& event) {
        return event.Name().empty() ? 0 : event.Post(Object());
    };
    if (isFast) {
        if (++m_FastLooks == kLooksOfAMotion) m_Playing = post(m_Moving);
    } else if (std::exchange(m_FastLooks, 0) >= kLooksOfAMotion) {
        sound::Stop(m_Playing);
        post(m_Stopped);
    }
}

void MotionSound::OnDisabled() {
    m_FastLooks = 0;
    sound::Stop(m_Playing);
}

} // namespace game
