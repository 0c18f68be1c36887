#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/foundation/callbacks/SendEvent.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class Animator;
class Collider;
} // namespace engine

// The energy cube and the consoles that power things. No reset touches them.
namespace game {

// Powers its targets a moment after its only use.
class EnergyConsoles final : public InteractiveItem {
    COMPONENT(EnergyConsoles, InteractiveItem)
public:
    Util::SendEvent send;

    void StartInteract(InteractiveType request, Sender sender) override;
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return m_isAtc; }
    void Send(bool on);

private:
    Ref<Animator> m_Animator;
    bool m_isAtc = true; // unused so far
};

// Lies about until the hero takes it; from then on he or a console places it. It falls by a motor or as a
// rigid body.
class EnergyCubeInteractive final : public InteractiveItem {
    COMPONENT(EnergyCubeInteractive, InteractiveItem)
public:
    enum class EnergyBodyType { ground, player, stake };
    EnergyBodyType bodyType = EnergyBodyType::ground;

    void GetModule() override;
    void StartInteract(InteractiveType request, Sender sender) override;
    void ActivatePhysics(bool on);

private:
    void KeepOutOfWalls(const CharacterController& carrier);

    std::vector<Ref<Collider>> AllCollider;
    Ref<Transform> parent;
};

// A cube that is put in switches its targets on, one that is taken out switches them off.
class PowerConsoleInteractve final : public InteractiveItem, public IRestoreBase {
    COMPONENT(PowerConsoleInteractve, InteractiveItem)
public:
    enum class State { NoEnergy, InEnergy, OverEnergy, Activate, InTake, OverTake };

    int VisitorsNum = 1; // room for so many
    Ref<Transform> Pos;  // where they sit
    Util::SendEvent send;

    void StartInteract(InteractiveType request, Sender sender) override;
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo&) override;
    InteractiveObjState GetInteractiveObjState() override { return m_InteractiveState; }
    void Send(bool on) const { send.Send_ACTIVATE(on); }
    void RestoreToSavedStatus(int) override { TakeIn(restoreCube); }

protected:
    void OnFrame() override;

private:
    void TakeIn(const Ref<IInteractive>& cube);
    void HandOver(CharacterController& taker);
    void Finish(State rest);

    Ref<EnergyCubeInteractive> restoreCube;
    std::vector<Ref<IInteractive>> Visitors; // the oldest first
    InteractiveObjState m_InteractiveState = InteractiveObjState::Null;
    State m_state = State::NoEnergy;
};

} // namespace game
