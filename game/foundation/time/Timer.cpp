/*
 * Drives timed calls, countdown clocks and per-frame lists from the component's frame, step and
 * late callbacks. The forms that add or reset a timed entry end in Start, which fills a shared
 * entry and puts it into m_Timed or m_FixedTimed for OnFrame or OnStep to advance. Clocks stay in
 * m_Clocks by id for reuse, and in m_Counting only while they run. OnFrame goes through updata,
 * updataobj, timed calls, clocks and the next-frame list in that order, so an earlier stage can
 * feed a later one within the frame.
 */
#include "game/foundation/time/Timer.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Error.h"
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/UtilSys.h"

namespace game {

COMPONENT_FIELDS(Timer) {}

Timer& Timer::Instance() {
    static Ref<Timer> instance;
    if (!instance) {
        SceneObject& object = SceneObject::Create("Time");
        KeepAcrossScenes(object);
        instance = object.Add<Timer>();
    }
    return *instance;
}

void Timer::OnCreated() { Messages::Add("MSG_ENT_ERLEVEL", Bind<&Timer::Dispose>(*this)); }

int Timer::Count() const { return m_Timed.Count() + m_FixedTimed.Count() + int(m_Counting.size()); }

// A DoLerp lives in lateUpdate, so it ends here too, without its finish call.
void Timer::Dispose() {
    for (Util::ActionList<>* list : {&updata, &Fupdata, &lateUpdate, &m_NextFrame}) list->Clear();
    m_Timed.Clear();
    m_FixedTimed.Clear();
}

void Timer::OnFrame() {
    updata.Invoke();
    updataobj.Invoke();
    m_Timed.Update(Clock::FrameTime(), Clock::RealFrameTime());
    // After the calls above, so a clock that one of them starts already counts this whole frame.
    AdvanceClocks();
    std::exchange(m_NextFrame, {}).Invoke(); // what is added meanwhile waits for the next frame
}

void Timer::OnStep() {
    Fupdata.Invoke();
    m_FixedTimed.Update(Clock::StepTime(), Clock::RealStepTime());
}

void Timer::OnLateFrame() { lateUpdate.Invoke(); }

float Timer::timeScale() { return Clock::TimeScale(); }
void Timer::SetTimeScale(float scale) { Clock::SetTimeScale(scale); }

// All callers share one remembered frame number, so whoever asks first uses up the false for the
// rest.
bool Timer::IsNewFrame() {
    return std::exchange(Instance().m_FrameCount, Clock::FrameNumber()) == Clock::FrameNumber();
}

// Timed entries

namespace {

using Handle = Timer::ProcHandle;

// An owner given by Add outlasts a new start, since neither own nor isOwnTest is written here.
Handle Start(TimedCalls& list, const Handle& proc, float duration, int loop) {
    if (!proc) throw Error("there is no timed entry to start again");
    proc->duration = proc->time = duration;
    proc->loop = loop;
    list.Add(proc);
    return proc;
}

Handle Start(TimedCalls& list, const Handle& proc, float duration, int loop, Timer::Call call, bool beScale) {
    // Has to come first: it throws for a null handle before the lines below write through it.
    Start(list, proc, duration, loop);
    proc->Call = std::move(call);
    proc->beScale = beScale;
    return proc;
}

Handle New() { return std::make_shared<TimerProc>(); }

// The position lives in the returned callable, and a Reset without a new call leaves it where it
// was. After the last of three calls next is 3, so further rounds do nothing.
Timer::Call InTurn(std::vector<Timer::Call> calls) {
    return [calls = std::move(calls), next = size_t(0)]() mutable {
        if (next < calls.size()) calls[next++]();
    };
}

} // namespace

Handle Timer::Add(float duration, int loop, Call call, bool beScale) {
    return Start(m_Timed, New(), duration, loop, std::move(call), beScale);
}
Handle Timer::Add(float duration, Call call, bool beScale) {
    return Add(duration, 1, std::move(call), beScale);
}
Handle Timer::Add(float duration, std::vector<Call> calls) {
    // Counted before the move, as the evaluation order of arguments is not fixed.
    const int count = int(calls.size());
    return Add(duration, count, InTurn(std::move(calls)));
}
Handle Timer::Add(const Owner& Own, float duration, int loop, Call call, bool beScale) {
    const Handle proc = Add(duration, loop, std::move(call), beScale);
    proc->own = Own;
    proc->isOwnTest = true;
    return proc;
}
Handle Timer::Add(const Owner& Own, float duration, Call call, bool beScale) {
    return Add(Own, duration, 1, std::move(call), beScale);
}
void Timer::Reset(const Handle& timer, float duration, int loop, Call call, bool beScale) {
    Start(m_Timed, timer, duration, loop, std::move(call), beScale);
}
void Timer::Reset(const Handle& timer, float duration, int loop) { Start(m_Timed, timer, duration, loop); }

Handle Timer::Adds(float duration, int loop, Call call, bool beScale) {
    return Instance().Add(duration, loop, std::move(call), beScale);
}
Handle Timer::Adds(float duration, Call call, bool beScale) {
    return Instance().Add(duration, std::move(call), beScale);
}
Handle Timer::Adds(const Owner& Own, float duration, int loop, Call call, bool beScale) {
    return Instance().Add(Own, duration, loop, std::move(call), beScale);
}
Handle Timer::Adds(const Owner& Own, float duration, Call call, bool beScale) {
    return Instance().Add(Own, duration, std::move(call), beScale);
}

Handle Timer::AddFixed(float duration, int loop, Call call, bool beScale) {
    return Start(m_FixedTimed, New(), duration, loop, std::move(call), beScale);
}
Handle Timer::AddFixed(float duration, std::vector<Call> calls) {
    const int count = int(calls.size());
    return AddFixed(duration, count, InTurn(std::move(calls)));
}
void Timer::ResetFixed(const Handle& timer, float duration, int loop, Call call, bool beScale) {
    Start(m_FixedTimed, timer, duration, loop, std::move(call), beScale);
}
void Timer::ResetFixed(const Handle& timer, float duration, int loop) {
    Start(m_FixedTimed, timer, duration, loop);
}

void CallInNextWalk(Callback<void()> call) { Timer::Instance().Add(0, std::move(call)); }
void CallAtUpdateEnd(Callback<void()> call) { Timer::Instance().NextFrame(std::move(call)); }

// Clocks

Timer::ClockHandle Timer::AddClock(float MaxTime, uint32_t sole) {
    if (sole == 0) sole = Sole();
    // A known id gives back the same clock with its finish kept, so handles from earlier see the
    // new length.
    ClockHandle& clock = m_Clocks[sole];
    if (!clock) clock = std::make_shared<TimerClock>();
    clock->sole = sole;
    clock->maxcd = MaxTime;
    clock->Reset();
    return clock;
}

void Timer::TimerClock::Reset() {
    isok = false;
    cd = 0;
    // It is in m_Counting already; a second entry would advance cd twice in a frame.
    if (std::exchange(isCounting, true)) return;
    Instance().m_Counting.push_back(shared_from_this());
}

// Leaves cd and isok as they are, and the clock in m_Clocks, where AddClock finds it again.
void Timer::TimerClock::Destroy() {
    if (!std::exchange(isCounting, false)) return;
    std::erase(Instance().m_Counting, shared_from_this());
}

void Timer::AdvanceClocks() {
    // A copy, because finish may start or destroy clocks and so change m_Counting during the walk.
    const std::vector<ClockHandle> walk = m_Counting;
    for (const ClockHandle& clock : std::views::reverse(walk)) {
        if (!clock->isCounting) continue;
        clock->cd += Clock::FrameTime();
        // With maxcd 1 and frames of 0.4 s, cd goes 0.4, 0.8, 1.2 and the clock runs out in the
        // third. The 0.2 too much is not carried over, as Reset begins at 0.
        if (clock->cd < clock->maxcd) continue;
        clock->isok = true;
        clock->Destroy(); // first, as the call may start it again
        Util::UtilSys::toInvoke(clock->finish);
    }
}

int Timer::DoLerp(float _totalTime, Callback<void(float)> _everyUpdateAct, Call _finishAct) {
    // The callback has to know its own key, which exists only once Add has returned, so both share
    // a cell that is filled then.
    const auto key = std::make_shared<int>();
    *key = Instance().lateUpdate.Add([=, elapsed = 0.0f]() mutable {
        elapsed += Clock::FrameTime();
        const float progress = BlendProgress(elapsed, _totalTime);
        _everyUpdateAct.Try({}, progress);
        if (progress < 1) return;
        // Before the finish call, so that an error in it cannot keep the progress running.
        Instance().lateUpdate.Remove(*key);
        _finishAct.Try({});
    });
    return *key;
}

} // namespace game
