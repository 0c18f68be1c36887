/*
 * Gives the land boss two independent parts: a trigger that passes the player who enters to Die
 * while isEnable is set, and a set of named calls that spawn the claw effect at handEffectPos or
 * broadcast the flower bed message.
 */
#include "game/ai/enemies/BossLandParts.h"

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"
#include "game/characters/hero/Robot.h"

namespace game {

COMPONENT_FIELDS(BossFist) { FIELD(isEnable, "isEnable"); }

void BossFist::OnTriggerEnter(Collider& other) {
    // The flag is read at the moment of entry; when it is off, victim is null and the contact has
    // no effect.
    const Ref<CharacterController> victim = isEnable ? PlayerIn(other) : nullptr;
    if (victim) victim->Die(DieType::Punctured);
}

COMPONENT_FIELDS(BossLandEffectController) {
    FIELD(handEffectPos, "handEffectPos");
    CALL(PlayClawHitEffect);
    CALL(DestructFlowerBed);
}

void BossLandEffectController::PlayClawHitEffect() {
    Instantiate(*Resources::Load<Template>("Templates/Effect/Boss_ClawHit_Effect"),
                handEffectPos->Position());
}

void BossLandEffectController::DestructFlowerBed() { Messages::Send("MSG_DESTRUCT_FLOWER_BED"); }

} // namespace game
