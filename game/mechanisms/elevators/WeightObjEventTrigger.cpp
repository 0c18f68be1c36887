/*
 * Keeps a list of the characters in the trigger and compares the sum of their pressLv with
 * targetPressLv. Entering and leaving change the list first and send afterwards, so the message
 * already counts the change. It goes out each time, even when the answer is the same as before.
 */
#include "game/mechanisms/elevators/WeightObjEventTrigger.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(WeightObjEventTrigger) {
    FIELD(send, "send");
    FIELD(targetPressLv, "targetPressLv");
    FIELD(detectMask, "detectMask");
    CALL(SendMsg);
}

// The robot is felt by a child of his, a box by its own collider.
static Ref<CharacterController> WeighedBy(const Collider& collider) {
    const Ref<CharacterController> onParent = collider.Object().GetOnParent<CharacterController>();
    return onParent ? onParent : collider.Get<CharacterController>();
}

const std::vector<Ref<CharacterController>>& WeightObjEventTrigger::GetCharacters() {
    // Whoever was destroyed inside is dropped here, before IsSuccess reads his pressLv.
    std::erase_if(_characters, [](const Ref<CharacterController>& character) { return !character; });
    return _characters;
}

bool WeightObjEventTrigger::IsSuccess() {
    int totalWeight = 0;
    for (const Ref<CharacterController>& character : GetCharacters()) totalWeight += int(character->pressLv);
    // Reaching the target exactly is enough.
    return totalWeight >= int(targetPressLv);
}

void WeightObjEventTrigger::AddToCharacterList(Collider& collider) {
    const Ref<CharacterController> character = WeighedBy(collider);
    // Someone with several colliders is weighed once.
    if (character && std::ranges::count(_characters, character) == 0) _characters.push_back(character);
}

void WeightObjEventTrigger::RemoveFromCharacterList(Collider& collider) {
    std::erase(_characters, WeighedBy(collider));
}

void WeightObjEventTrigger::OnTriggerEnter(Collider& other) {
    // The layer alone decides about sending: a collider without a character adds no weight, but
    // still sends the current answer.
    if (!detectMask.Has(other.Object().Layer())) return;
    AddToCharacterList(other);
    SendMsg();
}

void WeightObjEventTrigger::OnTriggerExit(Collider& other) {
    if (!detectMask.Has(other.Object().Layer())) return;
    RemoveFromCharacterList(other);
    SendMsg();
}

} // namespace game
