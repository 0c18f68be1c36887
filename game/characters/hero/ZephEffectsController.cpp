/*
 * Starts and stops the hero's effects: particle systems by Play and Stop, the bubbles and the
 * injury effect by switching their objects on and off.
 */
#include "game/characters/hero/ZephEffectsController.h"

#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(ZephEffectsController) {
    FIELD(moveEffect, "moveEffect");
    FIELD(moveEffectSand, "moveEffectSand");
    FIELD(slidingEffect1, "slidingEffect1");
    FIELD(slidingEffect2, "slidingEffect2");
    FIELD(bubbleEffect, "bubbleEffect");
    FIELD(inguredEffect, "inguredEffect");
    CALL(PlayBubbleEffect);
}

static void RunParticles(const Ref<ParticleSystem>& particles, bool isPlay) {
    if (particles) isPlay ? particles->Play() : particles->Stop();
}

void ZephEffectsController::PlayMoveEffect(bool isPlay, Util::GroundType groundType) {
    const bool isSand = groundType == Util::GroundType::Sand;
    // Both systems are told on each call, so stepping from sand onto other ground stops one and
    // starts the other, and isPlay false stops both.
    RunParticles(moveEffect, isPlay && !isSand);
    RunParticles(moveEffectSand, isPlay && isSand);
}

void ZephEffectsController::PlaySlidingEffect(bool isPlay, Util::GroundType) {
    RunParticles(slidingEffect1, isPlay);
    RunParticles(slidingEffect2, isPlay);
}

void ZephEffectsController::PlayBubbleEffect(bool isPlay) {
    if (bubbleEffect) bubbleEffect->SetActive(isPlay);
}

void ZephEffectsController::PlayInjuredEffect(bool isInjured) {
    // The exchange stores the new state and returns the old one, so the object is switched only on
    // a change.
    if (std::exchange(_isInjured, isInjured) != isInjured && inguredEffect)
        inguredEffect->SetActive(isInjured);
}

} // namespace game
