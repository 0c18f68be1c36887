/*
 * Changes values over time. A TweenRun holds steps on one time line and its place on it; Make puts
 * it into the run's list, and RunTweens updates those set to the given moment. Update takes the
 * time that passed, Advance carries it across the ends of turns, and Show hands the steps their
 * progress. A Tween shares its TweenRun with its copies, so options and play calls act on the same
 * state through any of them.
 */
#include "engine/run/Tween.h"

#include <algorithm>
#include <ranges>

#include "engine/base/WalkList.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/run/Moments.h"
#include "engine/run/Run.h"
#include "engine/run/TweenCount.h"

namespace engine {

// One or more changes, one after the other, and where they are.
class TweenRun {
public:
    // One change with its place on the time line. A single tween has one that fills its length;
    // Sequence lines up several.
    struct Step {
        Ref<Referable> owner;
        Tween::Change change;
        double begin = 0, length = 0; // s within a turn
        Ease ease = Ease::Linear;
        bool begun = false;
        float shown = -1; // the last progress within this turn
    };

    static WalkList<TweenRun>& All() { return OfRun<WalkList<TweenRun>>(); }

    // One owner that is gone ends the whole run, including the steps of other owners.
    bool IsOver() const {
        return over || std::ranges::any_of(
                           steps, [](const Step& step) { return step.owner.WasSet() && !step.owner; });
    }
    void Update(Moment moment);

