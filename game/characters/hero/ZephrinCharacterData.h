#pragma once

#include <memory>
#include <vector>

#include "game/characters/CharacterData.h"

namespace game {

class ZephEnvEffect;
class ZephHorizontalMove;

// The hero's data. It writes his walking speeds anew in every step: change them by a buff.
class ZephrinCharacterData final : public CharacterData {
public:
    using CharacterData::CharacterData;

    float OriginalMaxWalkSpeed = 0, OriginalMinWalkSpeed = 0;
    float speedFactor = 1; // set by the controller in each step
    Ref<ZephHorizontalMove> horizontalMove;
    bool HangIn = false; // from a rope or a magnetic lamp

    void Start() override;
    void Update(float dt) override;
    float WalkSpeed() const override;
    void SetDescendingGravityMultiplier(float multiplier) override;

    void AddBuff(std::shared_ptr<BuffBase> buff) override;
    void RemoveBuff(const std::shared_ptr<BuffBase>& buff) override;
    void RemoveAllBuffs() override;
    void ReCalculateBuffs();

    bool IsInWindArea() const override; // and not sheltered
    bool WindSpeedIsLargeThanThreshold() const override;
    Ref<ZephEnvEffect> GetEnvEffectRef() const;

private:
    std::vector<std::shared_ptr<BuffBase>> _buffList;
};

} // namespace game
