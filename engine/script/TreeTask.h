#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/type/Describe.h"

namespace engine {

class ContentReader;
class SceneObject;
class TreeRun;

enum class TaskStatus { Failure = 1, Success = 2, Running = 3 };

// One step of a behaviour tree. Each start of a tree makes fresh tasks with the fields from content.
// In any hook a task may switch off or replace its tree or destroy its character.
class TreeTask : public Referable {
    DESCRIBED_ROOT(TreeTask)
public:
    virtual void OnReset() {} // before the fields are read from content: set defaults
    virtual void OnAwake() {} // once, before the first start
    virtual void OnStart() {} // each time the tree enters the task
    virtual TaskStatus OnTick() { return TaskStatus::Success; } // each frame while it runs
    virtual void OnStep() {}                                    // each physics step while it runs
    virtual void OnEnd() {} // once per start: finished, aborted, switched off or destroyed

    SceneObject& Object() const; // holds the tree; the character is its parent

    // For callbacks of what the task starts: does nothing once OnEnd of this run has returned, so that late
    // answers reach neither a dead task nor its next run.
    template <class F>
    auto ThisRun(F callback) {
        return [callback = std::move(callback), task = Ref<TreeTask>(*this), run = m_Run](
                   auto&&... arguments) mutable -> std::invoke_result_t<F&, decltype(arguments)...> {
            using Result = std::invoke_result_t<F&, decltype(arguments)...>;
            if (!task || task->m_Run != run) return Result();
            return callback(std::forward<decltype(arguments)>(arguments)...);
        };
    }

private:
    friend class Condition;
    friend class TreeGroup;
    friend class TreeRun;
    using Children = std::vector<std::unique_ptr<TreeTask>>;

    virtual const Children& Below() const;
    // Looks at the conditions of running groups again, and leaves what their answers have outdated.
    virtual void Recheck();
    virtual TaskStatus Answer() { return OnTick(); }
    virtual std::optional<TaskStatus> Ask() { return {}; } // conditions answer, also when they don't run

    TaskStatus Advance(); // enters the task or goes on with it
    void End();           // if it runs; when one of its hooks is being called, after that
    bool Call(const char* where, const std::function<void()>& hook); // false after an error

    TreeRun* m_Tree = nullptr; // owns the tasks
    bool m_Running = false;    // between OnStart and OnEnd
    bool m_Failed = false;     // by an error outside a tick
    int m_InHooks = 0;
    int m_StartedIn = 0; // the number of the tick
    int m_Run = 0;       // grows when a run has ended
};

// A task that answers at once: Running counts as a failure.
class Condition : public TreeTask {
    DESCRIBED(Condition, TreeTask)
protected:
    Condition() = default; // content picks derived ones

private:
    TaskStatus Answer() final {
        return OnTick() == TaskStatus::Success ? TaskStatus::Success : TaskStatus::Failure;
    }
    std::optional<TaskStatus> Ask() final;
};

} // namespace engine

// TREE_TASK(LaunchHookAction, TreeTask) stands first in the class; the fields follow in the .cpp, with
// engine/type/Fields.h and, for Shared<T>, engine/script/Var.h.
#define TREE_TASK(Class, Base) DESCRIBED(Class, Base)
#define TREE_TASK_FIELDS(Class) DESCRIBED_FIELDS(Class)
