#pragma once

#include <vector>

#include "engine/object/Component.h"
#include "engine/script/TreeTask.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

// The two bases of the characters' tree tasks. A task is a few lines in the .cpp of its family:
//
//     class MoveToPointAction final : public AITask {
//         TREE_TASK(MoveToPointAction, AITask)
//         Vector2 target;
//         float distSqr = 0;
//
//         void Start() override {
//             auto& enemy = Owner<CharacterAIController>();
//             enemy.MoveTo(target, enemy.GetMoveSpeed(), distSqr, AwaitSuccess());
//             AtEnd(Bind<&CharacterAIController::StopMove>(enemy));
//         }
//     };
//     TASK_SETTINGS(MoveToPointAction, target, distSqr)

namespace game {

[[noreturn]] void ThrowNoOwner(const TypeInfo& type);

// A component of the character, which is the parent of the tree's object. Without it the task logs an error
// and fails.
template <class T>
T& OwnerOf(const TreeTask& task) {
    const Ref<T> owner = task.Object().GetOnParent<T>();
    if (!owner) ThrowNoOwner(T::StaticType());
    return *owner;
}

constexpr TaskStatus SuccessIf(bool isTrue) { return isTrue ? TaskStatus::Success : TaskStatus::Failure; }
constexpr TaskStatus RunningUntil(bool isOver) { return isOver ? TaskStatus::Success : TaskStatus::Running; }

// An action. It succeeds at once, unless Start fails it, takes one of the Await callbacks, or Tick says else.
class AITask : public TreeTask {
    TREE_TASK(AITask, TreeTask)
public:
    void OnStart() final;
    TaskStatus OnTick() final;
    void OnEnd() final;

protected:
    AITask() = default;

    virtual bool CanStart() const { return true; } // until then the task waits
    virtual void Start() {}                        // at each entry: gives the command
    virtual TaskStatus Tick() { return m_Status; } // in each frame, from that of the start on

    template <class T>
    T& Owner() const {
        return OwnerOf<T>(*this);
    }

    // Callbacks for a command. The task runs until one is called; after this run's end they do nothing.
    Callback<void(bool)> AwaitOutcome(); // false fails it
    Callback<void(bool)> AwaitSuccess(); // after false it runs on, until the tree leaves it
    Callback<void(bool)> AwaitAnswer();  // succeeds with either
    Callback<void()> AwaitCall();
    void Fail() { m_Status = TaskStatus::Failure; }
    TaskStatus Status() const { return m_Status; }

    // Undoes what Start began, however this run ends. Bind it to what it calls, which may be gone by then.
    void AtEnd(Callback<void()> undo) { m_AtEnd.push_back(std::move(undo)); }

    float Elapsed() const { return m_Elapsed; } // s of this run, with the present frame
    TaskStatus RunFor(float seconds) const { return RunningUntil(m_Elapsed >= seconds); }

private:
    bool HasStarted();

    bool m_HasStarted = false;
    TaskStatus m_Status = TaskStatus::Success;
    float m_Elapsed = 0;
    std::vector<Callback<void()>> m_AtEnd;
};

// A question to the character or the world.
class AICondition : public Condition {
    TREE_TASK(AICondition, Condition)
public:
    TaskStatus OnTick() final { return SuccessIf(Holds()); }

protected:
    AICondition() = default;

    virtual bool Holds() = 0;

    template <class T>
    T& Owner() const {
        return OwnerOf<T>(*this);
    }
};

} // namespace game

// Follows a task's class and lists the fields that a tree sets, by their own names; up to 16.
#define TASK_SETTINGS(Class, ...) \
    TREE_TASK_FIELDS(Class) { __VA_OPT__(TASK_SCAN(TASK_SCAN(TASK_SETTING(__VA_ARGS__)))) }

// Each scan of the preprocessor unfolds one more field.
#define TASK_SETTING(field, ...) \
    FIELD(field, #field);        \
    __VA_OPT__(TASK_NEXT_SETTING TASK_LATER(__VA_ARGS__))
#define TASK_NEXT_SETTING() TASK_SETTING
#define TASK_LATER(...) ()(__VA_ARGS__)
#define TASK_SCAN(...) TASK_SCAN_4(TASK_SCAN_4(__VA_ARGS__))
#define TASK_SCAN_4(...) TASK_SCAN_1(TASK_SCAN_1(TASK_SCAN_1(TASK_SCAN_1(__VA_ARGS__))))
#define TASK_SCAN_1(...) __VA_ARGS__
