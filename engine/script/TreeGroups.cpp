// The tasks that content builds trees from: groups, decorators and general leaves.

#include <algorithm>

#include "engine/script/AnyVariable.h"
#include "engine/script/Deadline.h"
#include "engine/script/TreeGroup.h"
#include "engine/type/Fields.h"

namespace engine {

namespace {

// What a changed answer of an earlier condition ends: a later child of its group, a later sibling of the
// group, or both.
enum class AbortKind { None, Self, Lower, Both };

TaskStatus Opposite(TaskStatus status) {
    if (status == TaskStatus::Running) return status;
    return status == TaskStatus::Success ? TaskStatus::Failure : TaskStatus::Success;
}

// One child after the other, for as long as they end with the status that goes on.
class OrderedGroup : public TreeGroup {
    TREE_TASK(OrderedGroup, TreeGroup)
public:
    void OnStart() override {
        if (m_Changed) return; // goes on from the condition whose answer changed
        m_Next = 0;
        m_Answers.assign(Count(), {});
    }
    TaskStatus OnTick() override {
        for (; m_Next < Count(); ++m_Next) {
            const TaskStatus status = m_Changed ? *std::exchange(m_Changed, {}) : Advance(m_Next);
            if (status == TaskStatus::Running) return status;
            m_Answers[m_Next] = status;
            if (status != m_GoesOn) return status;
        }
        return m_GoesOn;
    }
    void OnEnd() override {
        TreeGroup::OnEnd();
        m_Changed.reset(); // the tree may have left it before it could go on
        for (int i = 0; i < Count(); ++i)
            if (auto* group = dynamic_cast<OrderedGroup*>(&Child(i))) group->m_Changed.reset();
    }

protected:
    explicit OrderedGroup(TaskStatus goesOn) : m_GoesOn(goesOn) {}

private:
    bool Aborts(AbortKind kind) const { return m_Abort == kind || m_Abort == AbortKind::Both; }

    void Recheck() override {
        for (int i = 0; i < m_Next && !IsTreeStopped(); ++i) {
            auto* group = dynamic_cast<OrderedGroup*>(&Child(i));
            const bool changed = group ? group->Aborts(AbortKind::Lower) && group->AskAll()
                                       : Aborts(AbortKind::Self) && AskAgain(i);
            if (!changed || IsTreeStopped()) continue;
            End(m_Next);
            m_Next = i;
            return;
        }
        if (!IsTreeStopped() && m_Next < Count()) RecheckChild(m_Next);
    }
    bool AskAll() {
        for (int i = 0; i < Count() && !IsTreeStopped(); ++i)
            if (AskAgain(i)) return m_Next = i, true;
        return false;
    }
    bool AskAgain(int child) {
        if (!m_Answers[child]) return false;
        const std::optional<TaskStatus> answer = AskChild(child);
        if (!answer || answer == m_Answers[child]) return false;
        m_Changed = answer;
        return true;
    }

