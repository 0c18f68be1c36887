/*
 * Aims at the goal in each frame, tilts that direction upwards by the share of the way that is
 * left, and takes a step; the shrinking tilt bends the path into an arc. InitSet measures the
 * whole way, which the share refers to.
 */
#include "game/foundation/unused/ParabolicMove.h"

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

constexpr float kTilt = 45, kMaxTilt = 42; // degrees upwards, far from the goal
constexpr float kThere = 0.01f;

COMPONENT_FIELDS(ParabolicMove) { FIELD(speed, "speed"); }

void ParabolicMove::InitSet(Vector3 _endPos, Callback<void()> action, float _speed) {
    m_endPos = _endPos;
    curAction = std::move(action);
    speed = _speed;
    distanceToTarget = Distance(GetTransform().Position(), m_endPos);
}

void ParabolicMove::OnFrame() {
    Transform& tf = GetTransform();
    const float distance = Distance(tf.Position(), m_endPos);
    // With 5 of 10 units left the share is 0.5 and the tilt 22.5 degrees; at the start the 45 are
    // cut to 42.
    const float rest = distanceToTarget > 0 ? std::min(1.0f, distance / distanceToTarget) : 0;
    tf.LookAt(m_endPos);
    tf.Rotate({Clamp(-kTilt * rest, -kMaxTilt, kMaxTilt), 0, 0});
    tf.SetPosition(tf.Position() + tf.Forward() * std::min(speed * Clock::FrameTime(), distance));
    // Measured before this frame's step, so the arrival shows in a later frame.
    if (distance >= kThere) return;
    Destroy(*this); // at the frame's end
    curAction();
}

} // namespace game
