/*
 * Turns the wind of an area into the hero's velocity. The numbers come in through SetWindAreaInfo
 * and hold until OutWindArea clears them, and Process applies them in each step. On the ground the
 * wind adds to his speed, in the air it replaces it.
 */
#include "game/characters/hero/ZephEnvEffect.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(ZephEnvEffect) {
    FIELD(oriDescendingGravityMultiplier, "oriDescendingGravityMultiplier");
    FIELD(windMoveThreshold, "windMoveThreshold");
    FIELD(windDescendingGravityMultiplier, "windDescendingGravityMultiplier");
    FIELD(windAirMoveThreshold, "windAirMoveThreshold");
    FIELD(opposingWindEffectFactor, "opposingWindEffectFactor");
}

void ZephEnvEffect::Process(float dt) {
    if (!IsInShelter() && !Data().IsDies) ProcessWind(dt); // the dead fall straight, not on to a checkpoint
}

void ZephEnvEffect::ProcessWind(float dt) {
    if (_windDir == 0) return;
    if (Motor().IsGrounded()) return PushOnGround(dt);
    // An air wind of 8 to the left sets -8, however he steers.
    if (_airWindSpeed > windAirMoveThreshold) Motor().SetVelocityX(_airWindSpeed * float(_windDir));
}

void ZephEnvEffect::PushOnGround(float dt) {
    // A wind at or below the threshold is felt only while he walks.
    if (!WindSpeedIsLargeThanThreshold() && !Actions().left && !Actions().right) return;
    // The time scale divides below.
    if (Clock::TimeScale() == 0) return;
    const int walkDir = Actions().right ? 1 : -1; // standing counts as left
    const float factor = walkDir * _windDir < 0 ? opposingWindEffectFactor : 1;
    // At a time scale of 0.5 a dt of 0.01 counts as 0.02.
    Motor().AddVelocityX(factor * _windSpeed * float(_windDir) * dt /
                         Clock::TimeScale()); // alike in slow motion
}

void ZephEnvEffect::EnterWindArea() {
    Data().SetDescendingGravityMultiplier(windDescendingGravityMultiplier);
}

void ZephEnvEffect::SetWindAreaInfo(bool isIn, float windSpeed, float airWindSpeed, int windDir) {
    _windSpeed = windSpeed;
    _airWindSpeed = airWindSpeed;
    _windDir = windDir;
    // The data gets a signed speed: 6 to the left arrives as -6.
    Data().SetWindAreaInfo(isIn, float(windDir) * windSpeed);
}

void ZephEnvEffect::OutWindArea() {
    // A direction of 0 makes ProcessWind return at once.
    SetWindAreaInfo(false, 0, 0, 0);
    Data().SetDescendingGravityMultiplier(oriDescendingGravityMultiplier);
}

} // namespace game
