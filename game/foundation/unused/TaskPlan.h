#pragma once

#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game::Util {

// Waits for named tasks. Add all before the first can finish: each Finish that leaves none completes the
// plan.
class TaskPlan {
public:
    explicit TaskPlan(Callback<void()> finish, std::string name = {});

    void Add(const std::string& name);
    void Finish(const std::string& name);
    bool IsAllFinish() const { return m_Pending.empty(); }
    int IsFinishNum() const { return int(m_Pending.size()); } // of those that are not finished
    std::vector<std::string> GetAllKey() const { return m_Pending; }

    std::string Name;
    uint32_t Id;

private:
    Callback<void()> m_finish;
    std::vector<std::string> m_Pending;
};

} // namespace game::Util
