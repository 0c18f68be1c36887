#pragma once

#include "game/foundation/IResetable.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/consoles/ConsoleUser.h"
#include "game/interactives/core/InteractiveComponent.h"
#include "game/puzzles/blocks/KlotskiHand.h"

namespace game::Puzzle {

// Sliding blocks that the robot works from a console, without a change of camera or HUD.
class KlotskiSelectConsole final : public InteractiveComponent, public IResetable {
    COMPONENT(KlotskiSelectConsole, InteractiveComponent)
public:
    using InteractiveComponent::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return IsReady(); }
    void StartInteract(InteractiveType request, Sender sender) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::Activate; }
    InteractiveObjState GetInteractiveObjState() override;
    void ResetState() override { Leave(); }

    const Ref<KlotskiBox>& Selected() const { return m_Hand.Box(); }
    void MouseSelect() { m_Hand.DragInSteps(); } // for a script to call in each frame

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override { m_User.Leave(); }

private:
    bool IsReady() const { return m_Rest.IsOver() && !isOver; }
    void Leave();
    void Over();

    Util::SendEvent send; // hears on at each use, and off when it is solved
    Ref<KlotskiMap> map;

    KlotskiHand m_Hand;
    ConsoleUser m_User;
    Cooldown m_Rest;
    bool isOver = false, m_IsUseHeld = false;
};

} // namespace game::Puzzle
