/*
 * Keeps the hero's buffs and derives his walking speeds, platform flag and extra jump force from
 * them. Each recalculation starts from the original values and lets the buffs apply themselves
 * anew, so a buff that ends needs no undoing. Start has to find the horizontal move first; until
 * then buffs are only collected.
 */
#include "game/characters/hero/ZephrinCharacterData.h"

#include <algorithm>

#include "game/characters/AbilityManager.h"
#include "game/characters/hero/Buffs.h"
#include "game/characters/hero/ZephEnvEffect.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/hero/ZephVerticalMove.h"

namespace game {

void ZephrinCharacterData::Start() {
    CharacterData::Start();
    horizontalMove = Character->m_AbilityManager->FinAbility<ZephHorizontalMove>(AbilityType::HorizontalMove);
    // Read before ReCalculateBuffs can scale the speeds. Taken later, they would already contain
    // the factor, and it would count twice.
    OriginalMaxWalkSpeed = horizontalMove->maxWalkSpeed;
    OriginalMinWalkSpeed = horizontalMove->minWalkSpeed;
}

void ZephrinCharacterData::Update(float dt) {
    for (const std::shared_ptr<BuffBase>& buff : _buffList) buff->UpdateBuff(dt);
    // Buffs that are over go before the recalculation, so they have no more effect in this step.
    std::erase_if(_buffList, [](const std::shared_ptr<BuffBase>& buff) { return buff->IsOver(); });
    ReCalculateBuffs();
}

float ZephrinCharacterData::WalkSpeed() const {
    return horizontalMove ? horizontalMove->GetTargetWalkSpeed() : 0;
}

void ZephrinCharacterData::SetDescendingGravityMultiplier(float multiplier) {
    const auto vertical =
        Character->m_AbilityManager->FinAbility<ZephVerticalMove>(AbilityType::VerticalMove);
    vertical->SetDescendingGravityMultiplier(multiplier);
}

// Buffs

void ZephrinCharacterData::AddBuff(std::shared_ptr<BuffBase> buff) {
    _buffList.push_back(std::move(buff));
    ReCalculateBuffs();
}

void ZephrinCharacterData::RemoveBuff(const std::shared_ptr<BuffBase>& buff) {
    if (std::erase(_buffList, buff) > 0) ReCalculateBuffs();
}

void ZephrinCharacterData::RemoveAllBuffs() {
    _buffList.clear();
    ReCalculateBuffs();
}

void ZephrinCharacterData::ReCalculateBuffs() {
    if (!horizontalMove) return; // a first state that brings a buff: it counts from the first step on
    // An original speed of 10 with a factor of 0.57 gives 5.7, which the buffs below may change
    // further.
    horizontalMove->maxWalkSpeed = OriginalMaxWalkSpeed * speedFactor;
    horizontalMove->minWalkSpeed = OriginalMinWalkSpeed * speedFactor;
    unfollowDynamicPlatformYSpeed = false;
    externalJumpFroce = 0;
    // They apply in the order in which they were added, so where two set the same value the later
    // one wins.
    for (const std::shared_ptr<BuffBase>& buff : _buffList) buff->Apply(*this);
}

// Wind

Ref<ZephEnvEffect> ZephrinCharacterData::GetEnvEffectRef() const {
    return Character->m_AbilityManager->FinAbility<ZephEnvEffect>(AbilityType::EnviromentEffect);
}

bool ZephrinCharacterData::IsInWindArea() const {
    const Ref<ZephEnvEffect> wind = GetEnvEffectRef();
    // Without the wind ability nothing shelters him, and the base class's answer stands.
    return CharacterData::IsInWindArea() && !(wind && wind->IsInShelter());
}

bool ZephrinCharacterData::WindSpeedIsLargeThanThreshold() const {
    const Ref<ZephEnvEffect> wind = GetEnvEffectRef();
    return wind && wind->WindSpeedIsLargeThanThreshold();
}

} // namespace game
