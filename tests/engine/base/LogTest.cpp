/*
 * Listens to the log through a subscriber that gathers the entries in a string, then compares that
 * string. Each test unsubscribes before its string goes out of scope, since the subscriber holds
 * it by reference.
 */
#include <doctest/doctest.h>

#include <thread>

#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/object/SceneObject.h"

using namespace engine;

TEST_CASE("subscribers of the log hear all threads, but not themselves") {
    std::string heard;
    const uint64_t id = Log::Subscribe([&](const LogEntry& entry) {
        heard += std::to_string(int(entry.kind)) + entry.text + " ";
        // If this note came back to the same subscriber, it would call itself without end.
        Log::Note("from within");
    });
    Log::Warning("机器人");
    // The join makes sure that the entry is written before the subscriber leaves.
    std::thread([] { Log::Error("thread"); }).join();
    Log::Unsubscribe(id);
    Log::Note("later");
    CHECK(heard == "1机器人 2thread ");
}

TEST_CASE("an error that one object repeats is written once, then counted") {
    std::string heard;
    const uint64_t id = Log::Subscribe([&](const LogEntry& entry) { heard += entry.text + "|"; });
    for (const char* name : {"A", "B"}) {
        SceneObject& object = SceneObject::Create(name);
        for (int i = 0; i < 1000; ++i) Log::Error(object, "no target");
    }
    for (int i = 0; i < 3; ++i) Log::Once(LogKind::Note, "once");
    EndRun();
    // The three calls before gave one entry. The end of the run makes the log forget this, so the
    // same text is written a second time.
    Log::Once(LogKind::Note, "once");
    Log::Unsubscribe(id);
    CHECK(heard ==
          "/A: no target|/A: no target (1000 times)|/B: no target|/B: no target (1000 times)|once|once|");
}
