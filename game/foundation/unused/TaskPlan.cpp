/*
 * Holds the names that are still pending; Finish takes one out and calls back once none is left.
 */
#include "game/foundation/unused/TaskPlan.h"

#include <algorithm>

#include "game/foundation/debugging/debug.h"

namespace game::Util {

TaskPlan::TaskPlan(Callback<void()> finish, std::string name)
    : Name(std::move(name)), Id(debug::Sole()), m_finish(std::move(finish)) {
    if (!Name.empty()) debug::log(Id, Name, "Str TP");
}

void TaskPlan::Add(const std::string& name) {
    // A name that is added twice is pending once, so one Finish settles it.
    if (std::ranges::count(m_Pending, name) == 0) m_Pending.push_back(name);
}

void TaskPlan::Finish(const std::string& name) {
    std::erase(m_Pending, name);
    // An unknown name removes nothing, but on an empty plan it still leads to m_finish.
    if (!IsAllFinish()) return;
    if (!Name.empty()) debug::log(Id, Name, "End TP");
    m_finish();
}

} // namespace game::Util
