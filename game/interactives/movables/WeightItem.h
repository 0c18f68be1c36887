#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

// Makes the characters that touch it one level heavier. The hero it leaves alone, and he cannot shove it.
class WeightItem final : public InteractiveItem {
    COMPONENT(WeightItem, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    void StartTrigger(InteractiveType contact, Sender sender) override;
};

} // namespace game
