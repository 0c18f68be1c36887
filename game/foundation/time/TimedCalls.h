#pragma once

#include <memory>
#include <vector>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game {

// One timed entry of the scheduler. Whoever adds it keeps it as the handle to remove or restart it.
struct TimerProc {
    float duration = 0;  // s, the period
    float time = 0;      // s until the next call
    int loop = -1;       // calls that are left; below 0 it goes on for ever, 0 is one call
    bool beScale = true; // counts scaled time
    Callback<void()> Call;
    bool isOwnTest = false; // it ends uncalled when its owner is gone
    Ref<Referable> own;

    void SubTime(float deltaTime, float noScaleTime) { time -= beScale ? deltaTime : noScaleTime; }

private:
    friend class TimedCalls;
    enum class Place { Nowhere, Joining, Listed };
    Place place = Place::Nowhere;
    const class TimedCalls* list = nullptr; // the one that it joined last
};

// Entries that count down together. Each one is called at most once an update, the newest first; what a late
// frame passed over is carried into the next period.
class TimedCalls {
public:
    using Handle = std::shared_ptr<TimerProc>;

    void Add(const Handle& proc); // at the beginning of the next update; one that is there already stays
    void Remove(const Handle& proc);
    void Clear();
    int Count() const; // without those whose owner is gone: they wait for their time, but call nothing
    void Update(float deltaTime, float noScaleTime);

private:
    void ChangeList();
    void DropEnded();
    static bool Call(TimerProc& proc); // false when the entry ends

    std::vector<Handle> m_List, m_Joining, m_Leaving;
};

// How far a blend has come; 1 or more at its end. One without length is there at once.
constexpr float BlendProgress(float elapsed, float total) { return total > 0 ? elapsed / total : 1; }

} // namespace game
