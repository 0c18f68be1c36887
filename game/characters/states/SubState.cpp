/*
 * Builds a machine from a table of rows and steps it. Each row becomes a RowState that passes the
 * calls of the machine on to the row's hooks and skips empty ones.
 */
#include "game/characters/states/SubState.h"

namespace game {

namespace {

class RowState final : public FSMState {
public:
    // The base reads row.id before the row is moved into m_Row.
    RowState(FSMSystem& system, SubState row) : FSMState(system, row.id), m_Row(std::move(row)) {
        for (const auto& [transition, target] : m_Row.transitions) AddTransition(transition, target);
    }

    void DoBeforeEntering() override { Run(m_Row.enter); }
    void Reason() override { Run(m_Row.reason); }
    void Act() override { Run(m_Row.act); }
    void DoBeforeLeaving() override { Run(m_Row.leave); }

private:
    static void Run(const std::function<void()>& hook) {
        if (hook) hook();
    }

    const SubState m_Row;
};

} // namespace

std::unique_ptr<FSMSystem> MakeMachine(std::vector<SubState> rows) {
    auto machine = std::make_unique<FSMSystem>();
    // The sub-states keep a reference to the machine, which stays valid when the pointer is handed
    // on.
    for (SubState& row : rows) machine->AddState(std::make_shared<RowState>(*machine, std::move(row)));
    return machine;
}

// Needs at least one row, as CurrentState is empty without any.
void StepMachine(FSMSystem& machine) {
    machine.CurrentState()->Reason();
    machine.CurrentState()->Act();
}

} // namespace game