    const TaskStatus m_GoesOn;
    AbortKind m_Abort = AbortKind::None;
    int m_Next = 0;
    std::vector<std::optional<TaskStatus>> m_Answers; // of this run
    std::optional<TaskStatus> m_Changed;              // the new answer of child m_Next
};

class Sequence final : public OrderedGroup {
    TREE_TASK(Sequence, OrderedGroup)
public:
    Sequence() : OrderedGroup(TaskStatus::Success) {}
};

class Selector final : public OrderedGroup {
    TREE_TASK(Selector, OrderedGroup)
public:
    Selector() : OrderedGroup(TaskStatus::Failure) {}
};

// All at once; fails with the first failure.
class Parallel final : public TreeGroup {
    TREE_TASK(Parallel, TreeGroup)
public:
    void OnStart() override { m_Done.assign(Count(), false); }
    TaskStatus OnTick() override {
        for (int i = 0; i < Count() && !IsTreeStopped(); ++i) {
            const TaskStatus status = m_Done[i] ? TaskStatus::Success : Advance(i);
            if (status == TaskStatus::Failure) return status;
            m_Done[i] = status == TaskStatus::Success;
        }
        return std::ranges::count(m_Done, false) ? TaskStatus::Running : TaskStatus::Success;
    }

private:
    std::vector<bool> m_Done;
};

// All at once; ends with the first that ends.
class Race final : public TreeGroup {
    TREE_TASK(Race, TreeGroup)
public:
    TaskStatus OnTick() override {
        for (int i = 0; i < Count() && !IsTreeStopped(); ++i)
            if (const TaskStatus status = Advance(i); status != TaskStatus::Running) return status;
        return TaskStatus::Running;
    }
};

class Decorator : public TreeGroup {
    TREE_TASK(Decorator, TreeGroup)
public:
    void CheckFields(ContentReader& reader) const {
        TreeGroup::CheckFields(reader);
        if (Count() != 1) reader.Error("needs exactly one child, not " + std::to_string(Count()));
    }

protected:
    Decorator() = default;
};

class Invert final : public Decorator {
    TREE_TASK(Invert, Decorator)
public:
    TaskStatus OnTick() override { return Opposite(Advance(0)); }

private:
    std::optional<TaskStatus> Ask() override { // an inverted condition is one too
        const std::optional<TaskStatus> answer = AskChild(0);
        return answer ? std::optional(Opposite(*answer)) : answer;
    }
};

class Succeed final : public Decorator {
    TREE_TASK(Succeed, Decorator)
public:
    TaskStatus OnTick() override {
        return Advance(0) == TaskStatus::Running ? TaskStatus::Running : TaskStatus::Success;
    }
};

// Starts its child again however it ended, and succeeds after the last time.
class Repeat final : public Decorator {
    TREE_TASK(Repeat, Decorator)
public:
    void OnStart() override { m_Done = 0; }
    TaskStatus OnTick() override {
        while (Advance(0) != TaskStatus::Running)
            if (++m_Done == m_Count) return TaskStatus::Success;
        return TaskStatus::Running;
    }

private:
    int m_Count = 0; // 0: for ever
    int m_Done = 0;
};

// Fails when its child takes longer.
class TimeLimit final : public Decorator {
    TREE_TASK(TimeLimit, Decorator)
public:
    void OnStart() override { m_End.Start(m_Seconds); }
    TaskStatus OnTick() override { return m_End.IsOver() ? TaskStatus::Failure : Advance(0); }

private:
    float m_Seconds = 0;
    Deadline m_End;
};

class Wait final : public TreeTask {
    TREE_TASK(Wait, TreeTask)
public:
    void OnStart() override { m_End.Start(m_Seconds); }
    TaskStatus OnTick() override { return m_End.IsOver() ? TaskStatus::Success : TaskStatus::Running; }

private:
    float m_Seconds = 0;
    Deadline m_End;
};

class SetVariable final : public TreeTask {
    TREE_TASK(SetVariable, TreeTask)
public:
    TaskStatus OnTick() override {
        return m_Variable.Set(m_Value) ? TaskStatus::Success : TaskStatus::Failure;
    }

private:
    AnyVariable m_Variable;
    Value m_Value;
};

} // namespace

} // namespace engine

ENUM_NAMES(engine::AbortKind, 0, 3);

namespace engine {
namespace {

TREE_TASK_FIELDS(OrderedGroup) { FIELD(m_Abort, "Abort"); }
TREE_TASK_FIELDS(Sequence) {}
TREE_TASK_FIELDS(Selector) {}
TREE_TASK_FIELDS(Parallel) {}
TREE_TASK_FIELDS(Race) {}
TREE_TASK_FIELDS(Decorator) {}
TREE_TASK_FIELDS(Invert) {}
TREE_TASK_FIELDS(Succeed) {}
TREE_TASK_FIELDS(Repeat) { FIELD(m_Count, "Count"); }
TREE_TASK_FIELDS(TimeLimit) { FIELD(m_Seconds, "Seconds"); }
TREE_TASK_FIELDS(Wait) { FIELD(m_Seconds, "Seconds"); }
TREE_TASK_FIELDS(SetVariable) {
    FIELD(m_Variable, "Variable");
    FIELD(m_Value, "Value");
}

} // namespace
} // namespace engine
