#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/object/Ref.h"

namespace engine {

enum class LogKind { Note, Warning, Error };

struct LogEntry {
    LogKind kind;
    std::string text;  // UTF-8
    std::string trace; // the calls that led here; empty where the system gives none
};

// Callable from all threads. Subscribers are called on the thread that logs, never from within themselves.
class Log {
public:
    static void Note(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    // Names the object by its path. A repeated error of one object is written the first time, then counted.
    static void Error(const class SceneObject& object, std::string_view text);
    // The same for whose object is not known: a component, an object, anything else or nothing.
    static void Error(const Ref<Referable>& whose, std::string_view text);
    // Writes the first time that this text comes; for things that would repeat in every frame.
    static void Once(LogKind kind, std::string_view text);

    static uint64_t Subscribe(std::function<void(const LogEntry&)> subscriber);
    static void Unsubscribe(uint64_t id);

private:
    friend void EndRun();
    static void ForgetRepeats(); // the next run writes everything once again
};

} // namespace engine
