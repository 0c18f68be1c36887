#include "game/interactives/movables/BoxInteractive.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(BoxInteractive) {}

void BoxInteractive::StartInteract(InteractiveType, Sender) { NotBuilt("BoxInteractive::StartInteract"); }

} // namespace game
