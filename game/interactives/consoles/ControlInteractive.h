#pragma once

#include "game/foundation/callbacks/SendEvent.h"
#include "game/foundation/time/Cooldown.h"
#include "game/interactives/core/InteractiveItem.h"

namespace game {

// A button: each press sends its number to its targets.
class ControlInteractive final : public InteractiveItem {
    COMPONENT(ControlInteractive, InteractiveItem)
public:
    Util::SendEvent Send;
    int Id = 0;
    bool isInteractive = true;
    float InteractiveCd = 0; // s that it stays locked after a press

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return IsReady(); }
    void StartInteract(InteractiveType request, Sender sender) override;

private:
    bool IsReady() const { return isInteractive && m_Lock.IsOver(); }

    Cooldown m_Lock;
};

} // namespace game
