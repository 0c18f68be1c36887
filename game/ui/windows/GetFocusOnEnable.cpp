/*
 * Takes the selection for its own object whenever the component is enabled.
 */
#include "game/ui/windows/GetFocusOnEnable.h"

#include "engine/type/Fields.h"
#include "engine/ui/Focus.h"

namespace game {

COMPONENT_FIELDS(GetFocusOnEnable) {}

void GetFocusOnEnable::OnEnabled() { Focus::Select(Object()); }

} // namespace game
