#pragma once

#include "game/characters/Ability.h"

namespace game {

// The wind pushes the hero and changes how he falls, unless he stands in a shelter.
class ZephEnvEffect final : public Ability {
    COMPONENT(ZephEnvEffect, Ability)
public:
    ZephEnvEffect() : Ability(AbilityType::EnviromentEffect) {}

    float oriDescendingGravityMultiplier = 0.58f; // after a wind area
    float windDescendingGravityMultiplier = 0.58f;
    float windMoveThreshold = 5;        // a faster wind moves him though he stands still
    float windAirMoveThreshold = 5;     // a faster one carries him in the air
    float opposingWindEffectFactor = 1; // while he walks against it

    void Process(float dt) override;

    void EnterWindArea();
    void SetWindAreaInfo(bool isIn, float windSpeed, float airWindSpeed, int windDir); // 1 right, -1 left
    void OutWindArea();
    bool WindSpeedIsLargeThanThreshold() const { return _windSpeed > windMoveThreshold; }

    void EnterShelter() { ++m_Shelters; }
    void LeaveShelter() { --m_Shelters; }
    bool IsInShelter() const { return m_Shelters > 0; }

private:
    void ProcessWind(float dt);
    void PushOnGround(float dt);

    float _windSpeed = 0, _airWindSpeed = 0;
    int _windDir = 0;
    int m_Shelters = 0; // that he is in: one may begin before the last ends
};

} // namespace game
