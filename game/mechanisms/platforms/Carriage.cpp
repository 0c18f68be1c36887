/*
 * Moves things between way points and smooths the pictures of what moves in steps. Places are read
 * and written in one space, local or world, so that distances to a stop come out right.
 */
#include "game/mechanisms/platforms/Carriage.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/time/SlowMotion.h"
#include "game/frame/GlobalData.h"
#include "game/mechanisms/platforms/MovingPlatformArea.h"

namespace game {

constexpr float kAtStopSquared = 0.01f;

Vector3 Carriage::Place() const { return m_IsLocal ? m_Root.LocalPosition() : m_Root.Position(); }

void Carriage::TravelTo(Vector3 place) const {
    m_IsLocal ? m_Root.SetLocalPosition(place) : m_Root.SetPosition(place);
}

void Carriage::PutAt(Vector3 place) const {
    TravelTo(place);
    for (const auto& area : m_Root.GetAllBelow<MovingPlatformArea>()) area->MeasureFromHere();
    // Otherwise the pictures would glide across the jump from the old place.
    for (const auto& looks : m_Root.GetAllBelow<StepSmoothing>()) looks->Settle();
}

bool Carriage::Approach(Vector3 stop, float step) const {
    const Vector3 offset = stop - Place();
    // Tested before the move: a step that just reaches the stop still returns false, and the next
    // call returns true.
    const bool isThere = offset.LengthSquared() < kAtStopSquared;
    TravelTo(isThere ? stop : Place() + offset.Normalised() * std::min(step, offset.Length()));
    return isThere;
}

float MotorTime() {
    if (Clock::IsInStep() != Util::GlobalData().UseFixedUpdate) return 0;
    return Clock::IsInStep() ? SlowedStepTime() : Clock::FrameTime();
}

COMPONENT_FIELDS(StepSmoothing) {}

void StepSmoothing::Settle() {
    GetTransform().SetLocalPosition({});
    m_From = GetTransform().Position();
    m_Since = Clock::GameTime();
}

void StepSmoothing::OnFrame() {
    // Back onto the parent first, so that Position below reads the parent's place. With steps of
    // 0.02 s, 0.01 s after one the pictures are halfway.
    GetTransform().SetLocalPosition({});
    const float share = Clamp01(float(Clock::GameTime() - m_Since) / Clock::StepTime());
    GetTransform().SetPosition(Lerp(m_From, GetTransform().Position(), share));
}

} // namespace game
