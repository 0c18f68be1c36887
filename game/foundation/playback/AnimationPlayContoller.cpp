/*
 * Play gives the animator the fraction that OnFrame last worked out, so a reversal goes on from
 * the present point; OnFrame keeps that fraction by a clock of its own, signed by the direction.
 */
#include "game/foundation/playback/AnimationPlayContoller.h"

#include "engine/base/Maths.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(AnimationPlayContoller) {
    FIELD(stateName, "stateName");
    FIELD(animationTime, "animationTime");
    CALL(PlayForforward);
    CALL(PlayBackforward);
}

void AnimationPlayContoller::Play(int factor) {
    if (!_animator) return;
    _animator->SetFloat("PlaySpeed", float(factor));
    _animator->Play(stateName, normalizedPalyedTime);
    _factor = factor;
    _isPlaying = true;
}

void AnimationPlayContoller::OnFrame() {
    if (!_isPlaying) return;
    playedTime = Clamp(playedTime + Clock::FrameTime() * float(_factor), 0, animationTime);
    // A length of 0 gives 0 instead of a division by zero.
    normalizedPalyedTime = animationTime > 0 ? playedTime / animationTime : 0;
}

} // namespace game
