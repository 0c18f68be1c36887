#include "engine/script/ScriptMachine.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

RECORD_FIELDS(ScriptState) {
    FIELD(m_Name, "Name");
    FIELD(m_Actions, "Actions");
    FIELD(m_On, "On");
}

COMPONENT_FIELDS(ScriptMachine) {
    FIELD(m_Name, "Name");
    FIELD(m_Start, "Start");
    FIELD(m_Variables, "Variables");
    FIELD(m_Anywhere, "Anywhere");
    FIELD(m_States, "States");
}

Ref<ScriptMachine> ScriptMachine::Find(const SceneObject& object, std::string_view name) {
    for (const Ref<ScriptMachine>& machine : object.GetAll<ScriptMachine>())
        if (machine->m_Name == name) return machine;
    return {};
}

void ScriptMachine::Send(std::string_view) { NotBuilt("ScriptMachine::Send"); }
std::string ScriptMachine::ActiveState() const { return NotBuilt("ScriptMachine::ActiveState"), ""; }
void ScriptMachine::SetState(std::string_view) { NotBuilt("ScriptMachine::SetState"); }
void ScriptMachine::Stop() { NotBuilt("ScriptMachine::Stop"); }
void ScriptMachine::Start() { NotBuilt("ScriptMachine::Start"); }

} // namespace engine
