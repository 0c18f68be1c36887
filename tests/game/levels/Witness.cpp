/*
 * Keeps one list of lines for the whole run, to which each witness adds when it is reset or
 * restored.
 */
#include "tests/game/levels/Witness.h"

#include "engine/base/Error.h"
#include "engine/run/Run.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(Witness) { FIELD(m_Fails, "Fails"); }

std::vector<std::string>& Witness::Heard() {
    // A type of its own keeps this list apart from other strings kept by the run.
    struct Lines : std::vector<std::string> {};
    return OfRun<Lines>();
}

std::string Witness::Story() {
    std::string story;
    for (const std::string& line : std::exchange(Heard(), {})) story += (story.empty() ? "" : ", ") + line;
    return story;
}

void Witness::ResetState() {
    // Noted before the throw, so a reset that fails is heard too.
    Heard().push_back(Object().Name() + " reset");
    if (m_Fails) throw Error("it is stuck");
}

void Witness::RestoreToSavedStatus(int _lastStep) {
    Heard().push_back(Object().Name() + " " + std::to_string(_lastStep));
}

} // namespace game
