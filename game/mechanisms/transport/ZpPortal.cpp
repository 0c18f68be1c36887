/*
 * Moves the player between portals that find each other by id in a shared registry. Enter
 * remembers the visitor and calls StartInteract, which either waits for the target to register or
 * takes over his input and starts DoTransport. That routine raises the mask, teleports him and
 * waits again, and Release undoes the takeover. A set _playerBrain marks a transport under way,
 * and m_AwaitsArrival on the target keeps it from sending him straight back.
 */
#include "game/mechanisms/transport/ZpPortal.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"

namespace game {

constexpr float kPortalFadeTime = 1, kPortalDarkTime = 2; // s

COMPONENT_FIELDS(ZpPortal) {
    FIELD(portalId, "portalId");
    FIELD(targetPortalId, "targetPortalId");
}

void ZpPortal::OnStart() { ZpPortalManager::Instance().Register(*this); }

void ZpPortal::OnDisabled() {
    EffectArea::OnDisabled();
    // The routine is stopped before its own Release could run, so the call below gives back mask
    // and input. Without a transport it changes nothing.
    m_Transport.Stop();
    Release();
}

void ZpPortal::OnDestroyed() {
    // A portal whose id was already taken is not in the registry, and must not remove the one that
    // is.
    if (ZpPortalManager::Instance().Has(*this)) ZpPortalManager::Instance().UnRegister(portalId);
}

Ref<CharacterController> ZpPortal::VisitorOf(Collider& other) const {
    return PlayerByBody(other).As<ZephrinCharacterController>();
}

// It has no hold on a vehicle, and so none on who sits in one.
void ZpPortal::Enter(CharacterController& character) {
    if (m_AwaitsArrival || _playerBrain || character.m_StateManager->IsIn(StateType::Steer)) return;
    _character = character;
    StartInteract();
}

// The target's room may be on its way while he stands here.
void ZpPortal::OnFrame() {
    // Knows is asked first because FindPortal logs a warning at each miss, which would come every
    // frame.
    if (m_AwaitsTarget && ZpPortalManager::Instance().Knows(targetPortalId)) StartInteract();
}

void ZpPortal::StartInteract() {
    if (_playerBrain || !_character || _character->IsDie()) return;
    // The cast comes out empty for a character without a player's brain, and then nothing starts.
    const Ref<CharacterPlayerBrain> brain = _character->m_Input.As<CharacterPlayerBrain>();
    if (!brain) return;
    m_Target = ZpPortalManager::Instance().FindPortal(targetPortalId);
    // Leave clears this flag, so a target that appears after he has gone starts nothing.
    m_AwaitsTarget = !m_Target;
    if (m_AwaitsTarget) return;
    _playerBrain = brain;
    _character->Lock(Locked::Input, true);
    brain->UseAI(true);
    m_Transport = StartRoutine(DoTransport());
}

Routine ZpPortal::DoTransport() {
    UIManager::Instance().ShowMask(true);
    co_await WaitWhileAlive(kPortalFadeTime);
    // He may have died or the target may have vanished during the fade. The jump is then left out,
    // but Release still follows.
    if (m_Target && _character && !_character->IsDie()) {
        // Set before the teleport, so that the target already ignores him when he appears in it.
        m_Target->m_AwaitsArrival = true;
        // A box in his hands would keep him here.
        if (_character->m_StateManager->IsIn(StateType::PullAndPush))
            _character->m_StateManager->SwitchState(StateType::Idle);
        _character->m_Motor2D->Teleport(m_Target->GetTransform().Position());
        _character->m_Motor2D->ResetVelocity();
        _character->m_Motor2D->ResetHighFalling(); // the way down to a lower portal is no fall
    }
    // Covers the arrival: input stays locked for about 3 s in all, the fade included.
    co_await WaitWhileAlive(kPortalDarkTime);
    Release();
}

Routine ZpPortal::WaitWhileAlive(float seconds) {
    // Checked anew each frame, so a death ends the wait early.
    for (float time = 0; time < seconds && _character && !_character->IsDie(); time += Clock::FrameTime())
        co_await NextFrame();
}

// A death keeps the lock, and a level that is being left keeps the mask.
void ZpPortal::Release() {
    // Both references are emptied as they are read, so a second call finds nothing to undo.
    if (const Ref<ZpPortal> target = std::exchange(m_Target, nullptr)) target->m_AwaitsArrival = false;
    const Ref<CharacterPlayerBrain> brain = std::exchange(_playerBrain, nullptr);
    // Without a brain no transport was under way, so the mask and the input lock are left alone.
    if (!brain) return;
    if (!LevelManager::Instance().IsLeaving()) UIManager::Instance().ShowMask(false);
    if (!_character->IsDie()) _character->Lock(Locked::Input, false);
    brain->UseAI(false);
}

// The registry

void ZpPortalManager::Register(ZpPortal& portal) {
    // try_emplace leaves an existing entry untouched, so a later portal with the same id gets only
    // the warning.
    if (!_portalDict.try_emplace(portal.portalId, portal).second)
        Log::Warning(fmt::format("already has portal {}", portal.portalId));
}

void ZpPortalManager::UnRegister(int portalId) {
    if (_portalDict.erase(portalId) == 0)
        Log::Warning(fmt::format("Not found Portal (UnRegister){}", portalId));
}

Ref<ZpPortal> ZpPortalManager::FindPortal(int portalId) const {
    if (const auto found = _portalDict.find(portalId); found != _portalDict.end()) return found->second;
    Log::Warning(fmt::format("Not found Portal {}", portalId));
    return {};
}

bool ZpPortalManager::Has(const ZpPortal& portal) const {
    const auto found = _portalDict.find(portal.portalId);
    // Compares the object itself, since a duplicate would match by id alone.
    return found != _portalDict.end() && found->second.Get() == &portal;
}

} // namespace game
