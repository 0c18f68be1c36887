/*
 * Sends teleports to the motor and builds the button queries on the virtual GetButton, so a brain
 * that overrides it changes both.
 */
#include "game/characters/CharacterBrain.h"

#include <algorithm>

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(CharacterBrain) { FIELD(isFear, "isFear"); }

void CharacterBrain::TeleportTo(Vector3 position) { Motor().Teleport(position); }

bool CharacterBrain::InputOrButton(std::initializer_list<InputBtnType> buttons) {
    // An empty list gives false here, but true in InputAndButton.
    return std::ranges::any_of(buttons, [&](InputBtnType button) { return GetButton(button); });
}
bool CharacterBrain::InputAndButton(std::initializer_list<InputBtnType> buttons) {
    return std::ranges::all_of(buttons, [&](InputBtnType button) { return GetButton(button); });
}

void CharacterBrain::SetDirAction(bool isRight, bool isLeft) {
    // Both may be true at once; the other actions stay as they are.
    characterAction.right = isRight;
    characterAction.left = isLeft;
}

} // namespace game
