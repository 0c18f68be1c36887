/*
 * Throws a character by locking his movement and setting his motor's velocity, then lets him go
 * when Watch finds him grounded or dead.
 */
#include "game/mechanisms/environment/Knockback.h"

#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

void Knockback::Throw(CharacterController& character, Vector2 velocity) {
    if (!character.m_Motor2D || character.IsDie()) return;
    // Only one is remembered, so whoever was thrown before gets his movement back first.
    Free();
    m_Thrown = character;
    // Otherwise the next Watch could still find him grounded and free him at once.
    character.m_Motor2D->ResetGroundedState();
    character.Lock(Locked::Move, true);
    character.Data->onDynamicPlatformSpeed = {};
    character.m_Motor2D->SetVelocity(velocity, Space::World);
}

void Knockback::Watch() {
    if (m_Thrown && (m_Thrown->m_Motor2D->IsGrounded() || m_Thrown->IsDie())) Free();
}

void Knockback::Free() {
    const Ref<CharacterController> character = std::exchange(m_Thrown, nullptr);
    if (character && !character->IsDie()) character->Lock(Locked::Move, false); // else his revival does
}

} // namespace game
