/*
 * Compares an update of the scheduler with a plain loop over as many floats, then 10,000 waiting
 * entries with 1,000. All entries start with 1e6 still to wait, so that the measurements see
 * entries that wait and not their calls.
 */
#include "bench/Bench.h"
#include "game/foundation/time/Timer.h"

using namespace game;

static void Wait(TimedCalls& calls, int count) {
    for (int i = 0; i < count; ++i) {
        const auto proc = std::make_shared<TimerProc>();
        proc->duration = proc->time = 1e6f;
        proc->Call = [] {};
        calls.Add(proc);
    }
}

// Waiting entries cost little more than counting down as many numbers, and no more each when there are many.
BENCHMARK("foundation") {
    std::vector<float> numbers(10000, 1e6f);
    int due = 0;
    const double flat = bench::Measure("counting down 10,000 numbers", [&] {
        for (float& number : numbers) due += (number -= 0.02f) <= 0;
    });
    TimedCalls few, many;
    Wait(few, 1000);
    Wait(many, 10000);
    const double small =
        bench::Measure("the scheduler with 1,000 waiting entries", [&] { few.Update(0.02f, 0.02f); });
    const double large = bench::Measure("with 10,000", [&] { many.Update(0.02f, 0.02f); });
    bench::Limit("10,000 entries as a multiple of 10,000 numbers", large / flat, 5);
    // Ten times the entries may take 15 times as long, so one entry may cost at most 1.5 times as
    // much.
    bench::Limit("10,000 entries as a multiple of 1,000", large / small, 15);
}