    std::vector<Step> steps;
    double length = 0; // s of one turn
    double time = 0;   // within the turn
    int turn = 0, turns = 1;
    LoopKind loop = LoopKind::Restart;
    Moment moment = Moment::Frame;
    bool real = false, kept = false;
    bool playing = true, backward = false;
    bool ended = false; // came to the end of its way, forward or backward
    bool over = false;
    Callback<void()> done;

private:
    double Passed() const;
    void Advance(double passed);
    void NextTurn();
    void Show();
    void Show(Step& step, double at, bool down);
    void End();
};

void TweenRun::Update(Moment now) {
    if (now != moment || !playing) return;
    const double passed = Passed();
    if (passed > 0 || length == 0) Advance(passed); // while time stands still, only what takes none goes on
}

// Inside a physics step FrameTime is already the step's length, so only real time has to be told
// apart by moment.
double TweenRun::Passed() const {
    if (!real) return Clock::FrameTime();
    return moment == Moment::Step ? Clock::RealStepTime() : Clock::RealFrameTime();
}

// Turns that end within the passed time are each shown at their end, and the rest goes into the
// next. With a length of 1, two turns and the time at 0.9, a passed 0.3 gives 1.2: turn 0 is shown
// at 1, then turn 1 at 0.2.
void TweenRun::Advance(double passed) {
    time += backward ? -passed : passed;
    while (!over) {
        const double rest = backward ? -time : time - length; // what reaches past the turn's end
        if (!Clock::HasCome(rest, 0)) return Show();
        time = backward ? 0 : length;
        Show();
        // Forward, turns only count up from 0, so a loop count of 0 or less never meets this end
        // and goes on without one.
        if (turn == (backward ? 0 : turns - 1)) return End();
        NextTurn();
        // Without length a turn takes no time, and an endless loop would never leave here; so it
        // makes one turn per update. A rest within HasCome's tolerance is dropped too.
        if (length == 0 || Clock::HasCome(0, rest)) return;
        time += backward ? -rest : rest;
    }
}

void TweenRun::NextTurn() {
    turn += backward ? -1 : 1;
    time = backward ? length : 0;
    // -1 is no possible progress, so each step is shown anew. A step without length has progress 1
    // in every forward turn and would otherwise be called in the first one only.
    for (Step& step : steps) step.shown = -1;
}

// Steps that lie behind are brought to their end; those that are still to come stay untouched.
void TweenRun::Show() {
    // Odd turns of ToAndFro run the time line from its end to its start: with length 2, time 0.5
    // stands at 1.5.
    const bool returns = loop == LoopKind::ToAndFro && turn % 2 == 1;
    const double at = returns ? length - time : time;
    // Both flags turn the direction round, so together they cancel out. Going down, the steps are
    // taken last to first, and the one nearest to the start has the last word on a value they
    // share.
    if (backward == returns) {
        for (Step& step : steps)
            if (at >= step.begin) Show(step, at, false);
    } else {
        for (Step& step : std::views::reverse(steps))
            if (at <= step.begin + step.length) Show(step, at, true);
    }
}

void TweenRun::Show(Step& step, double at, bool down) {
    // A step without length jumps: to 1 on the way up, to 0 on the way down.
    const float progress = step.length > 0 ? Clamp01(float((at - step.begin) / step.length)) : !down;
    if (progress == step.shown) return;
    step.shown = progress;
    // AddUp continues past 1: half of turn 2 gives 2.5, if the ease is linear.
    const float eased = Eased(step.ease, progress) + float(loop == LoopKind::AddUp ? turn : 0);
    World::Guard(step.owner, "a tween", [&] { step.change(eased, !std::exchange(step.begun, true)); });
}

// The state is set before the callback, so that this can call PlayBackward on a kept tween and is
// not overruled afterwards. Arriving at the start calls nothing.
void TweenRun::End() {
    playing = false;
    ended = true;
    over = !kept;
    if (!backward) World::Guard(done.Owner(), "a tween's end", [&] { done(); });
}

// Paused tweens do not count, and a sequence counts as one, since its parts were killed.
int PlayingTweenCount() {
    int count = 0;
    TweenRun::All().Walk([&](TweenRun& tween) { count += tween.playing && !tween.IsOver(); });
    return count;
}

void RunTweens(Moment moment) {
    TweenRun::All().Walk([&](TweenRun& tween) { tween.Update(moment); });
}

// Making

Tween::Tween() : m_Run(std::make_shared<TweenRun>()) { Kill(); }

// Negative seconds become 0. Nothing changes in this call: the first progress comes with an
// update, so options set right after it still apply to all of the tween.
Tween Tween::Make(const Ref<Referable>& owner, float seconds, Change change) {
    const auto run = std::make_shared<TweenRun>();
    run->length = std::max(seconds, 0.0f);
    run->steps.push_back({owner, std::move(change), 0, run->length});
    TweenRun::All().Add(run);
    return Tween(run);
}

Tween Tween::Hold(float seconds) {
    return Make(nullptr, seconds, [](float, bool) {});
}

// Copies the steps of the parts behind one another: parts of 1 s and 0.5 s begin at 0 and 1 and
// make 1.5 s. Eases come along, as steps hold them; loops, moments and end callbacks of the parts
// do not.
Tween Tween::Sequence(const std::vector<Tween>& steps) {
    Tween all = Hold(0);
    all.m_Run->steps.clear();
    for (const Tween& part : steps) {
        for (TweenRun::Step step : part.m_Run->steps) {
            step.begin += all.m_Run->length;
            all.m_Run->steps.push_back(std::move(step));
        }
        all.m_Run->length += part.m_Run->length;
        // The copied steps run in the sequence now; the part must not play them as well.
        part.Kill();
    }
    return all;
}

namespace {

using Get = Vector3 (Transform::*)() const;
using Set = void (Transform::*)(Vector3);

Tween ChangeOf(Transform& transform, Get get, Set set, Vector3 to, float seconds) {
    const Ref target(transform);
    return Tween::Value(
        target, [=] { return (*target.*get)(); }, [=](Vector3 value) { (*target.*set)(value); }, to, seconds);
}

// Reads the whole vector anew for each change and replaces one axis, so tweens of different axes
// can run on the same transform together.
Tween ChangeOf(Transform& transform, Get get, Set set, Tween::Axis axis, float to, float seconds) {
    const Ref target(transform);
    const auto change = [=](float value) {
        Vector3 whole = (*target.*get)();
        whole.*axis = value;
        (*target.*set)(whole);
    };
    return Tween::Value(
        target, [=] { return (*target.*get)().*axis; }, change, to, seconds);
}

} // namespace

Tween Tween::Move(Transform& transform, Vector3 place, float seconds) {
    return ChangeOf(transform, &Transform::Position, &Transform::SetPosition, place, seconds);
}
Tween Tween::Move(Transform& transform, Axis axis, float place, float seconds) {
    return ChangeOf(transform, &Transform::Position, &Transform::SetPosition, axis, place, seconds);
}
Tween Tween::MoveLocal(Transform& transform, Vector3 place, float seconds) {
    return ChangeOf(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, place, seconds);
}
Tween Tween::MoveLocal(Transform& transform, Axis axis, float place, float seconds) {
    return ChangeOf(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, axis, place, seconds);
}
Tween Tween::Scale(Transform& transform, Vector3 scale, float seconds) {
    return ChangeOf(transform, &Transform::LocalScale, &Transform::SetLocalScale, scale, seconds);
}

static auto RotationTo(Transform& transform, Quaternion (Transform::*get)() const,
                       void (Transform::*set)(Quaternion), Quaternion to) {
    return [=, from = Quaternion(), target = Ref(transform)](float progress, bool first) mutable {
        // The start is read at the first change, not when the tween is made, so in a sequence it
        // begins where the earlier steps have brought the transform.
        if (first) from = (*target.*get)();
        (*target.*set)(progress == 1 ? to : SlerpUnclamped(from, to, progress));
    };
}
Tween Tween::Rotate(Transform& transform, Quaternion rotation, float seconds) {
    return Make(transform, seconds,
                RotationTo(transform, &Transform::Rotation, &Transform::SetRotation, rotation));
}
Tween Tween::RotateLocal(Transform& transform, Quaternion rotation, float seconds) {
    return Make(transform, seconds,
                RotationTo(transform, &Transform::LocalRotation, &Transform::SetLocalRotation, rotation));
}
// Scales the angles instead of blending two rotations, so 360 degrees go all the way round:
// progress 0.5 stands at 180.
Tween Tween::TurnLocal(Transform& transform, Vector3 degrees, float seconds) {
    const auto change = [=, from = Quaternion(), target = Ref(transform)](float progress,
                                                                          bool first) mutable {
        if (first) from = target->LocalRotation();
        target->SetLocalRotation(from * Quaternion::Euler(degrees * progress));
    };
    return Make(transform, seconds, change);
}

// Options

Tween Tween::SetEase(Ease ease) const {
    // On a sequence this replaces the ease of each step; it does not ease the sequence as a whole.
    for (TweenRun::Step& step : m_Run->steps) step.ease = ease;
    return *this;
}
Tween Tween::InStep() const {
    m_Run->moment = Moment::Step;
    return *this;
}
Tween Tween::InRealTime() const {
    m_Run->real = true;
    return *this;
}
Tween Tween::Loop(int count, LoopKind kind) const {
    m_Run->turns = count;
    m_Run->loop = kind;
    return *this;
}
Tween Tween::Keep() const {
    m_Run->kept = true;
    return *this;
}
Tween Tween::OnEnd(Callback<void()> done) const {
    m_Run->done = std::move(done);
    return *this;
}

// Playing

void Tween::Pause() const { m_Run->playing = false; }

// Continues from the present time and turn, so a tween that has not moved yet reaches its end at
// once when played backward. Only a kept tween can be played again after its end, as others are
// over then.
void Tween::Play(bool backward) const {
    if (m_Run->over || (m_Run->ended && m_Run->backward == backward)) return; // it is there
    m_Run->backward = backward;
    m_Run->playing = true;
    m_Run->ended = false;
}
void Tween::Play() const { Play(false); }
void Tween::PlayBackward() const { Play(true); }

// Leaves the values where they are and does not itself call what OnEnd set.
void Tween::Kill() const { m_Run->over = true; }
bool Tween::IsPlaying() const { return !m_Run->IsOver() && m_Run->playing; }
// A kept tween at its end is done without being over; playing it the other way makes it undone
// again.
bool Tween::IsDone() const { return m_Run->IsOver() || m_Run->ended; }

} // namespace engine
