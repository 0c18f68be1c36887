/*
 * Two areas that act on the player. A shelter counts his colliders but enters the wind ability's
 * own count once for all of them, and leaves it with the last collider or when it is disabled. The
 * alert area looks up his brain on entering and, until an exit clears it, sets the alert state
 * again whenever something else changed it.
 */
#include "game/characters/hero/HeroZones.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/foundation/time/Timer.h"

namespace game {

COMPONENT_FIELDS(Shelter) {}

static Ref<ZephEnvEffect> WindEffectOf(const Collider& collider) {
    const Ref<CharacterController> character = PlayerIn(collider);
    if (!character || !character->m_AbilityManager) return {};
    return character->m_AbilityManager->Find(AbilityType::EnviromentEffect).As<ZephEnvEffect>();
}

void Shelter::OnTriggerEnter(Collider& other) {
    const Ref<ZephEnvEffect> wind = WindEffectOf(other);
    if (!wind) return;
    // Counted before the early return: two colliders make 2 but enter the shelter once, and the
    // first to go leaves 1.
    ++m_Inside;
    if (_zephEnvEffect == wind) return;
    _zephEnvEffect = wind;
    wind->EnterShelter();
}

void Shelter::OnTriggerExit(Collider& other) {
    if (other.Object().Tag() == "Player" && --m_Inside <= 0) Leave();
}

void Shelter::Leave() {
    if (_zephEnvEffect) _zephEnvEffect->LeaveShelter();
    // A second call, as when the area is disabled after he left, must not lower the ability's
    // count again.
    _zephEnvEffect = nullptr;
    m_Inside = 0;
}

COMPONENT_FIELDS(PlayerAlertStateTrigger) {
    FIELD(alertState, "alertState");
    FIELD(Delay, "Delay");
}

void PlayerAlertStateTrigger::EnterTriggerAct(Collider&) {
    const Ref<CharacterController> hero = Robot();
    Delayed([this, hero] {
        // His input is read when the delay ends, not when he enters.
        _brain = hero ? hero->m_Input.As<CharacterPlayerBrain>() : nullptr;
        if (_brain) _brain->SetPlayerAlertState(alertState);
    });
}

void PlayerAlertStateTrigger::ExitTriggerAct(Collider&) {
    Delayed([this] { _brain = nullptr; });
}

void PlayerAlertStateTrigger::OnFrame() {
    if (_brain && _brain->AlertState != alertState) _brain->SetPlayerAlertState(alertState);
}

void PlayerAlertStateTrigger::Delayed(Callback<void()> call) {
    if (Delay <= 0) return call();
    Timer::Adds(*this, Delay, std::move(call));
}

} // namespace game
