#pragma once

#include <memory>

namespace engine {

class RoutineRun;

// A routine that was started. Once it has ended, all of this does nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;

    // From inside itself it runs on to its next wait.
    void Stop() const;
    bool IsDone() const;

private:
    friend class RoutineRun;
    explicit RoutineHandle(const std::shared_ptr<RoutineRun>& run) : m_Run(run) {}

    std::weak_ptr<RoutineRun> m_Run;
};

void EndRoutinesOf(const class Component& component); // also those of others that are in its functions

} // namespace engine
