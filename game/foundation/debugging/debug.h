#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

namespace Util {
class Draw;
}

// What the game's code reports to. It writes nothing but caught errors, so nothing may depend on a call.
class debug {
public:
    enum Level { normal_1, warning_2, error_3 };

    template <class... Values>
    static void log(const Values&...) {}
    template <class... Values>
    static void logNr(const Values&...) {}
    static void stop() {}
    // Call it in a catch block: writes what is being caught to the engine's log. "whose" names the object,
    // "where" the place in the code.
    static void logCaught(const Ref<Referable>& whose = {},
                          const std::source_location& where = std::source_location::current());

    // Measuring is switched off: the first two only run their action, the others not even that.
    static void Profiler(std::string_view s, const std::function<void()>& action);
    static void TestMemoryWatcher(const std::function<void()>& action) { Profiler({}, action); }
    static void TestRunTime(const std::function<void()>&) {}
    static void TestRunTimeStr() {}
    static void TestRunTimeEnd() {}
    struct ProfilerBlock {
        static ProfilerBlock& Instance();
        ProfilerBlock& Sample(std::string_view) { return *this; }
        void Dispose() {}
    };

    static uint32_t Sole(); // running numbers of this run, from 0
    static int iSole();

    // Runs the action; what it throws is written to the log and goes no further. Then, in any case, _finally
    // runs. Errors of _catch and _finally reach the caller.
    static void tryCatch(const std::function<void()>& LogicalSegment,
                         const std::function<void()>& _catch = {}, const std::function<void()>& _finally = {},
                         const std::source_location& where = std::source_location::current());
    template <class T>
    static void tryCatch(const Callback<void(T)>& LogicalSegment, std::type_identity_t<T> obj) {
        LogicalSegment.Try({}, std::forward<T>(obj));
    }

    // The names from the root down to the node; without a root from the topmost one. The root is the first
    // one above that has its name. Throws when there is none.
    static std::vector<std::string> RootPathArr(const Transform& _node, Ref<Transform> _root = {});

    // The text of a list, a map or one value: see debugLists.h.
    template <class T>
    static std::string vlistvdic(const T& obj);
    static inline bool isBracket = true; // whether it closes its brackets

    static Util::Draw& Draw(bool isdebug = true);
};

} // namespace game
