/*
 * Evens out the external velocity factors of this character and one rider. Entering the trigger
 * from high enough stores the rider's factor and gives both the average; leaving it, or disabling
 * this component, puts the stored values back.
 */
#include "game/characters/CharacterPressController.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(CharacterPressController) { FIELD(height, "height"); }

void CharacterPressController::OnCreated() {
    character = Get<CharacterController>();
    if (character) originalExternalFactor = character->externalVeclocityFactor;
}

void CharacterPressController::OnTriggerEnter(Collider& other) {
    // One rider at a time: with this at y 2 and a height of 0.5, the other must be above 2.5.
    if (otherCharacter || other.GetTransform().Position().y <= GetTransform().Position().y + height) return;
    otherCharacter = other.Get<CharacterController>();
    if (!otherCharacter) return;
    otherOriginalExternalFactor = otherCharacter->externalVeclocityFactor;
    // Factors of 1 and 0.5 become 0.75 for both.
    const float shared = (originalExternalFactor + otherOriginalExternalFactor) * 0.5f;
    character->externalVeclocityFactor = otherCharacter->externalVeclocityFactor = shared;
}

void CharacterPressController::OnTriggerExit(Collider& other) {
    if (otherCharacter && other.Get<CharacterController>() == otherCharacter) LetGo();
}

void CharacterPressController::LetGo() {
    // WasSet, unlike the plain test, also holds for a rider that has since been destroyed, so this
    // character still gets its own factor back.
    if (!otherCharacter.WasSet()) return;
    if (character) character->externalVeclocityFactor = originalExternalFactor;
    if (otherCharacter) otherCharacter->externalVeclocityFactor = otherOriginalExternalFactor;
    otherCharacter = nullptr;
}

} // namespace game
