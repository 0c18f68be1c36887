/*
 * Holds an alpha, bounded to 0 to 1, and two switches for the objects below it.
 */
#include "engine/ui/UiGroup.h"

#include "engine/base/Maths.h"
#include "engine/type/Fields.h"
#include "engine/ui/Control.h"
#include "engine/ui/Finite.h"

namespace engine {

COMPONENT_FIELDS(UiGroup) {
    PROPERTY(Alpha);
    FIELD(m_Interactable, "Interactable");
    FIELD(m_CatchesPointer, "CatchesPointer");
}

void UiGroup::SetAlpha(float alpha) {
    RequireFinite(alpha, *this);
    m_Alpha = Clamp01(alpha);
}

void UiGroup::SetInteractable(bool interactable) {
    m_Interactable = interactable;
    // The flag is already changed here, so each Show runs with the new value in place.
    for (const Ref<Control>& control : GetAllBelow<Control>(true)) control->Show();
}

} // namespace engine
