#include "engine/ui/UiGroup.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(UiGroup) {
    PROPERTY(Alpha);
    PROPERTY(Interactable);
    PROPERTY(CatchesPointer);
}

void UiGroup::SetAlpha(float) { NotBuilt("UiGroup::SetAlpha"); }
void UiGroup::SetInteractable(bool) { NotBuilt("UiGroup::SetInteractable"); }
void UiGroup::SetCatchesPointer(bool) { NotBuilt("UiGroup::SetCatchesPointer"); }

} // namespace engine
