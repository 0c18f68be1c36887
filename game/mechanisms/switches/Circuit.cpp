/*
 * Joins several switches into one signal. The master collects them at its creation and gives each
 * a link back to itself. A switch stores the state from its message and calls Updata, which checks
 * the whole list again and sends the result.
 */
#include "game/mechanisms/switches/Circuit.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CircuitMasterSwitch) { FIELD(send, "send"); }

void CircuitMasterSwitch::OnCreated() {
    SwitchAll = GetAllBelow<CircuitSwitch>();
    for (const Ref<CircuitSwitch>& each : SwitchAll) each->Init(*this);
}

void CircuitMasterSwitch::Updata() {
    // A switch that no longer exists counts as off, while an empty list counts as on.
    isSwitch = std::ranges::all_of(SwitchAll, [](const auto& each) { return each && each->isSwitch; });
    send.Send_ACTIVATE(isSwitch);
}

COMPONENT_FIELDS(CircuitSwitch) { CALL(TT); }

void CircuitSwitch::OnCreated() {
    Util::ExtendTool::AddActivateEvent(*this, Bind<&CircuitSwitch::ActivateEvent>(*this));
}

void CircuitSwitch::ActivateEvent(bool on) {
    isSwitch = on;
    TT();
}

void CircuitSwitch::TT() {
    // Until the master has called Init, a message is only remembered.
    if (_circuit) _circuit->Updata();
}

} // namespace game
