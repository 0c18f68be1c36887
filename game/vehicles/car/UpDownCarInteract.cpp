#include "game/vehicles/car/UpDownCarInteract.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(UpDownCarInteract) {}

void UpDownCarInteract::StartInteract(InteractiveType, Sender) {
    NotBuilt("UpDownCarInteract::StartInteract");
}

bool UpDownCarInteract::IsInteract() {
    NotBuilt("UpDownCarInteract::IsInteract");
    return false;
}

} // namespace game
