/*
 * Turns the interact button into the action that suits the object in reach. StateUpdate gives way
 * to a jump, leaves when nothing is in reach, and otherwise passes a press to OnInteract, which
 * chooses by the kind of object. When that returns false, Near takes over. Boarding a mech or
 * using a hatch also has to pass a guard made of a centred stick and a cooldown.
 */
#include "game/states/hero/ZephPrepareInteractState.h"

#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/states/StateType.h"

namespace game {

constexpr float kDoorGuardTime = 1;   // s from one use of a hatch or a mech to the next
constexpr float kCentredStick = 0.1f; // they are used only below this

COMPONENT_FIELDS(ZephPrepareInteractState) {}

void ZephPrepareInteractState::GetModule() {
    PrepareInteractState::GetModule();
    // The cooldown already runs from here, so the guard also refuses during the first second after
    // set-up.
    tcCabinDoor.Start(kDoorGuardTime);
}

void ZephPrepareInteractState::StateUpdate(float) {
    if (isJump()) return;
    if (!HasSomethingInReach()) {
        // This is set before Over because EndState reads it: if he walks on, the walking sound is
        // left playing.
        m_WalksOn = Actions().AxisMove.x != 0;
        return Over();
    }
    if (Animator() || IsPullAndPush()) return;
    if (Actions().Interact && !OnInteract()) Near();
}

void ZephPrepareInteractState::EndState() {
    WaitBeforeReaching();
    if (!m_WalksOn) MoveSound(false);
}

void ZephPrepareInteractState::MoveSound(bool isSound) {
    m_Character.As<ZephrinCharacterController>()->PlayWalkSound(isSound, Util::GroundType::Ground);
}

// The button

bool ZephPrepareInteractState::OnInteract() {
    const auto isAt = [this](CharacterType type) { return Interaction().FindInteractCharacter(type); };
    // The first kind found wins, so this order decides when several are in reach.
    if (isAt(CharacterType::Handle)) {
        Grab(StateType::UseHandle);
    } else if (isAt(CharacterType::Car)) {
        Board();
    } else if (isAt(CharacterType::Ragdoll)) {
        return false;
    } else if (isAt(CharacterType::Mecha)) {
        // A refusal by the guard still returns true at the end, so Near is not called for it.
        if (PassesDoorGuard()) Board();
    } else if (isAt(CharacterType::CabinDoor)) {
        if (PassesDoorGuard()) SwitchState(StateType::Interact);
    } else if (isAt(CharacterType::RotateIndicator)) {
        Grab(StateType::RotateSwitch);
    } else if (isAt(CharacterType::EnergyCube) || isAt(CharacterType::PowerConsole)) {
        Grab(StateType::Take);
    } else {
        if (!Interaction().UpdateCurrentInteractObj()) return false;
        SwitchState(StateType::Interact);
    }
    return true;
}

void ZephPrepareInteractState::Board() const {
    Interaction().curInteractObj->StartInteract(InteractiveType::InteractiveCar, m_Character);
}

bool ZephPrepareInteractState::PassesDoorGuard() {
    // A stick at -0.05 passes, one at -0.1 is refused. The cooldown restarts only on success, so
    // refused presses do not prolong it.
    if (std::abs(Actions().AxisMove.x) >= kCentredStick || !tcCabinDoor.IsOver()) return false;
    tcCabinDoor.Start(kDoorGuardTime);
    return true;
}

} // namespace game
