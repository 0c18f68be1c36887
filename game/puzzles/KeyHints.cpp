/*
 * Shows a board's hint pictures unless touch was used last, and tests this again on creation, on
 * enabling and at each change of device.
 */
#include "game/puzzles/KeyHints.h"

#include "engine/input/Input.h"
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(KeyHints) { FIELD(PadsOnly, "PadsOnly"); }

void KeyHints::OnCreated() {
    Messages::Add("MSG_INPUT_CHANGE", Bind<&KeyHints::FollowDevice>(*this));
    FollowDevice();
}

void KeyHints::FollowDevice() {
    for (const Ref<SpriteRenderer>& picture : GetAllBelow<SpriteRenderer>(true))
        picture->SetEnabled(input::LastUsed() != InputDevice::Touch);
    // Keys show the pictures too, so this part needs its own test.
    if (PadsOnly) PadsOnly->SetActive(input::LastUsed() == InputDevice::Pad);
}

} // namespace game
