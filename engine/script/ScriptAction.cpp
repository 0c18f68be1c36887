/*
 * Passes an action's requests on to its machine, which ScriptMachine::Run() has to set first.
 */
#include "engine/script/ScriptAction.h"

#include "engine/script/ScriptMachine.h"
#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(ScriptAction) {}

void ScriptAction::Finish() {
    m_Finished = true;
    m_Machine->Settle();
}
void ScriptAction::Send(std::string_view event) { m_Machine->Send(event); }
SceneObject& ScriptAction::Object() const { return m_Machine->Object(); }
ScriptMachine& ScriptAction::Machine() const { return *m_Machine; }
// Enter() counts m_Changes up from 0, so -1 matches no entry: a callback from entry 3 is dropped
// in entry 4 and after a stop.
int ScriptAction::Run() const { return m_Machine && m_Machine->m_State ? m_Machine->m_Changes : -1; }

void ScriptAction::CheckFields(ContentReader& reader) const {
    if (const std::string fault = Check(); !fault.empty()) reader.Error(fault);
}

} // namespace engine
