/*
 * Hangs the player's robot on this object and frees him again. A touch stores him and goes on to
 * Hook, which locks only what was not locked yet; Unhook undoes just that. Death and disabling
 * also end in Unhook, and a second Unhook finds no robot and does nothing.
 */
#include "game/mechanisms/arms/RobotHook.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/Timer.h"
#include "game/skills/attacks/Captive.h"

namespace game {

constexpr float kHookRestTime = 2; // s after letting go
constexpr Locked kHookLocks = Locked::Physics | Locked::Interact | Locked::Skill;

COMPONENT_FIELDS(RobotHook) {
    CALL(Hook);
    CALL(Unhook);
}

void RobotHook::OnTriggerEnter(Collider& other) {
    if (_hooked || other.Object().Tag() != "Player") return;
    const Ref<ZephrinCharacterController> robot = RobotIn(other);
    if (!robot || robot->IsDie() || robot->m_StateManager->IsIn(StateType::Catched)) return;
    _character = robot;
    Hook();
}

void RobotHook::OnFrame() {
    if (_character && _character->IsDie()) Unhook();
}

void RobotHook::Hook() {
    if (!_character || _hooked) return;
    Captive::Wrest(*_character);
    _character->SetParent(GetTransform());
    _character->EnableGraphicRoll(true);
    m_Locks = kHookLocks;
    // With Skill already locked by something else, m_Locks shrinks to Physics and Interact, and
    // Unhook leaves Skill locked.
    SetFlags(m_Locks, _character->Locks(), false); // what else holds him may go on when it lets go
    _character->Lock(m_Locks, true);
    _hooked = true;
}

void RobotHook::Unhook() {
    const Ref<ZephrinCharacterController> robot = std::exchange(_character, nullptr);
    if (!robot) return;
    // Started before the parent check, so the hook can catch again after 2 s on either path. Until
    // then _hooked stays true and a new touch is ignored.
    Timer::Adds(kHookRestTime, {*this, [this] { _hooked = false; }});
    if (robot->GetTransform().Parent() != GetTransform()) return; // an enemy has taken him from it
    robot->SetParent({});
    robot->EnableGraphicRoll(false);
    robot->Lock(m_Locks, false);
    robot->m_Motor2D->Teleport(robot->Position());
    robot->m_Motor2D->ResetVelocity();
}

} // namespace game
