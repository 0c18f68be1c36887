/*
 * Sets the paleness and size of a part of the HUD by the device used last, with touch as the
 * full-size, opaque case.
 */
#include "game/ui/hud/LookWithKeys.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiGroup.h"
#include "game/characters/input/PressButton.h"

namespace game {

COMPONENT_FIELDS(LookWithKeys) {
    FIELD(Scale, "Scale");
    FIELD(Alpha, "Alpha");
}

void LookWithKeys::Follow() const {
    const bool isTouch = input::LastUsed() == InputDevice::Touch;
    Get<UiGroup>()->SetAlpha(isTouch ? 1 : Alpha);
    // With Scale at 1 the size is left alone even on a touch screen.
    if (Scale == 1) return; // the player may have chosen another size
    const float scale = isTouch ? 1 : Scale;
    const auto isHeld = [](const Ref<InputModule::PressButton>& button) { return button->IsDownNow(); };
    // Tested first, so buttons are searched only while a change is due.
    if (GetTransform().LocalScale().x == scale) return;
    if (std::ranges::any_of(GetAllBelow<InputModule::PressButton>(), isHeld)) return; // it would slip away
    GetTransform().SetLocalScale(Vector3::One * scale);
}

} // namespace game
