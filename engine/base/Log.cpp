/*
 * Writes log lines to stderr and passes them on to subscribers. The public methods end in Write,
 * some after first checking the shared state for repeats. One mutex guards that state, and it
 * stays locked while subscribers run, so they receive entries one at a time, whichever thread
 * logs.
 */
#include "engine/base/Log.h"

#include <execinfo.h>

#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>
#include <set>
#include <vector>

#include "engine/object/SceneObject.h"

namespace engine {

namespace {

struct LogState {
    // Recursive because subscribers run with it locked and may themselves log, subscribe or
    // unsubscribe.
    std::recursive_mutex mutex;
    std::map<uint64_t, std::function<void(const LogEntry&)>> subscribers;
    uint64_t lastId = 0;
    std::map<std::pair<uint64_t, std::string>, int> counts; // by object and text
    std::set<std::string, std::less<>> once;
};

LogState& TheState() {
    static LogState& state = *new LogState; // logs come until the very end of the program
    return state;
}

// A subscriber that logs is not called again.
thread_local bool isInside = false;
// The destructor clears the flag even when a subscriber throws; otherwise this thread would never
// reach the subscribers again.
struct Inside {
    Inside() { isInside = true; }
    ~Inside() { isInside = false; }
};

std::string CallTrace() {
    void* frames[32];
    const int count = backtrace(frames, 32);
    char** names = backtrace_symbols(frames, count);
    std::string trace;
    // Starts at the fourth frame, past CallTrace, Write and the Log method where these are not
    // inlined.
    for (int i = 3; names && i < count; ++i) trace += std::string(names[i]) + '\n';
    // backtrace_symbols puts the array and its texts in one block, so a single free releases both.
    std::free(names);
    return trace;
}

void Write(LogKind kind, std::string text) {
    static constexpr const char* kPrefixes[] = {"", "Warning: ", "Error: "};
    // Comes before the checks below, so a line logged from within a subscriber still reaches
    // stderr.
    std::fprintf(stderr, "%s%s\n", kPrefixes[int(kind)], text.c_str());
    LogState& state = TheState();
    std::lock_guard lock(state.mutex);
    if (isInside || state.subscribers.empty()) return;
    const Inside inside;
    // Notes come in the middle of play, and naming the calls takes several ms.
    const LogEntry entry{kind, std::move(text), kind == LogKind::Note ? "" : CallTrace()};
    // Loops over a copy because a subscriber may change the map. One that an earlier subscriber
    // removed is skipped; one added meanwhile first gets the next entry.
    for (const auto& [id, subscriber] : std::map(state.subscribers))
        if (state.subscribers.contains(id)) subscriber(entry);
}

} // namespace

void Log::Note(std::string_view text) { Write(LogKind::Note, std::string(text)); }
void Log::Warning(std::string_view text) { Write(LogKind::Warning, std::string(text)); }
void Log::Error(std::string_view text) { Write(LogKind::Error, std::string(text)); }

// The first time, and then every thousandth.
static void CountError(const SceneObject* object, std::string_view text) {
    LogState& state = TheState();
    int count;
    {
        std::lock_guard lock(state.mutex);
        // Errors without an object are counted together under id 0.
        count = ++state.counts[{object ? object->Id() : 0, std::string(text)}];
    }
    // An error that comes 2500 times is written at counts 1, 1000 and 2000.
    if (count > 1 && count % 1000 != 0) return;
    const std::string line = (object ? object->Path() + ": " : "") + std::string(text);
    Log::Error(count == 1 ? line : line + " (" + std::to_string(count) + " times)");
}

void Log::Error(const SceneObject& object, std::string_view text) { CountError(&object, text); }

void Log::Error(const Ref<Referable>& whose, std::string_view text) {
    // A component is logged under its object, so the same text from two components of one object
    // shares a count.
    if (const Ref<Component> component = whose.As<Component>()) return Error(component->Object(), text);
    CountError(whose.As<SceneObject>().Get(), text);
}

void Log::Once(LogKind kind, std::string_view text) {
    LogState& state = TheState();
    {
        std::lock_guard lock(state.mutex);
        if (!state.once.emplace(text).second) return;
    }
    Write(kind, std::string(text));
}

void Log::ForgetRepeats() {
    LogState& state = TheState();
    std::lock_guard lock(state.mutex);
    state.counts.clear();
    state.once.clear();
}

uint64_t Log::Subscribe(std::function<void(const LogEntry&)> subscriber) {
    LogState& state = TheState();
    std::lock_guard lock(state.mutex);
    // Ids start at 1 and are not used again, so 0 can stand for no subscription.
    state.subscribers.emplace(++state.lastId, std::move(subscriber));
    return state.lastId;
}

void Log::Unsubscribe(uint64_t id) {
    LogState& state = TheState();
    // Waits while another thread is calling subscribers, so once this returns that thread no
    // longer runs the removed one.
    std::lock_guard lock(state.mutex);
    state.subscribers.erase(id);
}

} // namespace engine
