// Runs the benchmarks: build/bench [part of a name]
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <map>
#include <vector>

#include "bench/Bench.h"

namespace {

// Made at its first use, since Register runs while static variables are set up, in an order that
// is not fixed between source files. The map also sorts the benchmarks by name, which is the order
// they run in.
std::map<std::string, std::function<void()>>& All() {
    static std::map<std::string, std::function<void()>> all;
    return all;
}
// Each child process changes its own copy, and Run hands the result on as the exit code.
bool limitsKept = true;
double secondsBeforeMain = 0;

double SecondsOf(const std::function<void()>& code) {
    const auto begin = std::chrono::steady_clock::now();
    code();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

} // namespace

namespace bench {

bool Register(std::string name, std::function<void()> benchmark) {
    // A name that is taken already keeps its first benchmark, and the result is false.
    return All().emplace(std::move(name), std::move(benchmark)).second;
}

double Measure(const std::string& what, const std::function<void()>& code) {
    constexpr double kTime = 0.5; // s
    constexpr size_t kFewest = 9;
    code(); // warms up
    std::vector<double> times;
    // Goes on until both are reached: a call of 0.2 s runs nine times, one of 1 ms about 500
    // times.
    for (double sum = 0; sum < kTime || times.size() < kFewest; sum += times.back())
        times.push_back(SecondsOf(code));
    // Puts only the middle time in its place, which is all the median needs.
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    const double median = times[times.size() / 2];
    std::printf("  %-50s %10.3f us\n", what.c_str(), median * 1e6);
    return median;
}

double BusySeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

double SecondsBeforeMain() { return secondsBeforeMain; }

void Limit(const std::string& what, double value, double limit) {
    const bool isKept = value <= limit;
    std::printf("  %-50s %10.3f, at most %g: %s\n", what.c_str(), value, limit, isKept ? "kept" : "EXCEEDED");
    limitsKept &= isKept;
}

} // namespace bench

// In a process of its own, so that none finds a device, shaders or memory that another one left. Gives
// whether all limits were kept.
static bool Run(const std::string& name, const std::function<void()>& benchmark) {
    std::printf("%s\n", name.c_str());
    // Otherwise the child would inherit the buffered text and print it a second time.
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        benchmark();
        // Ends the child here, with its output flushed, before it could return to the loop in main
        // and run further benchmarks.
        std::exit(limitsKept ? 0 : 1);
    }
    int end = 0;
    // A fork that fails counts as a failure, and so does a child that a signal ends, since the
    // status is zero only after exit code 0.
    return child > 0 && waitpid(child, &end, 0) == child && end == 0;
}

int main(int count, char** arguments) {
    secondsBeforeMain = double(std::clock()) / CLOCKS_PER_SEC;
    const std::string part = count > 1 ? arguments[1] : "";
    int found = 0, failed = 0;
    for (const auto& [name, benchmark] : All()) {
        if (name.find(part) == std::string::npos) continue;
        ++found;
        failed += !Run(name, benchmark);
    }
    if (!found) std::printf("there is no benchmark %s\n", part.c_str());
    return found && !failed ? 0 : 1;
}
