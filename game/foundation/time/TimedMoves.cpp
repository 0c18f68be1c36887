/*
 * Builds moves, turns and timed progress reports on tweens and streams. The moves hand their work
 * to Tween, while SmoothRotate and the DoLerp forms that return a group wrap a step function in
 * Until, which repeats it and then calls back once. The last DoLerp form keeps no state and leaves
 * the repeating to its caller.
 */
#include "game/foundation/time/TimedMoves.h"

#include "engine/run/Clock.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/TimedCalls.h"

namespace game::Util {

// Moves

Tween ExtendTool::toMoveDt(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack) {
    return Tween::Move(tf.GetTransform(), pos, time).OnEnd(std::move(CallBack));
}
Tween ExtendTool::toMoveDt(const Component& tf, const Transform& pos, float time, Callback<void()> CallBack) {
    return toMoveDt(tf, pos.Position(), time, std::move(CallBack));
}
Tween ExtendTool::toMoveDtFx(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack) {
    return toMoveDt(tf, pos, time, std::move(CallBack)).InStep();
}
Tween ExtendTool::toMoveDtFx(const Component& tf, const Transform& pos, float time,
                             Callback<void()> CallBack) {
    return toMoveDt(tf, pos, time, std::move(CallBack)).InStep();
}
Tween ExtendTool::toLocalMoveDt(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack) {
    return Tween::MoveLocal(tf.GetTransform(), pos, time).OnEnd(std::move(CallBack));
}
Tween ExtendTool::toLocalMoveDtFx(const Component& tf, Vector3 pos, float time, Callback<void()> CallBack) {
    return toLocalMoveDt(tf, pos, time, std::move(CallBack)).InStep();
}

namespace {

// Calls the step until it gives true; then its stream ends, and "done" is called.
template <class Step>
Callback<void()> Until(Step step, Callback<void()> done) {
    struct Going : Referable {};
    // The callback is bound to this object and is also what keeps it alive. Letting go of it
    // therefore ends the stream from within, without a subscription at hand.
    auto going = std::make_shared<Going>();
    return {*going, [going, step = std::move(step), done = std::move(done)]() mutable {
                if (!step()) return;
                // Comes before the final call, so the stream has already ended when "done" runs.
                going.reset();
                done.Try({});
            }};
}

SubscriptionGroup GroupOf(Subscription subscription) {
    SubscriptionGroup group;
    group.Add(std::move(subscription));
    return group;
}

} // namespace

// Rotations

SubscriptionGroup ExtendTool::SmoothRotate(Transform& tf, Quaternion euler, float speed,
                                           Callback<void()> callBack, float precision, bool isLocal) {
    // Everything is captured by value, because the step runs long after this function has
    // returned.
    const auto turn = [=, node = Ref(tf)] {
        const Quaternion from = isLocal ? node->LocalRotation() : node->Rotation();
        // Takes a part of what is left, so the turn slows down towards the goal: with steps of
        // 0.02 s and a speed of 5 it is a tenth, and 90 degrees become about 81, then about 73.
        const Quaternion turned = Lerp(from, euler, Clock::StepTime() * speed);
        // Such steps alone would hardly ever meet the goal exactly, so within the precision it is
        // set outright. A negative precision would never let the turn end.
        const bool isThere = Angle(euler, turned) <= precision;
        const Quaternion next = isThere ? euler : turned;
        isLocal ? node->SetLocalRotation(next) : node->SetRotation(next);
        return isThere;
    };
    return GroupOf(Streams::EveryStep(tf.Object(), Until(turn, std::move(callBack))));
}

SubscriptionGroup ExtendTool::SmoothRotate(Transform& tf, float xAngle, float yAngle, float zAngle,
                                           float speed, Callback<void()> callBack, float precision,
                                           bool isLocal) {
    return SmoothRotate(tf, Quaternion::Euler(xAngle, yAngle, zAngle), speed, std::move(callBack), precision,
                        isLocal);
}

// How far to turn about the vertical axis, for who has turned by "yaw" already.
static float TurnTowards(Vector3 way, float yaw) {
    // Mirrored in x on the next line, this is the facing as a direction in the x-y plane: a yaw of
    // 0 gives (0, 1, 0) and one of 90 gives (1, 0, 0).
    const Vector3 up = Quaternion::AngleAxis(yaw, Vector3::Forward) * Vector3::Up;
    // An angle between two directions has no sign; the lines below choose the side.
    const float angle = Angle(Vector3(-up.x, up.y, up.z), way);
    if (way.y >= 0) return up.x > 0 ? angle : -angle;
    // With a yaw of 180 and a way diagonally down to the left, the angle is 45 and both sides of
    // the comparison are true, so the result is +45 and the goal 225.
    const bool looksBack = 130 <= yaw && yaw <= 230;
    return (way.x < 0) == looksBack ? angle : -angle;
}

void ExtendTool::toPosRotate(Transform& tf, Vector3 toPos, float speed, Callback<void()> callBack,
                             float precision) {
    const float yaw = tf.LocalEulerAngles().y;
    const float turn = TurnTowards((toPos - tf.Position()).Normalised(), yaw);
    // The goal has no tilt about x and z, so an existing one is turned away as well. The group is
    // not passed on, so callers have no means to cancel this turn.
    SmoothRotate(tf, 0, yaw + turn, 0, speed, std::move(callBack), precision, false);
}
void ExtendTool::toTransRotate(Transform& tf, const Transform& toTf, float speed, Callback<void()> callBack,
                               float precision) {
    toPosRotate(tf, toTf.Position(), speed, std::move(callBack), precision);
}

// Interpolations

SubscriptionGroup ExtendTool::DoLerp(const Ref<Referable>& owner, float _totalTime,
                                     Callback<void(float)> _everyUpdateAct, Callback<void()> _finishAct) {
    // The elapsed time lives in the closure, so each DoLerp counts for itself.
    const auto report = [=, act = std::move(_everyUpdateAct), elapsed = 0.0f]() mutable {
        elapsed += Clock::FrameTime();
        // Not clamped: with a total of 1 s and frames of 0.4 s the reports are 0.4, 0.8 and 1.2. A
        // total of 0 gives 1 in the first frame.
        const float progress = BlendProgress(elapsed, _totalTime);
        act.Try(owner, progress);
        return progress >= 1;
    };
    return GroupOf(Streams::EveryLateFrame(owner, Until(report, std::move(_finishAct))));
}
SubscriptionGroup ExtendTool::DoLerp(float _totalTime, Callback<void(float)> _everyUpdateAct,
                                     Callback<void()> _finishAct) {
    return DoLerp(nullptr, _totalTime, std::move(_everyUpdateAct), std::move(_finishAct));
}

void ExtendTool::DoLerp(double _timeStartedLerping, float _targetTimer,
                        const Callback<void(float)>& _everyUpdateAct, const Callback<void()>& _finishAct) {
    // Subtracted as double and only then narrowed, so that the difference stays exact when the
    // game has run for long.
    const float progress = BlendProgress(float(Clock::GameTime() - _timeStartedLerping), _targetTimer);
    debug::log("lerp percentage: ", progress);
    _everyUpdateAct(progress);
    // Nothing remembers that the end was reached: a caller that goes on calling gets the report
    // and the end again each time.
    if (progress < 1) return;
    debug::log("lerp complete");
    _finishAct();
}

void ExtendTool::NextFrameAction(Callback<void()> _callBack) {
    Streams::NextFrame(nullptr, std::move(_callBack));
}

} // namespace game::Util
