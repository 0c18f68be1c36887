/*
 * Keeps the functions that end a run; each leaves the list before its call, so it may register
 * more.
 */
#include "engine/run/Run.h"

#include <vector>

namespace engine {

static std::vector<std::function<void()>> runEnds;

void AtRunEnd(std::function<void()> end) { runEnds.push_back(std::move(end)); }

void CallRunEnds() {
    while (!runEnds.empty()) {
        const std::function<void()> end = std::move(runEnds.back());
        runEnds.pop_back();
        end();
    }
}

} // namespace engine
