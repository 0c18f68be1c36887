#include "game/foundation/debugging/debug.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/run/Run.h"
#include "game/foundation/debugging/Draw.h"

namespace game {

namespace {

struct Numbers {
    uint32_t sole = 0;
    int isole = 0;
};

} // namespace

void debug::logCaught(const Ref<Referable>& whose, const std::source_location& where) {
    const std::string place = std::string(where.file_name()) + ":" + std::to_string(where.line()) + ": ";
    try {
        throw;
    } catch (const std::exception& error) {
        Log::Error(whose, place + error.what());
    } catch (...) {
        Log::Error(whose, place + "unknown error");
    }
}

debug::ProfilerBlock& debug::ProfilerBlock::Instance() { return OfRun<ProfilerBlock>(); }

void debug::Profiler(std::string_view s, const std::function<void()>& action) {
    ProfilerBlock& block = ProfilerBlock::Instance().Sample(s);
    if (action) action();
    block.Dispose();
}

uint32_t debug::Sole() { return OfRun<Numbers>().sole++; }
int debug::iSole() { return OfRun<Numbers>().isole++; }

void debug::tryCatch(const std::function<void()>& LogicalSegment, const std::function<void()>& _catch,
                     const std::function<void()>& _finally, const std::source_location& where) {
    std::exception_ptr escaped;
    try {
        try {
            if (LogicalSegment) LogicalSegment();
        } catch (...) {
            logCaught({}, where);
            if (_catch) _catch();
        }
    } catch (...) {
        escaped = std::current_exception();
    }
    if (_finally) _finally();
    if (escaped) std::rethrow_exception(escaped);
}

std::vector<std::string> debug::RootPathArr(const Transform& _node, Ref<Transform> _root) {
    const std::string root = (_root ? *_root : const_cast<Transform&>(_node).Root()).Object().Name();
    std::vector<std::string> names{_node.Object().Name()};
    for (Ref<Transform> above = _node.Parent(); names.back() != root; above = above->Parent()) {
        if (!above) throw Error(_node.Path() + " is not below " + root);
        names.push_back(above->Object().Name());
    }
    std::ranges::reverse(names);
    return names;
}

Util::Draw& debug::Draw(bool) { return Util::Draw::Ins(); }

} // namespace game
