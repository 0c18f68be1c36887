#pragma once

#include <map>

#include "engine/object/SceneObject.h"
#include "game/foundation/callbacks/UtilActionList.h"
#include "game/foundation/time/TimedCalls.h"

namespace game {

// The game's scheduler: a component on the lasting object "Time". Disabled (the game is paused) it calls
// nothing. "MSG_ENT_ERLEVEL" empties it but for clocks and updataobj.
//
// A callback can be bound to an object and then ends with it: Timer::Adds(0.5f, {*this, [this] { Open(); }})
class Timer final : public Component {
    COMPONENT(Timer, Component)
public:
    using TimerProc = game::TimerProc;
    using ProcHandle = std::shared_ptr<TimerProc>;
    using Call = Callback<void()>;
    using Owner = Ref<Referable>;

    // A countdown that others ask: make it once, test isok, Reset to start again.
    struct TimerClock : std::enable_shared_from_this<TimerClock> {
        uint32_t sole = 0; // its id
        bool isok = false; // it has run out
        float maxcd = 0;   // s, its length
        float cd = 0;      // s, counted so far, in scaled time
        Callback<void()> finish;

        void Reset();
        void Destroy(); // stands still until the next Reset

    private:
        friend class Timer;
        bool isCounting = false;
    };
    using ClockHandle = std::shared_ptr<TimerClock>;

    static Timer& Instance();
    static SceneObject& TimeObj() { return Instance().Object(); }

    static float timeScale();
    static void SetTimeScale(float scale);
    static bool IsNewFrame(); // false when asked for the first time in a frame, then true

    // Called in every frame, step and late update; keep the key to remove it.
    Util::ActionList<> updata, Fupdata, lateUpdate;
    Util::ActionObjList updataobj;
    // Once, at the end of this frame update or of the next one.
    void NextFrame(Call call) { m_NextFrame.Add(std::move(call)); }

    // A call after "duration" seconds; loop: how often, below 0 for ever; beScale: in scaled time. With an
    // owner it ends when the owner is gone.
    ProcHandle Add(float duration, int loop, Call call, bool beScale = true);
    ProcHandle Add(float duration, Call call, bool beScale = true);
    ProcHandle Add(const Owner& Own, float duration, int loop, Call call, bool beScale = true);
    ProcHandle Add(const Owner& Own, float duration, Call call, bool beScale = true);
    ProcHandle Add(float duration, std::vector<Call> calls); // one of them each time, in order
    void Reset(const ProcHandle& timer, float duration, int loop, Call call, bool beScale);
    void Reset(const ProcHandle& timer, float duration, int loop);
    void Remove(const ProcHandle& proc) { m_Timed.Remove(proc); } // from the next update on

    static ProcHandle Adds(float duration, int loop, Call call, bool beScale = true);
    static ProcHandle Adds(float duration, Call call, bool beScale = true);
    static ProcHandle Adds(const Owner& Own, float duration, int loop, Call call, bool beScale = true);
    static ProcHandle Adds(const Owner& Own, float duration, Call call, bool beScale = true);

    // The same in physics steps; the short forms count unscaled time.
    ProcHandle AddFixed(float duration, int loop, Call call, bool beScale = false);
    ProcHandle AddFixed(float duration, std::vector<Call> calls);
    void ResetFixed(const ProcHandle& timer, float duration, int loop, Call call, bool beScale);
    void ResetFixed(const ProcHandle& timer, float duration, int loop);
    void RemoveFixed(const ProcHandle& proc) { m_FixedTimed.Remove(proc); }

    // Starts the clock of this id again, or a new one; 0 takes a new id.
    ClockHandle AddClock(float MaxTime, uint32_t sole);
    static ClockHandle AddClocks(float MaxTime, uint32_t sole) { return Instance().AddClock(MaxTime, sole); }
    uint32_t Sole() { return m_Sole++; }

    // Reports the progress in each late update, the last time with 1 or more, and then the end. The key
    // cancels it: lateUpdate.Remove(key).
    static int DoLerp(float _totalTime, Callback<void(float)> _everyUpdateAct, Call _finishAct = {});

    int Count() const; // of the timed calls and the running clocks
    void Dispose();    // what "MSG_ENT_ERLEVEL" does

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnStep() override;
    void OnLateFrame() override;

private:
    void AdvanceClocks();

    Util::ActionList<> m_NextFrame;
    TimedCalls m_Timed, m_FixedTimed;
    std::vector<ClockHandle> m_Counting;
    std::map<uint32_t, ClockHandle> m_Clocks;
    uint32_t m_Sole = 10000;
    int m_FrameCount = -1;
};

namespace Util::UtilSys {

// Stands with the clock, so that nobody can ask the general form about one.
inline bool isNull(const Timer::ClockHandle& clock) { return !clock || clock->maxcd == 0; }

} // namespace Util::UtilSys
} // namespace game
