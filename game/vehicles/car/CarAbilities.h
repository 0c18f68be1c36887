#pragma once

#include <vector>

#include "game/characters/Ability.h"
#include "game/characters/items/ItemController.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Its press level is the weight that it adds to the car.
class CarHangWeightContainer final : public ItemController {
    COMPONENT(CarHangWeightContainer, ItemController)
};

// The weights on the car. None is ever taken off.
class CarLoadingAbility final : public Ability {
    COMPONENT(CarLoadingAbility, Ability)
public:
    CarLoadingAbility() : Ability(AbilityType::Loading) {}

    std::vector<Ref<Transform>> PressLingh, PressLingh2; // of each row only the one for the count shows

    void GetAbility() override { InitPressLingh(0); }
    void AddHangWeight();
    void SetHangWeight(int n);
    int Num() const { return int(m_hang.size()); }
    void InitPressLingh(int num) const;

protected:
    void OnDestroyed() override;

private:
    std::vector<Ref<CarHangWeightContainer>> m_hang;
};

// Driving through filth dirties the car; driving elsewhere cleans it.
class CarFilthAbility final : public Ability {
    COMPONENT(CarFilthAbility, Ability)
public:
    CarFilthAbility() : Ability(AbilityType::Filth) {}

    bool isFilthArea = false;
    float CurPotency = 0; // 0 clean, 1 dirty

    void Process(float dt) override;

private:
    std::vector<Ref<SpriteRenderer>> m_Filth;
    float AddSpeed = 1, WipeSpeed = 1; // a second
};

} // namespace game
